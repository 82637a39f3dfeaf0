// What comes to the player by itself: offers with fights between them, dreams, the gift for coming back, one question.
#include "Testing.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/records/QSuggestion_Data.h"
#include "engine/Numbers.h"
#include "engine/input/Input.h"
#include "liveops/GiftManager.h"
#include "liveops/QSpamCoolDown_Manager.h"
#include "liveops/QSuggestion_Manager.h"
#include "liveops/QUI_Suggestion_Win.h"
#include "liveops/UI_WinGift.h"
#include "platform/Adverts.h"
#include "platform/Device.h"
#include "save/Player.h"
#include "services/AdvertClip.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAdsSystem_RewardedDreams_UIWin.h"
#include "services/SpecialOffer.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shop_screens/PhoneSheetModal.h"
#include "studio/Studio.h"

using GameManager::data;
using QData_Enum::SceneLoad;
using Dreams = QAdsSystem_RewardedDreams_UIWin;
using Screens = QCore_UIManager;

namespace {

struct OfferTest : testing::Test {
  Studio studio;

  OfferTest() {
    player::start();
    begin();
  }
  ~OfferTest() override { Adverts::behaviour = Behaviour::Works; }

  static void begin() {
    DiveZiz::loadingDataOK = DiveZiz::sauvegardeAuto = true;
    QAdsSystem_Manager::Initialisation();
    theWorld().load("Scene_Continent");
    go(SceneLoad::Continent);
    for (int i = 0; i < 6; ++i, pass(0.25)) Screens::CloseAll();
  }
  static void go(SceneLoad scene) {
    LoadingManager::CurrentScene = scene;
    LoadingManager::OnLoadScene(scene);
  }
  static void fight() {
    go(SceneLoad::PuzzleCombat);
    go(SceneLoad::Continent);
  }
  static std::int64_t left() { return QAdsSystem_Manager::GetFromDataBigRewardEventDurationLeft(); }
  static int waitingAp() {
    int all = 0;
    for (auto& reward : data->GameSavedEvo->payments->recompense_pending)
      if (reward && toInt(reward->x) == +QData_Enum::CurrencyTypes::AP) all += toInt(reward->t);
    return all;
  }
};

}  // namespace

TEST_F(OfferTest, OffersKeepThreeFightsApart) {
  int fights = 0, lastOffer = 0, offers = 0;
  data->storyVar = 0;
  for (int start = 0; start < 5; ++start) {
    for (int one = 0; one < 20; ++one) {
      ++data->storyVar;
      ++fights;
      fight();
      if (theRandom().whole(0, 3) == 0) continue;  // He goes on before anything can open.
      Task<> calm = Screens::RunAutoShowSequence();
      for (int wait = 0; wait < 120 && !calm.over(); ++wait) {
        if (Screens::GetOpenedWindowOfType<Dreams>()) {
          ++offers;
          EXPECT_GE(fights, 3);
          EXPECT_TRUE(!lastOffer || fights - lastOffer >= 3) << fights;
          lastOffer = fights;
        }
        Screens::CloseAll();
        frames(5);
      }
    }
    player::save();
    player::restart();
    begin();
  }
  EXPECT_GT(offers, 1);
}

TEST_F(OfferTest, AfterManyFightsWithoutARestThereIsOne) {
  data->storyVar = 12;
  for (int fights = 0; fights < 9; ++fights) fight();
  Task<> calm = Screens::RunAutoShowSequence();
  for (int wait = 0; wait < 400 && !calm.over(); ++wait) {
    if (wait % 20 == 19) Screens::CloseAll();
    frames(5);
  }
  int offers = 0;
  for (auto window : {"QAdsSystem_RewardedDreams_UIWin", "QWPay_UIWin_PromoShop", "QPromo_SelvaneVerse_UIWin"})
    offers += Screens::GetWindowOpenCount(window);
  EXPECT_EQ(offers, 1);
}

// Who has looked at the welcome offer is reminded of it, also after a new start. Nobody else is.
TEST_F(OfferTest, TheWelcomeOfferComesBackToWhoHasSeenIt) {
  constexpr auto offer = "QWPay_UIWin_PromoShop";
  auto rest = [] {
    Task<> calm = Screens::RunAutoShowSequence();
    for (int wait = 0; wait < 400 && !calm.over(); ++wait) {
      if (wait % 20 == 19) Screens::CloseAll();
      frames(5);
    }
  };
  for (bool seen : {false, true}) {
    SCOPED_TRACE(seen);
    if (seen) {
      ASSERT_TRUE(Screens::OpenWindow(offer));
      pass(1);
    }
    player::save();
    player::restart();
    begin();
    rest();
    data->storyVar = 9;
    data->GameSavedEvo->system->dataAds_->bigRewardEventDurationLeft = 0;
    for (int fights = 0; fights < 6; ++fights) fight();
    int before = Screens::GetWindowOpenCount(offer);
    rest();
    EXPECT_EQ(Screens::GetWindowOpenCount(offer) - before, seen);
  }
}

// Where the offers' file says so, who stays on the map is offered something too.
TEST_F(OfferTest, WhoStaysIsLookedAtAgain) {
  for (float every : {0.f, 15.f}) {
    SCOPED_TRACE(every);
    QSpamCoolDown_Manager::offers().launchEvaluationCount = every;
    data->storyVar = 0;
    for (int fights = 0; fights < 3; ++fights) fight();
    data->storyVar = 5;
    pass(14);
    EXPECT_FALSE(Screens::GetOpenedWindowOfType<Dreams>());
    pass(2);
    EXPECT_EQ(bool(Screens::GetOpenedWindowOfType<Dreams>()), every > 0);
    Screens::CloseAll();
  }
}

// It had to wait for another visit, and its time ran out.
TEST_F(OfferTest, WhatIsOverIsOfferedNoMore) {
  data->storyVar = 12;
  for (int fights = 0; fights < 4; ++fights) fight();
  data->GameSavedEvo->system->dataAds_->bigRewardEventDurationLeft = 0;
  Task<> calm = Screens::RunAutoShowSequence();
  for (int wait = 0; wait < 400 && !calm.over(); ++wait) {
    EXPECT_FALSE(Screens::GetOpenedWindowOfType<Dreams>());
    if (wait % 20 == 19) Screens::CloseAll();
    frames(5);
  }
}

TEST_F(OfferTest, ThreeDreamsFillTheJarOnce) {
  ASSERT_GT(left(), 0) << "the first one begins with the first arrival";
  auto pack = QAdsSystem_Manager::bigRewardPack();
  ASSERT_TRUE(pack);
  ASSERT_TRUE(Screens::OpenWindow<Dreams>());
  pass(0.5);
  Screens::GetOpenedWindowOfType<Dreams>()->btn_Action->click();
  for (int advert = 0; advert < 3; ++advert) {
    EXPECT_FALSE(Screens::GetOpenedModalOfType<AdvertClip>()) << "a moment between two";
    pass(1.5);
    auto clip = Screens::GetOpenedModalOfType<AdvertClip>();
    ASSERT_TRUE(clip) << advert;
    clip->length = 1;
    pass(1.5);
    auto before = left();
    clip->thanks->click();
    EXPECT_EQ(before, left() > 0 ? left() : before) << "no time passes while one watches";
  }
  // The phone dies as soon as the last one is over: the pack is there, and the offer is not.
  frames(3);
  player::restart();
  auto& waiting = data->GameSavedEvo->payments->recompense_pending;
  ASSERT_EQ(waiting.size(), 1);
  EXPECT_EQ(waiting[0]->t, pack->x);
  begin();
  EXPECT_EQ(left(), 0);
  theClock().set(DateTime::ofUnix(theClock().unixSeconds() + 21 * 3600));
  go(SceneLoad::Continent);
  EXPECT_GT(left(), 0);
  EXPECT_NE(QAdsSystem_Manager::bigRewardPack()->code, pack->code) << "another one each time";
}

TEST_F(OfferTest, ADreamThatDoesntComeCostsNothing) {
  Screens::OpenWindow<Dreams>();
  pass(0.5);
  Adverts::behaviour = Behaviour::Refuses;
  auto before = left();
  Screens::GetOpenedWindowOfType<Dreams>()->btn_Action->click();
  pass(2);
  EXPECT_FALSE(QAdsSystem_Manager::isDreaming());
  EXPECT_GT(left(), before) << "some more time for another try";
  EXPECT_EQ(QAdsSystem_Manager::GetFromDataBigRewardEventCount(), 0);
  // Who leaves one has no reason to wait longer.
  Adverts::behaviour = Behaviour::Works;
  before = left();
  Screens::GetOpenedWindowOfType<Dreams>()->btn_Action->click();
  pass(1);
  Screens::GetOpenedModalOfType<AdvertClip>()->leave->click();
  pass(1);
  EXPECT_LE(left(), before);
  // Its time runs with the game, and ends it.
  Screens::CloseAll();
  pass(0.5);
  data->GameSavedEvo->system->dataAds_->bigRewardEventDurationLeft = 20000000;
  Screens::OpenWindow<Dreams>();
  pass(3);
  EXPECT_FALSE(Screens::GetOpenedWindowOfType<Dreams>());
  EXPECT_EQ(left(), 0);
}

TEST_F(OfferTest, WhoComesEachDayIsThankedForEachOne) {
  struct Case {
    int hoursAway, day, ap;
  };
  theClock().set(DateTime::parse("2027-03-01T07:00:00Z").value());
  data->consecutiveGiftDays() = 0;
  player::save();
  // 23 hours lie between two mornings, then 25; the same day again; two days away; and back; an evening, and the second
  // morning after it.
  for (auto& [hours, day, ap] :
       {Case{23, 1, 250}, {25, 2, 500}, {2, 0, 0}, {24, 3, 750}, {49, 0, 0}, {24, 1, 250}, {5, 0, 0}, {34, 0, 0}}) {
    theClock().set(DateTime::ofUnix(theClock().unixSeconds() + hours * 3600));
    player::restart();
    GiftManager::Inits();
    EXPECT_EQ(GiftManager::CheckDailyGift(), std::pair(day, ap)) << hours;
    player::save();
  }
  // Over the date line: evening in Los Angeles, and fourteen hours later two days on in Auckland.
  auto land = [](const char* moment, const char* zone) {
    setenv("TZ", zone, 1), tzset();
    theClock().set(DateTime::parse(moment).value());
    GiftManager::comeBack();
    return GiftManager::CheckDailyGift().first;
  };
  std::string home = getenv("TZ") ? getenv("TZ") : "";
  land("2027-04-02T03:00:00Z", "PST8");
  int row = land("2027-04-03T03:00:00Z", "PST8");
  EXPECT_EQ(land("2027-04-03T17:00:00Z", "NZST-12"), row + 1);
  home.empty() ? unsetenv("TZ") : setenv("TZ", home.c_str(), 1), tzset();
  data = make<QData_GameManager>();
  GiftManager::comeBack();
  EXPECT_FALSE(GiftManager::giftWaits()) << "after a log-out nobody has come back yet";
}

// The phone dies before the gift was seen, and its clock is set back and forth: it still comes, and comes once.
TEST_F(OfferTest, TheGiftForComingBackIsNeitherLostNorDoubled) {
  auto come = [](int hoursLater) {
    player::save();
    theClock().set(DateTime::ofUnix(theClock().unixSeconds() + hoursLater * 3600));
    player::restart();
    GiftManager::Inits();
  };
  theClock().set(DateTime::parse("2027-03-01T07:00:00Z").value());
  come(24);
  come(1);
  EXPECT_TRUE(GiftManager::giftWaits());
  EXPECT_EQ(GiftManager::CheckDailyGift(), std::pair(1, 250));
  come(1);
  EXPECT_FALSE(GiftManager::giftWaits());
  constexpr int year = 365 * 24;
  for (int hours : {-24, 24, -24, 24, -year, year, year, -year}) {
    come(hours);
    EXPECT_FALSE(GiftManager::giftWaits()) << hours;
  }
  come(24);
  EXPECT_EQ(GiftManager::CheckDailyGift(), std::pair(2, 500)) << "a wrong clock doesn't end the row";
  come(year);
  come(24 - year);
  EXPECT_EQ(GiftManager::CheckDailyGift(), std::pair(3, 750)) << "nor does one that is mended on the next day";
  come(24);
  int had = data->score;
  come(24);
  EXPECT_EQ(data->score, had + 1000) << "he had no moment to look at the one before";
  EXPECT_EQ(GiftManager::CheckDailyGift(), std::pair(5, 1250));
}

// The game stays open in the phone's pocket. On the third day he has flown to where it is still the evening before.
TEST_F(OfferTest, AShortLookEachDayCounts) {
  std::string home = getenv("TZ") ? getenv("TZ") : "";
  theClock().set(DateTime::parse("2027-03-01T07:00:00Z").value());
  player::save();
  GiftManager::Inits();
  for (auto& [moment, zone, day] : {std::tuple("2027-03-02T07:00:00Z", "UTC0", 1),
                                    {"2027-03-03T07:00:00Z", "UTC0", 2},
                                    {"2027-03-04T07:00:00Z", "PST8", 0},
                                    {"2027-03-04T09:00:00Z", "PST8", 3}}) {
    theWorld().pause();
    setenv("TZ", zone, 1);
    theClock().set(DateTime::parse(moment).value());
    theWorld().resume();
    pass(2);
    EXPECT_EQ(GiftManager::CheckDailyGift().first, day) << moment;
  }
  home.empty() ? unsetenv("TZ") : setenv("TZ", home.c_str(), 1), tzset();
}

TEST_F(OfferTest, DevelopersGetAnotherGiftAndAStoppedRunNone) {
  theClock().set(DateTime::parse("2027-03-01T07:00:00Z").value());
  player::save();
  theClock().set(DateTime::ofUnix(theClock().unixSeconds() + 86400));
  player::restart();
  DiveZiz::debugMode = true;
  GiftManager::Inits();
  EXPECT_EQ(GiftManager::CheckDailyGift(), std::pair(2, 500)) << "the day's own, and one more";
  pass(51);
  DiveZiz::debugMode = false;
  EXPECT_TRUE(GiftManager::giftWaits());
  GiftManager::StopManagerActivities();
  EXPECT_EQ(GiftManager::CheckDailyGift(), std::pair(0, 0));
  player::save();
  player::restart();
  GiftManager::Inits();
  EXPECT_EQ(GiftManager::CheckDailyGift(), std::pair(3, 750)) << "it was kept";
}

TEST_F(OfferTest, TheGiftForComingBackWaitsForACalmMoment) {
  player::save();
  theClock().set(DateTime::ofUnix(theClock().unixSeconds() + 86400));
  player::restart();
  GiftManager::Inits();
  begin();
  int had = data->score;
  Screens::OpenWindow("UI_WinOption");
  pass(5);
  EXPECT_FALSE(Screens::GetOpenedWindowOfType<UI_WinGift>());
  Screens::CloseAll();
  pass(7);
  ASSERT_TRUE(Screens::GetOpenedWindowOfType<UI_WinGift>());
  EXPECT_EQ(data->score, had + 250);
  Screens::GetOpenedWindowOfType<UI_WinGift>()->dgt_recuperer_btn->click();
  pass(6);
  EXPECT_FALSE(Screens::UIOpenned());
  EXPECT_EQ(data->score, had + 250);
}

TEST_F(OfferTest, NotificationsAreSuggestedAfterTenFightsAndSeldom) {
  device().platform = Platform::Android;
  int asked = 0;
  for (int fights = 0; fights < 40; ++fights) {
    Task<bool> suggestion = QSuggestion_Manager::ShowSuggestionNotif();
    frames(3);
    if (auto box = Screens::GetOpenedModalOfType<QUI_Suggestion_Win>()) {
      EXPECT_GE(fights, 10 * (asked + 1));
      // The phone's back key is an answer, too.
      ++asked % 2 ? box->btnRemindLater->click() : theInput().press(Key::Back);
      pass(0.5);
    }
    EXPECT_TRUE(suggestion.over());
    QSuggestion_Manager::AddCombatJoue();
  }
  EXPECT_EQ(asked, 3);
  Task<bool> suggestion = QSuggestion_Manager::ShowSuggestionNotif();
  frames(3);
  auto box = Screens::GetOpenedModalOfType<QUI_Suggestion_Win>();
  auto& counts = *QSuggestion_Manager::record();
  counts.nbreCombatToShow = counts.nbreCombatJoue;
  box->CheckValue(), box->CheckValue();
  EXPECT_EQ(counts.showLiveCount, 1) << "once for each window";
  box->btnActivate->click();
  pass(0.5);
  auto sheet = Screens::GetOpenedModalOfType<PhoneSheetModal>();
  ASSERT_TRUE(sheet);
  EXPECT_FALSE(suggestion.over()) << "the next scene would take the phone's question along";
  sheet->choices[0]->click();
  pass(0.5);
  EXPECT_TRUE(suggestion.over() && QSuggestion_Manager::CheckNotifActivate());
}
