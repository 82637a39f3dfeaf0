#include "Testing.h"
#include "core/DiveZiz_Number.h"
#include "core/DiveZiz_Time.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/Mathematics.h"
#include "core/QData_GameManager.h"
#include "core/QMonoSingleton.h"
#include "core/QObjectPool.h"
#include "core/SuperRandom.h"

using namespace DiveZiz;

TEST(Time, Texts) {
  struct {
    float seconds;
    bool zero;
    const char* text;
  } timers[] = {{0, false, ""},
                {0, true, "00s"},
                {0.4f, false, ""},
                {59.4f, false, "59s"},
                {65, false, "01m : 05s"},
                {3725, false, "01h : 02m : 05s"},
                {90000, false, "01h : 00m : 00s"}};
  for (auto& one : timers) EXPECT_EQ(ConvertSecToTime(one.seconds, one.zero), one.text) << one.seconds;

  std::pair<std::int64_t, const char*> delays[] = {
      {59, "59s "}, {60, "1m 0s "}, {3725, "1h 2m 5s "}, {86400, "1j 0h 0m 0s "}, {30 * 86400, "0j 0h 0m 0s "},
      {-5, ""}};
  for (auto [delay, text] : delays) EXPECT_EQ(DelayToString(delay), text) << delay;
}

// Each line of the table is one zone: its rule, and how far it is ahead in winter.
TEST(Time, StampsAndDatesInAnyZone) {
  std::string before = std::getenv("TZ") ? std::getenv("TZ") : "";
  for (auto [zone, ahead] :
       {std::pair("UTC0", 0), {"CET-1CEST,M3.5.0,M10.5.0/3", 3600}, {"EST5EDT,M3.2.0,M11.1.0", -18000}}) {
    setenv("TZ", zone, 1);
    tzset();
    EXPECT_EQ(TimestampToDateTime(0, false).ticks, DateTime::ofUnix(ahead).ticks) << zone;
    EXPECT_EQ(TimestampToDateTime(0, true).ticks, DateTime::ofUnix(0).ticks) << zone;
    for (std::int64_t stamp :
         {0ll, 1767225600ll, 1782900000ll, 1774746000ll, 1793494800ll}) {  // Winter, summer, near both changes.
      DateTime local = TimestampToDateTime(stamp, false);
      EXPECT_EQ(DateTimeToTimestamp(local), stamp) << zone;
      EXPECT_EQ(DateTime::ofPacked(local.packed()), local) << zone;
    }
    EXPECT_EQ(DateTimeToTimestamp(DateTime{0, DateTime::Clock::Local}) == 0, ahead > 0) << zone;
  }
  before.empty() ? unsetenv("TZ") : setenv("TZ", before.c_str(), 1);
  tzset();
}

TEST(Time, Differences) {
  EXPECT_EQ(Timestamp2string(1767225600.25, false).iso(), "2026-01-01T00:00:00.25Z");
  EXPECT_EQ(EcartDate(7300, 100, 2), 2);
  EXPECT_EQ(EcartDate(100, 7300, 2), 2);
  EXPECT_EQ(EcartDate(0, 1088640000, 5), 1);
  EXPECT_EQ(EcartDate(0, 1088640000, 6), 0);
  DateTime now = DateTime::ofUnix(1782900000), before = DateTime::ofUnix(1782900000 - 129600);
  EXPECT_EQ(DateTimeDifference(now, before, 3, false), -1.5f);
  EXPECT_EQ(DateTimeDifference(now, before, 3, true), 1.5f);
  EXPECT_EQ(DateTimeDifference(now, before, 7, true), 0);
  EXPECT_GT(ConvertTimeToSecond(now), 6e10f) << "seconds since year 0 don't fit in 32 bits";
}

TEST(Numbers, ChancesRangesAndTexts) {
  int hits = 0;
  for (int i = 0; i < 10000; ++i)
    hits += Probabilite(30) + 100000 * (Probabilite(0) + Probabilite(-5) + !Probabilite(100));
  EXPECT_NEAR(hits, 3000, 200);
  for (auto [number, text] : {std::pair(0.0f, ""), {999, "999"}, {1234567.75f, "1,234,568"}, {-1000, "-1,000"}})
    EXPECT_EQ(FormatNumber(number), text);
  for (auto [number, text] : {std::pair(999.0f, "999"), {1000, "1.00 K"}, {1234567, "1.23 M"}, {2.5e9f, "2.50 B"}})
    EXPECT_EQ(ConvertNumber(number), text);
  GameManager::data->langue(0);
  EXPECT_EQ(ConvertNumber(12000), "12000") << "short forms are English";

  List<int> none(nullptr), three{1, 2, 3};
  EXPECT_FALSE(IsInRange(none, 0) || IsInRange(three, -1) || IsInRange(three, 3));
  EXPECT_TRUE(IsInRange(three, 2));
  EXPECT_FALSE(IsBetweenExclusiveUp(5, 0, 5));
  EXPECT_TRUE(IsBetweenInclusiveUp(5, 0, 5) && IsBetweenExclusiveUp(-1000, {}, 5));
  MatchSize(three, 5, 9);
  EXPECT_EQ(three.items(), std::vector({1, 2, 3, 9, 9}));
  MatchSize(three, -1, 9);
  EXPECT_TRUE(three.empty());
}

TEST(Mathematics, NeighboursShareNoPoint) {
  Box square = Mathematics::RelativeSquare({0, 0}, 2);
  for (auto [point, inside] :
       {std::pair(Vec2{1, 1}, true), {Vec2{0.5f, -0.5f}, true}, {Vec2{-1, 0}, false}, {Vec2{0, -1}, false}})
    EXPECT_EQ(Mathematics::SquareContains(point, square), inside) << point.x << " " << point.y;
}

ENUM(Season, Spring, Summer = 5)

TEST(Extensions, ArgumentsAreReadByPositionAndType) {
  using Extensions::CastParameterAs;
  Args args{5, "abc", nullptr, Season::Summer, 2.5f, std::int64_t(9)};
  EXPECT_EQ(CastParameterAs(args, 0, -1), 5);
  EXPECT_EQ(CastParameterAs(args, 0, -1.0f), -1.0f) << "a whole number is no real one";
  EXPECT_EQ(CastParameterAs(args, 0, Season::Spring), Season::Summer);
  EXPECT_EQ(CastParameterAs(args, 3, -1), 5);
  EXPECT_EQ(CastParameterAs(args, 5, -1), -1) << "a 64-bit number would lose its upper half";
  EXPECT_EQ(CastParameterAs<std::int64_t>(args, 5), 9);
  EXPECT_EQ(CastParameterAs<std::string>(args, 1), "abc");
  EXPECT_EQ(CastParameterAs<std::string>(args, 2, "fail"), "") << "none is a text that is missing";
  EXPECT_EQ(CastParameterAs(args, 2, -1), -1);
  for (int place : {-1, 6}) EXPECT_EQ(CastParameterAs(args, place, -1), -1);
}

TEST(Extensions, Searches) {
  List<int> list{1, 2, 3, 2}, none(nullptr), found;
  auto isTwo = [](int i) { return i == 2; };
  EXPECT_EQ(Extensions::SearchIndex(list, isTwo), 1);
  EXPECT_EQ(Extensions::SearchLastIndex(list, isTwo), 3);
  EXPECT_EQ(Extensions::SearchLastIndex(none, isTwo), -1);
  EXPECT_TRUE(Extensions::SearchAllIndexes(list, isTwo, found) && found.size() == 2);
  EXPECT_FALSE(Extensions::SearchAllIndexes(none, isTwo, found) || !found.empty());
  EXPECT_FALSE(Extensions::AddUnique(list, 3));
  EXPECT_TRUE(Extensions::AddUnique(list, 4) && list.size() == 5);
  EXPECT_EQ(Extensions::RandomItem(none), 0);
  using Rows = std::vector<std::vector<int>>;
  EXPECT_EQ(Extensions::FromArrayTo2D(std::vector{1, 2, 3, 4, 5}, 0), Rows({{1, 2, 3}, {4, 5, 0}}));
}

TEST(SuperRandom, KeepsItsBounds) {
  for (int i = 0; i < 1000; ++i) {
    EXPECT_EQ(SuperRandom::Next(1), 0);
    EXPECT_EQ(SuperRandom::Next(3, 3), 3);
    int drawn = SuperRandom::Next(-2, 2);
    EXPECT_TRUE(drawn >= -2 && drawn < 2);
    EXPECT_GE(SuperRandom::Next(), 0);
  }
  EXPECT_THROW(SuperRandom::Next(-1), std::invalid_argument);
}

namespace {

struct Window : QMonoSingleton<Window> {
  DESCRIBED(Window, Component)
};
FIELDS(Window)

}  // namespace

TEST(QMonoSingleton, TheLastOneCounts) {
  Window &first = theWorld().scene().addChild().add<Window>(), &second = theWorld().scene().addChild().add<Window>();
  EXPECT_EQ(Window::Instance(), &second);
  second.object().destroy();
  EXPECT_FALSE(Window::Instance());
  EXPECT_FALSE(first.object().dying());
}

TEST(QObjectPool, HandsThingsOutAgain) {
  std::string told;
  bool free = false;
  QObjectPool<Ptr<char>> pool;
  auto start = [&](int size) {
    char name = 'a';
    return pool.InitPool(
        make<char>(), [name](auto&) mutable { return make<char>(name++); }, [&](auto& one) { (told += '<') += *one; },
        [&](auto& one) { (told += '>') += *one; }, [&](auto&) { return free; }, size,
        [&](auto& one) { (told += 'x') += *one; });
  };
  EXPECT_FALSE(pool.GetPoolItem()) << "not yet begun";
  ASSERT_TRUE(start(2));
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(pool.GetPoolItem());
  EXPECT_FALSE(pool.GetPoolItem()) << "one more than the limit can be out, no two";
  EXPECT_EQ(told, ">a>b>c");
  told.clear();
  free = true;
  EXPECT_EQ(*pool.GetPoolItem(), 'a') << "the one that came back last";
  EXPECT_EQ(told, "<c<b<a>a");
  free = false;
  told.clear();
  EXPECT_EQ(*pool.GetPoolItemWithCondition([](auto& one) { return *one == 'c'; }), 'c');
  pool.ClearPool();
  EXPECT_EQ(told, ">cxbxcxa") << "free ones first";
}
