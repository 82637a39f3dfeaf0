// What the player owns, what brings more, and the adverts that do: on the map, with a finger.
#include "Testing.h"
#include "combat/Fight.h"
#include "combat_screens/QCombatSystem_ChooseEtape_UiWin.h"
#include "combat_screens/QCombatSystem_ChooseGlyphe_UIWin.h"
#include "combat_screens/QCombatSystem_GlyphePaiement_UiWidget.h"
#include "combat_screens/UI_WinVictory.h"
#include "combat_screens/older/UI_WinDefaiteContinuer.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QAdsSystem_ManagerDataSave_Data.h"
#include "engine/Numbers.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "heroes/UI_WinSoinHero.h"
#include "liveops/QLootingSystem_RewardCollect_Win.h"
#include "platform/Adverts.h"
#include "platform/Device.h"
#include "save/Player.h"
#include "save/PlayerRunSave_Data.h"
#include "services/AdvertClip.h"
#include "services/QAdsSystem_LoadingWheel_PopUp.h"
#include "services/QAdsSystem_Manager.h"
#include "services/SpecialOffer.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shop_screens/PhoneSheetModal.h"
#include "shop_screens/QCurrencies_NoEnergy_ModalWin.h"
#include "shop_screens/QCurrencies_WalletMain_Hud.h"
#include "studio/Studio.h"
#include "worldmap/QExploration_Manager.h"
#include "worldmap/QExploration_WinHeroEnExploration.h"

using GameManager::data;
using UI = QCore_UIManager;
using Wallet = QCurrencies_WalletMain_Hud;

namespace {

struct AdvertTest : testing::Test {
  Studio studio;  // Somebody has to say that there is internet.

  AdvertTest() {
    player::start();
    begin();
  }
  ~AdvertTest() override { Adverts::behaviour = Behaviour::Works; }

  void begin() {
    DiveZiz::loadingDataOK = DiveZiz::sauvegardeAuto = true;
    data->dejaplay = true;
    data->storyVar = 3;
    QAdsSystem_Manager::Initialisation();
    theWorld().load("Scene_Continent");
    LoadingManager::CurrentScene = QData_Enum::SceneLoad::Continent;
    LoadingManager::OnLoadScene(LoadingManager::CurrentScene);
    for (int i = 0; i < 10; ++i, pass(0.25)) UI::CloseAll();
  }

  static void tap(const Ref<Button>& button) {
    ASSERT_TRUE(button && button->object().activeInTree());
    theInput().press(button->object().worldBox().centre());
    frames(3);
    theInput().release();
    frames(3);
  }
  static Ref<Wallet> wallet() { return UI::GetOnScreenHud<Wallet>(); }
  static std::string shown(const char* key) { return wallet()->GetUIComponent<Label>(key)[0]->text; }
  static Ref<AdvertClip> clip() { return UI::GetOpenedModalOfType<AdvertClip>(); }
  static Ref<QAdsSystem_LoadingWheel_PopUp> wheel() {
    return UI::GetOpenedModalOfType<QAdsSystem_LoadingWheel_PopUp>();
  }

  // Bolts that the player has, or that wait for him.
  static int bolts() {
    int all = data->data_Energie->vodavazTotale();
    for (auto& reward : data->GameSavedEvo->payments->recompense_pending)
      if (reward && toInt(reward->x) == +QData_Enum::CurrencyTypes::Energie) all += toInt(reward->t);
    return all;
  }
  // The window with the advert for bolts, by the purse's own "+".
  static Ref<QCurrencies_NoEnergy_ModalWin> askForBolts() {
    UI::CloseAll();
    pass(0.5);
    tap(wallet()->GetUIComponent<Button>(Wallet::BTN_ECLAIR)[0]);
    pass(0.5);
    return UI::GetOpenedModalOfType<QCurrencies_NoEnergy_ModalWin>();
  }
  static void watchToItsEnd() {
    pass(0.5);
    ASSERT_TRUE(clip());
    clip()->length = 2;  // Tests have no time for the whole crossing.
    pass(2);
    tap(clip()->thanks);
    pass(0.5);
  }
};

}  // namespace

TEST_F(AdvertTest, PursesCountWhatThePlayerOwns) {
  GameManager::ScoreUpdate(12480, true, true);
  pass(0.1);
  EXPECT_NE(shown(Wallet::TXT_AP), "12,480") << "it is still counting";
  pass(2);
  EXPECT_EQ(shown(Wallet::TXT_AP), "12,480");
  EXPECT_EQ(shown(Wallet::TXT_ECLAIR), "5/5");
  data->data_Energie->UpgradeElairMaxType(2, 3);
  pass(2);
  EXPECT_EQ(shown(Wallet::TXT_ECLAIR), "5/8") << "more room alone is news too";

  // Gifts on their way are counted when they are there.
  auto place = Wallet::PlaceOf(QData_Enum::CurrencyTypes::AP);
  ASSERT_TRUE(place);
  EXPECT_TRUE(wallet()->object().worldBox().contains(*place));
  Wallet::Await(1);
  GameManager::ScoreUpdate(20, true);
  pass(0.9);
  EXPECT_EQ(shown(Wallet::TXT_AP), "12,480");
  pass(2);
  EXPECT_EQ(shown(Wallet::TXT_AP), "12,500");

  // It steps aside for windows, but for those that want it.
  UI::OpenWindow("UI_WinOption");
  pass(0.5);
  EXPECT_FALSE(Wallet::PlaceOf(QData_Enum::CurrencyTypes::AP));
  UI::OpenWindow("UI_WinWiki", {}, {"QCurrencies_WalletMain_Hud"});
  pass(0.5);
  EXPECT_TRUE(Wallet::PlaceOf(QData_Enum::CurrencyTypes::AP));
}

TEST_F(AdvertTest, OnlyAnAdvertWatchedToItsEndGivesBolts) {
  data->data_Energie->vodavazNormaux = 0;
  auto window = askForBolts();
  ASSERT_TRUE(window);

  // Left.
  tap(window->btn_regarderPub);
  pass(3);
  ASSERT_TRUE(clip());
  tap(clip()->leave);
  pass(0.5);
  EXPECT_FALSE(clip() || wheel());
  EXPECT_EQ(bolts(), 0);

  // Away in the middle: nobody watched it meanwhile.
  window = askForBolts();
  tap(window->btn_regarderPub);
  pass(2);
  theWorld().frame(20);
  pass(0.5);
  ASSERT_TRUE(clip());
  EXPECT_TRUE(clip()->leave->object().active());
  device().platform = Platform::Android;
  theInput().press(Key::Back);
  pass(0.5);
  EXPECT_FALSE(clip());
  EXPECT_EQ(bolts(), 0);

  // Watched, with an eager finger at both ends.
  window = askForBolts();
  window->btn_regarderPub->click();
  window->btn_regarderPub->click();
  pass(1);
  pass(clip()->length);
  clip()->thanks->click();
  if (clip()) clip()->thanks->click();
  pass(1);
  EXPECT_FALSE(clip() || wheel());
  EXPECT_EQ(bolts(), 2);
  std::int64_t start = 0;
  EXPECT_EQ(QAdsSystem_Manager::GetFromDataEnergieEventCount(start), 1);
}

TEST_F(AdvertTest, TodaysAdvertsAreCountedThroughRestartsAndWrongClocks) {
  auto left = [] {
    auto window = askForBolts();
    return window->btn_regarderPub->object().active() ? window->txt_PubRestante->text : "none";
  };
  EXPECT_EQ(left(), "3/3");
  for (int i = 0; i < 3; ++i) {
    askForBolts();
    tap(UI::GetOpenedModalOfType<QCurrencies_NoEnergy_ModalWin>()->btn_regarderPub);
    watchToItsEnd();
  }
  EXPECT_EQ(left(), "none");
  player::save();
  player::restart();
  begin();
  EXPECT_EQ(left(), "none");

  constexpr int day = 86400;
  auto letPass = [](int seconds) { theClock().set(DateTime::ofUnix(theClock().unixSeconds() + seconds)); };
  letPass(-20 * day);
  EXPECT_EQ(left(), "none") << "a clock that is set back gives nothing";
  letPass(day);
  EXPECT_EQ(left(), "3/3") << "and takes nothing for longer than a day";
}

TEST_F(AdvertTest, WhereThereIsNoneThePlayerHearsItAndCanTryAgain) {
  data->data_Energie->vodavazNormaux = 0;
  for (auto trouble : {Behaviour::Refuses, Behaviour::Fails}) {
    SCOPED_TRACE(nameOf(trouble));
    Adverts::behaviour = trouble;
    tap(askForBolts()->btn_regarderPub);
    pass(1);
    EXPECT_FALSE(clip() || wheel());
    EXPECT_TRUE(UI::GetOpenedModalOfType("QNotification_ModalWin"));
  }
  // No answer at all: after a while there is a way out.
  Adverts::behaviour = Behaviour::Silent;
  tap(askForBolts()->btn_regarderPub);
  pass(1);
  ASSERT_TRUE(wheel());
  EXPECT_FALSE(wheel()->btnCancel->object().active());
  pass(3);
  device().platform = Platform::Android;
  theInput().press(Key::Back);
  pass(0.5);
  EXPECT_FALSE(wheel());
  EXPECT_EQ(bolts(), 0);

  QAdsSystem_Manager::Initialisation();  // As a start without an answer leaves it.
  Adverts::behaviour = Behaviour::Works;
  tap(askForBolts()->btn_regarderPub);
  watchToItsEnd();
  EXPECT_EQ(bolts(), 2);
  EXPECT_TRUE(QAdsSystem_Manager::IsInitialize());
}

TEST_F(AdvertTest, WhileTheGameIsMadeTimesAreShortAndAdvertsAreSamples) {
  auto content = QAdsSystem_Manager::GetDataContent();
  auto saved = QAdsSystem_Manager::GetSaveData();
  content->devellopementBuild = true;
  EXPECT_EQ(content->adUnit("bigRewardEvent"), "ios-test");
  device().platform = Platform::Android;
  EXPECT_EQ(content->adUnit("finCombatSuivantInterstitial"), "test-between-fights");
  EXPECT_EQ(content->adUnit("launchEvent"), "");
  saved->bigRewardEventDurationLeft = saved->bigRewardEventStartDate = saved->bigRewardEventCoolDownStartDate = 0;
  QAdsSystem_Manager::evaluateSpecialOffer();
  EXPECT_TRUE(QAdsSystem_Manager::IsBigRewardEventActive());
  EXPECT_TRUE(QAdsSystem_Manager::GetFromDataSaveBigRewardEventIsActive(1));

  // The published packs first, then those that the game brings along.
  content->remoteDataConfig = make<QAdsSystem_ManagerDataRemoteContent_Data>();
  content->remoteDataConfig->bigRewardPackList = {make<QVectorN>(1, 99, 0)};
  EXPECT_EQ(content->GetPackAt(0)->x, 99);
  EXPECT_EQ(content->GetPackAt(1), content->bigRewardPackList[1]);
  EXPECT_FALSE(content->GetPackAt(2));

  auto other = make<QAdsSystem_ManagerDataSave_Data>();
  other->energieEventCount = 2;
  other->listDataHeroPub.add(make<QVectorN>(1, 2, 0));
  QAdsSystem_Manager::SetSaveData(other);
  other->listDataHeroPub.clear();
  EXPECT_TRUE(saved->save);
  EXPECT_EQ(saved->energieEventCount, 2);
  EXPECT_EQ(saved->listDataHeroPub.size(), 1) << "a list of its own";
  QAdsSystem_Manager::SetSaveDataAbsolute(other);
  EXPECT_EQ(QAdsSystem_Manager::GetSaveData(), other);
}

TEST_F(AdvertTest, AServiceThatNeverAsksForConsentHasAWayOut) {
  GameManager::dataProfilPlayer()->userAcceptedShareDatas = true;
  Adverts::behaviour = Behaviour::Silent;
  tap(askForBolts()->btn_regarderPub);
  pass(4);
  ASSERT_TRUE(wheel());
  tap(wheel()->btnCancel);
  pass(0.5);
  EXPECT_FALSE(wheel());
}

TEST_F(AdvertTest, WhileThePhoneAsksNothingBehindItsSheetCanBeTouched) {
  GameManager::dataProfilPlayer()->userAcceptedShareDatas = true;
  auto window = askForBolts();
  tap(window->btn_regarderPub);
  pass(0.5);
  auto sheet = UI::GetOpenedModalOfType<PhoneSheetModal>();
  ASSERT_TRUE(sheet);
  tap(window->close_btn);
  pass(0.5);
  EXPECT_TRUE(window && wheel()) << "the search goes on";
  tap(sheet->close);
  pass(1);
  EXPECT_TRUE(clip());
}

TEST_F(AdvertTest, AScreenMayKeepAWheelOfItsOwn) {
  Object& own = Template("modals/QAdsSystem_LoadingWheel_PopUp").copy(theWorld().scene());
  auto* turning = own.get<QAdsSystem_LoadingWheel_PopUp>();
  turning->OpenModal({});
  own.active(true);
  turning->SetCancelBtnText("Enough");
  turning->ShowCancel();
  EXPECT_TRUE(turning->btnCancel->object().activeInTree());
  EXPECT_EQ(turning->btnCancel->object().inChildren<Label>()->text, "Enough");
  turning->CLoseOuther(1);
  pass(0.5);
  EXPECT_TRUE(own.active());
  pass(1);
  EXPECT_FALSE(own.active());
}

TEST_F(AdvertTest, BetweenTwoFightsOneIsShownAtATime) {
  int shown = 0, closed = 0;
  QAdsSystem_Manager::LoadInterRewarded(eventType::finCombatSuivantInterstitial);
  pass(1);
  for (int twice = 0; twice < 2; ++twice)
    QAdsSystem_Manager::LaunchRewardedInterstitial([&] { ++shown; }, [&] { ++closed; }, nullptr, nullptr);
  pass(0.5);
  EXPECT_EQ(shown, 1);
  ASSERT_TRUE(clip());
  EXPECT_FALSE(wheel());
  clip()->leave->click();  // The news that there can't be two lies over it.
  pass(0.5);
  EXPECT_EQ(closed, 1);
}

TEST_F(AdvertTest, EachHeroHasHisOwn) {
  using QData_Enum::StatsValName;
  GameManager::dataExplorationEvo = DiveZiz::GetAPTimeExplorationsEvo(false).result();
  auto enkwo = data->heroesData[0], ewineh = data->heroesData[1];
  auto closeAll = [] {
    UI::CloseAll();
    pass(0.5);
  };

  for (int left : {2, 1, 0}) {
    SCOPED_TRACE(left);
    closeAll();
    ASSERT_TRUE(QExploration_Manager::SendHeroExploration(enkwo, 1));
    UI::OpenModal<QExploration_WinHeroEnExploration>({enkwo});
    pass(0.5);
    auto window = UI::GetOpenedModalOfType<QExploration_WinHeroEnExploration>();
    ASSERT_EQ(window->btn_Pub->object().active(), left > 0);
    if (!left) break;
    EXPECT_EQ(window->txt_btnPubPossible->text, std::to_string(left) + "/2");
    tap(window->btn_Pub);
    watchToItsEnd();
    EXPECT_FALSE(QExploration_Manager::IsHeroExploring(0));
  }
  EXPECT_EQ(QAdsSystem_Manager::HeroPubLeft(eventType::exploEvent, 1), 2);

  closeAll();
  int& health = ewineh->statsval[+StatsValName::HP];
  for (bool watched : {false, true}) {
    health = 20;
    closeAll();
    UI::OpenModal<UI_WinSoinHero>({ewineh});
    pass(0.5);
    tap(UI::GetOpenedModalOfType<UI_WinSoinHero>()->btn_soinPub);
    pass(1);
    if (watched)
      watchToItsEnd();
    else
      tap(clip()->leave);
    EXPECT_EQ(health == ewineh->statsval[+StatsValName::HPMax], watched);
  }
}

// --- Around a fight ---

namespace {

struct AdvertAtAFight : AdvertTest {
  AdvertAtAFight() {
    allowErrors("Auto country");
    Fight::newGame();
    DiveZiz::GodMode = false;
    QAdsSystem_Manager::Initialisation();
    data->storyVar = data->GameSavedEvo->gameEvo->storyVar = 9;
    data->dejaplay = true;
    data->nbTimeWorldMap = 3;
  }
};

}  // namespace

TEST_F(AdvertAtAFight, RaisesTheApplauseOnceOrNotAtAll) {
  ASSERT_TRUE(Fight::begin(12));
  data->scoreCombat = 1000;
  QCombat_Manager::statsCombat->totalEnnemiVaincus = QCombat_Manager::listeDataWarrior.size();
  for (int i = 0; i < 900 && !UI::UIOpenned(); ++i) Fight::pass(0.03);
  auto window = UI::GetOpenedWindowOfType<UI_WinVictory>();
  ASSERT_TRUE(window);
  Fight::pass(5);
  ASSERT_EQ(data->score, 1000);

  tap(window->btnBoostPubScore);
  pass(2);
  tap(clip()->leave);
  pass(1);
  EXPECT_EQ(data->score, 1000);

  // A bolt can't boost as well while the advert runs.
  int bolts = data->data_Energie->vodavazTotale();
  tap(window->btnBoostPubScore);
  for (int taps = 0; taps < 2; ++taps) window->btnBoostWithEnergy->click();
  EXPECT_EQ(data->score, 1000);
  watchToItsEnd();
  EXPECT_EQ(data->score, 1250);
  window->btnBoostWithEnergy->click();
  EXPECT_FALSE(window->btnBoostPubScore->object().active());
  EXPECT_EQ(data->score, 1250);
  EXPECT_EQ(data->data_Energie->vodavazTotale(), bolts);
}

TEST_F(AdvertAtAFight, LeadsOnWhereTheBoltsWereMissing) {
  using Collect = QLootingSystem_RewardCollect_Win;
  GameManager::EtoileUpdate(21);
  data->data_Energie->vodavazNormaux = 0;
  auto stage = DiveZiz::GetScenarioCombat(17, 1, false).result();
  UI::OpenWindow<QCombatSystem_ChooseEtape_UiWin>({stage, data->heroActuelID, data->continentActu});
  pass(1);
  auto window = UI::GetOpenedWindowOfType<QCombatSystem_ChooseEtape_UiWin>();
  tap(window->btnSuivant);
  pass(0.5);
  auto offer = UI::GetOpenedModalOfType<QCurrencies_NoEnergy_ModalWin>();
  ASSERT_TRUE(offer);
  tap(offer->btn_regarderPub);
  watchToItsEnd();
  auto gifts = UI::GetOpenedWindowOfType<Collect>();
  ASSERT_TRUE(gifts);
  pass(1);
  tap(gifts->GetUIComponent<Button>(Collect::btn_Collect_ID)[0]);
  pass(4);
  EXPECT_EQ(data->data_Energie->vodavazTotale(), 2);
  EXPECT_FALSE(UI::IsModalOpened());
  ASSERT_TRUE(window && UI::IsTopWindow(window.get()));
  tap(window->btnSuivant);
  pass(1);
  auto breakfast = QCombatSystem_ChooseGlyphe_UIWin::Instance();
  EXPECT_TRUE(breakfast && breakfast->object().activeInTree());
}

TEST_F(AdvertAtAFight, PaysForOneBreakfast) {
  GameManager::EtoileUpdate(21);
  GameManager::ScoreUpdate(5000, true);
  data->glyphesUnlock.add(0);
  for (bool free : {true, false}) {
    SCOPED_TRACE(free);
    auto stage = DiveZiz::GetScenarioCombat(17, 1, false).result();
    ASSERT_TRUE(UI::OpenWindow<QCombatSystem_ChooseEtape_UiWin>({stage, data->heroActuelID, data->continentActu}));
    pass(1);
    tap(UI::GetOpenedWindowOfType<QCombatSystem_ChooseEtape_UiWin>()->btnSuivant);
    pass(1);
    auto breakfast = QCombatSystem_ChooseGlyphe_UIWin::Instance();
    if (breakfast->glyphePaiement->APToPay == 0) tap(breakfast->GetGlypheButton(0));
    pass(0.5);  // The internet is looked for first.
    EXPECT_EQ(breakfast->glyphePaiement->APToPay, 300);
    if (free) {
      tap(breakfast->glyphePaiement->btnRegarderPub);
      watchToItsEnd();
      EXPECT_EQ(breakfast->glyphePaiement->APToPay, 0);
    }
    int before = GameManager::GetFullAp();
    tap(breakfast->btnPlay);
    for (int i = 0; i < 900 && !QCombat_Manager::compHero; ++i) Fight::pass(0.03);
    Fight::pass(3);
    EXPECT_EQ(GameManager::GetFullAp(), before - (free ? 0 : 300));
    Fight::leave();
  }
}

TEST_F(AdvertAtAFight, WakesAFallenHeroUp) {
  ASSERT_TRUE(Fight::begin(12));
  data->heroActuelData->mort = true;
  for (int i = 0; i < 900 && !UI::UIOpenned(); ++i) Fight::pass(0.03);
  auto& canvas = theWorld().scene().addChild("canvas").add<Canvas>();
  auto* window = Template("fight/older/defeat").copy(canvas.object()).get<UI_WinDefaiteContinuer>();
  ASSERT_TRUE(window);
  window->object().active(true);
  Fight::pass(1);
  for (bool watched : {false, true}) {
    window->btn_RegarderPub->click();
    pass(1);
    if (watched)
      watchToItsEnd();
    else
      tap(clip()->leave);
    pass(0.5);
    EXPECT_EQ(data->heroActuelData->mort, !watched);
  }
}

TEST_F(AdvertTest, OneBetweenFightsTellsHowItEnded) {
  std::string told;
  auto say = [&](const char* what) { return [&told, what] { told += what; }; };
  auto launch = [&] {
    told.clear();
    QAdsSystem_Manager::LaunchRewardedInterstitial(say("shown "), say("closed"), say("failed"), say("paid "));
    pass(0.5);
  };
  Adverts::behaviour = Behaviour::Refuses;
  launch();
  EXPECT_EQ(told, "failed");
  Adverts::behaviour = Behaviour::Works;
  for (bool toTheEnd : {true, false}) {
    QAdsSystem_Manager::LoadInterRewarded(eventType::finCombatSuivantInterstitial);
    pass(0.5);
    launch();
    ASSERT_TRUE(clip());
    clip()->length = toTheEnd ? 0.1f : 100;
    pass(0.5);
    (toTheEnd ? clip()->thanks : clip()->leave)->click();
    pass(0.5);
    EXPECT_EQ(told, toTheEnd ? "shown paid closed" : "shown closed");
  }
}
