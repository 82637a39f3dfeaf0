// Levels, prices, slots and fights of heroes.
#include "Testing.h"
#include "core/GameManager.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "heroes/StatNames.h"

using QData_Enum::GemColor;
using QData_Enum::StatsValName;

namespace {

class HeroTest : public testing::Test {
 protected:
  void SetUp() override {
    GameManager::data->heroesData = DiveZiz::GetAllHeroes(false).result();
    hero = GameManager::data->heroesData[0];
    hero->Initialize(true, true);
  }
  Ptr<Data_Heros> hero;
};

Ptr<QVectorN> point(float x, float y) { return make<QVectorN>(x, y); }

// A blow of 100 % of a Force of so much, which Defense does not soften.
Ptr<Data_Skill> blow(int strength) {
  auto skill = make<Data_Skill>();
  skill->statsval = skill->statsOwner = List<int>(11);
  skill->statsOwner = List<int>(11);
  skill->statsval[force] = 100;
  skill->statsOwner[force] = strength;
  return skill;
}

}  // namespace

TEST_F(HeroTest, TablesFollowTheCurves) {
  struct Case {
    List<Ptr<QVectorN>> curve;
    int level, value;
  } cases[] = {
      {{point(0, 100), point(99, 4000)}, 10, 493},
      {{point(0, 100), point(99, 4000)}, 99, 4000},
      {{point(0, 0), point(55, 110)}, 55, 110},
      {{point(0, 0), point(55, 110)}, 60, 120},  // the last line goes on
      {{point(3, 7)}, 50, 7},
      {{}, 50, 0},
  };
  for (auto& test : cases) {
    hero->statsEvoParam[most]->listeVectN = test.curve;
    hero->CreateStatsEvo();
    EXPECT_EQ(hero->statsEvo[most]->listeInt[test.level], test.value) << test.level;
  }
  hero->statsEvoParam.resize(10);
  auto before = hero->statsEvo;
  hero->CreateStatsEvo();
  EXPECT_TRUE(hero->statsEvo.sameAs(before)) << "bad curves change nothing";
}

TEST_F(HeroTest, LevelsAreBoughtOneByOneUpToTheCap) {
  GameManager::data->score = 2000000;
  int price = hero->StatsLevelUpGetExpNextActuel(force);
  EXPECT_GT(price, 0);
  EXPECT_EQ(GameManager::StatsLevelUpByCurrency(hero, StatsValName::Force), 0);
  EXPECT_EQ(hero->statsLevel[force], 2);
  EXPECT_EQ(GameManager::GetFullAp(), 2000000 - price);
  EXPECT_EQ(hero->level, 1) << "(2 + 1) / 2";
  hero->StatsLevelUpSetLevel(defense, 9, false);
  EXPECT_EQ(hero->level, 5);
  hero->StatsLevelUpSetLevel(defense, 1, false);
  EXPECT_EQ(hero->level, 5) << "a hero never gets smaller";

  hero->statsval[health] = 1;
  EXPECT_EQ(hero->StatsLevelUpSetLevel(most, 60, false), 0);
  EXPECT_EQ(hero->statsLevel[most], 55);
  EXPECT_EQ(hero->statsval[health], hero->statsval[most]) << "a new maximum heals";
  EXPECT_FALSE(hero->StatsLevelUpisPossiblebyCurrencies(most, 99999999));
  EXPECT_EQ(hero->StatsLevelUpSetLevel(most, 60, true), 0);
  EXPECT_EQ(hero->StatsLevelUpSetLevel(most, 100, true), 2);
  EXPECT_EQ(hero->StatsLevelUpSetLevel(99, 1, false), 2);
}

TEST_F(HeroTest, SkillsLearnTheirLevelsOneByOne) {
  auto skill = hero->skillEvo[0];
  for (int level = 0; level < 5; ++level) {
    EXPECT_EQ(skill->level, level);
    GameManager::data->score = skill->expNext[level];
    EXPECT_TRUE(skill->UpgradePosible());
    --GameManager::data->score;
    EXPECT_FALSE(skill->UpgradePosible());
    EXPECT_TRUE(skill->AddExp(skill->expNext[level] + 1, 1));
    skill->exp = 0;
  }
  GameManager::data->score = 900000000;
  EXPECT_FALSE(skill->UpgradePosible());
  EXPECT_FALSE(skill->AddExp(900000000, 1));
  EXPECT_EQ(skill->level, 5);
  hero->LaunchSkill(skill);
  EXPECT_EQ(skill->statsval[force], skill->statsEvo[5]->listeInt[force]) << "it strikes as level 5 does";
}

TEST_F(HeroTest, SkillsGoToTheSlotOfTheirColour) {
  auto skills = hero->skillEvo;  // red, yellow, green, the solo, then another red one that is locked
  for (int i = 0; i < 4; ++i) {
    EXPECT_TRUE(hero->EquipSkill(skills[i], false));
    EXPECT_EQ(hero->skillEquipe[i], skills[i]);
  }
  EXPECT_FALSE(hero->EquipSkill(skills[4], false)) << "locked";
  EXPECT_FALSE(hero->UnEquipedSkill(skills[4])) << "its slot holds another";
  EXPECT_TRUE(hero->EquipSkill(skills[4], true));
  EXPECT_EQ(hero->skillEquipe[0], skills[4]);
  EXPECT_TRUE(hero->UnEquipedSkill(skills[3]));
  EXPECT_FALSE(hero->UnEquipedSkill(skills[3]));
  EXPECT_FALSE(hero->ChangeSlotColor(3, 1));
  EXPECT_FALSE(hero->ChangeSlotColor(0, 7));

  int needed = skills[4]->chargedGemPallier[0];
  EXPECT_EQ(hero->ChargeSkillGem(+GemColor::Red, needed - 1), Vec2(1, 0));
  EXPECT_EQ(hero->ChargeSkillGem(+GemColor::Red, 12), Vec2(2, 0));
  EXPECT_EQ(skills[4]->chargedGem, needed);
  EXPECT_EQ(skills[4]->PallierActuel(), 1);
  EXPECT_EQ(hero->ChargeSkillGem(+GemColor::Blue, 12), Vec2());

  hero->skillEvo = List<Ptr<Data_Skill>>{make<Data_Skill>(*skills[1])};
  hero->ReEquipedHero();
  EXPECT_EQ(hero->skillEquipe[1], hero->skillEvo[0]);
  EXPECT_FALSE(hero->skillEquipe[2]);
}

TEST_F(HeroTest, TheRoundFillsByThirds) {
  hero->comboPallier = {100, 100, 100};
  struct Case {
    int points, answer, ready;
    float percent;
  } cases[] = {{2, 0, 0, 0},     {10, 0, 0, 3},    {300, 1, 1, 3}, {447, 1, 2, 52},
               {999, 2, 3, 100}, {999, 0, 3, 100}, {-5, 0, 3, 100}};
  for (auto& test : cases) {
    EXPECT_EQ(hero->ChargeCombo(test.points), test.answer) << test.points;
    EXPECT_EQ(hero->comboDispo, test.ready) << test.points;
    EXPECT_EQ(hero->TailleJaugeCombo(), test.percent) << test.points;
  }
  hero->ResetJaugeCombo();
  hero->atbPauseChrono = 1;
  EXPECT_EQ(hero->ChargeCombo(30), -1);
  hero->atbPauseChrono = 0;
  hero->comboLv = 4;
  EXPECT_EQ(hero->ChargeCombo(30), -1) << "the data says nothing of this level";
}

TEST_F(HeroTest, BlowsAreSoftenedWoundAndStun) {
  hero->statsval[health] = hero->statsval[most] = 1000;
  auto wound = [&](int strength, bool clamp = false) {
    int before = hero->statsval[health];
    hero->SubitSkill(blow(strength), 1, clamp, {}, {}, false);
    return before - hero->statsval[health];
  };
  EXPECT_NEAR(wound(100), 150, 12) << "heroes suffer half as much again";
  EXPECT_EQ(wound(1, true), 5) << "a blow does something";

  hero->HitCancelSkill_Set(1);
  hero->HitCancelBouffe_Add(2);
  for (int eaten : {1, 0, 0}) {
    EXPECT_NEAR(wound(100), 30, 3) << "a guard divides by five";
    EXPECT_EQ(hero->hitCancel_bouffe, eaten) << "what was eaten goes first";
  }
  EXPECT_EQ(hero->hitCancel(), 0);

  auto guard = blow(0);
  guard->skillParade = true;
  guard->level = 3;
  guard->hitCancelPerLv = {0, 1, 2, 3};
  EXPECT_EQ(hero->SubitSkill(guard, 1, false, {}, {}, false), 3);
  EXPECT_EQ(hero->hitCancel(), 3);
  hero->HitCancel_Remove(3);

  hero->CannotDieFunc = [] { return true; };
  wound(100000);
  EXPECT_EQ(hero->statsval[health], 1);
  hero->CannotDieFunc = nullptr;
  wound(100);
  EXPECT_TRUE(hero->mort);
  EXPECT_EQ(hero->statsval[health], 0);
  EXPECT_FALSE(hero->Soigne(10, health, false));
  EXPECT_TRUE(hero->Soigne(10, health, true));
  EXPECT_FALSE(hero->mort);

  auto enemy = DiveZiz::GetWarrior(1, false).result();
  enemy->skillEnCours = make<Data_Skill>();
  enemy->skillEnCours->atbValue = 50;
  auto reset = blow(100);
  reset->atbCibleReset = true;
  reset->atbCibleResetProba = 100;
  float told = 0;
  int damage = enemy->SubitSkill(
      reset, 1, false, {}, [&](float by) { told = by; }, false);
  EXPECT_NEAR(damage, 500, 40);
  EXPECT_EQ(told, damage);
  EXPECT_EQ(enemy->skillEnCours->atbValue, 0);

  auto cure = blow(100);
  cure->skillHeal = true;
  cure->statsval[+StatsValName::Defense] = 100;
  enemy->statsval[health] = 1;
  enemy->SubitSkill(cure, 1, false, {}, {}, false);
  EXPECT_EQ(enemy->statsval[health], 501) << "no defence against what heals";
}

TEST_F(HeroTest, EffectsAddUpAndEnd) {
  hero->statsval[force] = 100;
  hero->AddAptitude(1);  // +30 % for 10 s
  hero->AddAptitude(7);  // +50 % for 12 s
  EXPECT_EQ(hero->StatsValTotal(force), 195);
  theWorld().frame(6);
  hero->Update();
  hero->AddAptitude(1);
  EXPECT_EQ(hero->aptitudes.size(), 2) << "the same one starts anew";
  theWorld().frame(7);
  hero->Update();
  EXPECT_EQ(hero->StatsValTotal(force), 130);
  EXPECT_EQ(hero->StatsPourcentTotal(force), 30);
  hero->mort = true;
  hero->UpdateAptitude();
  EXPECT_TRUE(hero->aptitudes.empty());
}

TEST_F(HeroTest, HeroesGetBetterTheFasterTheStrongerTheyAre) {
  for (auto [points, seconds] : {std::pair(150, 1.8f), {1000, 1.4f}, {4000, 0.8f}, {0, 1.f}}) {
    hero->statsval[most] = points;
    EXPECT_NEAR(hero->RegenGoodFrequence(), seconds, 0.01f) << points;
  }
  EXPECT_EQ(hero->EXRegenGoodFrequence(false), 1) << "before there are missions";
  GameManager::data->listHeroEnMission = List<bool>(4);
  hero->regenBonus = 1;
  for (auto [points, seconds, away] :
       {std::tuple(150, 9.f, 5.f), {999, 6.f, 3.5f}, {1000, 4.f, 2.5f}, {9000, 2.25f, 1.625f}}) {
    hero->statsval[most] = points;
    EXPECT_EQ(hero->EXRegenGoodFrequence(false), seconds) << points;
    EXPECT_EQ(hero->EXRegenGoodFrequence(true), away) << points;
  }
  hero->statsval[most] = 1000;
  hero->statsval[health] = 800;
  EXPECT_NEAR(hero->GetHealDuration(), 280, 2);
  hero->RegenStartChrono();
  for (int i = 0; i < 60 * 3; ++i) {
    theWorld().frame(1 / 60.0);
    hero->UpdateRegenTpsReel();
  }
  EXPECT_EQ(hero->statsval[health], 802);
}
