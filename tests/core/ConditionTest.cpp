#include "Testing.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QCore_Condition.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "platform/Device.h"

using namespace QData_Enum;

namespace {

// What a line of data says. Its fields in the order in which conditions use them.
struct Line {
  int code;
  float x = 0, y = 0, w = 0, z = 0, t = 0;

  Ptr<QVectorN> record() const {
    auto record = make<QVectorN>(code, x, y);
    record->w = w, record->z = z, record->t = t;
    return record;
  }
};
const Line yes{8, 1, 1}, no{8, 1, 0};  // Continent 1 is open.

Ptr<QCore_Condition> condition(const std::vector<std::vector<Line>>& groups) {
  auto condition = make<QCore_Condition>();
  for (auto& tests : groups) {
    condition->listeConditions.add(make<QData_SubList>());
    for (auto& test : tests) condition->listeConditions.back()->listeVectN.add(test.record());
  }
  return condition;
}

bool holds(const std::vector<std::vector<Line>>& groups, bool emptyIsFalse = false, Args parameters = {}) {
  auto asked = condition(groups)->TestAllConditions(emptyIsFalse, std::move(parameters));
  frames(2);
  return asked.result();
}

// A player in the middle of the game.
class ConditionTest : public testing::Test {
 protected:
  ConditionTest() {
    auto& data = *GameManager::data;
    for (int id : {0, 1, 2}) {
      auto hero = make<Data_Heros>();
      hero->id = id;
      hero->level = 10 * id;
      hero->isUnlock = id < 2;
      hero->comboLv = 4;
      hero->statsval = List<int>(11, 50);
      hero->statsLevel = List<int>(11, 7);
      data.heroesData.add(hero);
    }
    GameManager::SwapHeros(1);
    data.listHeroEnMission = {false, true, false};
    data.etoiles = 20;
    data.score = 60, data.apCompte = 40;
    data.glyphesDecouvert = {1, 900};
    data.journalStat->skillsUnlock = {5};
    data.GameSavedEvo->zorariVoroz->packs_promo_buy.add(make<QOnboardPayment_PackInfos>());
  }
};

}  // namespace

TEST_F(ConditionTest, GroupsAndEmptyOnes) {
  struct {
    std::vector<std::vector<Line>> groups;
    bool plain, emptyIsFalse;
  } cases[] = {
      {{}, true, false},          {{{}, {}}, true, false},          {{{}, {no}}, true, true},
      {{{no}, {}}, false, false}, {{{yes, no}, {yes}}, true, true}, {{{yes, no}, {no}}, false, false},
  };
  int line = 0;
  for (auto& one : cases) {
    EXPECT_EQ(holds(one.groups), one.plain) << "line " << line;
    EXPECT_EQ(holds(one.groups, true), one.emptyIsFalse) << "line " << line;
    ++line;
  }
  EXPECT_FALSE(QCore_Condition::IsSet(condition({{}})));
  EXPECT_TRUE(QCore_Condition::IsSet(condition({{}, {no}})));
}

TEST_F(ConditionTest, EachCodeAsksTheGame) {
  struct {
    Line test;
    bool holds;
  } cases[] = {
      // Comparisons: operator in t, value in z; nothing but a direct value can be compared.
      {{9, 0, 0, 0, 100, 3}, true},
      {{9, 0, 0, 0, 100, 5}, false},
      {{9, 0, 0, 1, 100, 3}, false},
      {{3, 0, 0, 0, 20, 0}, true},
      {{3, 0, 0, 0, 20, 1}, false},
      // Energy: compared, or full.
      {{12, 0, 0, 0, 5, 0}, true},
      {{12, 0, 0, 2, 99, 0}, true},
      {{12, 0, 0, 1, 5, 0}, false},
      // Heroes: one is away, the last is locked, and there is no fourth.
      {{19, 0, 2}, true},
      {{19, 1, 2}, false},
      {{19, 1, 3}, true},
      {{19, 2, 4}, true},
      {{19, 3, 4}, false},
      {{20, 1, 0, 0, 10, 0}, true},
      {{21, 0, 6, 0, 49, 1}, true},
      {{33, 0, 5}, true},
      {{46, 0, 10}, true},
      {{53, 0, 1}, true},
      {{54}, false},
      // Levels of stats: the hero in z, below 0 the present one; other stats stand for attacks.
      {{47, 0, 6, 7, 0}, true},
      {{47, 0, 6, 7, -1}, true},
      {{47, 0, 10, 4, -1}, true},
      {{47, 0, 6, 7, 5}, false},
      // Glyphs: found and paid, unknown, not found.
      {{24, 1, 2}, true},
      {{24, 1, 0}, false},
      {{24, 900, 0}, true},
      {{24, 900, 3}, false},
      {{24, 2, 3}, true},
      // Skills, packs, slides, offers.
      {{26, 5, 1}, true},
      {{26, 5, 0}, false},
      {{25, 3, 0}, true},
      {{28, 11, 1}, false},
      {{56, 1}, true},
      {{58, 1}, false},
      {{30, 1.42f, 0, 0, 0, 0}, true},
      {{30, 2, 0, 0, 0, 2}, true},
      // Nothing is open, nothing was played.
      {{40}, true},
      {{31, 0, 0}, true},
      {{59, 3, 0}, false},
      // Codes without a question.
      {{0}, false},
      {{1}, false},
      {{22}, false},
      {{37}, false},
      {{67}, false},
      {{-1}, false},
  };
  device().version = "1.42";
  for (auto& one : cases)
    EXPECT_EQ(holds({{one.test}}), one.holds)
        << nameOf(static_cast<TipeCondition>(one.test.code)) << " " << one.test.x << " " << one.test.y;
  device().version = "1.0";
}

// Whoever isn't at home has a price, too. But his key is closed, and a lesson would wait at it.
TEST_F(ConditionTest, OnlyLessonsAskWhetherTheHeroIsThere) {
  auto prices = make<QData_SubList>();
  prices->listeInt = List<int>(10, 100);
  GameManager::data->heroesData[2]->statsExpNext = List<Ptr<QData_SubList>>(11, prices);
  Line canBuyForce{48, 6, 2};
  EXPECT_TRUE(holds({{canBuyForce}}));
  EXPECT_FALSE(holds({{canBuyForce}}, false, {std::string("a lesson")}));
}

TEST_F(ConditionTest, WhatCannotBeAskedIsAnError) {
  auto wrongKey = condition({{yes}})->TestAllConditions(false, {5});
  device().version = "1.2.3";
  auto wrongVersion = condition({{{30, 1}}})->TestAllConditions(false);
  device().version = "1.0";
  auto noSuchHero = condition({{{20, -1, 0, 0, 10, 0}}})->TestAllConditions(false);
  for (auto& task : {wrongKey, wrongVersion, noSuchHero}) EXPECT_ANY_THROW(task.result());
}
