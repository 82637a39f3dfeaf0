// Takes the game from scene to scene, behind the loading screen. Where to is decided from the mode that the change
// starts from, QData_GameManager::exmodeGameplay.
#pragma once

#include "core/QData_Enum_Game.h"
#include "engine/Event.h"
#include "engine/object/Component.h"

struct QData_Diapo;

class LoadingManager final : public Component {
 public:
  DESCRIBED(LoadingManager, Component)

  inline static Ref<LoadingManager> Instance;

  // The loading screen comes up on the way to a scene; that scene is there; the loading screen goes.
  inline static Event<QData_Enum::SceneLoad> OnLoadingBegins, OnLoadScene, OnLoadingEnds;

  // A change is under way. There is only one at a time.
  static bool LoadingScreenActive();
  static void LoadScene(QData_Enum::SceneLoad scene_id, bool fastLoading = false,
                        const Ptr<QData_Diapo>& diapoLoading = nullptr, bool afterLogOut = false);
};
