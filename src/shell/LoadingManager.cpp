#include "shell/LoadingManager.h"

#include "core/DiveZiz_Log.h"

FIELDS(LoadingManager)

bool LoadingManager::LoadingScreenActive() { return false; }

void LoadingManager::LoadScene(QData_Enum::SceneLoad, bool, const Ptr<QData_Diapo>&, bool) {
  if (!Instance) DiveZiz::LogWarning("[Scene]- No Loading Manager Instance");
}
