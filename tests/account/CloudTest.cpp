// Copies of the game in the cloud: two phones, one account.
#include <httplib.h>
#include <linux/capability.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "Boot.h"
#include "Testing.h"
#include "account/Phone.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Unlock.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/PaymentData.h"
#include "core/records/QData_Diapo.h"
#include "engine/Background.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/web/WebRequest.h"
#include "liveops/ConnectionGift_Data.h"
#include "liveops/GiftManager.h"
#include "liveops/QDailyRewards_Manager.h"
#include "platform/Adverts.h"
#include "platform/Device.h"
#include "platform/Notifications.h"
#include "save/OnlineSaveManager.h"
#include "save/PlayFabOnlineProvider.h"
#include "save/QMgr_SaveManager.h"
#include "save/UI_comp_OnlineSaveSlot.h"
#include "save/WaitingGame.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/QNotification_Confirmation_ModalWin.h"
#include "shell/UI_WinMessageSystem.h"
#include "shell/UI_WinOption.h"
#include "shop/Orders.h"
#include "shop/QWPayTransaction_Data.h"
#include "start/DiveZiz_Start.h"
#include "studio/Database.h"
#include "studio/Studio.h"
#include "worldmap/UI_WinListContinents.h"

using GameManager::data;
using phone::client;
using State = QWorld_Enum::CloudSaveSynchro_State;
using FlorPhase = QWorld_Enum::FlorPhase;

namespace {

OnlineSaveManager& cloud() { return *OnlineSaveManager::Instance; }

bool isAsked() { return bool(QCore_UIManager::GetOpenedModalOfType("UI_OnlineSavesManager")); }

// A phone that lets the game change nothing in a folder any more.
struct HandsOff {
  std::string folder;

  HandsOff(const std::string& folder) : folder(folder) {
    for (auto error : {"can't write", "Error saving object"}) allowErrors(error);
    chmod(folder.c_str(), 0555);
    mayWriteAnywhere(false);
  }
  ~HandsOff() {
    mayWriteAnywhere(true);
    chmod(folder.c_str(), 0755);
  }
  // An administrator's right, which the rules for a folder don't bind. Nobody else has it.
  static void mayWriteAnywhere(bool may) {
    __user_cap_header_struct thread{_LINUX_CAPABILITY_VERSION_3, 0};
    __user_cap_data_struct rights[_LINUX_CAPABILITY_U32S_3];
    syscall(SYS_capget, &thread, rights);
    rights->effective = may ? rights->permitted : rights->effective & ~(1u << CAP_DAC_OVERRIDE);
    syscall(SYS_capset, &thread, rights);
  }
};

struct CloudTest : testing::Test {
  std::string home = Folders::home();
  Studio studio{0, home + "-studio"};
  bool synced = false;

  ~CloudTest() override {
    WebRequest::patience = 1;
    phone::putAway();
    Files::remove(home + "-studio");
    for (auto name : {"one", "two"}) Files::remove(home + "-" + name);
    Folders::home(home);
  }

  void use(const std::string& name) { phone::use(home + "-" + name); }
  // What the start of the game, and a sign-in, ask for.
  void look(bool afterSignIn = false) {
    cloud().Initialize({}, afterSignIn);
    frames(2);
    phone::until([] {
      phone::answerPopUp();
      return cloud().myState == State::s0_desable || isAsked();
    });
  }
  // The player comes to the map and rests there.
  void rest() {
    client().FLOR_Launch(true);
    EXPECT_TRUE(phone::until([] {
      phone::answerPopUp();
      return client().florPhase == FlorPhase::f0_Disabled;
    }));
  }
  // 0: the game in the cloud, 1: the one here.
  void choose(int which) {
    which == 0 ? void(cloud().KeepCloudGame()) : void(cloud().KeepLocalGame());
    QCore_UIManager::CloseModal(
        dynamic_cast<ICoreBaseUIModal*>(QCore_UIManager::GetOpenedModalOfType("UI_OnlineSavesManager").get()), true);
    phone::until([] {
      return cloud().myState == State::s0_desable || cloud().myState == State::s4_WaitingPlayerChoose ||
             QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>();
    });
    frames(3);
  }
  std::string copy() {
    auto row = studio.data().row("select copy from cloud", {});
    return row.is_null() ? "" : row["copy"].get<std::string>();
  }
  // Ada has played on one phone, and signs in on another one now. Tells which copy the cloud holds.
  std::string adasOtherPhone() {
    use("one");
    phone::signUp("ada@selvane.example", "Ada");
    player::winStage(10);
    rest();
    std::string held = copy();
    use("two");
    data->etoiles = 1;  // She has begun here, too.
    phone::signIn("ada@selvane.example");
    return held;
  }
  // She has set a new password elsewhere.
  void endAdasSession() {
    studio.data().rows("delete from tokens where user = (select uuid from users where email = 'ada@selvane.example')",
                       {});
    allowErrors("the studio's answer");
    phone::syncSession();
    EXPECT_FALSE(client().isIdentified());
  }
  // Whether he is offered a game of his own, in place of another player's.
  bool isOffered() {
    auto box = QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>();
    return box && box->textMessage->text == vocab("save_Anothers");
  }
  void answerOffer(bool yes) {
    ASSERT_TRUE(isOffered());
    auto box = QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>();
    (yes ? box->btnOK : box->btnCancel)->click();
    frames(3);
  }
};

}  // namespace

TEST_F(CloudTest, AGameFollowsItsPlayerToANewPhone) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  look(true);
  EXPECT_FALSE(isAsked()) << "the cloud is empty";
  EXPECT_NE(copy(), "") << "a new account keeps the game at once";
  frames(3);
  use("one");
  EXPECT_FALSE(cloud().isUndecided()) << "a phone that dies then still knows whose game it has";
  for (int stage = 10; stage < 14; ++stage) player::winStage(stage);
  data->dureePartie = 30 * 3600 + 300;
  QDailyRewards_Manager::InitDayliReward();
  EXPECT_TRUE(QDailyRewards_Manager::HasRewardAvailable());
  QDailyRewards_Manager::GetAllReward();
  rest();
  EXPECT_NE(copy(), "");
  EXPECT_TRUE(cloud().cloudHoldsThisGame);
  int story = data->storyVar, stars = data->etoiles;

  use("two");
  EXPECT_EQ(data->storyVar, 0);
  data->etoiles = 1;
  phone::signIn("ada@selvane.example");
  look(true);
  ASSERT_TRUE(isAsked());
  auto cards = theWorld().findAll<UI_comp_OnlineSaveSlot>(false);
  ASSERT_EQ(cards.size(), 2u);
  for (auto* card : cards)
    for (auto& told : {card->aps_txt, card->vostras_txt, card->playTime_txt}) EXPECT_NE(told->text, "");
  EXPECT_TRUE(
      std::any_of(cards.begin(), cards.end(), [](auto* card) { return card->playTime_txt->text == "30 h 05"; }));
  data->MusicVolume = -50;
  choose(0);
  EXPECT_EQ(data->MusicVolume, -50) << "this phone stays silent";
  EXPECT_EQ(data->storyVar, story);
  EXPECT_EQ(data->etoiles, stars);
  EXPECT_FALSE(QDailyRewards_Manager::HasRewardAvailable()) << "today's gift was taken on the other phone";
  player::restart();
  EXPECT_EQ(data->storyVar, story) << "it is on this phone's disk";
}

// The phone dies as soon as the game that she takes from the cloud is on the disk.
TEST_F(CloudTest, WhatSheBoughtIsThereBeforeHerGame) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  GameManager::dataProfilPlayer()->avatar_id_List.add(7);
  rest();
  use("two");
  data->etoiles = 1;
  player::save();
  phone::signIn("ada@selvane.example");
  look(true);
  ASSERT_TRUE(isAsked());
  std::filesystem::path saves = QMgr_SaveManager::DataSaveDirectory();
  std::string before = player::files("DataSelvaneZVXSaves_").back();
  choose(0);
  phone::putAway();
  auto games = player::files("DataSelvaneZVXSaves_");
  auto death = last_write_time(saves / *(std::find(games.begin(), games.end(), before) + 1));
  std::vector<std::filesystem::path> files(std::filesystem::directory_iterator(saves), {});
  for (auto& file : files)
    if (last_write_time(file) > death) remove(file);
  use("two");
  EXPECT_EQ(data->storyVar, 1);
  EXPECT_TRUE(GameManager::dataProfilPlayer()->avatar_id_List.contains(7));
}

TEST_F(CloudTest, AWholeGameMayTakeLongerThanAQuestion) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  rest();  // He is signed in from then on: on a busy machine that takes its time, too.
  for (auto slow : {"/cloud/read", "/cloud/write"}) studio.mood(Mood::Late, slow);
  WebRequest::patience = 0.16f;  // A question would be given up before they answer.
  EXPECT_TRUE(phone::ended(OnlineSaveManager::CurrentSaveProvider()->OnlineLoadGame()).answered);
  EXPECT_EQ(phone::ended(cloud().SaveGame({copy()})), CloudWrite::Done);
}

// Many pay for each megabyte. A studio of an earlier version gets the game as it always did.
TEST_F(CloudTest, AWholeGameIsSmallOnItsWay) {
  studio.on("POST", "/earlier/write", [](const httplib::Request& request, httplib::Response& reply) {
    reply.status = nlohmann::json::accept(request.body) ? 200 : 422;
  });
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  rest();
  nlohmann::json question = {{"copy", "new"}, {"replaces", {copy()}}};
  for (auto& text : studio.data().rows("select key, value from cloud_texts", {}))
    question["data"][text["key"].get<std::string>()] = text["value"];
  auto write = [&](std::string place) {
    Settings::change("servers.cloud", "{studio.address}" + place);
    auto asked = phone::ended(PlayFabOnlineProvider::ask("write", question));
    EXPECT_EQ(asked->status, 200) << place;
    return asked->body.size();
  };
  std::size_t whole = write("/earlier");
  EXPECT_GT(whole, question.dump().size());
  EXPECT_LT(write("/cloud"), whole / 8);
  EXPECT_EQ(copy(), "new");
}

TEST_F(CloudTest, NothingIsWrittenOverAGameThatNobodyLookedAt) {
  std::string first = adasOtherPhone();
  phone::syncSession();
  player::winStage(10);
  player::winStage(11);
  std::string place = std::exchange(theWorld().scene().name, "Scene_Puzzle");
  rest();
  EXPECT_FALSE(isAsked()) << "a fight isn't broken off for it";
  theWorld().scene().name = place;
  rest();
  EXPECT_EQ(copy(), first) << "this phone is further, but has never seen that game";
  ASSERT_TRUE(isAsked());
  // The back key alone leads out. It says no to all that would replace a game.
  device().platform = Platform::Android;
  auto goBack = [] { theInput().press(Key::Back), frames(3); };
  for (auto* card : theWorld().findAll<UI_comp_OnlineSaveSlot>(false)) {
    card->object().inChildren<Button>()->click(), frames(3);
    goBack();
    ASSERT_TRUE(isAsked());
    EXPECT_FALSE(QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>());
  }
  // The yes comes up under the finger that chose this phone's game.
  pass(0.5);
  for (double rest : {0.55, 0.55, 0.1}) theInput().press({500, 500}), frames(2), theInput().release(), pass(rest);
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>()) << "three slow taps are no answer";
  goBack();
  goBack();
  EXPECT_TRUE(isAsked()) << "it asks first";
  goBack();
  EXPECT_FALSE(QCore_UIManager::UIOpenned());
  EXPECT_EQ(cloud().myState, State::s0_desable);
  rest();
  look();
  EXPECT_FALSE(isAsked()) << "he wants to think about it; a purchase looks at the cloud, too";
  EXPECT_EQ(copy(), first);
  look(true);
  ASSERT_TRUE(isAsked());
  choose(1);
  EXPECT_NE(copy(), first);

  // A cloud that doesn't say what it holds.
  allowErrors("the studio's answer");
  std::string second = copy();
  for (auto mood : {Mood::Errors, Mood::Nonsense, Mood::Silence, Mood::Refusal, Mood::Conflict, Mood::Unprocessable,
                    Mood::Endless, Mood::Cut, Mood::HalfKeys, Mood::WrongTypes}) {
    SCOPED_TRACE(nameOf(mood));
    phone::Mischief mischief(studio, mood, "/cloud/read");
    int story = data->storyVar;
    look();
    rest();
    EXPECT_FALSE(isAsked());
    EXPECT_EQ(data->storyVar, story);
    EXPECT_EQ(copy(), second);
  }
  // An answer that is lost on its way back: this phone knows its own copy again.
  studio.mood(Mood::Cut, "/cloud/write");
  player::winStage(12);
  rest();
  EXPECT_NE(copy(), second);
  studio.mood(Mood::Normal, "/cloud/write");
  player::restart();
  QworldServer_Manager::Initialisation();
  phone::syncSession();
  look();
  EXPECT_FALSE(isAsked());
}

TEST_F(CloudTest, WhoChoseHearsThatItCantBeDone) {
  allowErrors("the studio's answer");
  std::string first = adasOtherPhone();
  look(true);
  for (int which : {0, 1}) {
    ASSERT_TRUE(isAsked());
    studio.mood(Mood::Errors, "/cloud");
    choose(which);
    studio.mood(Mood::Normal, "/cloud");
    auto box = QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>();
    ASSERT_TRUE(box);
    EXPECT_EQ(copy(), first);
    EXPECT_EQ(data->storyVar, 0);
    box->btnCancel->click();
    frames(3);
    EXPECT_EQ(cloud().myState, State::s0_desable);
    look();
  }
  studio.data().rows("update cloud set copy = 'another phone was faster'", {});
  choose(0);
  ASSERT_TRUE(isAsked()) << "he hasn't seen that game";
  choose(0);
  EXPECT_EQ(data->storyVar, 1);
}

TEST_F(CloudTest, ALogOutLeavesNothingAndLosesNothing) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  rest();
  player::winStage(10);  // The copy of a moment ago doesn't hold it.
  studio.mood(Mood::Errors, "/cloud");
  allowErrors("the studio's answer");
  client().ServerOp_UXDeconnexion();
  phone::until([] { return client().florPhase == FlorPhase::f0_Disabled; });
  frames(3);
  EXPECT_TRUE(client().isIdentified()) << "the only copy of the game is here";
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>());
  QCore_UIManager::CloseAll();
  studio.mood(Mood::Normal, "/cloud");

  {
    HandsOff saves(QMgr_SaveManager::DataSaveDirectory());
    client().ServerOp_UXDeconnexion();
    phone::until([] { return client().florPhase == FlorPhase::f0_Disabled; });
    frames(3);
    EXPECT_TRUE(client().isIdentified()) << "the next player would find this game";
    auto told = QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>();
    ASSERT_TRUE(told);
    EXPECT_EQ(told->textMessage->text, vocab("LogOut_NotErased"));
    QCore_UIManager::CloseAll();
  }

  Files::write(Folders::data() + "/save_zorarivoroz", "contacts");
  Files::write(Folders::data() + "/session_zorarivoroz", "session");
  Files::write(Folders::data() + "/damaged/SelvaneZVXSaves_0", "for the support of this player alone");
  GameManager::listGlypheEquiper.add({make<Data_Glyphe>(), 1});
  UI_WinOption::isReview = 1;
  QCore_UIManager::RegisterWinForAutoShowSequence<UI_WinOption>(QData_Enum::UIAutoShowSequenceType::Opportunities);
  GameManager::dataProfilPlayer()->avatar_id_List.add(7);
  data->langue(+QData_Enum::Langue::Anglais);
  Notifications::schedule({.text = "Enkwo is back", .time = theClock().unixSeconds() + 600});
  Files::write(Folders::home() + "/phone/advert-consent", "yes");
  client().ServerOp_UXDeconnexion();
  phone::until([] { return client().florPhase == FlorPhase::f0_Disabled; });
  EXPECT_FALSE(client().isIdentified());
  EXPECT_FALSE(Adverts::consentObtained()) << "a parent's yes isn't the child's";
  EXPECT_TRUE(Notifications::scheduled().empty()) << "the phone tells the next player nothing of his heroes";
  EXPECT_EQ(data->storyVar, 0);
  auto phones = std::exchange(device().language, Language::French);
  DiveZiz::InitGame();
  device().language = phones;
  EXPECT_EQ(data->langue(), +QData_Enum::Langue::Anglais) << "it was chosen for this phone";
  EXPECT_FALSE(GameManager::dataProfilPlayer()->avatar_id_List.contains(7));
  GameManager::SavePartie();  // Until the next player's saves were read nothing is written.
  frames(5);
  EXPECT_EQ(player::files("DataSelvaneZVXSaves_").size() + player::files("selvaneZVXQworldUser").size(), 0u);
  for (auto file : {"save_zorarivoroz", "session_zorarivoroz", "damaged"})
    EXPECT_FALSE(Files::exists(Folders::data() + "/" + file));
  EXPECT_TRUE(GameManager::listGlypheEquiper.empty()) << "the next player eats nobody's bread";
  EXPECT_EQ(UI_WinOption::isReview, 0);
  EXPECT_FALSE(QCore_UIManager::AutoShowWaits()) << "nor is he told anybody's news";
  use("one");
  EXPECT_FALSE(client().isIdentified());
  EXPECT_EQ(data->storyVar, 0);
  phone::signIn("ada@selvane.example");
  look(true);
  EXPECT_FALSE(isAsked()) << "nothing has begun here";
  EXPECT_EQ(data->storyVar, 1);
}

// A copy is on its way, and a slow one; the player goes on for a moment, and logs out.
TEST_F(CloudTest, ALogOutWaitsForACopyOfWhatWasPlayedLast) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  rest();
  studio.mood(Mood::Late, "/cloud/write");
  std::string before = copy();
  client().FLOR_Launch(true);
  for (int left = 5000; copy() == before && left > 0; --left) {  // The copy has arrived; the answer takes its time.
    theWorld().frame(1 / 60.0);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  player::winStage(11);
  int story = data->storyVar;
  client().ServerOp_UXDeconnexion();
  EXPECT_TRUE(phone::until([] { return client().florPhase == FlorPhase::f0_Disabled; }));
  EXPECT_FALSE(client().isIdentified()) << "nobody has to ask twice";
  studio.mood(Mood::Normal, "/cloud/write");
  use("two");
  phone::signIn("ada@selvane.example");
  look(true);
  EXPECT_EQ(data->storyVar, story);
}

// Servers that fail as he logs out: the question that comes up is one of the synchronisation before.
TEST_F(CloudTest, ALogOutEndsThoughTheServersFail) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  for (int already : {3, 4, 5}) {
    SCOPED_TRACE(already);
    use("one");
    phone::Mischief mischief(studio, Mood::Errors, "/api-zorarivoroz/public/v3/users");
    client().FLOR_Launch(true);
    frames(already);
    client().ServerOp_UXDeconnexion();
    EXPECT_TRUE(phone::until([] {
      phone::answerPopUp();
      return client().florPhase == FlorPhase::f0_Disabled;
    }));
  }
}

// Whatever the player hasn't had yet when he logs out.
TEST_F(CloudTest, WhatWaitsForThePlayerFollowsHim) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  QDailyRewards_Manager::InitDayliReward();
  data->GameSavedEvo->_calendarPartie->FillCompensation(false, +QData_Enum::CurrencyTypes::AP, 500);
  data->GameSavedEvo->connectionGift = make<ConnectionGift_Data>();
  data->GameSavedEvo->connectionGift->waits = 3;
  auto payment = make<Zorarivoroz_PaiementManager::PaymentData>();
  payment->transaction_id = "77";
  data->GameSavedEvo->zorariVoroz->ongoingPayments = {payment};
  auto asked = make<Orders::Order>();
  asked->TransactionUID = "asked";
  Orders::begin(asked);
  Orders::give("paid", {}, "kdo_ap");
  data->GameSavedEvo->payments->payments_done.back()->ProductStoreTag = "kdo_ap";  // The store hasn't heard yet.
  client().ServerOp_UXDeconnexion();
  phone::until([] { return client().florPhase == FlorPhase::f0_Disabled; });
  ASSERT_FALSE(client().isIdentified());
  EXPECT_TRUE(data->GameSavedEvo->zorariVoroz->ongoingPayments.empty()) << "the next player pays for nobody";
  pass(8);  // The game begins anew.
  EXPECT_TRUE(Orders::isGiven("paid")) << "nor gets what the store delivers once more";

  auto openPayment = [] {
    auto& open = data->GameSavedEvo->zorariVoroz->ongoingPayments;
    return open.size() == 1 ? open[0]->transaction_id : "none, or several";
  };
  use("one");
  Orders::give("paid as a guest", {}, "kdo_ap");
  phone::signIn("ada@selvane.example");
  look(true);
  EXPECT_EQ(openPayment(), "77");
  EXPECT_TRUE(Orders::isGiven("paid as a guest"));
  auto owed = data->GameSavedEvo->_calendarPartie->GetCompensation();
  ASSERT_TRUE(owed);
  EXPECT_TRUE(owed->rewardsFreemium[0]->x > 500 || owed->rewardsFreemium.size() > 1) << "and the gift of that day";
  ASSERT_TRUE(data->GameSavedEvo->connectionGift);
  EXPECT_EQ(data->GameSavedEvo->connectionGift->waits, 3);

  use("two");
  data->etoiles = 1;
  phone::signIn("ada@selvane.example");
  look(true);
  ASSERT_TRUE(isAsked());
  choose(1);
  EXPECT_EQ(openPayment(), "77") << "also in the game that he has here";
  EXPECT_TRUE(Orders::isGiven("paid"));
  EXPECT_TRUE(Orders::openOne("asked"));
}

// Ada's session has ended on a phone where Ben signs in: her game is there, and further than his.
TEST_F(CloudTest, AnotherPlayersGameStaysHis) {
  use("two");
  phone::signUp("ben@selvane.example", "Ben");
  player::winStage(10);
  int bens = data->storyVar;
  rest();
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  for (int stage : {10, 11}) player::winStage(stage);
  Orders::give("unheard", {}, "kdo_ap");
  data->GameSavedEvo->payments->payments_done.back()->ProductStoreTag = "kdo_ap";
  rest();
  endAdasSession();
  int adas = data->storyVar;
  Orders::give("bought since", {}, "kdo_ap");
  GameManager::dataProfilPlayer()->avatar_id_List.add(7);
  phone::signIn("ben@selvane.example");
  look(true);
  answerOffer(false);
  EXPECT_EQ(data->storyVar, adas);
  look(true);
  QCore_UIManager::RegisterWinForAutoShowSequence<UI_WinOption>(QData_Enum::UIAutoShowSequenceType::Opportunities);
  LoadingManager::leave(QData_Enum::ModeGameplay::TitreLogo);  // His own comes after that.
  answerOffer(true);
  EXPECT_FALSE(QCore_UIManager::AutoShowWaits()) << "her news";
  EXPECT_TRUE(Orders::isGiven("unheard")) << "nor does he get what the store delivers once more";
  EXPECT_TRUE(phone::until([&] { return data->storyVar == bens; })) << "the game begins anew, with his";
  use("one");
  look();
  EXPECT_EQ(data->storyVar, bens) << "there is nothing to choose";
  EXPECT_FALSE(Orders::isGiven("bought since")) << "she has paid for it";
  EXPECT_FALSE(GameManager::dataProfilPlayer()->avatar_id_List.contains(7));
  client().ServerOp_UXDeconnexion();
  phone::until([] { return client().florPhase == FlorPhase::f0_Disabled; });
  use("one");
  phone::signIn("ada@selvane.example");
  look(true);
  EXPECT_EQ(data->storyVar, adas);
  EXPECT_TRUE(Orders::isGiven("bought since"));
  EXPECT_TRUE(GameManager::dataProfilPlayer()->avatar_id_List.contains(7));
}

// Ada's session has ended on a phone where Ben makes his first account.
TEST_F(CloudTest, ANewAccountBeginsAGameOfItsOwn) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  rest();
  std::string adas = copy();
  player::winStage(11);
  Orders::give("bought since", {}, "kdo_ap");
  auto order = make<Orders::Order>();
  order->TransactionUID = "asked";
  Orders::begin(order);
  GameManager::dataProfilPlayer()->avatar_id_List.add(7);
  int story = data->storyVar;
  endAdasSession();
  QworldServer_Manager::OpenWinCreationCompte("");
  answerOffer(false);
  EXPECT_EQ(data->storyVar, story);
  {
    HandsOff full(Folders::data());
    QworldServer_Manager::OpenWinCreationCompte("");
    answerOffer(true);
    EXPECT_EQ(data->storyVar, story) << "it would be lost";
    QCore_UIManager::CloseAll();
  }
  QworldServer_Manager::OpenWinCreationCompte("");
  answerOffer(true);
  use("one");
  EXPECT_EQ(data->storyVar, 0);
  QworldServer_Manager::OpenWinCreationCompte("");
  EXPECT_FALSE(isOffered());
  QCore_UIManager::CloseAll();
  phone::signUp("ben@selvane.example", "Ben");
  rest();
  EXPECT_FALSE(Orders::isGiven("bought since") || Orders::openOne("asked"));
  EXPECT_FALSE(GameManager::dataProfilPlayer()->avatar_id_List.contains(7));
  EXPECT_EQ(studio.data().rows("select copy from cloud", {}).size(), 2u) << "each has a game in the cloud";
  client().ServerOp_UXDeconnexion();
  phone::until([] { return client().florPhase == FlorPhase::f0_Disabled; });

  use("one");
  phone::signIn("ada@selvane.example");
  look(true);
  EXPECT_EQ(data->storyVar, story) << "what her last copy doesn't hold has waited here";
  EXPECT_TRUE(Orders::isGiven("bought since") && Orders::openOne("asked"));
  EXPECT_TRUE(GameManager::dataProfilPlayer()->avatar_id_List.contains(7));
  rest();
  EXPECT_FALSE(isAsked()) << "it comes from the copy that it replaces";
  EXPECT_TRUE(cloud().cloudHoldsThisGame);
  for (auto& file : Files::list(Folders::data())) EXPECT_FALSE(file.starts_with("waits")) << "it does no more";
}

// Somebody has begun to play where her game waits. She chooses between that one and her own, not its older copy; then
// comes what another phone has made of that copy.
TEST_F(CloudTest, NoGameOfHersGoesUnseen) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  rest();
  use("two");
  phone::signIn("ada@selvane.example");
  look(true);
  use("one");
  endAdasSession();
  player::winStage(11);
  QworldServer_Manager::OpenWinCreationCompte("");
  answerOffer(true);
  use("two");
  phone::signIn("ada@selvane.example");
  for (int stage : {11, 12}) player::winStage(stage);
  rest();
  std::string there = copy();
  use("one");
  data->etoiles = 1;
  phone::signIn("ada@selvane.example");
  look(true);
  cloud().KeepNone();
  QCore_UIManager::CloseAll();
  look(true);
  for (std::string stars : {"6", "9"}) {
    ASSERT_TRUE(isAsked());
    EXPECT_EQ(copy(), there);
    auto cards = theWorld().findAll<UI_comp_OnlineSaveSlot>(false);
    EXPECT_TRUE(std::any_of(cards.begin(), cards.end(), [&](auto* card) { return card->vostras_txt->text == stars; }));
    choose(1);
  }
  EXPECT_FALSE(isAsked());
  EXPECT_NE(copy(), there);
}

// She wished it so, or the studio has played an older copy of its data back.
TEST_F(CloudTest, WhomTheStudioForgotSignsUpWithHerGame) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  rest();
  int story = data->storyVar;
  auto forget = [&] {
    for (std::string table : {"cloud_texts", "cloud", "profiles", "tokens", "users"})
      studio.data().rows("delete from " + table, {});
  };
  forget();
  allowErrors("the studio's answer");
  phone::syncSession();
  frames(5);
  use("one");
  QworldServer_Manager::OpenWinCreationCompte("");
  EXPECT_FALSE(isOffered()) << "it is her own";
  QCore_UIManager::CloseAll();
  phone::signUp("ada@selvane.example", "Ada");
  rest();
  EXPECT_EQ(data->storyVar, story);
  EXPECT_TRUE(cloud().cloudHoldsThisGame);

  endAdasSession();  // Now she is forgotten later: nobody tells her phone.
  forget();
  use("one");
  QworldServer_Manager::OpenWinCreationCompte("");
  answerOffer(false);
  QCore_UIManager::CloseAll();
  phone::signUp("ada@selvane.example", "Ada");
  rest();
  EXPECT_EQ(data->storyVar, story);
  EXPECT_TRUE(cloud().cloudHoldsThisGame);
}

// Her game waits here, and the cloud loses its copy; then the studio forgets her account, too.
TEST_F(CloudTest, AWaitingGameOutlivesItsCopyAndItsAccount) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  for (bool forgotten : {false, true}) {
    player::winStage(forgotten ? 11 : 10);
    rest();
    int story = data->storyVar;
    endAdasSession();
    QworldServer_Manager::OpenWinCreationCompte("");
    answerOffer(true);
    use("one");
    EXPECT_EQ(data->storyVar, 0);
    for (std::string table : {"cloud_texts", "cloud"}) studio.data().rows("delete from " + table, {});
    if (forgotten) studio.data().rows("delete from users where email is not null", {});
    forgotten ? phone::signUp("Ada@selvane.example") : phone::signIn("ada@selvane.example");
    rest();
    EXPECT_TRUE(phone::until([&] { return data->storyVar == story && cloud().myState == State::s0_desable; }));
    rest();
    EXPECT_TRUE(cloud().cloudHoldsThisGame) << "and she isn't asked whose it is";
    for (auto& file : Files::list(Folders::data())) EXPECT_FALSE(file.starts_with("waits")) << "it does no more";
  }
}

// The support gives her address to another account of hers, whose game waits here, too, or is being played.
TEST_F(CloudTest, NoGameThatWaitsTakesAnothersPlace) {
  use("one");
  for (std::string account : {"older", "newer"}) {
    data->GameSavedEvo->cloudCopies = {account + "/copy"};
    WaitingGame{data->GameSavedEvo, GameManager::dataProfilPlayer()}.waitFor(account);
  }
  data->GameSavedEvo->cloudCopies = {"played/copy"};
  data->lastOnlineSave = 1;
  for (auto account : {"newer", "older", "played"}) WaitingGame::follow("ada@village.example", account);
  for (std::string account : {"older", "newer"}) {
    auto game = WaitingGame::of(account);
    ASSERT_TRUE(game) << account;
    EXPECT_EQ(game->game->cloudCopies[0], account + "/copy");
  }
}

// An account that has never had a game here can be signed in to as well.
TEST_F(CloudTest, AnotherPlayersGameGoesIntoNoEmptyAccount) {
  use("two");
  phone::signUp("ben@selvane.example", "Ben");
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  rest();
  endAdasSession();
  phone::signIn("ben@selvane.example");
  look();
  EXPECT_FALSE(isOffered()) << "the game may just be starting";
  for (bool quiet : {false, true}) {
    use("one");
    quiet ? rest() : look(true);
    answerOffer(false);
    EXPECT_EQ(cloud().myState, State::s0_desable);
  }
  for (std::string player : {"ada", "ben"}) {
    studio.data().rows("delete from tokens", {});
    phone::syncSession();
    phone::signIn(player + "@selvane.example");
    look(true);
    EXPECT_EQ(cloud().isUndecided(), player == "ben") << "what she buys doesn't wait for his choice";
  }
  answerOffer(true);
  use("one");
  EXPECT_TRUE(client().isIdentified()) << "he has just signed in";
  EXPECT_EQ(data->storyVar, 0);
  rest();
  EXPECT_TRUE(cloud().cloudHoldsThisGame);
}

// Ada signs in where somebody else has begun to play without an account. Neither game has to go for the other.
TEST_F(CloudTest, WhoLeavesWithoutAChoiceLeavesBothGames) {
  allowErrors("the studio's answer");
  std::string held = adasOtherPhone();
  GameManager::SavePartie();
  look(true);
  ASSERT_TRUE(isAsked());
  {
    phone::Mischief mischief(studio, Mood::Errors, "/cloud/write");
    choose(1);  // It fails, and she thinks better of it the next day.
  }
  use("two");
  phone::syncSession();
  EXPECT_TRUE(cloud().isUndecided()) << "a gift of hers would go to a game that she may leave";
  look(true);
  ASSERT_TRUE(isAsked());
  cloud().KeepNone();
  QCore_UIManager::CloseAll();
  frames(3);
  client().ServerOp_UXDeconnexion();
  EXPECT_TRUE(phone::until([] { return client().florPhase == FlorPhase::f0_Disabled; }));
  EXPECT_FALSE(isAsked());
  EXPECT_FALSE(client().isIdentified());
  EXPECT_EQ(copy(), held);
  use("two");
  EXPECT_FALSE(client().isIdentified());
  EXPECT_EQ(data->etoiles, 1);
}

TEST_F(CloudTest, ADayAwayCountsWhereverTheGameWaits) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  auto& energy = *data->data_Energie;
  energy.vodavazNormaux = energy.vodavazBonusJournalier = energy.vodavazBonusKdo = 0;
  data->heroesData[0]->statsval[+QData_Enum::StatsValName::HP] = 1;
  GiftManager::Inits();
  data->GameSavedEvo->connectionGift->chain = 4;
  player::save();
  rest();
  theClock().set(DateTime::ofUnix(theClock().unixSeconds() + 24 * 3600));
  use("two");
  GiftManager::Inits();
  phone::signIn("ada@selvane.example");
  theWorld().scene().name = GameManager::nameScenePuzzle;
  look();
  EXPECT_FALSE(isAsked()) << "a fight isn't broken off for the question";
  theWorld().scene().name = GameManager::nameSceneContinent;
  look(true);
  EXPECT_EQ(data->data_Energie->vodavazTotale(), data->data_Energie->vodavazMaxTotal());
  EXPECT_GT(data->heroesData[0]->statsval[+QData_Enum::StatsValName::HP], 1);
  EXPECT_EQ(data->GameSavedEvo->connectionGift->waits, 5) << "the fifth day in a row";
}

// Both phones know both gifts; each game was given one of them.
TEST_F(CloudTest, AGiftThatTheGameHadWaitsNoMore) {
  auto wait = [](const char* uid) {
    auto gift = make<Qworld_Kdo_Data>();
    gift->metadata->uidKdo = uid;
    gift->metadata->kdoStatu = QData_Enum::KDOStatu::lu;
    GameManager::dataProfilPlayer()->KdoARecuperer.add(gift);
  };
  auto waiting = [] {
    std::set<std::string> all;
    for (auto& gift : GameManager::dataProfilPlayer()->KdoARecuperer) all.insert(gift->metadata->uidKdo);
    return all;
  };
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  Orders::give("first", {});
  wait("second");
  rest();
  use("two");
  data->etoiles = 1;
  phone::signIn("ada@selvane.example");
  Orders::give("second", {});
  wait("first");
  wait("third");
  player::save();
  look(true);
  ASSERT_TRUE(isAsked());
  choose(1);
  EXPECT_EQ(waiting(), (std::set<std::string>{"first", "third"}));
  use("one");
  look();
  ASSERT_TRUE(isAsked());
  wait("first");
  wait("fourth");
  choose(0);
  EXPECT_EQ(waiting(), (std::set<std::string>{"first", "third", "fourth"})) << "this game was given the second one";
}

// Each copy tells what he ever bought and was given.
TEST_F(CloudTest, TakesTheGameOfAFaithfulCustomer) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  for (int i = 0; i < 3000; ++i) {
    auto order = make<Orders::Order>();
    order->TransactionUID = "order " + std::to_string(i);
    order->PackTag = "kdo_ap";
    order->goods.add(make<QVectorN>(3, 1000, 0));
    if (i % 2) order->transaction = make<QWPayTransaction_Data>();  // Earlier versions kept an empty one.
    data->GameSavedEvo->payments->payments_done.add(order);
  }
  player::save();
  std::string before = copy();
  use("one");
  rest();
  EXPECT_NE(copy(), before);
}

// His account and his game in the cloud cost a second at most.
TEST_F(CloudTest, AKnownPlayerIsSoonAtTheTitle) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  rest();
  ASSERT_NE(copy(), "");
  Background::wait();
  theWorld().clear();
  Background::wait();
  boot();
  theWorld().load("Scene_Logo");
  double start = theClock().realNow();
  ASSERT_TRUE(phone::until([] {
    return LoadingManager::CurrentScene == QData_Enum::SceneLoad::Titre && !LoadingManager::LoadingScreenActive();
  }));
  EXPECT_LT(theClock().realNow() - start, 2.9 + 1);
  EXPECT_TRUE(client().isIdentified() && client().qwDeviceSession->active);
  EXPECT_EQ(OnlineSaveManager::OnlineSaveSystemState, OnlineSaveSystemState::active);

  // Servers that say nothing hold him up for a few seconds. These frames don't wait for them.
  for (const char* silent : {"/cloud", "/payment-gateway"}) {
    studio.mood(Mood::Silence, silent);
    theWorld().clear();
    boot();
    theWorld().load("Scene_Logo");
    start = theClock().realNow();
    while (LoadingManager::CurrentScene != QData_Enum::SceneLoad::Titre && theClock().realNow() - start < 15) {
      theWorld().frame(1 / 60.0);
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    EXPECT_LT(theClock().realNow() - start, 14) << silent;
    studio.mood(Mood::Normal, silent);
    Background::wait();
  }
}

TEST_F(CloudTest, AMinuteLiesBetweenTwoCopiesThatNobodyAskedFor) {
  use("one");
  phone::signUp("ada@selvane.example", "Ada");
  player::winStage(10);
  look(true);
  auto copies = [&](bool forced) { return phone::ended(cloud().SaveGame({copy()}, forced)); };
  EXPECT_EQ(copies(false), CloudWrite::Failed);
  EXPECT_EQ(copies(true), CloudWrite::Done);
  cloud().ResetSaveIntervalLock();
  EXPECT_EQ(copies(false), CloudWrite::Done);
  EXPECT_NE(data->GameSavedEvo->gameEvo->nomEtapeActuelle, "");
  EXPECT_GT(data->lastOnlineSave, 0);
  for (int later : {61, -3600}) {
    theClock().set(DateTime::ofUnix(theClock().unixSeconds() + later));
    EXPECT_EQ(copies(false), CloudWrite::Done) << later;
  }
}

// Another game takes the place of this one while a scene is on its way: that one was made for the old game.
TEST_F(CloudTest, ANewGameGetsASceneOfItsOwn) {
  int begun = 0;
  adasOtherPhone();
  int listener = LoadingManager::OnLoadingBegins.add([&](QData_Enum::SceneLoad) { ++begun; });
  auto travel = [&] {
    begun = 0;
    data->exmodeGameplay = +QData_Enum::ModeGameplay::Logo;
    auto card = make<QData_Diapo>();
    card->loadingTutoPrefab = "shell/loading";
    card->delaiUniforme = 10;
    LoadingManager::LoadScene(QData_Enum::SceneLoad::Nowloading, false, card);
    phone::until([&] { return begun > 0; });
  };
  auto arrive = [] {
    phone::until([] { return !LoadingManager::LoadingScreenActive(); }, 40);
    phone::until([] { return LoadingManager::LoadingScreenActive(); }, 3);
  };
  travel();
  rest();
  EXPECT_FALSE(isAsked()) << "the question would stand in the next scene, which may be a fight";
  arrive();
  look(true);
  ASSERT_TRUE(isAsked());
  cloud().KeepCloudGame();
  travel();
  arrive();
  EXPECT_EQ(begun, 2);
  EXPECT_EQ(data->storyVar, 1);
  phone::until([] { return !LoadingManager::LoadingScreenActive(); }, 40);
  client().ServerOp_UXDeconnexion();
  travel();
  arrive();
  EXPECT_GE(begun, 2) << "to the logo, and on";
  EXPECT_FALSE(client().isIdentified());
  LoadingManager::OnLoadingBegins.remove(listener);
}

// The ferry's arrival closes all windows, also the one in which he is just choosing.
TEST_F(CloudTest, NobodyIsAskedOnTheFerry) {
  adasOtherPhone();
  GameManager::UnlockContinent(2);
  GameManager::ScoreUpdate(100000, true, true);
  theWorld().load("Scene_Continent");
  LoadingManager::CurrentScene = QData_Enum::SceneLoad::Continent;
  pass(1);
  QCore_UIManager::CloseAll();
  ASSERT_TRUE(QCore_UIManager::OpenWindow<UI_WinListContinents>());
  QCore_UIManager::GetOpenedWindowOfType<UI_WinListContinents>()->GetApExigerToTrave(2);
  QCore_UIManager::GetOpenedModalOfType<QNotification_Confirmation_ModalWin>()->btnYes->click();
  frames(2);
  ASSERT_TRUE(UI_WinListContinents::IsCrossing());
  look(true);
  EXPECT_FALSE(isAsked());
  pass(4);
  EXPECT_EQ(data->continentActu, 2);
  look(true);
  EXPECT_TRUE(isAsked());
}
