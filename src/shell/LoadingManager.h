// Takes the game from scene to scene, behind the loading screen. Where to is decided from the mode that the change
// starts from, QData_GameManager::exmodeGameplay, and from how far the player is. There is one, and it outlives scenes.
//
//   LoadingManager::leave(QData_Enum::ModeGameplay::Combat);  // After a fight: its slideshows, or the map.
#pragma once

#include "core/QData_Enum_Game.h"
#include "engine/Event.h"
#include "engine/draw/Image.h"
#include "engine/draw/Label.h"
#include "engine/object/Template.h"
#include "engine/task/Task.h"

struct QData_Diapo;

class LoadingManager final : public Component {
 public:
  DESCRIBED(LoadingManager, Component)
  using SceneLoad = QData_Enum::SceneLoad;

  inline static Ref<LoadingManager> Instance;
  inline static SceneLoad CurrentScene = SceneLoad::Logo;

  // The loading screen comes up on the way to a scene; that scene is there; the loading screen goes.
  inline static Event<SceneLoad> OnLoadingBegins, OnLoadScene, OnLoadingEnds;

  // A change is under way. There is only one at a time.
  static bool LoadingScreenActive() { return Instance && Instance->_loadingPhases != LoadingPhases::none; }
  // The first half of it: the present scene is about to go.
  static bool SceneLeaves() {
    return LoadingScreenActive() && Instance->_loadingPhases != LoadingPhases::WaitingPostLoadScene;
  }
  // The scene that is asked for doesn't count. A slideshow with a picture for the loading screen is shown on it, once,
  // for as long as one of its slides stays or until a tap.
  static void LoadScene(SceneLoad scene_id = SceneLoad::Nowloading, bool fastLoading = false,
                        const Ptr<QData_Diapo>& diapoLoading = nullptr, bool afterLogOut = false);

  // LoadScene, from that mode on.
  static void leave(QData_Enum::ModeGameplay from, bool fastLoading = false);

  // For scenes that need time to set themselves up: the loading screen stays until they say so.
  static void PreventLoadingClose(bool v);
  // Hides the loading screen for a while, or shows it again. The change goes on.
  static void SetWinVisibility(bool state);

  static const char* GetSceneName(SceneLoad sceneID);

  // Decides where to, and sets the mode, the slideshows and the music that go with it.
  static Task<SceneLoad> GetNextScene(QData_Enum::ModeGameplay lastScene, bool afterLogOut);

  static void AutoCreation();

  void onCreated() override;
  void onStart() override;
  void onFrame() override;
  void onDestroyed() override;

 private:
  enum class LoadingPhases { none, InitLoading, StartLoading, WaitingPreLoadScene, WaitingPostLoadScene };
  // What a slideshow puts on the loading screen.
  struct DiapoLoading {
    Ref<Object> instance;
    Template prefab;
    Picture image;
    std::string text;
  };

  Task<> prepare(bool fastLoading, Ptr<QData_Diapo> diapoLoading, bool afterLogOut);
  static Task<Ptr<QData_Diapo>> diapoOfStage(SceneLoad next);
  float takeDiapo(const Ptr<QData_Diapo>& diapo);
  void dropDiapo();

  void ShowLoading(SceneLoad lastScene, bool fastLoading);
  void showDiapo();
  void UnloadScene_Internal();
  void LoadScene_Internal(SceneLoad scene_id);
  void OnSceneChange(const std::string& before, const std::string& now);
  void HideLoading();

  Ref<Object> PanelLoading, PanelFastLoading;
  Ref<Label> textChargementEncours, textChargementEncours_2, gameVersion, txtFastloadingTitre, txtFastloadingDetail;
  Ref<Label> stageIdea;  // On the way into a fight.
  Ref<Image> img_Loading;
  Picture loadingImg_firstPart, loadingImg_secondPart;  // On the way from the first two scenes, and from the others.
  Ref<Object> tutoHolder, loadingImgHolder;
  std::string DiapoLoading_ImgCompID = "LOADING_IMAGE", DiapoLoading_TextCompID = "LOADING_TEXT";

  LoadingPhases _loadingPhases = LoadingPhases::none;
  SceneLoad _nextScene = SceneLoad::Logo;
  DiapoLoading _currentDiapoLoadingObject;
  bool _waitSceneInit = false, _useFastLoading = false, fastLoadingMode = false;
  float _preloadChrono = 0.5f, _postloadChrono = 0.5f, heldFor = 0;  // Seconds.
  int sceneListener = 0;
};
