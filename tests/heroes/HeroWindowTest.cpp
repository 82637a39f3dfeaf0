// The window of the heroes, played as a player plays it: with fingers, and what he bought is in his save.
#include "Fingers.h"
#include "Testing.h"
#include "combat_screens/QCombatSystem_ChooseEtape_UiWin.h"
#include "core/GameManager.h"
#include "core/GameManager_Levels.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Background.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "heroes/QHeroesManagement_HeroSelectionSlot_Widget.h"
#include "heroes/QHeroesManagement_HeroSelection_Widget.h"
#include "heroes/QHeroesManagement_MenuHero_WIN.h"
#include "heroes/QHeroesManagement_SkillDetail_Widget.h"
#include "heroes/QHeroesManagement_SkillEquipable_Dual_Widget.h"
#include "heroes/QHeroesManagement_SkillEquipable_Widget.h"
#include "heroes/QHeroesManagement_SkillSelect_Widget.h"
#include "heroes/QHeroesManagement_SkillSlot_Widget.h"
#include "heroes/QHeroesManagement_StatHeroCombat_UIWidget.h"
#include "heroes/QHeroesManagement_StatView_Widget.h"
#include "heroes/SkillFacts.h"
#include "save/Player.h"
#include "shell/QCore_UIManager.h"
#include "worldmap/QExploration_Manager.h"

using GameManager::data;
using QData_Enum::StatsValName;
using Window = QHeroesManagement_MenuHero_WIN;
using UI = QCore_UIManager;

namespace {

struct HeroWindow : testing::Test {
  HeroWindow() {
    Screen::resize(720, 1280);
    player::start();
    QTrad_Manager::Init(+QData_Enum::Langue::Francais);
    allowErrors("QCurrencies_NoEnergy_ModalWin");
  }
  Window& open(int tab = 0) {
    UI::CloseAll();
    EXPECT_TRUE(UI::OpenWindow<Window>({0, tab}));
    pass(1);
    return *UI::GetOpenedWindowOfType<Window>();
  }
  void tap(const Component& button) {
    theInput().press(button.object().worldBox().centre());
    frames(1);
    theInput().release();
    frames(2);
  }
  static Data_Heros& hero(int id = 0) { return *data->heroesData[id]; }
};

}  // namespace

TEST_F(HeroWindow, SellsOneLevelForItsPrice) {
  auto& window = open();
  auto& stats = *window.StatView_Widget;
  struct Ware {
    const char* name;
    std::function<const Button&()> button;
    std::function<int&()> level;
    std::function<int()> price;
    int cap;
  } wares[] = {
      {"life", [&]() -> const Button& { return *stats.Btn_UpgradeAP[0]; },
       []() -> int& { return hero().statsLevel[1]; }, [] { return hero().StatsLevelUpGetExpNextActuel(1); }, 55},
      {"force", [&]() -> const Button& { return *stats.Btn_UpgradeAP[1]; },
       []() -> int& { return hero().statsLevel[6]; }, [] { return hero().StatsLevelUpGetExpNextActuel(6); }, 55},
      {"defence", [&]() -> const Button& { return *stats.Btn_UpgradeAP[2]; },
       []() -> int& { return hero().statsLevel[7]; }, [] { return hero().StatsLevelUpGetExpNextActuel(7); }, 55},
      {"the Round", [&]() -> const Button& { return *stats.Btn_Upgradeburst; }, []() -> int& { return hero().comboLv; },
       [] { return hero().comboExpNext[hero().comboLv]; }, 7},
      {"a skill", [&]() -> const Button& { return *window.SkillSelect_Widget->_detailWidget->Btn_Upgrade; },
       []() -> int& { return hero().skillEvo[0]->level; },
       [] { return hero().skillEvo[0]->expNext[hero().skillEvo[0]->level]; }, 5},
  };
  for (auto& ware : wares) {
    SCOPED_TRACE(ware.name);
    if (ware.cap == 5) window.SkillSelect_Widget->_detailWidget->OpenWin(hero().skillEvo[0], data->heroesData[0]);
    pass(1.5);
    for (int more : {0, 777, -1}) {
      int before = ware.level(), price = ware.price();
      data->score = price + more;
      data->apCompte = 0;
      tap(ware.button());
      EXPECT_EQ(ware.level(), before + (more >= 0)) << more;
      EXPECT_EQ(GameManager::GetFullAp(), more >= 0 ? more : price + more) << "paid once, or not at all";
      pass(0.5);
      // Who can't pay may be offered a way to.
      auto offer = QCore_UIManager::GetOpenedModalOfType("QCurrencies_NoEnergy_ModalWin");
      if (offer) QCore_UIManager::CloseModal(dynamic_cast<ICoreBaseUIModal*>(offer.get()), true);
      pass(0.5);
    }
    data->score = 99999999;
    int before = ware.level();
    tap(ware.button());
    tap(ware.button());
    EXPECT_EQ(ware.level(), before + 1) << "a double tap is one purchase";
    if (ware.cap < 10) {
      pass(0.45);
      tap(ware.button());
      EXPECT_EQ(ware.level(), before + 1) << "also a slow one, where the next level is far dearer";
    }
    pass(0.5);
    for (int taps = 0; taps < 100 && ware.level() < ware.cap; ++taps) {
      tap(ware.button());
      pass(0.4);
    }
    EXPECT_FALSE(ware.button().object().active()) << "nothing more to buy";
  }
  EXPECT_EQ(hero().statsval[+StatsValName::HP], hero().statsval[+StatsValName::HPMax]) << "a new maximum heals";
  frames(3);
  player::restart();
  EXPECT_EQ(hero().statsLevel[+StatsValName::Force], 55) << "saved without closing the window";
  EXPECT_EQ(hero().comboLv, 7);
  EXPECT_EQ(hero().skillEvo[0]->level, 5);
}

// The map's key lies where the Round's price comes up.
TEST_F(HeroWindow, SlowTapsOnTheKeyThatOpensItBuyNothing) {
  data->score = 99999999;
  tap(*open().StatView_Widget->Btn_Upgradeburst);
  int before = hero().comboLv;
  UI::CloseAll();
  ASSERT_TRUE(UI::OpenWindow<Window>({0, 0}));
  auto& price = *UI::GetOpenedWindowOfType<Window>()->StatView_Widget->Btn_Upgradeburst;
  for (bool looksUp : {false, false, false, false, false, true}) {
    pass(looksUp ? 0.7 : 0.35);
    tap(price);
    EXPECT_EQ(hero().comboLv, before + looksUp);
  }

  UI::CloseAll();
  pass(1);
  ASSERT_TRUE(UI::OpenWindow<Window>({0, 0}));
  pass(0.7);
  tap(*UI::GetOpenedWindowOfType<Window>()->StatView_Widget->Btn_Upgradeburst);
  EXPECT_EQ(hero().comboLv, before + 2) << "who has looked at the page means it";
}

// A skill's price comes up where some of the keys are that open it.
TEST_F(HeroWindow, SlowTapsOnASkillBuyNothing) {
  std::map<std::string, Vec2> keys;
  open(1);
  for (auto& [key, place] : Fingers::reachable()) keys[Fingers::nameOf(*key)] = place;
  for (auto& [name, place] : keys) {
    open(1);
    data->score = 99999999;
    for (int taps = 0; taps < 3; ++taps) theInput().press(place), pass(0.05), theInput().release(), pass(0.4);
    EXPECT_EQ(data->score, 99999999) << name;
  }
  EXPECT_GT(keys.size(), 10u);
}

TEST_F(HeroWindow, WhoJoinsLateHasLearntMuchAlsoInOlderSaves) {
  auto told = [] {
    return QHeroesManagement_StatHeroCombat_UIWidget::Data::of(data->heroesData[2], 13).statStrengthLvl;
  };
  int learnt = told();
  EXPECT_GT(learnt, 10);
  hero(2).levelUnlock = 0;
  player::save();
  player::restart();
  EXPECT_EQ(told(), learnt);
}

TEST_F(HeroWindow, EverybodyMayBeLookedAtButOnlyThoseAtHomeLearn) {
  data->score = 99999999;
  auto& window = open();
  window.heroSelection_Widget->SetHeroSelectionAtID(2);
  pass(0.5);
  EXPECT_EQ(window.tempHero, data->heroesData[2]);
  EXPECT_EQ(data->heroActuelID, 0) << "a locked hero never fights";
  EXPECT_EQ(window.waitingText->text, "T’attend à l’étape 30");
  EXPECT_FALSE(window.StatView_Widget->Btn_UpgradeAP[1]->object().active());
  window.StatView_Widget->BtnFx_AddStatsExp(QData_Enum::SlotStats::Force);
  EXPECT_EQ(hero(2).statsLevel[+StatsValName::Force], 0);

  data->etoiles = hero(2).prixVostra;
  GameManager::CheckHeroUnlock();
  window.heroSelection_Widget->SetHeroSelectionAtID(2);
  frames(2);
  EXPECT_EQ(data->heroActuelID, 2);
  EXPECT_TRUE(window.StatView_Widget->Btn_UpgradeAP[1]->object().active());
  for (auto& skill : hero(2).skillEquipe) EXPECT_TRUE(skill) << "nobody comes with empty hands";

  ASSERT_TRUE(QExploration_Manager::SendHeroExploration(data->heroesData[1], 1));
  window.heroSelection_Widget->SetHeroSelectionAtID(1);
  frames(2);
  EXPECT_EQ(data->heroActuelID, 2) << "who is away is not chosen";
  EXPECT_EQ(window.waitingText->text, "En exploration");
  EXPECT_FALSE(window.StatView_Widget->Btn_UpgradeAP[1]->object().active());
}

// Each state shows in the picker, in this window and before a fight, with what can be done about it.
TEST_F(HeroWindow, EveryStateShowsEverywhere) {
  constexpr int ngarba = 2;
  data->storyVar = data->GameSavedEvo->gameEvo->storyVar = 9;
  struct State {
    const char* name;
    Action begins;
    const char *badge, *notice;
    bool ready, heals;
  } states[] = {
      {"locked", [] {}, "locked", "T’attend à l’étape 30", false, false},
      {"just unlocked", [] { data->etoiles = hero(ngarba).prixVostra, GameManager::CheckHeroUnlock(); }, "", "", true,
       false},
      {"exploring", [] { QExploration_Manager::SendHeroExploration(data->heroesData[ngarba], 1); }, "away",
       "En exploration", false, false},
      {"back home", [] { QExploration_Manager::FinirViteExploration(ngarba, 1); }, "", "", true, false},
      {"hurt", [] { hero(ngarba).statsval[+StatsValName::HP] = 1; }, "", "", true, true},
      {"asleep", [] { hero(ngarba).mort = true, hero(ngarba).statsval[+StatsValName::HP] = 0; }, "asleep",
       "Dort encore un peu", true, false},
  };
  for (auto& state : states) {
    SCOPED_TRACE(state.name);
    state.begins();
    auto& window = open();
    window.heroSelection_Widget->SetHeroSelectionAtID(ngarba);
    pass(0.3);
    window.heroSelection_Widget->object().eachInChildren<QHeroesManagement_HeroSelectionSlot_Widget>([&](auto& slot) {
      if (slot.HeroID() != ngarba) return;
      EXPECT_EQ(slot.locked->active(), state.badge == std::string("locked"));
      EXPECT_EQ(slot.away->active(), state.badge == std::string("away"));
      EXPECT_EQ(slot.asleep->active(), state.badge == std::string("asleep"));
    });
    if (*state.notice) {
      EXPECT_EQ(window.waitingText->text, state.notice);
    }
    EXPECT_EQ(window.StatView_Widget->Btn_UpgradeAP[1]->object().active(), state.ready);
    EXPECT_EQ(window.healBtn->object().active(), state.heals);
    EXPECT_EQ(window.recallBtn->object().active(), state.badge == std::string("away"));

    UI::CloseAll();
    auto stage = DiveZiz::GetScenarioCombat(17, 1, false).result();
    ASSERT_TRUE(UI::OpenWindow<QCombatSystem_ChooseEtape_UiWin>({stage, 0, 1}));
    pass(0.5);
    auto before = UI::GetOpenedWindowOfType<QCombatSystem_ChooseEtape_UiWin>();
    before->herosSelectionWidget->SetHeroSelectionAtID(ngarba);
    pass(0.3);
    EXPECT_EQ(before->btnSuivant->interactable, state.ready);
    EXPECT_EQ(before->btnRappeler->object().active(), state.badge == std::string("away")) << "nobody waits in vain";
    if (*state.notice) {
      EXPECT_EQ(before->herosStatWidget->textHeroState->text, state.notice);
    }
  }
}

TEST_F(HeroWindow, OneTapEquipsAndSaysWhichGemsCarryIt) {
  auto skills = hero().skillEvo;  // Red, yellow, green, the solo, then another of each colour, which stars open.
  auto first = skills[0], second = skills[4], locked = skills[5];
  data->etoiles = second->prixVostra = 9;
  locked->prixVostra = 16;
  auto& window = open(1);
  auto& choice = *window.SkillSelect_Widget;
  ASSERT_TRUE(choice.object().active());
  auto& red = choice.listDualSimpleSkill[0]->equipable;
  EXPECT_TRUE(second->isUnlock) << "the stars are exactly enough";
  hero().EquipSkill(first, false);
  frames(2);
  tap(*red[1]->btnEquiper);
  EXPECT_TRUE(hero().IsSkillEquiped(second->id));
  EXPECT_FALSE(hero().IsSkillEquiped(first->id)) << "one of a colour";
  EXPECT_EQ(choice.carriedText->text, std::to_string(second->chargedGemPallier[0]) + " gemmes rouges la chargent");
  frames(2);
  EXPECT_TRUE(red[1]->obj_SkillAlreadyEquiped->active());
  EXPECT_FALSE(red[0]->obj_SkillAlreadyEquiped->active());

  auto& yellow = choice.listDualSimpleSkill[1]->equipable;
  EXPECT_TRUE(yellow[1]->go_Cardenas->active());
  EXPECT_EQ(yellow[1]->txt_EtoileVostraRequis->text, "16");
  EXPECT_FALSE(yellow[1]->btnEquiper->object().active());

  tap(*choice.list_CompSlotSkill[0]->btnDesequiper);
  EXPECT_FALSE(hero().skillEquipe[0]);
  EXPECT_TRUE(choice.list_CompSlotSkill[0]->emptyIndicator->active());
  tap(*choice.list_CompSlotSkill[0]->btnDesequiper);
  EXPECT_TRUE(hero().IsSkillEquiped(second->id)) << "another tap undoes a slip";

  tap(*yellow[1]->btn_Detail);
  pass(0.5);
  auto& detail = *choice._detailWidget;
  EXPECT_EQ(detail.textTitle->text, QTrad_Manager::GetTexte(locked->textData->KeyTradAttribut(0), 1));
  EXPECT_EQ(detail.txt_prixVostra->text, "9/16");
  EXPECT_FALSE(detail.Btn_Upgrade->object().active());
  tap(*detail.btnClose);
  EXPECT_FALSE(detail.object().active());
  tap(*yellow[1]->btn_Detail);
  pass(0.5);
  UI::NavigationBack({}, false, true);
  EXPECT_FALSE(detail.object().active());
  EXPECT_TRUE(UI::IsWindowOpened()) << "the back key closes one thing at a time";
  UI::NavigationBack({}, false, true);
  EXPECT_FALSE(UI::IsWindowOpened());
}

TEST_F(HeroWindow, SlotsFillAndEmptyBesideTheStatsToo) {
  hero().UnEquipedSlot(0);
  auto& slot = *open().SkillSelect_Widget->list_CompSlotSkill[0]->btnDesequiper;
  for (bool worn : {true, false, true}) {
    tap(slot);
    EXPECT_EQ(hero().skillEquipe[0] != nullptr, worn);
  }
}

// The phone dies while the window is still open.
TEST_F(HeroWindow, WhatWasEquippedOutlivesAKill) {
  player::save();
  auto lastSave = [] {
    Background::wait();
    return player::files("DataSelvaneZVXSaves_").back();
  };
  bool worn = hero().skillEquipe[0] != nullptr;
  auto& slot = *open(1).SkillSelect_Widget->list_CompSlotSkill[0]->btnDesequiper;
  pass(2);
  std::string before = lastSave();
  for (int taps = 0; taps < 3; ++taps) {
    tap(slot);
    pass(0.4);
  }
  EXPECT_EQ(lastSave(), before) << "several taps are one save";
  pass(1.2);
  EXPECT_NE(lastSave(), before);
  player::restart();
  EXPECT_EQ(hero().skillEquipe[0] == nullptr, worn);
}

// Red is what the player can't pay, wherever his AP came from or went.
TEST_F(HeroWindow, PricesFollowThePurse) {
  auto& window = open();
  auto& stats = *window.StatView_Widget;
  auto& skill = *window.SkillSelect_Widget->_detailWidget;
  skill.OpenWin(hero().skillEvo[0], data->heroesData[0]);
  for (int ap : {0, 99999999, 0}) {
    data->score = ap;
    frames(2);
    for (auto& price : {stats.Btn_UpgradeAP[0], stats.Btn_UpgradeAP[2], stats.Btn_Upgradeburst, skill.Btn_Upgrade})
      EXPECT_EQ(price->object().inChildren<Label>()->text.find("<color") != std::string::npos, ap == 0);
  }
}

TEST_F(HeroWindow, ShowsAtOnceThatAHeroIsWell) {
  hero().mort = true;
  hero().statsval[+StatsValName::HP] = 0;
  auto& window = open();
  EXPECT_EQ(window.waitingText->text, "Dort encore un peu");
  hero().SoigneTout(true);
  frames(2);
  EXPECT_EQ(window.StatView_Widget->Txt_StatHealth->text, "440/440");
  EXPECT_EQ(window.waitingText->text, "Batteur de Vuve, 16 ans");
}

TEST_F(HeroWindow, RefusesWrongArguments) {
  allowErrors("Could'nt Open Windows");
  EXPECT_FALSE(UI::OpenWindow<Window>());
  EXPECT_FALSE(UI::OpenWindow<Window>({"Enkwo"}));
}
