// A save that the studio has mended for one player: it can be fetched, looked at, and put in place of his game. Asked
// of the older servers; without one there is none.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/Ptr.h"

struct QData_GameManager;

namespace Zorarivoroz_SavePatchManager {

enum class PatchStatus { None, Received, Used };

struct PatchData {
  int id = -1;
  std::string backup_file;  // its address
  PatchStatus status = PatchStatus::None;
  std::string bkpSave_json;
  Ptr<QData_GameManager> bkpSave;
};
inline PatchData patchData;

// Each tells whether there is one now: known, fetched and restored, in place of the player's game.
Task<bool> GetPatchData();
Task<bool> LoadSavePatch();
Task<bool> ApplyPatchedSave();

}  // namespace Zorarivoroz_SavePatchManager
