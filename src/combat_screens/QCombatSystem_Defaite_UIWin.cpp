#include "combat_screens/QCombatSystem_Defaite_UIWin.h"

#include "combat/Comp_Heros.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_Levels.h"
#include "combat/QCombat_Manager_Setup.h"
#include "combat/QItemCollection_SacCombat.h"
#include "combat_screens/AskForEnergy.h"
#include "combat_screens/QCombatSystem_ChooseEtape_UiWin.h"
#include "combat_screens/QCombatSystem_EnnemisList_UIWidget.h"
#include "combat_screens/UI_hudHpScorePause.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Text.h"
#include "engine/anim/Animator.h"
#include "engine/object/World.h"
#include "heroes/HeroFrame.h"
#include "heroes/QHeroesManagement_HeroPrefabsComp.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/PayOnce.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QCombatSystem_Defaite_UIWin, txtTitle, txtbtnReplay, replayEclairNbr, txtbtnChangeHero, txtBtnRunAway, txtNearly,
       txtPromise, btnRePlay, btnChangeHero, btnRunAway, otherFace, reviveEclaireCost, heroIllustrationParent, foes,
       land, HeroScale)

using GameManager::data;
using QData_Enum::AnalyticEvent;

bool QCombatSystem_Defaite_UIWin::OpenWindow(const Args& parameters) {
  OpenWin(Extensions::CastParameterAs<Ptr<Data_Heros>>(parameters, 0));
  return true;
}

bool QCombatSystem_Defaite_UIWin::CloseWindow(const Args&) {
  QAdsSystem_Manager::CancelAdsLoading();
  return true;
}

void QCombatSystem_Defaite_UIWin::OpenWin(const Ptr<Data_Heros>& herosActuel) {
  if (!herosActuel) return;
  packed = GameManager::listGlypheEquiper.copy();
  DiveZiz::Log(" [defaite]je suis morte avec {0} glyphe qui sont :", packed.size());
  HerosActuel = herosActuel;
  if (heroIllustrationParent)
    illustrationHero = HeroFrame::InstantiateHeros(*herosActuel, *heroIllustrationParent, HeroScale);
  if (reviveEclaireCost == 0) reviveEclaireCost = 2;
  auto text = Data_GameVocab::GetTexte;
  setText(txtbtnReplay, text("UI_WinDefeat_15"));
  setText(txtBtnRunAway, text("UI_WinPause_3"));
  setText(txtTitle, text("UI_WinDefeat_16"));
  bool ate = packed.find([](auto& one) {
    return one.first && QItemCollection_SacCombat::GetGlypheCount(one.first->id) < one.first->quantiteEquipable;
  });
  setText(txtPromise, text(ate ? "UI_WinDefeat_note" : "UI_WinDefeat_life"));
  setText(replayEclairNbr, "-" + std::to_string(reviveEclaireCost));
  bool mayChange = !QCombatSystem_ChooseEtape_UiWin::LessonIsNext();
  auto* other = data->heroesData.find([&](auto& one) {
    return mayChange && one && one->id != herosActuel->id && one->IsAvailable() && !one->IsAsleep();
  });
  setText(txtbtnChangeHero, text(other ? "UI_WinDefeat_5" : "UI_WinVictory_1"));  // Alone, he tries again.
  setPicture(otherFace, (other ? *other : herosActuel)->Poster_selection_heros);
  onClick(btnRunAway, [] { RunAway(); });
  onClick(btnChangeHero, [this] { ChangeHero(); });
  onClick(btnRePlay, [this] { Replay(); });
  showFight();
  QAnalytic_Manager::SendEvent(AnalyticEvent::Game_CombatPerdu, true);
  if (auto& stage = GameManager::scenCombatActuel) QAnalytic_Manager::SendAnalyticDefeat(stage->regionId, stage->id);
}

// What was nearly done, and where.
void QCombatSystem_Defaite_UIWin::showFight() {
  auto stage = GameManager::scenCombatActuel;
  if (!stage) return;
  int beaten = QCombat_Manager::statsCombat ? QCombat_Manager::statsCombat->totalEnnemiVaincus : 0;
  int left = std::max(1, QCombat_Manager::listeDataWarrior.size() - beaten);
  setText(txtNearly, replaced(Data_GameVocab::GetTexte(left == 1 ? "UI_WinDefeat_oneLeft" : "UI_WinDefeat_left"), "#X",
                              std::to_string(left)));
  if (auto* all = foes ? foes->get<QCombatSystem_EnnemisList_UIWidget>() : nullptr) all->InitWidget(stage);
  auto region = land ? DiveZiz::GetRegionCombat(stage->regionId, true).result() : nullptr;
  if (!region) return;
  land->destroyChildren();
  if (auto where = QCombat_Manager::LandOf(*stage, *region)) where.copy(*land);
}

void QCombatSystem_Defaite_UIWin::sleep() {
  if (auto* poster = illustrationHero ? illustrationHero->get<Animator>() : nullptr) poster->play("KO");
}

// --- Three ways on ---

void QCombatSystem_Defaite_UIWin::Replay() {
  PayOnce turn;
  if (!turn || !QCombat_Manager::compHero || !HerosActuel) return;
  QAnalytic_Manager::SendEvent(AnalyticEvent::Game_Resurect_byEclair_Click, true);
  DiveZiz::Log(" [defaite] je le venge avec {0}", HerosActuel->textData->nameTitle);
  GameManager::SwapHeros(HerosActuel->id);
  auto& energy = *data->data_Energie;
  if (energy.vodavazTotale() < reviveEclaireCost) {
    askForEnergy();
    return QAdsSystem_Manager::CancelAdsLoading();
  }
  energy.RemoveVodavaz(reviveEclaireCost);
  if (auto* poster = illustrationHero ? illustrationHero->get<Animator>() : nullptr) {
    poster->play("Resurrect");
    poster->trigger("Revive");
  }
  if (auto* figure = illustrationHero ? illustrationHero->get<QHeroesManagement_HeroPrefabsComp>() : nullptr)
    figure->Asleep(false);
  QCombat_Manager::HealPerso(true);
  ++QCombat_Manager::resurrection;
  if (DiveZiz::sauvegardeAuto) GameManager::SavePartie(DiveZiz::slotSauvegardeActu);
  if (auto* hud = theWorld().find<UI_hudHpScorePause>()) hud->RefreshSkillsIcons();
  for (auto& [glyph, count] : packed)
    if (glyph) QItemCollection_SacCombat::ResetGlypheAfterDefeat(glyph->id, 1);
  QAnalytic_Manager::SendEvent(AnalyticEvent::Game_Resurect_byEclair, true);
  QCore_UIManager::CloseWindow<QCombatSystem_Defaite_UIWin>();
}

void QCombatSystem_Defaite_UIWin::ChangeHero() {
  QAnalytic_Manager::SendEvent(AnalyticEvent::Game_Combat_ChangeHeros, true);
  auto* awake = data->heroesData.find([](auto& one) { return one && one->IsAvailable() && !one->IsAsleep(); });
  if (awake) GameManager::SwapHeros((*awake)->id);  // The window begins with the present one.
  QCore_UIManager::OpenWindow<QCombatSystem_ChooseEtape_UiWin>(
      {GameManager::scenCombatActuel, data->heroActuelID, data->continentActu}, {"QCurrencies_WalletMain_Hud"});
  QAdsSystem_Manager::CancelAdsLoading();
}

Task<> QCombatSystem_Defaite_UIWin::RunAway() {
  if (auto stage = GameManager::scenCombatActuel)
    co_await QStoryboarding_RoleRealisateur::CheckAndForceRole(stage->role_Page_Fuite, stage->id);
  data->scoreCombat = 0;
  LoadingManager::leave(QData_Enum::ModeGameplay::Combat);
  QAdsSystem_Manager::CancelAdsLoading();
}
