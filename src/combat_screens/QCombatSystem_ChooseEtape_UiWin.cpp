#include "combat_screens/QCombatSystem_ChooseEtape_UiWin.h"

#include "combat_screens/AskForEnergy.h"
#include "combat_screens/GameManager_Launch.h"
#include "combat_screens/GlyphBag.h"
#include "combat_screens/QCombatSystem_ChooseGlyphe_UIWin.h"
#include "combat_screens/QCombatSystem_EnnemisList_UIWidget.h"
#include "combat_screens/QCombatSystem_ObjectifList_UIWidget.h"
#include "combat_screens/QCombatSystem_scenarioWidget.h"
#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/input/DoubleTap.h"
#include "heroes/QHeroesManagement_HeroSelection_Widget.h"
#include "heroes/QHeroesManagement_StatHeroCombat_UIWidget.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QLeaderBoardManager.h"
#include "shell/PayOnce.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"
#include "worldmap/QExploration_WinHeroEnExploration.h"

FIELDS(QCombatSystem_ChooseEtape_UiWin, listEnnemis, listObjectifs, scenarioWidget, herosStatWidget,
       herosSelectionWidget, btnClose, btnReback, btnSuivant, btnRappeler, btnLeaderBoard, (textbtnNext, optional),
       (regionIllustration, optional), glypheObject, winbg, tuto_objectifZone, tuto_heroSelectZone,
       tuto_glyphesEquipPanel, tuto_glyphesCost, tuto_glyphesFreeZone)

using Director = QStoryboarding_RoleRealisateur;
using Extensions::CastParameterAs;
using GameManager::data;

// --- Opening and closing ---

bool QCombatSystem_ChooseEtape_UiWin::LessonIsNext() { return data && data->storyVar == 1; }

bool QCombatSystem_ChooseEtape_UiWin::LaunchLesson() {
  constexpr int lesson = 11, heroOfTheLesson = 1;
  if (!LessonIsNext()) return false;
  auto hero = Extensions::Find(data->heroesData, [](auto& one) { return one.id == heroOfTheLesson; });
  if (hero && hero->IsAsleep()) hero->SoigneTout(true);  // He has just lost it.
  GameManager::LaunchCombat(heroOfTheLesson, lesson, 1, GameManager::listGlypheEquiper);
  return true;
}

bool QCombatSystem_ChooseEtape_UiWin::OpenWindow(const Args& parameters) {
  if (parameters.size() < 3 || LaunchLesson()) return false;
  OpenWin(CastParameterAs<Ptr<Data_ScenarioCombat>>(parameters, 0), CastParameterAs(parameters, 1, -1),
          CastParameterAs(parameters, 2, -1), CastParameterAs(parameters, 3, -1));
  // The way back lies where "Play again" was: who taps there three times stays.
  if (btnReback) DoubleTap::waitsForCalm(btnReback->object());
  return true;
}

bool QCombatSystem_ChooseEtape_UiWin::GivesWay() const { return LessonIsNext(); }

bool QCombatSystem_ChooseEtape_UiWin::AllowSystemNavigationBack() const {
  return !Director::IsAScenarioPlaying() && !(glypheObject && glypheObject->active());
}

// Opened once more for another stage, it is about that one in all its parts.
bool QCombatSystem_ChooseEtape_UiWin::RefreshWindow(const Args& parameters) {
  if (parameters.empty()) return false;
  auto stage = CastParameterAs<Ptr<Data_ScenarioCombat>>(parameters, 0);
  show(glypheObject, false);
  show(winbg, true);
  OpenWin(stage, CastParameterAs(parameters, 1, data->heroActuelID), CastParameterAs(parameters, 2, continentId),
          CastParameterAs(parameters, 3, -1));
  return true;
}

void QCombatSystem_ChooseEtape_UiWin::OpenWin(const Ptr<Data_ScenarioCombat>& combat, int IDheroActuel, int continent,
                                              int lastScenario) {
  if (!combat || IDheroActuel < 0 || continent <= 0) return;
  continentId = continent;
  oldCombatId = std::max(0, lastScenario);
  scenariosCombatSelectionner = combat;
  onClick(btnSuivant, [this] { ShowGlypheWin(); });
  show(btnLeaderBoard, QLeaderBoardManager::isOpenTo(*combat));
  onClick(btnLeaderBoard, [combat] {
    if (!Director::IsAScenarioPlaying()) QLeaderBoardManager::open(*combat);
  });
  RefreshWin(combat);
  if (listEnnemis) listEnnemis->InitWidget(combat);
  if (listObjectifs) listObjectifs->InitObjectifWidget(combat, continent);
}

void QCombatSystem_ChooseEtape_UiWin::onCreated() {
  hudAnimator = object().get<Animator>();
  show(glypheObject, false);
  if (herosSelectionWidget) herosSelectionWidget->OnHeroSelect.add([this](int id) { TakeHerosSelectionne(id); });
}

void QCombatSystem_ChooseEtape_UiWin::onStart() {
  for (auto& button : {btnClose, btnReback})
    onClick(button, [] {
      if (!Director::IsAScenarioPlaying()) QCore_UIManager::NavigationBack();
    });
  onClick(btnRappeler, [this] {
    if (!Director::IsAScenarioPlaying())
      QCore_UIManager::OpenModal<QExploration_WinHeroEnExploration>({herosSelectionner});
  });
}

void QCombatSystem_ChooseEtape_UiWin::onEnabled() {
  DiveZiz::Log("le nouveau hero est {0}", herosSelectionner ? herosSelectionner->textData->nameTitle : "");
}

Task<> QCombatSystem_ChooseEtape_UiWin::RefreshWin(Ptr<Data_ScenarioCombat> combat) {
  combatMinimumStatRequired = 0;
  if (!combat) co_return;
  auto region = co_await DiveZiz::GetRegionCombat(combat->regionId, true);
  if (!region) co_return;
  regionId = region->id;
  if (scenarioWidget) scenarioWidget->InitWidget(combat);
  setText(textbtnNext, Data_GameVocab::GetTexte("UI_WinVictory_2"));
  if (region->regionIllustration) setPicture(regionIllustration, region->regionIllustration);
  if (herosSelectionner) TakeHerosStat(combat, herosSelectionner);
}

// --- The hero ---

// Whoever is picked here is the present hero from now on. One who is locked or away is only looked at.
void QCombatSystem_ChooseEtape_UiWin::TakeHerosSelectionne(int id) {
  auto* known = data->heroesData.find([&](auto& one) { return one && one->id == id; });
  bool ready = known && (*known)->IsAvailable();
  if (ready && !GameManager::SwapHeros(id)) return;
  if (ready || known) herosSelectionner = *known;
  if (btnSuivant) btnSuivant->interactable = ready;
  bool away = known && (*known)->State() == QData_Enum::EtatDuHero::Exploration;
  show(btnSuivant, !away);
  show(btnRappeler, away);
  TakeHerosStat(scenariosCombatSelectionner, herosSelectionner);
}

Task<> QCombatSystem_ChooseEtape_UiWin::TakeHerosStat(Ptr<Data_ScenarioCombat> stage, Ptr<Data_Heros> hero) {
  if (!herosStatWidget || !stage || !hero) co_return;
  DiveZiz::Log("le nouveau hero data 11111111 est {0}", hero->textData->nameTitle);
  auto region = co_await DiveZiz::GetRegionCombat(stage->regionId, true);
  combatMinimumStatRequired = stage->GetMinLvRequired(region);
  herosStatWidget->InitWidget(QHeroesManagement_StatHeroCombat_UIWidget::Data::of(hero, combatMinimumStatRequired));
  DiveZiz::Log("le nouveau hero data  est {0}", hero->textData->nameTitle);
}

// --- On to the fight ---

Task<> QCombatSystem_ChooseEtape_UiWin::ShowGlypheWin() {
  auto hero = herosSelectionner;
  auto stage = scenariosCombatSelectionner;
  if (Director::IsAScenarioPlaying() || !hero || !stage || !hero->IsAvailable()) co_return;
  std::optional<PayOnce> turn(std::in_place);
  if (!*turn) co_return;
  Task<bool> canPay = GameManager::CanLauchThisCombat(hero->id, stage->id, continentId, regionId, nullptr, nullptr,
                                                      nullptr, nullptr, false);
  if (!co_await canPay) {
    askForEnergy();
    co_return QAdsSystem_Manager::CancelAdsLoading();
  }
  bool breakfast = co_await GameManager::CanShowHudGlyphes();
  DiveZiz::Log("glyphe , canshowWin {0}", breakfast);
  auto* glyphs = glypheObject ? glypheObject->get<QCombatSystem_ChooseGlyphe_UIWin>() : nullptr;
  if (breakfast && glyphs) {
    show(winbg, false);
    glyphs->OpenWindow({hero->id, stage->id, oldCombatId, continentId});
  } else {
    turn.reset();
    GlyphBag::payAndFight(0, hero->id, stage->id, oldCombatId, continentId);
  }
  QAdsSystem_Manager::CancelAdsLoading();
}
