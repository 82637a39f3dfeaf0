#include "shell/LoadingManager.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Goals.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Diapo.h"
#include "engine/Clock.h"
#include "engine/file/Preferences.h"
#include "engine/input/DoubleTap.h"
#include "engine/object/World.h"
#include "engine/ui/Parts.h"
#include "platform/Device.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCoreUI_Indexer.h"
#include "shell/SoundManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"
#include "storyboard/UI_WinDiapo.h"

FIELDS(LoadingManager, PanelLoading, PanelFastLoading, textChargementEncours, textChargementEncours_2, gameVersion,
       txtFastloadingTitre, txtFastloadingDetail, (stageIdea, optional), img_Loading, loadingImg_firstPart,
       loadingImg_secondPart, tutoHolder, loadingImgHolder, DiapoLoading_ImgCompID, DiapoLoading_TextCompID)

using QData_Enum::ModeGameplay;

namespace {

// Seconds. The screen stays a little longer than the load, so that the new scene is seen only once it has settled.
constexpr float preLoad = 0.1f, postLoad = 1.25f;
// A scene that never says that it is ready must not shut the player out.
constexpr float longestHold = 30;

float reading;  // Seconds that the stage's line still needs; a tap ends them.

// Who has been to the stage before knows its line; but the first time a lesson's card may have covered it.
float readingTime(const Data_ScenarioCombat& stage) {
  constexpr float secondsPerLetter = 0.04f;
  auto known = GameManager::GetEvoMission(GameManager::data->continentActu, stage.id);
  bool read = known && known->nb_play > (stage.LoadingDiapoID_Debut != 0 ? 1 : 0);
  return read ? 0 : secondsPerLetter * static_cast<float>(GameManager::IdeaOf(stage).size());
}

// What a card shows, the player may have done in a lesson. Only the bread can be left in the bag there.
bool alreadyDone(const QData_Diapo& card) {
  bool fasted = card.taughtBy == "bread" && QAnalytic_Manager::record().PlayerGlyphe_Total == 0;
  return !card.taughtBy.empty() && QStoryboarding_RoleRealisateur::NombrePlayed(card.taughtBy) > 0 && !fasted;
}

}  // namespace

// --- Life ---

void LoadingManager::AutoCreation() {
  for (auto* event : {&OnLoadingBegins, &OnLoadScene, &OnLoadingEnds}) event->clear();
  CurrentScene = SceneLoad::Logo;
  Template("shell/LoadingManager").copy(theWorld().lasting());
}

void LoadingManager::onCreated() {
  if (Instance) return object().destroy();
  Instance = this;
  sceneListener = theWorld().sceneChanged.add(weak(this, [this](std::string before, std::string now) {
    DiveZiz::Log("Unloaded {0}", before);
    OnSceneChange(before, now);
  }));
}

void LoadingManager::onDestroyed() { theWorld().sceneChanged.remove(sceneListener); }

void LoadingManager::onStart() {
  setText(gameVersion, "v " + device().version);
  for (auto& part : {PanelFastLoading, PanelLoading, tutoHolder}) show(part, false);
  if (PanelLoading) onClick(Ref<Button>(PanelLoading->get<Button>()), [] { reading = 0; });
}

// --- What others call ---

void LoadingManager::LoadScene(SceneLoad, bool fastLoading, const Ptr<QData_Diapo>& diapoLoading, bool afterLogOut) {
  if (!Instance) return DiveZiz::LogWarning("[Scene]- No Loading Manager Instance");
  if (LoadingScreenActive()) return DiveZiz::LogWarning("[Scene]- Can Only load one scene at a time");
  Instance->_loadingPhases = LoadingPhases::InitLoading;
  Instance->prepare(fastLoading, diapoLoading, afterLogOut);
}

void LoadingManager::leave(ModeGameplay from, bool fastLoading) {
  if (GameManager::data && !LoadingScreenActive()) GameManager::data->exmodeGameplay = +from;
  LoadScene(SceneLoad::Nowloading, fastLoading);
}

void LoadingManager::PreventLoadingClose(bool v) {
  if (!Instance) return;
  Instance->_waitSceneInit = v;
  Instance->heldFor = 0;
}

void LoadingManager::SetWinVisibility(bool state) {
  if (!Instance) return;
  auto& self = *Instance;
  state &= LoadingScreenActive();  // Without a change there is nothing to come back to, and nobody to hide it.
  bool fast = self.fastLoadingMode, diapo = bool(self._currentDiapoLoadingObject.instance);
  show(self.PanelFastLoading, state && fast);
  show(self.PanelLoading, state && !fast && !diapo);
  show(self.tutoHolder, state && !fast && diapo);
}

const char* LoadingManager::GetSceneName(SceneLoad sceneID) {
  auto place = static_cast<std::size_t>(sceneID);
  return place < std::size(GameManager::nameScenes) ? GameManager::nameScenes[place] : nullptr;
}

// --- Before a change ---

Task<> LoadingManager::prepare(bool fastLoading, Ptr<QData_Diapo> diapoLoading, bool afterLogOut) {
  // Never inside the call: who asks may still have something to finish.
  co_await until([] { return true; });
  int mode = GameManager::data ? GameManager::data->modeGameplay : 0;
  try {
    dropDiapo();
    auto start = GameManager::data ? ModeGameplay(GameManager::data->exmodeGameplay) : ModeGameplay::Logo;
    _nextScene = co_await GetNextScene(start, afterLogOut);
    if (!diapoLoading || !diapoLoading->loadingTutoPrefab) diapoLoading = co_await diapoOfStage(_nextScene);
    float slideshow = takeDiapo(diapoLoading);
    _useFastLoading = fastLoading;
    _postloadChrono = postLoad;
    _preloadChrono = slideshow > 0 ? slideshow : preLoad;
    _loadingPhases = LoadingPhases::StartLoading;
  } catch (...) {
    // The old scene stands as it was, and may ask again.
    _loadingPhases = LoadingPhases::none;
    if (GameManager::data) GameManager::data->modeGameplay = mode;
    logCaught("choosing the next scene");
  }
}

// On the way into a fight or out of it.
Task<Ptr<QData_Diapo>> LoadingManager::diapoOfStage(SceneLoad next) {
  auto stage = GameManager::scenCombatActuel;
  bool begins = next == SceneLoad::PuzzleCombat, ends = CurrentScene == SceneLoad::PuzzleCombat;
  if (!stage || (!begins && !ends)) co_return nullptr;
  int id = begins ? stage->LoadingDiapoID_Debut : stage->LoadingDiapoID_Fin;
  if (id == 0) co_return nullptr;
  co_return co_await DiveZiz::GetDiapositive(id, false);
}

// How long it stays on the loading screen; 0 when there is nothing of it to show. Players see it once: afterwards it
// stands in the encyclopaedia.
float LoadingManager::takeDiapo(const Ptr<QData_Diapo>& diapo) {
  if (!diapo || !diapo->loadingTutoPrefab) return 0;
  if (!diapo->noSaveWiki && !UI_WinDiapo::MarkAsSeen(*diapo)) return 0;
  _currentDiapoLoadingObject = {nullptr, diapo->loadingTutoPrefab,
                                diapo->diapo == nullptr || diapo->diapo.empty() ? Picture() : diapo->diapo[0],
                                QTrad_Manager::GetTexte(diapo->textData->KeyTradAttribut(diapo->index + 2), 1)};
  return alreadyDone(*diapo) ? preLoad : diapo->delaiUniforme;
}

void LoadingManager::dropDiapo() {
  if (_currentDiapoLoadingObject.instance) _currentDiapoLoadingObject.instance->destroy();
  _currentDiapoLoadingObject = {};
}

// --- The change ---

void LoadingManager::onFrame() {
  // A pause slows the game's time down a thousandfold. Nobody would wait that long for a scene.
  float passed = theClock().realDelta();
  reading -= passed;
  if (_loadingPhases == LoadingPhases::StartLoading) {
    ShowLoading(CurrentScene, _useFastLoading);
    UnloadScene_Internal();
    _loadingPhases = LoadingPhases::WaitingPreLoadScene;
  } else if (_loadingPhases == LoadingPhases::WaitingPreLoadScene) {
    if ((_preloadChrono -= passed) <= 0) LoadScene_Internal(_nextScene);
  } else if (_loadingPhases == LoadingPhases::WaitingPostLoadScene) {
    if (_waitSceneInit && (heldFor += passed) < longestHold) return;
    if ((_postloadChrono -= passed) > 0) return;
    constexpr float worthATap = 0.5f;
    if (reading > worthATap) setText(textChargementEncours, Data_GameVocab::GetTexte("DynamicTuto_1"));
    if (reading > 0) return;
    _loadingPhases = LoadingPhases::none;
    HideLoading();
  }
}

void LoadingManager::ShowLoading(SceneLoad lastScene, bool fastLoading) {
  std::string loading = Data_GameVocab::GetTexte("Comp_SceneLoading_0");
  setText(textChargementEncours, loading);
  setText(textChargementEncours_2, loading);
  setText(txtFastloadingTitre, Data_GameVocab::GetTexte("Comp_SceneLogo_2"));
  setText(txtFastloadingDetail, Data_GameVocab::GetTexte("Comp_SceneLogo_3"));
  auto stage = _nextScene == SceneLoad::PuzzleCombat ? GameManager::scenCombatActuel : nullptr;
  setText(stageIdea, stage ? GameManager::IdeaOf(*stage) : "");
  bool covered = fastLoading || _currentDiapoLoadingObject.prefab;
  reading = stage && !covered ? readingTime(*stage) : 0;
  bool first = lastScene == SceneLoad::Logo || lastScene == SceneLoad::Titre;
  setPicture(img_Loading, first ? loadingImg_firstPart : loadingImg_secondPart);
  if (tutoHolder && _currentDiapoLoadingObject.prefab) showDiapo();
  fastLoadingMode = fastLoading;
  SetWinVisibility(true);
  DoubleTap::windowRises(object());
  OnLoadingBegins(_nextScene);
}

void LoadingManager::showDiapo() {
  auto& diapo = _currentDiapoLoadingObject;
  Object& made = diapo.prefab.copy(*tutoHolder);
  diapo.instance = &made;
  made.eachInChildren<QCoreUI_Indexer>([&](QCoreUI_Indexer& part) {
    if (part.UIID() == DiapoLoading_TextCompID) setText(Ref<Label>(part.object().get<Label>()), diapo.text);
    if (part.UIID() == DiapoLoading_ImgCompID) setPicture(Ref<Image>(part.object().get<Image>()), diapo.image);
  });
  if (loadingImgHolder) loadingImgHolder->toFront();
  if (_preloadChrono <= preLoad) return;
  // Who has read it taps.
  setText(textChargementEncours_2, Data_GameVocab::GetTexte("DynamicTuto_1"));
  onClick(Ref<Button>(tutoHolder->get<Button>()), [this] { _preloadChrono = 0; });
}

void LoadingManager::UnloadScene_Internal() {
  DiveZiz::Log("[Scene]- Unloading Current Scene (2)");
  if (SoundManager::instance) SoundManager::instance->SetMusicHighPassFrequency(0);
  theWorld().scene().destroyChildren();
}

void LoadingManager::LoadScene_Internal(SceneLoad scene_id) {
  DiveZiz::Log("[Scene]- Loading Scene {0} (3)", scene_id);
  if (GameManager::data) GameManager::data->exmodeGameplay = GameManager::data->modeGameplay;
  setText(textChargementEncours_2, Data_GameVocab::GetTexte("Comp_SceneLoading_0"));
  PreventLoadingClose(false);  // What the last scene held is over; the new one may hold it when it is created.
  theWorld().load(GetSceneName(scene_id));
}

void LoadingManager::OnSceneChange(const std::string& before, const std::string& now) {
  DiveZiz::Log("swapped from {0} to {1}", before, now);
  for (auto& [name, value] : valuesOf<SceneLoad>())
    if (now == GetSceneName(SceneLoad(value))) {
      CurrentScene = SceneLoad(value);
      OnLoadScene(CurrentScene);
    }
  if (CurrentScene == SceneLoad::Continent && GameManager::data)
    Preferences::write("dejaContinent", GameManager::data->MusicVolume);
  QAnalytic_Manager::currentScene = now;
  if (_loadingPhases == LoadingPhases::WaitingPreLoadScene) _loadingPhases = LoadingPhases::WaitingPostLoadScene;
}

void LoadingManager::HideLoading() {
  OnLoadingEnds(CurrentScene);
  for (auto& part : {PanelFastLoading, PanelLoading, tutoHolder}) show(part, false);
  dropDiapo();
}
