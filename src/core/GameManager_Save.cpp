#include "core/GameManager_Save.h"

#include "core/DiveZiz_Thread.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"

void GameManager::SavePartie(int, bool, int, bool) {
  DiveZiz::RunOnTheMainThreadAsync([] {
    if (data) data->sessionDateLastEnd = theClock().unixSeconds();
  });
}
