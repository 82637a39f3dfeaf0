#include "combat_screens/UI_WinVictory.h"

#include "combat/QCombat_Manager_End.h"
#include "combat/QCombat_Manager_Setup.h"
#include "combat_screens/QCombatSystem_EnnemisList_UIWidget.h"
#include "combat_screens/QCombatSystem_ObjectifList_UIWidget.h"
#include "combat_screens/QCombatSystem_Record_UIWidget.h"
#include "combat_screens/older/UI_WinDefaiteContinuer.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "engine/anim/Tween.h"
#include "heroes/QHeroesManagement_StatHeroCombat_UIWidget.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_TabWidget.h"
#include "shell/SoundManager.h"
#include "storyboard/SlidePicture.h"

FIELDS(UI_WinVictory, panelVictory, endIllustration, (ZoneCombat, optional), buttonSkip, (btnTapToPass, optional),
       (hudVostra, optional), blockObjectifs, blockRecord, playerZone, foes, land, textStageClear, textTitle,
       (textTonScore, optional), textScore, textAnimated, vostraList, (tabWidget, optional), delayToShowWin,
       delayToShowVostra, (btnNext, optional), btnGoWorldMap, btn_nextCombat, btnReplay, (btnDropDown, optional),
       (txtBtnNext, optional), txt_btn_nextCombat, imgPasEnergie, imgEnergie, imgRejouerEnergie, btnBoostPubScore,
       btnBoostWithEnergy, textBoostPubScore, textCountPub, txtBoostWithEnergy, txtEnergyRequire, price)

using GameManager::data;

// --- The picture, then the rest ---

bool UI_WinVictory::OpenWindow(const Args& parameters) {
  if (parameters.empty()) return false;
  object().active(true);
  show(panelVictory, false);
  if (delayToShowWin <= 0) delayToShowWin = 4;
  auto picture = Extensions::CastParameterAs<Picture>(parameters, 0);
  show(endIllustration, !!picture);
  if (endIllustration) endIllustration->Show(picture);
  SetIllustration();
  ShowWinAfterTime(delayToShowWin);
  return true;
}

bool UI_WinVictory::CloseWindow(const Args&) {
  QAdsSystem_Manager::CancelAdsLoading();
  object().active(false);
  return true;
}

bool UI_WinVictory::RefreshWindow(const Args&) {
  RefreshScore();
  RefreshAllButton();
  return true;
}

void UI_WinVictory::onCreated() {
  show(panelVictory, false);
  animator = object().get<Animator>();
}

void UI_WinVictory::onStart() {
  show(textAnimated, false);
  setText(textStageClear, vocab("UI_WinVictory_4"));
  dejaOuvert = true;
  if (!tabWidget) tabWidget = object().inChildren<QCore_TabWidget>();
  if (buttonSkip) buttonSkip->enabled(!AldreadyShowInfos);
  onClick(buttonSkip, [this] { ShowInformations(); });
}

Task<> UI_WinVictory::ShowWinAfterTime(float time) {
  if (panelVictory) co_await seconds(time);
  ShowInformations();
}

void UI_WinVictory::ShowInformations() {
  if (std::exchange(AldreadyShowInfos, true)) return;
  show(panelVictory, true);
  show(textStageClear, false);
  if (buttonSkip) buttonSkip->enabled(false);
  QCombat_Manager::PayOut();
  scoreValue = static_cast<float>(data->scoreCombat);
  OpenWin();
  DisplayGoal();
  DisplayRecord();
  ShowVostra();
  // The records are new.
  if (DiveZiz::sauvegardeAuto) GameManager::SavePartie(DiveZiz::slotSauvegardeActu);
}

void UI_WinVictory::OpenWin() {
  if (UI_WinDefaiteContinuer::OnCombatWinFinaly) UI_WinDefaiteContinuer::OnCombatWinFinaly();
  onClick(btnNext, [this] { OnNext(); });
  onClick(btnGoWorldMap, [this] { OnNext(); });
  if (btn_nextCombat) btn_nextCombat->interactable = false;
  onClick(btn_nextCombat, [this] { OnNextCombat(); });
  findNextStage();
  setText(txtBtnNext, vocab("victorycontent_7"));
  setText(txt_btn_nextCombat, vocab("victorycontent_8"));
  setText(btnReplay, vocab("UI_WinVictory_1"));
  onClick(btnReplay, [this] { OnReplay(); });
  onClick(btnDropDown, [this] { OnDropdown(); });
  onClick(btnTapToPass, [this] { OnTapToPass(); });
  RefreshScore();
  setText(textTitle, vocab("UI_WinVictory_0"));
  setText(textTonScore, replaced(vocab("generalcontent_2"), "#AP", ""));
  if (SoundManager::instance) SoundManager::instance->ReduceVolume(0.5f);
  onClick(btnBoostPubScore, [this] { RegarderPubBosstScrore(); });
  QAdsSystem_Manager::EvaluateThisEvent(eventType::boostEvent, -1);
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Game_finCombat, true);
  onClick(btnBoostWithEnergy, [this] { BoostWithEnergy(); });
  RefreshAllButton();
}

void UI_WinVictory::SetIllustration() {
  if (playerZone && data->heroActuelData)
    if (auto* hero = playerZone->get<QHeroesManagement_StatHeroCombat_UIWidget>())
      hero->InitWidget(QHeroesManagement_StatHeroCombat_UIWidget::Data::of(data->heroActuelData));
  auto stage = GameManager::scenCombatActuel;
  if (!stage) return;
  for (auto& some : foes)
    if (some) some->InitWidget(stage);
  auto region = DiveZiz::GetRegionCombat(stage->regionId, true).result();
  if (!region) return;
  if (ZoneCombat) ZoneCombat->overridePicture = region->regionIllustration;
  if (!land) return;
  land->destroyChildren();
  if (auto where = QCombat_Manager::LandOf(*stage, *region)) where.copy(*land);
}

void UI_WinVictory::DisplayGoal() {
  auto* wishes = blockObjectifs ? blockObjectifs->get<QCombatSystem_ObjectifList_UIWidget>() : nullptr;
  if (wishes && GameManager::missionActuelle)
    wishes->InitObjectifWidget(GameManager::scenCombatActuel, data->continentActu);
}

void UI_WinVictory::DisplayRecord() {
  auto* records = blockRecord ? blockRecord->get<QCombatSystem_Record_UIWidget>() : nullptr;
  if (records && GameManager::missionActuelle) records->Init();
}

// The stars open their eyes in turn, wherever their wishes stand in the list.
Task<> UI_WinVictory::ShowVostra() {
  auto mission = GameManager::missionActuelle;
  if (vostraList.empty() || !mission) co_return;
  if (static_cast<int>(vostraList.size()) != mission->objectifs.size()) {
    DiveZiz::LogWarning("[victory]  count vostra no match with objectf lenght");
    co_return;
  }
  std::size_t shown = 0;
  for (bool met : mission->objectifsOK) {
    if (!met) continue;
    if (auto& star = vostraList[shown++]) {
      star->active(true);
      if (auto* wakes = star->get<Animator>()) wakes->play("Earn", 0);
    }
    co_await realSeconds(delayToShowVostra);
  }
  PlayCongratulationSfx(4);  // Three stars have a cheer of their own.
  if (tabWidget) tabWidget->SelectTab(1);
}

void UI_WinVictory::StopVostraAnimation() {
  for (auto& star : vostraList)
    if (auto* wakes = star ? star->get<Animator>() : nullptr) wakes->play("Idle", 0);
}

void UI_WinVictory::RefreshScore() {
  if (!textScore) return;
  if (scoreValue_last == scoreValue) return setText(textScore, GameManager::SpokenNumber(toInt(scoreValue)));
  cancelTweens(textScore->object());
  tween(*textScore, scoreValue_last, scoreValue, 1, weak(this, [this](float value) {
    std::string points = GameManager::SpokenNumber(toInt(value));
    setText(textScore, points);
    setText(textAnimated, points);
    scoreValue_last = value;
  })).realTime();
}

void UI_WinVictory::PlayCongratulationSfx(int sfXCongratulation) {
  auto& sounds = DiveZiz::bdSFX[+QData_Enum::SoundTipe::Menu];
  if (!SoundManager::instance || !GameManager::missionActuelle || GameManager::missionActuelle->GetEtoiles() < 3)
    return;
  if (DiveZiz::IsInRange(sounds, sfXCongratulation))
    SoundManager::instance->PlayCombatSFX(sounds[sfXCongratulation], 0.5f);
}

// --- Shown again, after the stage window over it ---

void UI_WinVictory::onEnabled() {
  if (!dejaOuvert) return;
  show(textAnimated, false);  // It has risen.
  show(endIllustration, false);
  pass();
  SetIllustration();
}

void UI_WinVictory::onFrame() {
  bool opening = animator && (animator->isIn("VictoryPop") || animator->isIn("VictoryIllus"));
  if (btnTapToPass && btnTapToPass->object().active() && !opening) pass();
  if (AldreadyShowInfos) RefreshAllButton();
}

void UI_WinVictory::OnTapToPass() {
  if (animator) animator->play("VictoryTransit");
  pass();
}

void UI_WinVictory::pass() {
  show(btnTapToPass, false);
  show(hudVostra, true);
}
