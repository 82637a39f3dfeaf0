// What no scene opens today: the older gifts and offers, the sponsored board, the workshop's calendars. And films.
#include "Testing.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/Numbers.h"
#include "engine/object/Template.h"
#include "liveops/QComp_BonusManager.h"
#include "liveops/QComp_MissionTavrinManager.h"
#include "liveops/QDailyRewards_Manager.h"
#include "liveops/QDailyRewards_TestCalendars.h"
#include "liveops/QPromo_VideoPlayer_UIWidget.h"
#include "liveops/UI_CadeauRequestWizard.h"
#include "liveops/UI_WinKdoServer.h"
#include "platform/Tilt.h"
#include "save/Player.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAdsSystem_RewardedDreams_UIWin.h"
#include "services/QAdsSystem_WinSpecialOffer_Win.h"
#include "services/SpecialOffer.h"
#include "shell/QCore_UIManager.h"

using GameManager::data;

namespace {

struct SleepingTest : testing::Test {
  SleepingTest() { player::start(); }

  template <class T>
  static T& made(const std::string& name) {
    return *Template(name).copy(theWorld().scene()).get<T>();
  }
  static Ptr<QData_Cadeau> gift(const std::string& code) {
    auto one = make<QData_Cadeau>();
    one->code = code;
    return one;
  }
};

}  // namespace

TEST_F(SleepingTest, TheMascotBringsAllGiftsAtOnce) {
  auto& window = made<UI_WinKdoServer>("gifts/UI_WinKdoServer");
  UI_WinKdoServer::VedovAlert({gift("a")});
  UI_WinKdoServer::VedovAlert({gift("b"), gift("c")});
  EXPECT_FALSE(UI_WinKdoServer::IsOpen());
  window.VedovObject->click();
  ASSERT_TRUE(UI_WinKdoServer::IsOpen());
  std::string seen;
  for (int i = 0; i < 4; ++i) seen += window.currentKdoCode->text, window.NextCadeau();
  EXPECT_EQ(seen, "abcc");
  EXPECT_FALSE(window.nextBtn->object().active());
  window.Close();
  EXPECT_TRUE(window.cachedKdos.empty());

  // Nobody knows a gift, unless a server does.
  auto user = make<Zorarivoroz_Account>();
  user->ghost = "7";
  Zorarivoroz_AccountManager::userAccount = user;
  auto& manager = theWorld().scene().addChild().add<QComp_BonusManager>();
  manager.InscriptionGift(user, {});
  pass(0.1);
  EXPECT_FALSE(UI_WinKdoServer::IsOpen());
  WebRequestManager::server = [](auto& code) { return gift(code); };
  manager.InscriptionGift(user, {});
  pass(0.1);
  EXPECT_EQ(window.currentKdoCode->text, "new_Account");
}

TEST_F(SleepingTest, ACodeIsLookedForUntilThePlayerGivesUp) {
  auto& window = made<UI_CadeauRequestWizard>("gifts/UI_CadeauRequestWizard");
  UI_CadeauRequestWizard::Open();
  window.input_textfield->text("ZZZ");
  window.input_proceed_btn->click();
  EXPECT_EQ(window.giftCode, "ZZZ");
  EXPECT_TRUE(window.waitingPanel->active() && !window.inputPanel->active());
  window.waiting_cancel_btn->click();
  EXPECT_TRUE(window.inputPanel->active());
  window.close_btn->click();
  EXPECT_FALSE(window.object().active());
}

TEST_F(SleepingTest, ASponsoredMissionStaysForADay) {
  theClock().set(DateTime::parse("2027-01-04T23:00:00Z").value());
  auto& board = made<QComp_MissionTavrinManager>("gifts/QComp_MissionTavrinManager");
  frames(2);
  List<Ptr<QData_PubMissionTavrin>> all;
  for (int id : {1, 2}) all.add(make<QData_PubMissionTavrin>()), all[id - 1]->id = id;
  board.ListMissionsTavrin = all;
  auto& row = data->pileMissionsTavrin_activer;
  for (int twice = 0; twice < 2; ++twice) board.VerifierMissionsActiver(), frames(3);
  ASSERT_EQ(row.size(), 2);
  board.PlacerMissionDansVedov();
  EXPECT_FALSE(board.CanPutMissionInVedov());
  board.FaireDisparaitreVedov();
  EXPECT_TRUE(board.go_Vedov->active());
  theClock().set(DateTime::parse("2027-01-05T23:30:00Z").value());
  board.FaireDisparaitreVedov();
  EXPECT_TRUE(board.CanPutMissionInVedov() && !board.go_Vedov->active());
  EXPECT_EQ(row[1]->id, 1);
}

// A newer February pays more for a day that was taken.
TEST_F(SleepingTest, TheWorkshopsCalendarsWork) {
  using namespace QDailyRewards_Manager;
  theClock().set(DateTime::parse("2027-02-03T09:00:00Z").value());
  FillTestCalendarDataCAS3DifferentVersion();
  auto own = calendar();
  ASSERT_TRUE(own->currentMonth);
  own->currentMonth->day(2)->stateReward = QData_Enum::DailyRewardState::JourPrisOK;
  InitDayliReward();
  ASSERT_TRUE(own->GetCompensation());
  EXPECT_EQ(own->GetCompensation()->rewardsFreemium[0]->x, 30);
  data->GameSavedEvo->payments->recompense_pending = {};
  GetAllReward();
  ASSERT_EQ(data->GameSavedEvo->payments->recompense_pending.size(), 1);
  EXPECT_EQ(toInt(data->GameSavedEvo->payments->recompense_pending[0]->t), 90 + 30);

  // The others pay in what nobody is ever given.
  theClock().set(DateTime::parse("2027-11-03T09:00:00Z").value());
  for (auto fill : {FillTestCalendarDataCAS2Autofix, FillTestCalendarDataCAS2_1, FillTestCalendarDataCas2_3,
                    FillTestCalendarDataCAS3SameVersion}) {
    fill();
    InitDayliReward();
    EXPECT_TRUE(calendar()->HasRewardAvailable());
    GetAllReward();
    EXPECT_EQ(data->GameSavedEvo->payments->recompense_pending.size(), 1);
  }
}

TEST_F(SleepingTest, TheOlderOfferCountsItsAdverts) {
  QAdsSystem_Manager::Initialisation();
  QAdsSystem_Manager::evaluateSpecialOffer();
  auto& window = made<QAdsSystem_WinSpecialOffer_Win>("dreams/QAdsSystem_WinSpecialOffer_Win");
  EXPECT_FALSE(window.IsOpen());
  window.OpenWindows();
  frames(2);
  EXPECT_TRUE(window.panelOffreIntro->active() && !window.panelWaiting->active());
  EXPECT_NE(window.txtRegarderPubs->text.find("3"), std::string::npos);
  QAdsSystem_Manager::countSpecialOffer();
  window.RefreshWindows();
  EXPECT_EQ(window.txtNombreDePub->text, "2");
  window.CloseWindows();
  EXPECT_FALSE(window.IsOpen());
}

TEST_F(SleepingTest, FilmsFollowEachOther) {
  auto& window = Template("windows/QPromo_SelvaneVerse_UIWin").copy(theWorld().scene());
  window.active(true);
  auto& films = *window.inChildren<QPromo_VideoPlayer_UIWidget>();
  films.player->framesPerSecond = 10;
  int ended = 0;
  films.SetPlayList({"art:slides/11", "art:slides/none", "art:slides/12"}, [&] { ++ended; });
  films.Play_Pause();
  pass(0.5);
  EXPECT_TRUE(films.player->isPlaying());
  films.Play_Pause();
  pass(1);
  EXPECT_EQ(ended, 0) << "it stands";
  films.Play_Pause();
  pass(1);
  EXPECT_EQ(ended, 1) << "one that can't be played is passed over";
  films.Prev();
  EXPECT_TRUE(films.player->isPlaying());
  films.Prev();
  EXPECT_FALSE(films.player->isPlaying());
  EXPECT_TRUE(films.btnNext->object().active());
  films.SetPlayList({"art:slides/11"}, nullptr);
  EXPECT_FALSE(films.btnNext->object().active()) << "an arrow leads to another film, or isn't there";
}

TEST_F(SleepingTest, DreamsFollowThePhone) {
  QAdsSystem_Manager::Initialisation();
  QAdsSystem_Manager::evaluateSpecialOffer();
  ASSERT_TRUE(QCore_UIManager::OpenWindow<QAdsSystem_RewardedDreams_UIWin>());
  pass(0.5);
  auto window = QCore_UIManager::GetOpenedWindowOfType<QAdsSystem_RewardedDreams_UIWin>();
  auto& moon = *window->bgImages[1];
  Vec3 rest = moon.at();
  Tilt::acceleration = {-0.5f, 0};
  pass(0.1);
  EXPECT_GT(moon.at().x, rest.x);
  pass(2);
  EXPECT_EQ(moon.at(), rest + Vec3(window->deviationX, 0, 0)) << "no farther";
  Tilt::acceleration = {};
}
