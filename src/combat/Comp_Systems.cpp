#include "combat/Comp_Systems.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "combat/Comp_Heros.h"
#include "combat/Comp_Waypoint.h"
#include "combat/EffectPool.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_End.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "combat/QCombat_Manager_Setup.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "combat/QCore_CameraFullScopeAdjust.h"
#include "combat/QItemCollection_SacCombat.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QAsset_CollisionMatrice.h"
#include "engine/Clock.h"
#include "engine/Loop.h"
#include "engine/anim/Tween.h"
#include "engine/input/Input.h"
#include "engine/ui/Parts.h"
#include "engine/web/WebRequest.h"
#include "platform/Device.h"
#include "puzzle/Puzzle_Manager.h"
#include "services/NotificationManager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QInput.h"
#include "shell/QNotification_ModalWin.h"
#include "shell/UI_CutOutComp.h"
#include "storyboard/QStoryboarding_DialogMessage_Win.h"

FIELDS(Comp_Systems, combatCamera, puzzleCamera, hudsCamera, cutsceneCamera, canvasHud, canvasCombat, menuVictory,
       readyGo, loaderImage, decorRoot, ennemiRoot, spawnPt, CombatLayer, firstWaypoint, prefabWarrior, prefabShadow,
       prefabStat, gemColors, btnZonePuzzleMax, btnZoneAttackMax, ZoneCombat_Mask, ZonePuzzle_Mask, handPointer,
       speedTerrainMove, TextAttack, ptTextAttack, goAttackMax, TextComboDispo, Tours_AbsoluteMode, couloirDeVitesse,
       _ultraSpawnPoint, delayHandVisible)
ACTIONS(Comp_Systems, OnAttackMax)

using QData_Enum::StatsValName;

namespace {

Ptr<Data_Heros> heroNow() { return GameManager::data ? GameManager::data->heroActuelData : nullptr; }
bool playsSolo() { return heroNow() && heroNow()->skillEnCours && heroNow()->skillEnCours->IsUltra(); }

// The hero who was chosen, if he is free and at home; else the first one.
void chooseHero() {
  auto& game = *GameManager::data;
  auto free = [](auto& one) { return one && one->IsAvailable(); };
  auto* chosen = game.heroesData.find([&](auto& one) { return free(one) && one->id == game.heroActuelID; });
  if (!chosen) chosen = game.heroesData.find(free);
  if (!chosen) return;
  game.heroActuelID = (*chosen)->id;
  game.heroActuelIndex = game.heroesData.indexOf(*chosen);
  game.heroActuelData = *chosen;
}

}  // namespace

// --- Beginning ---

void Comp_Systems::onCreated() {
  LoadingManager::PreventLoadingClose(true);
  QCombat_Manager::compSystem = this;
  QCombat_Manager::Clear();  // Of the fight before nothing shows while this one is set up.
  if (GameManager::data) chooseHero();
}

Task<> Comp_Systems::start() {
  // Half the frames save the phone's battery; who asks for all of them gets them.
  auto& save = GameManager::data->GameSavedEvo;
  targetFrameRate = save && save->system->useHighPerformanceMode ? 60 : 30;
  NotificationManager::ClearAllNotifications();
  auto stage = GameManager::scenCombatActuel;
  if (!heroNow() || !stage)
    co_return QCombat_Manager::Abandon(filled("heroActuelData: {0}, scenCombatActuel: {1}, heroActuelID: {2}",
                                              heroNow() ? heroNow()->textData->nameTitle : "none",
                                              stage ? std::to_string(stage->id) : "none",
                                              GameManager::data ? GameManager::data->heroActuelID : -1));
  region = co_await DiveZiz::GetRegionCombat(stage->regionId, true);
  if (!region) co_return QCombat_Manager::Abandon("there is no region " + std::to_string(stage->regionId));
  NombreTours = _lastNombreTours = 0;
  MaxNombreTours = stage->nombreDeTourOverride >= 1 ? stage->nombreDeTourOverride : region->nombreDeTour;
  Tours_AbsoluteMode = MaxNombreTours >= 1;
  Task<> bag = QItemCollection_SacCombat::InitSacCombat(region);
  co_await bag;
  onClick(btnZonePuzzleMax, [this] { OnZoneMaxPuzzleClick(); });
  QInput::mainCamera = puzzleCamera ? puzzleCamera : Ref<Camera>(Camera::main());
  QInput::secondCamera = combatCamera;
  if (combatCamera) cam_combatAduster = combatCamera->object().get<QCore_CameraFullScopeAdjust>();
  if (TextComboDispo) animatorAttack = TextComboDispo->object().inParents<Animator>();
  QCombat_Manager::SetCollisionMatrice(co_await DiveZiz::GetCombatCollisionMatrice());

  Puzzle_Manager::Initialize(region, puzzleCamera);
  QCombat_Manager::NewGame(stage, region, combatCamera);
  auto& account = Zorarivoroz_AccountManager::userAccount;
  QAnalytic_Manager::SendAnalyticRepeatEvent(QData_Enum::AnalyticEvent::Game_OpennedCombat,
                                             "User: " + (account ? std::to_string(account->id) : ""),
                                             "time: " + theClock().local().iso().substr(0, 10));
}

Task<> Comp_Systems::Relaunch() {
  chronoHandVisible = 0;
  tmpComboMax = 0;
  QCombat_Manager::compHero = nullptr;
  cancelTweens(object());  // The land may be on its way to the next wave.
  show(loaderImage, true);
  for (auto& zone : {btnZonePuzzleMax, btnZoneAttackMax}) onClick(zone, nullptr);
  show(handPointer, false);
  for (auto mask : {ZoneCombat_Mask, ZonePuzzle_Mask})
    if (mask) mask->Mask(false, nullptr);
  for (auto place : {decorRoot, ennemiRoot, canvasCombat})
    if (place) place->destroyChildren();
  return start();
}

Task<> Comp_Systems::GetHeaders() {
  auto request = make<WebRequest>("GET", DiveZiz::pingInternet());
  co_await request->send();
  if (request->result == WebResult::ConnectionError) co_return DiveZiz::Log("{0}", request->error);
  for (auto& [name, value] : request->replyHeaders) {
    DiveZiz::Log("{0}", name);
    DiveZiz::Log("{0}", value);
  }
}

// --- Frames ---

// For developers the board plays without a hero, too.
bool Comp_Systems::isPlayable() const {
  return DiveZiz::loadingDataOK && (QCombat_Manager::compHero || DiveZiz::debugMode) && !_ultraVFX_displayed;
}

void Comp_Systems::onFrame() {
  if (!isPlayable() || !heroNow()) return;
  float delta = theClock().delta();
  if (NombreTours != _lastNombreTours && Tours_AbsoluteMode && NombreTours >= MaxNombreTours) {
    heroNow()->statsval[+StatsValName::HP] = 0;
    heroNow()->StatsLimit();
  }
  _lastNombreTours = NombreTours;
  Puzzle_Manager::UpdatePuzzleGame(delta);
  QCombat_Manager::Update(delta);
  gateBoard();
  frameCamera();
  if (!DiveZiz::debugMode) UpdateTourATour();
  countDown(delta);
  pauseOnBack();
}

// The phone's back key closes windows; where there is none, it rests. A lesson's bubble is none.
void Comp_Systems::pauseOnBack() {
  using UI = QCore_UIManager;
  bool talks = UI::IsTopModal(UI::GetOpenedModalOfType<QStoryboarding_DialogMessage_Win>());
  bool stood = std::exchange(windowStood, UI::IsWindowOpened() || (UI::IsModalOpened() && !talks));
  if (!stood && !windowStood && !QCombat_Manager::combatEnd && QCombat_Manager::gameStart &&
      device().platform == Platform::Android && theInput().pressed(Key::Back))
    QCore_UIManager::OpenWindow("UI_WinPause");
}

void Comp_Systems::gateBoard() {
  auto& fighter = QCombat_Manager::compHero;
  bool blocked = fighter && (playsSolo() || fighter->IsDying() || fighter->IsGreatAttack ||
                             Puzzle_Manager::CheckStatisEffect(QData_Enum::TypeEtatStaticPuzzle::No_Match));
  Puzzle_Manager::AllowInputs = !blocked;
  Puzzle_Manager::GemsWatch = fighter && fighter->IsGreatAttack;
  float light = blocked ? 0.1f : 0.9f;
  Puzzle_Manager::TintGems({light, light, light, 1});
}

// The camera comes closer for the Round, and for the first part of a solo.
void Comp_Systems::frameCamera() {
  if (!cam_combatAduster || !QCombat_Manager::compHero) return;
  auto& fighter = *QCombat_Manager::compHero;
  bool close = fighter.IsGreatAttack;
  if (!close && playsSolo()) {
    auto& solo = *heroNow()->skillEnCours;
    auto now = fighter.PlayingAnimation();
    close = solo.animationStateLv.has(solo.level) && now.is(solo.animationStateLv[solo.level]) && now.progress < 0.7f;
  }
  cam_combatAduster->isUltraZoomMode = close;
}

void Comp_Systems::UpdateTourATour() {
  int count = QCombat_Manager::compHero->GreatAttackCount();
  if (count != std::exchange(tmpComboMax, count)) setText(TextComboDispo, std::to_string(count));
}

void Comp_Systems::countDown(float delta) {
  if (chronoHandVisible > 0 && (chronoHandVisible -= delta) <= 0) show(handPointer, false);
  if (!QCombat_Manager::canShowMenuEnd) return;
  if (!QCombat_Manager::CheckStatisEffect(TypeEtatStaticCombat::No_EndGame)) ChronoMenuEnd -= delta;
  // The board ends a won game with fireworks of its own. It may not hold the player for ever.
  bool lost = QCombat_Manager::outcome == QCombat_Manager::Outcome::Lost;
  constexpr float longestBonus = 15;
  if (ChronoMenuEnd > 0 || !(lost || Puzzle_Manager::BonusDestroyDone || ChronoMenuEnd < -longestBonus)) return;
  QCombat_Manager::canShowMenuEnd = false;
  ChronoMenuEnd = 3;
  QCombat_Manager::ShowEndCombatMenu();
}

// --- Turns ---

void Comp_Systems::onEnabled() {
  turnListener = Puzzle_Manager::OnGemSwap.add([this](int) { OnPlayerTourUpdate(); });
}
void Comp_Systems::onDisabled() { Puzzle_Manager::OnGemSwap.remove(turnListener); }

void Comp_Systems::OnPlayerTourUpdate() {
  if (!isPlayable()) return;
  if (!Tours_AbsoluteMode || NombreTours < MaxNombreTours) ++NombreTours;
}

// --- Taps that only teach ---

void Comp_Systems::OnZoneMaxPuzzleClick() {
  if (QCombat_Manager::canShowMenuEnd || !handPointer) return;
  handPointer->active(true);
  chronoHandVisible = delayHandVisible;
}

void Comp_Systems::OnAttackMax() {
  if (heroNow() && QCombat_Manager::CheckStatisEffect(TypeEtatStaticCombat::Max_OnlyToAttack) &&
      heroNow()->comboDispo < heroNow()->comboLv)
    QCore_UIManager::OpenModal<QNotification_ModalWin>(
        {QData_Enum::TypeIconNotif::Infos, Data_GameVocab::GetTexte("DynamicTuto_0")});
}

// --- Great moments ---

void Comp_Systems::PlayPuzzleFX(Vec2 position, const std::string& text, float size) {
  if (!TextAttack || !canvasHud) return;
  Object& word = EffectPool::take(TextAttack, *canvasHud);
  word.worldPosition(position);
  if (auto* label = word.inChildren<Label>()) {
    label->text = text;
    label->size = size;
  }
}

void Comp_Systems::SetCouloirDeVitesse(bool state, float fadeTime) {
  if (!combatCamera || !couloirDeVitesse || state == std::exchange(_couloirDeVitesseState, state)) return;
  cancelTweens(*couloirDeVitesse);
  Vec3 place = couloirDeVitesse->worldPosition();
  couloirDeVitesse->worldPosition({combatCamera->object().worldPosition().x, place.y, place.z});
  if (state)
    couloirDeVitesse->active(true);
  else
    after(*couloirDeVitesse, fadeTime, [this] { couloirDeVitesse->active(false); });
}

void Comp_Systems::showCutscene(bool on) {
  _ultraVFX_displayed = on;
  if (cutsceneCamera) cutsceneCamera->object().active(on);
  show(canvasHud, !on);
  for (auto& camera : {combatCamera, puzzleCamera}) show(camera, !on);
  // The game may have been paused by the player meanwhile, or gone on.
  if (on && !GameManager::isGamePause) {
    GameManager::PauseGame();
    pausedByScene = true;
  } else if (!on && std::exchange(pausedByScene, false) && GameManager::isGamePause) {
    GameManager::PauseGame();
  }
}

Task<> Comp_Systems::ShowUltraVFX(Template scene, std::string state, float duration, float delay,
                                  std::function<bool()> cancelled) {
  if (!_ultraSpawnPoint || !scene) co_return;
  if (delay > 0) co_await realSeconds(delay);
  // Who pauses just now wants to see all of it later.
  co_await until([] { return !GameManager::isGamePause; });
  if (cancelled()) co_return;
  showCutscene(true);
  Object& made = scene.copy(*_ultraSpawnPoint);
  auto* animator = made.inChildren<Animator>();
  if (animator) animator->realTime = true;  // the fight rests meanwhile
  if (animator && !state.empty()) animator->play(state, 0);
  if (duration <= 0 && animator) {
    co_await nextFrame();
    duration = animator->length();
  }
  co_await realSeconds(duration);
  made.destroy();
  showCutscene(false);
}

// The scene may be left in the middle of a solo.
void Comp_Systems::onDestroyed() {
  targetFrameRate = 0;
  if (std::exchange(pausedByScene, false) && GameManager::isGamePause) GameManager::PauseGame();
}
