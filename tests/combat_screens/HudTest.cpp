// What players read and press during a fight.
#include "Testing.h"
#include "combat/QCombat_Manager.h"
#include "combat_screens/UI_hudHitCombo.h"
#include "combat_screens/UI_hudHpScorePause.h"
#include "combat_screens/UI_hudReadyGo.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/object/SceneFile.h"
#include "engine/ui/Canvas.h"
#include "puzzle/Puzzle_Manager.h"

using QData_Enum::StatsValName;

namespace {

struct FightHud : testing::Test {
  void SetUp() override {
    GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(12, 1, false).result();
    hero = GameManager::data->heroActuelData = DiveZiz::GetHeros(0, false).result();
    QCombat_Manager::statsCombat = make<Data_StatsCombat>();
    QCombat_Manager::timeSession = 0;
    life(100);
  }
  void TearDown() override { QCombat_Manager::statsCombat = nullptr; }
  void show() {
    auto& canvas = theWorld().scene().addChild("canvas");
    canvas.add<Canvas>();
    hud = Template("fight/hud").copy(canvas).get<UI_hudHpScorePause>();
    pass(1);
  }
  void life(int percent) {
    hero->statsval[+StatsValName::HPMax] = 400;
    hero->statsval[+StatsValName::HP] = 4 * percent;
  }

  Ptr<Data_Heros> hero;
  Ref<UI_hudHpScorePause> hud;
};

}  // namespace

TEST_F(FightHud, LifeMoves) {
  show();
  EXPECT_EQ(hud->txt_HP->text, "400/400");
  EXPECT_EQ(hud->jaugeHP->fill, 1);
  life(50);
  pass(0.2);
  EXPECT_GT(hud->jaugeHP->fill, 0.5) << "it glides there";
  pass(0.5);
  EXPECT_EQ(hud->jaugeHP->fill, 0.5);
  EXPECT_TRUE(hud->hpheartAnimator->isIn("Tired") && hud->hpBarAnimator->isIn("Idle"));
  life(25);
  pass(0.6);
  EXPECT_TRUE(hud->hpBarAnimator->isIn("Low"));
  auto bread = DiveZiz::GetGlyphe(0, false).result();
  Puzzle_Manager::OnGlypheConsume(bread);
  life(90);
  pass(0.1);
  EXPECT_TRUE(hud->hpheartAnimator->isIn("Fed"));
  pass(1);
  EXPECT_TRUE(hud->hpheartAnimator->isIn("Calm") && hud->hpBarAnimator->isIn("Idle"));
}

TEST_F(FightHud, Numbers) {
  GameManager::data->scoreCombat = 250;
  show();
  EXPECT_EQ(hud->textScore->text, "250") << "no point is missing";
  struct Case {
    float seconds;
    const char* text;
    bool red;
  };
  for (auto& [seconds, text, red] :
       {Case{0, "30 s", false}, {10.9f, "20 s", false}, {11, "19 s", true}, {45, "0 s", true}}) {
    QCombat_Manager::timeSession = seconds;
    frames(1);
    EXPECT_EQ(hud->txt_timeSpend->text, text);
    EXPECT_EQ(hud->txt_timeSpend->color.b < 0.5f, red) << seconds;
  }
  GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(14, 1, false).result();
  show();
  EXPECT_FALSE(hud->hudTemps->active()) << "this one has no hurry";

  // 100 gems in 20 s, and everybody in 38: the next to run out is shown.
  GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(15, 1, false).result();
  QCombat_Manager::timeSession = 0;
  show();
  EXPECT_EQ(hud->txt_timeSpend->text, "20 s");
  QCombat_Manager::timeSession = 20;
  frames(1);
  EXPECT_EQ(hud->txt_timeSpend->text, "18 s");
}

TEST_F(FightHud, EachGuardCounts) {
  show();
  auto share = [&] {
    frames(1);
    return hud->sld_jaugeHitCancel->value() / hud->sld_jaugeHitCancel->max;
  };
  hero->HitCancelBouffe_Add(3);
  EXPECT_EQ(share(), 0.5f);
  hero->HitCancelBouffe_Add(7);
  EXPECT_EQ(share(), 1) << "a helmet gives more than usual";
  hero->HitCancel_Remove(1);
  EXPECT_EQ(share(), 0.9f);
  hero->HitCancel_Remove(9);
  EXPECT_EQ(share(), 0);
  hero->HitCancelBouffe_Add(3);
  EXPECT_EQ(share(), 0.5f);
}

TEST_F(FightHud, SkillGaugeFlashesOnceItIsNearlyFull) {
  show();
  auto& skill = *(hero->skillEquipe[0] = DiveZiz::GetSkill(4, false).result());
  auto flashes = [&] { return hud->skillFullFX[0]->get<Animator>()->isIn("Full"); };
  skill.chargedGemPallier[0] = 16;
  skill.chargedGem = 13;
  frames(2);
  EXPECT_FALSE(flashes());
  pass(1.2);
  skill.chargedGem = 14;
  frames(2);
  EXPECT_TRUE(flashes());
  pass(1.2);
  skill.chargedGem = 16;
  frames(2);
  EXPECT_FALSE(flashes());
}

TEST_F(FightHud, HitsInARow) {
  show();
  auto* combo = hud->object().inChildren<UI_hudHitCombo>();
  DiveZiz::gamevocab.dicoVocab["Fight_Hit"] = "coup";
  DiveZiz::gamevocab.dicoVocab["Fight_Hits"] = "coups";
  const char* texts[] = {"", "1 coup", "2 coups"};
  for (int hits : {1, 2, 0}) {
    QCombat_Manager::hitComboNumber = hits;
    frames(1);
    EXPECT_EQ(combo->textHitCombo->text, texts[hits]);
  }
}

TEST_F(FightHud, BoardWaitsForTheWord) {
  Puzzle_Manager::FreezeInputs = true;
  show();
  EXPECT_TRUE(Puzzle_Manager::FreezeInputs);
  auto* words = hud->object().inChildren<UI_hudReadyGo>();
  words->object().active(true);
  float length = words->animHud->get<Animator>()->length();
  pass(length - 0.1);
  EXPECT_TRUE(Puzzle_Manager::FreezeInputs);
  pass(0.2);
  EXPECT_FALSE(Puzzle_Manager::FreezeInputs || words->animHud->active());
}
