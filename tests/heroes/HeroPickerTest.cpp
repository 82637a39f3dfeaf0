// The faces to choose from, the poster, and the block that the screens around a fight show.
#include "Testing.h"
#include "core/GameManager.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/anim/Animator.h"
#include "engine/object/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Slider.h"
#include "heroes/QHeroesManagement_HeroPrefabsComp.h"
#include "heroes/QHeroesManagement_HeroSelectionSlot_Widget.h"
#include "heroes/QHeroesManagement_HeroSelection_Widget.h"
#include "heroes/QHeroesManagement_HeroStatsItem.h"
#include "heroes/QHeroesManagement_StatHeroCombat_UIWidget.h"
#include "heroes/QHeroesManagement_StateSkill_Widget.h"
#include "save/Player.h"

using GameManager::data;
using QData_Enum::StatsValName;
using Slot = QHeroesManagement_HeroSelectionSlot_Widget;
using Block = QHeroesManagement_StatHeroCombat_UIWidget;

namespace {

struct HeroPicker : testing::Test {
  HeroPicker() {
    player::start();
    QTrad_Manager::Init(+QData_Enum::Langue::Francais);
  }
  template <class T>
  T& show(const char* name, const std::function<void(T&)>& before = {}) {
    Object& screen = theWorld().scene().addChild().add<Canvas>().object();
    screen.active(false);
    Object& made = Template(name).copy(screen);
    if (before) before(*made.get<T>());
    screen.active(true);
    frames(2);
    return *made.get<T>();
  }
  std::vector<Slot*> slots(Component& picker) {
    std::vector<Slot*> all;
    picker.object().eachInChildren<Slot>(
        [&](Slot& slot) {
          if (!slot.object().dying()) all.push_back(&slot);
        },
        false);
    return all;
  }
};

}  // namespace

TEST_F(HeroPicker, ShowsEverybodyAndTheChosenOneInTheLight) {
  GameManager::data->heroActuelID = 1;
  std::vector<int> told;
  auto& picker = show<QHeroesManagement_HeroSelection_Widget>(
      "heroes/picker", [&](auto& one) { one.OnHeroSelect.add([&](int id) { told.push_back(id); }); });
  EXPECT_EQ(told, std::vector{1});
  auto all = slots(picker);
  ASSERT_EQ(static_cast<int>(all.size()), GameManager::data->heroesData.size());
  for (auto* slot : all) {
    bool chosen = slot->HeroID() == 1;
    EXPECT_EQ(slot->object().inChildren<Button>()->interactable, !chosen);
    EXPECT_EQ(slot->locked->active(), slot->HeroID() >= 2) << slot->HeroID();
  }
  int needed = data->heroesData[2]->prixVostra;
  EXPECT_EQ(all[2]->stars->text, std::to_string(needed));
  pass(1);
  auto frameFrom = [&](int hero) {
    return (picker.img_SelectCardre->object().worldPosition() - all[hero]->object().worldPosition()).length();
  };
  EXPECT_LT(frameFrom(1), 1);
  all[2]->object().inChildren<Button>()->click();
  frames(2);
  EXPECT_GT(frameFrom(2), 1) << "it slides";
  pass(1);
  EXPECT_LT(frameFrom(2), 1);
  EXPECT_EQ(told.back(), 2) << "also locked heroes may be looked at";
  EXPECT_FALSE(picker.SetHeroSelectionAtID(9));
  EXPECT_EQ(told.size(), 2u);

  data->etoiles = needed;
  GameManager::CheckHeroUnlock();
  frames(2);
  EXPECT_FALSE(all[2]->locked->active()) << "just unlocked";
  EXPECT_EQ(told, (std::vector{1, 2, 2})) << "who looks at him sees it at once";
  data->heroActuelID = 77;
  picker.object().active(false);
  picker.object().active(true);
  frames(2);
  EXPECT_EQ(told.back(), 0) << "nobody of that id: the first hero";
  EXPECT_EQ(slots(picker).size(), all.size());
}

TEST_F(HeroPicker, BringsTheChosenOneIntoSightWhereNotAllFit) {
  GameManager::data->heroActuelID = 3;
  auto& picker = show<QHeroesManagement_HeroSelection_Widget>("heroes/picker", [](auto& one) {
    one.list->object().size({300, 140});
  });
  pass(1);
  auto fromMiddle = [&](int hero) {
    return (slots(picker)[hero]->object().worldPosition() - picker.list->object().worldPosition()).length();
  };
  EXPECT_LT(fromMiddle(3), fromMiddle(0));
  picker.SetHeroSelectionAtID(0);
  pass(1);
  EXPECT_LT(fromMiddle(0), fromMiddle(3));
}

TEST_F(HeroPicker, TheBlockComparesWithTheStage) {
  auto hero = data->heroesData[0];
  hero->statsLevel[+StatsValName::Force] = 9;
  hero->statsLevel[+StatsValName::Defense] = 12;
  hero->statsval[+StatsValName::HPMax] = 1000;
  hero->statsval[+StatsValName::HP] = 600;
  auto& block = show<Block>("heroes/combat-stats");
  block.InitWidget(Block::Data::of(hero, 10));
  pass(0.6);
  EXPECT_EQ(block.herosName->text, "Enkwo");
  EXPECT_TRUE(block.HeroState->active());
  EXPECT_EQ(block.listStats[1]->statLevelCount->color, block.listStats[1]->NotOKColor);
  EXPECT_EQ(block.listStats[0]->statLevelCount->color, block.listStats[0]->OKColor);
  EXPECT_EQ(block.listStats[2]->statSliderCount->text, "600 / 1000");
  EXPECT_NEAR(block.listStats[2]->statSlider->value(), 0.6, 0.001);
  auto* figure = block.illustrationHero.get();
  ASSERT_TRUE(figure);
  EXPECT_EQ(figure->get<Animator>()->state(), "Idle");

  block.InitWidget(Block::Data::of(hero));
  EXPECT_FALSE(block.HeroState->active()) << "after the fight nothing is asked for";
  EXPECT_EQ(block.illustrationParent->children().size(), 2u);
  pass(0.3);
  EXPECT_EQ(block.illustrationParent->children().size(), 1u) << "the figure before has left";

  hero->mort = true;
  hero->statsval[+StatsValName::HP] = 0;
  block.InitWidget(Block::Data::of(hero));
  EXPECT_EQ(block.textHeroState->text, "Dort encore un peu");
  EXPECT_TRUE(hero->IsAvailable()) << "breakfast wakes him up";
  block.InitWidget(Block::Data::of(data->heroesData[3]));
  EXPECT_EQ(block.textHeroState->text, "T’attend à l’étape 156");
  EXPECT_FALSE(data->heroesData[3]->IsAvailable());
}

TEST_F(HeroPicker, WhoSleepsSleepsOnBehindAnotherWindow) {
  auto& poster = show<QHeroesManagement_HeroPrefabsComp>("heroes/enkwo");
  poster.Asleep(true);
  poster.object().active(false);
  poster.object().active(true);
  frames(2);
  EXPECT_EQ(poster.illustrationContent->get<Animator>()->state(), "Die_Pause");
}

TEST_F(HeroPicker, ComesBackWithHisStats) {
  auto& widget = show<QHeroesManagement_StateSkill_Widget>("heroes/stats-or-skills");
  auto& block = *widget.HudStat->get<Block>();
  EXPECT_TRUE(block.illustrationHero);
  widget.afficheHudSkill();
  frames(2);
  EXPECT_FALSE(block.illustrationHero);
  widget.affficheHusStats();
  frames(2);
  EXPECT_TRUE(block.illustrationHero);
}
