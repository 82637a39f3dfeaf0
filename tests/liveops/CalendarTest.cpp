// The calendar of daily rewards over years of days, and what clocks and kills do to it.
#include <set>

#include "Testing.h"
#include "core/DiveZiz_Json.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/QData_Energie.h"
#include "engine/Numbers.h"
#include "engine/input/Input.h"
#include "liveops/QDailyRewards_Manager.h"
#include "liveops/QDailyRewards_UIWin.h"
#include "liveops/QLootingSystem_RewardCollect_Win.h"
#include "save/Player.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/QCore_UIManager.h"

using GameManager::data;
using State = QData_Enum::DailyRewardState;

namespace {

constexpr int ofBolts = 2, ofAp = 3;

Ptr<QDailyRewards_CalendarDatas> published() {
  using QData_Enum::TypeRemote;
  return RemoteConfigSystem_Manager::GetConfig<QDailyRewards_DataAssets>(TypeRemote::DailyRewards)->CalendarDataBase;
}

DateTime on(const std::string& date) { return DateTime::parse(date + "T09:30:00Z").value(); }

struct Purse {
  int ap = 0, bolts = 0;
  bool operator==(const Purse&) const = default;
};

struct CalendarTest : testing::Test {
  Ptr<QDailyRewards_CalendarDatas> studio = published();
  QDailyRewards_CalendarDatas player;

  void come(const std::string& date) { player.moveTo(on(date), studio); }
  Purse take() {
    Purse all;
    auto day = player.GetAllRewardDispo();
    for (auto& one : day.rewardsFreemium) (one->code == ofAp ? all.ap : all.bolts) += toInt(one->x);
    return all;
  }
  State stateOf(int day) { return player.currentMonth->day(day)->stateReward; }
};

}  // namespace

// Two years without a break, a leap year among them: each day gives its own gift, once.
TEST_F(CalendarTest, WhoComesEveryDayGetsEveryDaysGift) {
  DateTime day = on("2027-01-01");
  for (int count = 0; count < 731; ++count, day.ticks += 864000000000) {
    player.moveTo(day, studio);
    auto date = day.fields();
    auto source = studio->GetMonthBySlot(QDailyRewards_CalendarDatas::GetGoodSlot(date.month))->day(date.day);
    Purse wanted;
    for (auto& one : source->rewardsFreemium) (one->code == ofAp ? wanted.ap : wanted.bolts) += toInt(one->x);
    ASSERT_EQ(take(), wanted) << day.iso();
    ASSERT_EQ(take(), Purse()) << day.iso();
    player.moveTo(day, studio);
    ASSERT_FALSE(player.HasRewardAvailable()) << day.iso();
  }
  EXPECT_EQ(player.mois.size(), 2) << "the save doesn't grow";
  EXPECT_LE(player.takenDays.size(), 400);
}

TEST_F(CalendarTest, MissedDaysSleepAndNothingElseIsLost) {
  come("2027-03-02");
  EXPECT_EQ(stateOf(1), State::JOURRate);
  EXPECT_EQ(take().bolts, 1);
  come("2027-03-05");  // Woken, but not taken.
  come("2027-03-07");
  EXPECT_EQ(stateOf(2), State::JourPrisOK);
  EXPECT_EQ(stateOf(4), State::JOURRate);
  EXPECT_EQ(stateOf(5), State::JourRewardDispo);
  EXPECT_EQ(stateOf(7), State::JourRewardDispo);
  EXPECT_EQ(stateOf(8), State::JourLambda);
  EXPECT_EQ(take(), (Purse{5000, 4}));
  // What waits when the month ends comes along.
  come("2027-03-31");
  come("2027-04-01");
  EXPECT_EQ(player.GetAvailableRewardCount(), 2);
  EXPECT_EQ(take().bolts, 2);
  come("2027-03-31");
  EXPECT_EQ(take(), Purse());
}

TEST_F(CalendarTest, WrongClocksTakeNothingAndGiveNothingTwice) {
  come("2027-05-10");
  EXPECT_EQ(take().bolts, 1);
  for (const char* wrong : {"2027-05-25", "2027-06-03", "2027-07-20", "2028-05-10", "2026-11-10", "2027-05-09"}) {
    come(wrong);
    come("2027-05-10");
    EXPECT_EQ(stateOf(10), State::JourPrisOK) << wrong;
    EXPECT_EQ(stateOf(11), State::JourLambda) << wrong;
  }
  Purse owed = take();  // The wrong days that woke went along with their months.
  come("2027-05-11");
  EXPECT_EQ(take().bolts, 1);
  come("2027-05-12");
  EXPECT_EQ(take().bolts, 1) << owed.bolts;
}

// A clock that jumps about over a year and a half: each date gives its gift once, in whatever order they come.
TEST_F(CalendarTest, EachDateGivesOnceInAnyOrder) {
  std::set<std::int64_t> seen;
  Purse all, wanted;
  DateTime day = on("2026-11-20");
  for (int visit = 0; visit < 3000; ++visit) {
    std::int64_t first = on("2026-11-20").ticks, last = on("2027-12-20").ticks;
    day.ticks = std::clamp(day.ticks + theRandom().whole(-45, 46) * 864000000000, first, last);
    player.moveTo(day, studio);
    auto date = day.fields();
    if (seen.insert(day.ticks).second) {
      auto month = studio->GetMonthBySlot(QDailyRewards_CalendarDatas::GetGoodSlot(date.month));
      for (auto& one : month->day(date.day)->rewardsFreemium)
        (one->code == ofAp ? wanted.ap : wanted.bolts) += toInt(one->x);
    }
    auto now = take();
    all.ap += now.ap, all.bolts += now.bolts;
    ASSERT_EQ(all, wanted) << day.iso() << ", visit " << visit;
  }
}

TEST_F(CalendarTest, AChangedMonthOwesTheDifference) {
  come("2027-02-03");
  take();
  auto changed = DiveZiz::Clone(studio);
  auto month = changed->GetMonthBySlot(QData_Enum::SlotMois::B);
  ++month->Version;
  month->day(3)->rewardsFreemium[0]->x = 3;
  month->day(3)->rewardsFreemium.add(make<QVectorN>(ofAp, 500, 0));
  month->day(4)->rewardsFreemium[0]->x = 7;
  studio = changed;
  come("2027-02-03");
  EXPECT_EQ(take(), (Purse{500, 2}));
  come("2027-02-04");
  EXPECT_EQ(take(), (Purse{0, 7}));
  // Less than before is owed by nobody, and without a published calendar days go on.
  studio = DiveZiz::Clone(studio);
  ++studio->GetMonthBySlot(QData_Enum::SlotMois::B)->Version;
  studio->GetMonthBySlot(QData_Enum::SlotMois::B)->day(4)->rewardsFreemium[0]->x = 2;
  come("2027-02-05");
  EXPECT_EQ(take().bolts, 1);
  studio = nullptr;
  come("2027-02-06");
  EXPECT_EQ(take().bolts, 1);
  come("2027-04-01");
  EXPECT_EQ(take().bolts, 1);
  EXPECT_EQ(stateOf(3), State::JourLambda) << "another month begins anew";
}

// December has gifts of its own, also for who has begun it with the even month's.
TEST_F(CalendarTest, AMonthMayHaveOneOfItsOwn) {
  auto plain = studio;
  auto december = DiveZiz::Clone(studio->GetMonthBySlot(QData_Enum::SlotMois::B));
  december->mois = QData_Enum::DailyRewardMois::Decembre;
  december->Version = 50;
  for (auto& day : december->rewardByDay) day->rewardsFreemium = {make<QVectorN>(ofBolts, 9, 0)};
  december->day(3)->rewardsPremium = {make<QVectorN>(ofAp, 70, 0)};
  come("2027-12-03");
  EXPECT_EQ(take().bolts, 1);
  studio = DiveZiz::Clone(plain);
  studio->mois.add(december);
  come("2027-12-04");
  auto all = player.GetAllRewardDispo();
  ASSERT_EQ(all.rewardsFreemium.size(), 1);
  EXPECT_EQ(all.rewardsFreemium[0]->x, 9 + 8) << "and what the third gives more";
  ASSERT_EQ(all.rewardsPremium.size(), 1);
  EXPECT_EQ(all.rewardsPremium[0]->x, 70);
  come("2028-02-04");
  EXPECT_EQ(take().bolts, 1) << "February keeps the even month's";
  december->mois = QData_Enum::DailyRewardMois::Fevrier;
  come("2028-02-05");
  EXPECT_EQ(take().bolts, 9 + 8) << "until it has its own, though the even one is named after it";
  december->mois = QData_Enum::DailyRewardMois::Decembre;

  december->slotMois = QData_Enum::SlotMois::A;  // Put together elsewhere.
  studio->ValidateAndAssignSlotForCurrentMonth(on("2027-12-04"));
  EXPECT_EQ(december->slotMois, QData_Enum::SlotMois::B);
  while (december->rewardByDay.size() > 29) december->rewardByDay.removeAt(0);
  studio->mois = {nullptr, december, studio->mois[1]};
  EXPECT_EQ(studio->GetAndTransformMonthDispo(), studio->mois[2]) << "the first whole one";
}

namespace {

struct CalendarPlay : testing::Test {
  CalendarPlay() {
    theClock().set(on("2027-01-06"));
    player::start();
    data->storyVar = 5;
  }
  static void tap(const Ref<Button>& button) {
    theInput().press(button->object().worldBox().centre());
    frames(3);
    theInput().release();
    frames(3);
  }
  static int bolts() { return data->data_Energie->vodavazTotale(); }
};

}  // namespace

TEST_F(CalendarPlay, TwoTapsAndOnTheMap) {
  int had = bolts();
  theWorld().load("Scene_Continent");
  frames(5);
  ASSERT_TRUE(QDailyRewards_Manager::HasRewardAvailable());
  QCore_UIManager::OpenWindow<QDailyRewards_UIWin>();
  pass(1);
  auto window = QCore_UIManager::GetOpenedWindowOfType<QDailyRewards_UIWin>();
  ASSERT_TRUE(window);
  EXPECT_EQ(window->rewardsParents->children().size(), 31u);
  tap(window->btnRecuperer);
  pass(1.5);
  EXPECT_FALSE(QCore_UIManager::GetOpenedWindowOfType<QDailyRewards_UIWin>());
  auto gifts = QCore_UIManager::GetOpenedWindowOfType<QLootingSystem_RewardCollect_Win>();
  ASSERT_TRUE(gifts);
  tap(gifts->GetUIComponent<Button>("btn_collect")[0]);
  pass(4);
  EXPECT_FALSE(QCore_UIManager::UIOpenned());
  EXPECT_EQ(bolts(), had + 1);
  EXPECT_FALSE(QDailyRewards_Manager::HasRewardAvailable());

  QCore_UIManager::OpenWindow<QDailyRewards_UIWin>();
  pass(1);
  window = QCore_UIManager::GetOpenedWindowOfType<QDailyRewards_UIWin>();
  EXPECT_FALSE(window->btnRecuperer->object().activeInTree());
  theWorld().pause();
  theClock().set(on("2027-01-07"));
  theWorld().resume();
  EXPECT_TRUE(window->btnRecuperer->object().activeInTree()) << "he comes back the next day, and it still stands there";
}

// A kill finds both or neither: the mark on the day, and its gift.
TEST_F(CalendarPlay, KillsLoseNoGiftAndDoubleNone) {
  QDailyRewards_Manager::InitDayliReward();
  pass(0.5);
  for (int wait = 0; wait < 4; ++wait) {
    SCOPED_TRACE(wait);
    theClock().set(on("2027-01-" + std::to_string(10 + wait)));
    QDailyRewards_Manager::InitDayliReward();
    pass(0.5);
    auto& waiting = data->GameSavedEvo->payments->recompense_pending;
    if (waiting == nullptr) waiting = {};
    int before = waiting.size();
    QDailyRewards_Manager::GetAllReward();
    frames(wait);
    player::restart();
    bool taken = !QDailyRewards_Manager::HasRewardAvailable();
    EXPECT_EQ(data->GameSavedEvo->payments->recompense_pending.size(), before + taken);
    QDailyRewards_Manager::GetAllReward();
    pass(0.5);
  }
}
