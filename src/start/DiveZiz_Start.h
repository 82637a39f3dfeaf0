// What the start of the game has to do before anybody can play: read the game's data, then the player's save or begin a
// new game, and bring it up to date. QLaunchingScreen_Manager starts these tasks one after the other; each ends by
// moving it on. An error ends the task there, and the manager tells the player.
#pragma once

#include "engine/task/Task.h"

namespace DiveZiz {

Task<> LoadBD();
Task<> LoadLocalSave();
Task<> CreateNewPartie();

// The first settings of a new game.
Task<> InitGame();
// What has changed since the save was written, and while the player was away. Afterwards the game can begin.
Task<> ApplyPatchAndIdleTime();

// All of this in one go, where no launching screen shows: scenes that developers start by themselves, tests. The action
// gets a caption for each step.
Task<> NewGame(std::function<void(std::string)> phaseAction = nullptr);

}  // namespace DiveZiz
