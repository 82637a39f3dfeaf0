#include "core/DiveZiz_Log.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "combat/QCombat_Manager_Debug.h"
#include "puzzle/Puzzle_Manager.h"
#include "save/OnlineSaveManager.h"

namespace DiveZiz {

void log::write(LogLevel level, const std::string& text) { writeLog(level, "[SelvaneZvx] - " + text); }

void SwitchDebugs(bool value) {
  Logs = OnlineSaveManager::DebugModule = Puzzle_Manager::PuzzleDebug = QCombat_Manager::Debug =
      Zorarivoroz_AccountManager::DebugModule = value;
}

}  // namespace DiveZiz
