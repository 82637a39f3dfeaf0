#include "worldmap/Comp_Etape.h"

#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Clock.h"
#include "engine/object/World.h"
#include "engine/sound/Mixer.h"
#include "save/OnlineSaveManager.h"
#include "services/QLeaderBoardManager.h"
#include "shell/LoadingManager.h"
#include "worldmap/QCore_CameraInputControl.h"
#include "worldmap/QWorldMap_FocusOnStageWindow.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(Comp_Etape, IdContinent, IdScenarioCombat, stars, numbers, RequiredVostras_panel, RequiredVostras_text,
       LowLevelMask, bubble, name, obj_couronne)

using GameManager::data;
using QData_Enum::TipeCombat;

Ptr<Data_EvoMission> Comp_Etape::progress() const { return GameManager::GetEvoMission(IdContinent, IdScenarioCombat); }

Task<> Comp_Etape::PreloadStageDatas() {
  if (stage) co_return;
  auto found = co_await DiveZiz::GetScenarioCombat(IdScenarioCombat, IdContinent, true);
  if (!found || found->id < 1) co_return;
  auto region = co_await DiveZiz::GetRegionCombat(found->regionId, true);
  auto known = progress();
  if (!known) co_return;
  for (int i = 0; i < found->objectifs.size() && i < known->objectifs.size(); ++i)
    known->objectifs[i] = found->objectifs[i];
  thisStoryVar = found->storyVar;
  thisStoryVisible = found->storyVarVisible;
  VostraPourUnlock = found->vostraUnlock;
  minimumLevel = found->GetMinLvRequired(region);
  for (auto& number : numbers) setText(number, std::to_string(found->numeroEtape));
  show(obj_couronne, false);
  stage = found;
  tellName();
  RefreshMaskState();
  if (!found->leaderBoard_AssociatedID.empty()) showCrown(found->leaderBoard_AssociatedID);
}

// The network may come late, and servers take their time; the map doesn't wait for them.
Task<> Comp_Etape::showCrown(std::string ranking) {
  co_await until([] { return OnlineSaveManager::OnlineSaveSystemState == OnlineSaveSystemState::active; });
  int rank = co_await QLeaderBoardManager::GetRank(ranking);
  show(obj_couronne, rank == 0);
}

// --- Looks ---

void Comp_Etape::ChangeSkin() {
  auto known = data && stage ? progress() : nullptr;
  if (!known) return;
  int step = data->storyVar;
  bool enough = data->etoiles >= VostraPourUnlock;

  // Who has just learnt to fight has one thing to do on the map: what lies behind sleeps until then.
  isAtTheTutoEnd = thisStoryVar < step && step == 2;
  if (isAtTheTutoEnd) {
    interagible = false;
    showAsNew(*known, Locked);
    return showStars(*known);
  }
  if (stage->tipe == TipeCombat::Hardcore) {
    // Stars have opened it already, or an explorer has found it.
    if (!data->storyBoolContinent.contains(Int4(IdContinent, IdScenarioCombat))) return;
    interagible = true;
    if (!known->isLevelPass && !known->GetEtoiles()) return showAsNew(*known, Current);
    setSkin(Done);
    return showStars(*known);
  }
  if (thisStoryVar < step) {
    interagible = true;
    setSkin(Done);
    showStars(*known);
    ShowRequiredVostras(false);
  } else if (thisStoryVar == step) {
    interagible = enough;
    showAsNew(*known, Current);
    ShowRequiredVostras(!enough);
    show(bubble, enough && news == Unseen);
    object().toFront();  // The bubble reaches over the next stage.
  } else if (step >= thisStoryVisible) {
    interagible = false;
    showAsNew(*known, Locked);
    ShowRequiredVostras(!enough);
  }
}

// Each appearance plays once for each player: the progress remembers it.
void Comp_Etape::showAsNew(Data_EvoMission& progress, Skin rest) {
  int seen = rest == Current ? 2 : 1;
  if (progress.animPlay >= seen) return setSkin(rest);
  news = rest == Current ? Wakes : Appears;
  if (rest == Current) setSkin(Locked);
}

void Comp_Etape::setSkin(Skin skin) {
  if (auto* animator = object().get<Animator>()) animator->set("changeSkin", static_cast<float>(skin));
}

void Comp_Etape::showStars(const Data_EvoMission& progress) {
  int won = progress.GetEtoiles();
  for (int i = 0; i < stars.size(); ++i) show(stars[i], i < won);
}

void Comp_Etape::ShowRequiredVostras(bool on) {
  if (on) setText(RequiredVostras_text, std::to_string(VostraPourUnlock));
  show(RequiredVostras_panel, on);
}

bool Comp_Etape::HeroesStatsLvlOK() const {
  return std::min(GameManager::maxHeroStrengthLvl, GameManager::maxHeroDefenseLvl) >= minimumLevel;
}

void Comp_Etape::RefreshMaskState() {
  auto known = progress();
  bool tooHard = !HeroesStatsLvlOK() && !(known && known->isLevelPass);
  show(LowLevelMask, tooHard);
  if (auto* animator = object().get<Animator>()) animator->set("Hard", tooHard ? 1 : 0);
}

void Comp_Etape::tellName() {
  if (stage) setText(name, QTrad_Manager::GetTexte(stage->textData->KeyTradAttribut(0), 1));
}

// --- Life ---

void Comp_Etape::onCreated() {
  language = QTrad_Manager::OnLangageChanged.add([this](int) { tellName(); });
}
void Comp_Etape::onDestroyed() { QTrad_Manager::OnLangageChanged.remove(language); }

void Comp_Etape::onStart() {
  // The bubble asks for a tap, too.
  for (auto* one : {&object(), bubble.get()})
    if (one) onClick(Ref<Button>(one->get<Button>()), [this] { tap(); });
}

void Comp_Etape::onFrame() {
  if (LoadingManager::LoadingScreenActive()) return;
  if (waitTime >= 0) {
    waitTime -= theClock().delta();
    return;
  }
  auto known = news == Unseen ? nullptr : progress();
  if (!known) return;
  known->animPlay = news == Wakes ? 2 : 1;
  if (news == Wakes) theMixer().playOnce(Clip("ui/unlock"));
  setSkin(std::exchange(news, Unseen));
}

void Comp_Etape::tap() {
  auto& map = UI_WinContinent::Instance();
  auto* camera = theWorld().find<QCore_CameraInputControl>();
  if (!map || !camera || camera->CameraMovedOutOfThreshold() || isAtTheTutoEnd) return;
  // While the map looks at it, its bubble asks for a tap, too.
  if (!map->IsFree() && !QWorldMap_FocusOnStageWindow::Shows(*this)) return;
  GameManager::lastSatgePlayed_StoryVar = thisStoryVar;
  GameManager::lastStagePlayed_Position = object().worldPosition();
  map->OpenCharacterSelectUI(IdScenarioCombat, this, false);
}
