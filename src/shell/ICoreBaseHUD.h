// A panel that always stands in its scene, such as the purse, and steps aside for windows. Register it with
// QCore_UIManager::RegisterHUD. It decides itself what being shown means, and in which scenes.
#pragma once

#include "engine/type/Value.h"

class ICoreBaseHUD {
 public:
  virtual ~ICoreBaseHUD() = default;

  // With the scene (QData_Enum::SceneLoad) when all panels are shown; with nothing when a window wants to keep it.
  virtual bool ShowHUD(const Args& parameters) = 0;
  virtual bool HideHUD(const Args& parameters) = 0;
  virtual bool RefreshHUD(const Args& parameters) = 0;
};
