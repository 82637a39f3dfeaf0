// Where files stand. All that a run writes is below one home folder, so every test has a player's device of its own.
#pragma once

#include "engine/Standard.h"

namespace Folders {

// The folder that holds the game: the first one above its program with assets in it. So it may be copied and renamed.
const std::string& game();

// Moves this run to another home. To be called before anything is read or written.
void home(std::string folder);
const std::string& home();

// The game's own files, kept from run to run.
std::string data();
// Files that may vanish between two runs.
std::string cache();
// What the studio's servers remember. Beside all phones: deleting a phone's files deletes no account.
std::string studio();

}  // namespace Folders
