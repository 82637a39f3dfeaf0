#include "core/GameManager_Save.h"

#include "core/DiveZiz_Thread.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "save/PlayerRun_Manager.h"
#include "save/QMgr_SaveManager.h"

namespace GameManager {

void SavePartie(int, bool, int, bool) {
  DiveZiz::RunOnTheMainThreadAsync([] {
    if (data) data->sessionDateLastEnd = theClock().unixSeconds();
    QMgr_SaveManager::SaveGame();
  });
}

Ptr<PlayerRunSave_Data> dataProfilPlayer() {
  return PlayerRun_Manager::instance ? PlayerRun_Manager::instance->dataPlayerRun : nullptr;
}

}  // namespace GameManager
