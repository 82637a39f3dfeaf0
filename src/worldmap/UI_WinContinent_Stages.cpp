// The stages of the land: which of them show, where the camera goes, and the way into a fight.
#include "combat_screens/QCombatSystem_ChooseEtape_UiWin.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/anim/Tween.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "worldmap/Comp_Etape.h"
#include "worldmap/QComp_Continent.h"
#include "worldmap/QCore_CameraInputControl.h"
#include "worldmap/UI_WinContinent.h"
#include "worldmap/UI_WinNotifLevel.h"

using GameManager::data;
using QData_Enum::StatsValName;
using QData_Enum::TipeCombat;

namespace {

constexpr float zoom = 6.5f;       // At which a stage is shown.
constexpr float ahead = 2;         // The camera looks so far beyond it.
constexpr float interval = 0.03f;  // Seconds between two markers that appear.
constexpr float reach = 1;         // A marker is drawn no farther from its place.

}  // namespace

// --- Markers ---

Ref<Comp_Etape> UI_WinContinent::GetKnoobEtape(int scenarioCombatID) {
  if (auto& map = Instance())
    for (auto& marker : map->btn_Levels)
      if (marker && marker->IdScenarioCombat == scenarioCombatID) return marker;
  return nullptr;
}

Task<> UI_WinContinent::RefreshAllKnob(bool focusCamera, int priorityId, bool loadingMask) {
  if (!data) throw std::runtime_error("Null Game Datas");
  EvaluateKnobsMaskState(false);
  const int mine = ++round;
  for (auto& marker : btn_Levels) show(marker, false);
  auto first = GetKnoobEtape(priorityId >= 0 ? priorityId : idLastEtape >= 0 ? idLastEtape : nextThing());
  if (!first && !btn_Levels.empty()) first = btn_Levels[0];
  if (!first) co_return;
  Vec2 from = first->object().worldPosition();
  auto distance = [from](const Ref<Comp_Etape>& marker) {
    return marker ? (Vec2(marker->object().worldPosition()) - from).length() : 0;
  };
  std::stable_sort(btn_Levels.items().begin(), btn_Levels.items().end(),
                   [&](auto& a, auto& b) { return distance(a) < distance(b); });

  for (int i = 0; i < btn_Levels.size(); ++i) {
    auto marker = btn_Levels[i];
    if (!marker) continue;
    Task<> loading = marker->PreloadStageDatas();
    co_await loading;
    if (mine != round) co_return;
    if (marker) marker->DeclareAsVisible();
    if (i == 0 && focusCamera) FocusToActiveLvl(marker);
    if (i == 0 && loadingMask) show(loaderImage, false);
    co_await seconds(interval);
    if (mine != round) co_return;
  }
}

Task<> UI_WinContinent::RefreshOneKnob(int idEtape, bool focusCamera) {
  if (!Instance()) co_return;
  if (!data) throw std::runtime_error("Null Game Datas");
  Instance()->EvaluateKnobsMaskState(false);
  auto marker = GetKnoobEtape(idEtape);
  if (!marker) co_return;
  Task<> loading = marker->PreloadStageDatas();
  co_await loading;
  if (!marker || !Instance()) co_return;
  marker->DeclareAsVisible();
  if (focusCamera) Instance()->FocusToActiveLvl(marker);
}

void UI_WinContinent::EvaluateKnobsMaskState(bool refresh) {
  if (!data) return;
  for (auto& hero : data->heroesData) {
    if (!hero || !hero->isUnlock) continue;
    auto best = [&](int& record, StatsValName stat) {
      record = std::max(record, hero->levelUnlock + hero->statsLevel[+stat]);
    };
    best(GameManager::maxHeroStrengthLvl, StatsValName::Force);
    best(GameManager::maxHeroDefenseLvl, StatsValName::Defense);
    best(maxLevelHp, StatsValName::HPMax);
  }
  if (!refresh) return;
  for (auto& marker : btn_Levels)
    if (marker) marker->RefreshMaskState();
}

// Only what the camera sees is there at all.
void UI_WinContinent::CullKnoobsVisibility() {
  if (!cam) return;
  Box view = cam->view();
  if (land) land->ShowOnly(view);
  view = {view.min - Vec2{reach, reach}, view.max + Vec2{reach, reach}};
  bool covered = QCore_UIManager::WindowsMaskActive() || QCore_UIManager::ModalMaskActive();
  for (auto& marker : btn_Levels) {
    if (!marker) continue;
    bool seen = !covered && marker->CanDisplay() && view.contains(marker->object().worldPosition());
    marker->object().active(seen);
    if (seen) marker->ChangeSkin();
  }
}

// --- Camera ---

// The stage that was lost, else the story's next one, else what explorers and stars have opened.
int UI_WinContinent::nextThing() const {
  auto won = [](int id) {
    auto progress = GameManager::GetEvoMission(data->continentActu, id);
    return progress && progress->isLevelPass;
  };
  int played = GameManager::scenCombatActuel ? GameManager::scenCombatActuel->id : -1;
  if (played >= 0 && GetKnoobEtape(played) && !won(played)) return played;
  int epic = -1, last = -1;
  auto stages = DiveZiz::GetScenarioCombats(data->continentActu, true).result();
  if (stages == nullptr) return -1;
  for (auto& stage : stages) {
    if (!stage || stage->numeroEtape < 1) continue;
    if (stage->tipe != TipeCombat::Hardcore) {
      if (stage->storyVar == data->storyVar) return stage->id;
      if (stage->storyVar < data->storyVar) last = stage->id;
    } else if (epic < 0 && !won(stage->id) && data->storyBoolContinent.contains(Int4(data->continentActu, stage->id))) {
      epic = stage->id;
    }
  }
  return epic >= 0 ? epic : last;
}

// A stage stands in the lower part of the screen, as the first ones do anyway: the buttons at the sides lie over what
// still sleeps, not over what has just opened beside the road.
Vec3 UI_WinContinent::viewOf(const Comp_Etape& marker) const {
  Vec3 place = marker.object().worldPosition();
  return {place.x, place.y + ahead, cam->object().worldPosition().z};
}

// Who comes from a fight sees the way from there to the next one; others begin where there is something to do.
void UI_WinContinent::placeCamera(bool fromTravel) {
  if (!cam) return;
  bool fromFight = !fromTravel && GameManager::previousModeGameplay == +QData_Enum::ModeGameplay::Combat &&
                   GameManager::scenCombatActuel;
  auto start = GetKnoobEtape(fromFight ? GameManager::scenCombatActuel->id : idLastEtape);
  if (!start) start = GetKnoobEtape(idLastEtape);
  if (start) cam->object().worldPosition(viewOf(*start));
}

void UI_WinContinent::FocusToActiveLvl(const Ref<Comp_Etape>& target, int specificScenario) {
  if (!data || !cam || isFocussing) return;
  int stage = target ? target->IdScenarioCombat : specificScenario >= 0 ? specificScenario : idLastEtape;
  if (stage < 0) stage = nextThing();
  auto marker = target ? target : GetKnoobEtape(stage);
  if (!marker) {
    isFocus = stage < 0;
    return;
  }
  if (target) idLastEtape = stage;
  focusPoint = viewOf(*marker);
}

void UI_WinContinent::focus() {
  if (isFocussing || !cam) return;
  if (!isFocus && !focusPoint) FocusToActiveLvl(nullptr);
  if (!focusPoint || LoadingManager::LoadingScreenActive() || isTweened(cam->object())) return;
  auto* control = cam->object().get<QCore_CameraInputControl>();
  isFocussing = control && control->FocusCameraTo(*focusPoint, zoom, [this] {
    isFocussing = false;
    isFocus = true;
  });
  if (isFocussing || !control) focusPoint.reset();
}

// --- The way into a stage ---

Task<bool> UI_WinContinent::OpenCharacterSelectUI(int _idScenarioCombat, Ref<Comp_Etape> compEtape, bool noStatsCheck) {
  if (!data) co_return false;
  auto stage = co_await DiveZiz::GetScenarioCombat(_idScenarioCombat, data->continentActu, false);
  if (!stage || (!compEtape && !noStatsCheck)) co_return false;
  if (compEtape && !compEtape->interagible) {
    explainLock(*stage, *compEtape);
    co_return false;
  }
  if (stage->storyVar == data->storyVar && QCombatSystem_ChooseEtape_UiWin::LaunchLesson()) co_return true;
  // Who is out exploring can't fight: somebody at home is suggested.
  auto present = [](auto& hero) { return hero && hero->id == data->heroActuelID && hero->IsAvailable(); };
  auto* home = data->heroesData.find(present)
                   ? nullptr
                   : data->heroesData.find([](auto& hero) { return hero && hero->IsAvailable(); });
  if (home) GameManager::SwapHeros((*home)->id);
  // The others' levels don't help him.
  auto levelOf = [&](StatsValName stat) {
    return data->heroActuelData->levelUnlock + data->heroActuelData->statsLevel[+stat];
  };
  int force = levelOf(StatsValName::Force), defense = levelOf(StatsValName::Defense);
  bool warns = !noStatsCheck && data->heroActuelData->IsAvailable();  // Who is away can't train, either.
  if (warns && std::min(force, defense) < compEtape->minimumLevel && !UI_WinNotifLevel::IsSilent()) {
    if (!QCore_UIManager::GetOpenedModalOfType<UI_WinNotifLevel>())
      QCore_UIManager::OpenModal<UI_WinNotifLevel>(
          {compEtape->minimumLevel, force, defense, levelOf(StatsValName::HPMax), compEtape});
    co_return false;
  }
  co_return QCore_UIManager::OpenWindow<QCombatSystem_ChooseEtape_UiWin>(
      {stage, data->heroActuelID, data->continentActu}, {"QCurrencies_WalletMain_Hud"});
}

void UI_WinContinent::explainLock(const Data_ScenarioCombat& stage, const Comp_Etape& marker) const {
  bool needsStars = stage.tipe == TipeCombat::Boss && data->etoiles < marker.VostraPourUnlock &&
                    marker.thisStoryVar == data->storyVar;
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(UI_WinMessageSystem::Standard{
      .title = Data_GameVocab::GetTexte("UI_WinMessageSystem_14"),
      .message = Data_GameVocab::GetTexte(needsStars ? "UI_WinMessageSystem_24" : "UI_WinMessageSystem_20"),
      .activateVostraIcone = needsStars});
}
