// A player for the tests of saving: starts the game as the phone does, and gets on in it.
#pragma once

#include "core/QData_GameManager.h"

namespace player {

// What the game's start does: loads the save or begins a new game. Frames go by meanwhile. True when there was a save.
bool start();
// The program ends without a word, and starts again on the same device.
bool restart();
// Asks for a save and waits until it is on the disk.
void save();

// Wins a stage of the first land with all its stars, and spends a bolt on it.
void winStage(int id);

// Files of the save folder whose names begin so, oldest first; the text in one.
std::vector<std::string> files(const std::string& prefix);
std::string textIn(const std::string& file);

// As long as it lives, nothing is saved.
struct FullDisk {
  FullDisk();
  ~FullDisk();

 private:
  std::string saves, away;
};

}  // namespace player
