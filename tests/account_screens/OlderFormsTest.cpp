// Plays the forms of the older account with fingers and keys.
#include "account/OlderServers.h"
#include "account_screens/Fingers.h"
#include "account_screens/older/UI_WinCompteDetecte.h"
#include "account_screens/older/UI_WinConnection.h"
#include "account_screens/older/UI_WinConnexionRate.h"
#include "account_screens/older/UI_WinCreerCompte.h"
#include "account_screens/older/UI_WinPasMoi.h"
#include "account_screens/older/UI_WinPasswordOublie.h"
#include "account_screens/older/UI_WinProfil.h"
#include "account_screens/older/UI_WinSignalerProbleme.h"
#include "account_screens/older/Zorarivoroz_CompAccount.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/file/Preferences.h"
#include "engine/file/Settings.h"
#include "platform/Networks.h"
#include "save/PlayerRunSave_Data.h"
#include "shell/UI_WinMessageSystem.h"
#include "shop_screens/older/UI_WinBravo.h"
#include "studio/Database.h"

using phone::until;
using Windows = QCore_UIManager;
using namespace Zorarivoroz_AccountManager;

namespace {

struct OlderForms : OlderServers {
  OlderForms() {
    GameManager::dataProfilPlayer()->userAcceptedShareDatas = true;
    Zorarivoroz_Account::etatSession = Zorarivoroz_Account::Session_update;
    allowErrors("le type d'erreur");
    UI_WinSessionError::ResetCompteur();
  }

  // Waits until it is on top, and no longer moves.
  template <class Window>
  Window& comes() {
    auto open = [] { return Windows::GetOpenedWindowOfType<Window>(); };
    EXPECT_TRUE(until([&] { return open() && open()->object().activeInTree() && !open()->loaderShows(); }));
    frames(30);
    return *open();
  }
  UI_WinSessionError& trouble() {
    auto open = [] { return Windows::GetOpenedWindowOfType<UI_WinSessionError>(); };
    EXPECT_TRUE(until([&] { return open() && open()->object().activeInTree(); }));
    frames(30);
    return *open();
  }
  // Puts the keyboard away.
  void done() {
    theInput().press(Key::Back);
    frames(40);
  }
  void closeMessage() {
    ASSERT_TRUE(until([] { return Windows::IsModalOpened(); }));
    frames(30);
    tap(*Windows::GetOpenedModalOfType<UI_WinMessageSystem>()->btnOK);
    frames(30);
  }
};

// What the window says that tells of a gift, and closes it.
std::string thanks() {
  auto bravo = [] { return Windows::GetOpenedWindowOfType<UI_WinBravo>(); };
  if (!until([&] { return bool(bravo()); })) return "";
  frames(30);
  std::string said = bravo()->Title->text + " " + bravo()->GainTxt->text;
  if (bravo()->ForConnectionBlock->active()) said += " " + bravo()->BonusTxt->text;
  tap(*bravo()->OkBtn);
  frames(30);
  return said;
}

// Asks the networks as all forms do.
struct FacebookForm final : OlderForm {
  DESCRIBED(FacebookForm, OlderForm)
};
FIELDS(FacebookForm)

constexpr char ada[] =
    R"({"user":{"id":7,"pseudo":"Ada","email":"ada@selvane.example","profil_complete":99.6},"access_token":"key"})";

}  // namespace

TEST_F(OlderForms, WhoHasntAgreedIsAskedBeforeTheFormOpens) {
  bool& agreed = GameManager::dataProfilPlayer()->userAcceptedShareDatas;
  agreed = false;
  Windows::OpenWindow<UI_WinProfil>();
  auto& profile = comes<UI_WinProfil>();
  tap(*profile.btn_seConnecter);
  ASSERT_TRUE(until([] { return Windows::IsModalOpened(); }));
  EXPECT_FALSE(Windows::GetOpenedWindowOfType<UI_WinConnection>());
  EXPECT_FALSE(profile.loaderShows()) << "who says no goes on there";
  closeMessage();
  comes<UI_WinConnection>();
  EXPECT_FALSE(Windows::GetOpenedWindowOfType<UI_WinProfil>()) << "it would speak of a guest after he has signed in";
  Windows::CloseAll();
  agreed = false;
  bool back = false;
  EXPECT_FALSE(Windows::OpenWindow<UI_WinConnection>({false, Action([&] { back = true; })}));
  closeMessage();
  tap(*comes<UI_WinConnection>().btn_Back);
  EXPECT_TRUE(back) << "with all that it was given";
}

TEST_F(OlderForms, ThreeWrongPasswordsAndARightOne) {
  Windows::OpenWindow<UI_WinProfil>();
  tap(*comes<UI_WinProfil>().btn_seConnecter);
  auto* login = &comes<UI_WinConnection>();
  EXPECT_FALSE(Windows::GetOpenedWindowOfType<UI_WinProfil>());
  write(*login->inputField_Email, "ada@");
  write(*login->inputField_Mdp, "wrong");
  done();
  tap(*login->btn_Ok);
  EXPECT_TRUE(login->emailAlert->object().active());
  write(*login->inputField_Email, " ada@selvane.example");
  done();
  code = 401;
  for (int i = 0; i < 2; ++i) {
    tap(*login->btn_Ok);
    EXPECT_TRUE(until([&] { return login->mdpAlert->object().active(); }));
    pass(2.5);
  }
  tap(*login->btn_Ok);
  tap(*comes<UI_WinConnexionRate>().btn_ReessayerConnection);
  login = &comes<UI_WinConnection>();
  EXPECT_EQ(login->inputField_Email->text(), "ada@selvane.example") << "nobody types it twice";
  EXPECT_EQ(login->inputField_Mdp->text(), "");
  write(*login->inputField_Mdp, "right");
  done();
  code = 201, reply = ada;
  nbEssaieConnect = 2;
  int before = GameManager::GetFullAp();
  tap(*login->btn_Ok);
  EXPECT_NE(thanks().find("100"), std::string::npos);
  EXPECT_EQ(nbEssaieConnect, 0) << "the next wrong one is the first of its row";
  EXPECT_EQ(GameManager::GetFullAp() - before, 100000);
  EXPECT_EQ(question["password"], "right");
  EXPECT_FALSE(Windows::IsWindowOpened());

  Windows::OpenWindow<UI_WinProfil>();
  auto& profile = comes<UI_WinProfil>();
  EXPECT_EQ(profile.txt_playerName->text, "Ada");
  EXPECT_NE(profile.txt_profilComplete->text.find("99%"), std::string::npos);
  EXPECT_FALSE(profile.go_tavrinLogo->active());
  userAccount->profil_complete = 100;
  frames(1);
  EXPECT_TRUE(profile.go_tavrinLogo->active()) << "he has no picture";
  tap(*profile.btn_seDeConnecter);
  EXPECT_TRUE(until([&] { return profile.go_pageGhost->active(); }));
  EXPECT_FALSE(userAccount->IsLogin());
  profile.btn_wipeSave->click();  // No phone has such a copy any more.
  closeMessage();
  EXPECT_FALSE(Windows::IsWindowOpened());
}

TEST_F(OlderForms, AnAddressThatIsKnownAndLettersAboutPasswords) {
  Windows::OpenWindow<UI_WinCreerCompte>();
  auto* create = &comes<UI_WinCreerCompte>();
  write(*create->inputField_Email, "ada@selvane.example");
  done();
  code = 409, reply = R"({"avatar":"","services":[{"tag":"shareholders","logo":""}]})";
  tap(*create->btn_Ok);
  auto* known = &comes<UI_WinCompteDetecte>();
  EXPECT_EQ(known->text_email->text, "ada@selvane.example");
  tap(*known->btn_Ok);
  EXPECT_TRUE(known->mdpAlert->object().active()) << "without a password nothing is sent";
  tap(*known->btn_PasMoi);
  create = &comes<UI_WinCreerCompte>();
  EXPECT_EQ(create->inputField_Email->text(), "ada@selvane.example");
  tap(*create->btn_Ok);
  known = &comes<UI_WinCompteDetecte>();

  code = 202, reply = "{}";
  tap(*known->btn_PwdOublie);
  auto& letter = comes<UI_WinPasswordOublie>();
  EXPECT_NE(letter.text_Notif->text.find("ada@selvane.example"), std::string::npos);
  EXPECT_EQ(path, "v2/reset/password");
  path.clear();
  tap(*letter.btn_ResendMail);
  EXPECT_TRUE(until([&] { return path == "v2/reset/password"; }));
  comes<UI_WinPasswordOublie>();
  code = 404;
  tap(*letter.btn_ResendMail);
  EXPECT_TRUE(comes<UI_WinConnection>().emailAlert->object().active());
  EXPECT_FALSE(Windows::GetOpenedWindowOfType<UI_WinPasswordOublie>());
}

TEST_F(OlderForms, TroubleOffersToTryAgainTwiceInARow) {
  Windows::OpenWindow<UI_WinCreerCompte>();
  auto* create = &comes<UI_WinCreerCompte>();
  write(*create->inputField_Email, "ada@selvane.example");
  done();
  code = 503;
  tap(*create->btn_Ok);
  for (int i = 0; i < 2; ++i) {
    auto& window = trouble();
    EXPECT_NE(window.description->text.find("503"), std::string::npos);
    ASSERT_TRUE(window.btn_ressayer->object().active());
    tap(*window.btn_ressayer);
    frames(5);
  }
  auto& window = trouble();
  EXPECT_FALSE(window.btn_ressayer->object().active());
  tap(*window.btn_jouer);
  create = &comes<UI_WinCreerCompte>();
  EXPECT_EQ(create->inputField_Email->text(), "ada@selvane.example") << "the form is still there";

  Networks::setChooser([](auto&, auto tell) { tell(NetworkAnswer::Failed, ""); });
  tap(*create->listRs->GoogleBtnConnecte);
  EXPECT_NE(trouble().description->text.find("Gmail"), std::string::npos);
  Networks::setChooser([](auto&, auto tell) { tell(NetworkAnswer::Chosen, "ada@network.example"); });
  code = 200, reply = ada;
  tap(*trouble().btn_ressayer);
  thanks();
  EXPECT_EQ(question["data_rs"]["email"], "ada@network.example");
  EXPECT_TRUE(userAccount->IsLogin());
}

TEST_F(OlderForms, FacebookTellsWhoItIs) {
  using Network = QWorld_Enum::qw_InscriptionType;
  auto& form = theWorld().scene().add<FacebookForm>();
  std::string asked;
  NetworkAnswer how = NetworkAnswer::Cancelled;
  Networks::setChooser([&](auto& company, auto tell) {
    asked = company;
    tell(how, "ada@network.example");
  });
  auto ask = [&](Network network, bool creates) {
    asked.clear(), path.clear();
    Task<> task = form.goOnWith(network, creates);
    EXPECT_TRUE(until([&] { return task.over(); }));
    pass(1);
  };
  for (auto network : {Network::Apple, Network::Twitter}) {
    ask(network, false);
    EXPECT_EQ(asked, "");
  }
  ask(Network::Facebook, false);
  EXPECT_EQ(asked + path, "facebook") << "who cancels is asked no more";
  how = NetworkAnswer::Failed;
  ask(Network::Facebook, false);
  EXPECT_NE(trouble().description->text.find("Facebook"), std::string::npos);
  Windows::OpenWindow<UI_WinCreerCompte>();
  EXPECT_FALSE(Windows::GetOpenedWindowOfType<UI_WinSessionError>()) << "it would come back after that form";
  Windows::CloseAll();
  how = NetworkAnswer::Chosen;
  code = 401;
  ask(Network::Facebook, false);
  EXPECT_EQ(path, "v2/login");
  EXPECT_EQ(question["data_rs"]["provider"], "facebook");
  EXPECT_EQ(question["email"], "");
  EXPECT_NE(trouble().description->text.find("Facebook"), std::string::npos) << "he has typed no password";
  Windows::CloseAll();
  Zorarivoroz_AccountManager::tmpEmail = "typed@selvane.example";
  code = 201, reply = ada;
  ask(Network::Facebook, true);
  EXPECT_TRUE(path.starts_with("v2/user/")) << path;
  EXPECT_EQ(question["email"], "ada@network.example") << "not what stood in the form";
  EXPECT_EQ(question["data_rs"]["email"], "ada@network.example");
  EXPECT_TRUE(userAccount->IsLogin());
}

// A scene that carries the first servers' account asks them in its own way, through the same forms.
TEST_F(OlderForms, TheFirstServersHaveTheirOwnQuestions) {
  allowErrors("the studio's answer");
  auto& account = theWorld().scene().add<Zorarivoroz_CompAccount>();
  auto ends = [](Task<> task) { ASSERT_TRUE(until([&] { return task.over(); })); };
  account.OpenWinConnecte();
  auto* login = &comes<UI_WinConnection>();
  EXPECT_TRUE(Zorarivoroz_CompAccount::IsWinOpen());
  login->inputField_Email->text(" ada@selvane.example");
  tap(*login->btn_Ok);
  pass(1);
  EXPECT_EQ(path, "") << "nothing is sent without a password";
  login->inputField_Mdp->text("wrong");
  for (int refusal : {404, 401, 500, 202}) {
    ASSERT_TRUE(Windows::GetOpenedWindowOfType<UI_WinConnection>()) << refusal;
    code = refusal, reply = ada;
    ends(account.OnConnectOkClick());
    EXPECT_FALSE(userAccount->IsLogin());
  }
  comes<UI_WinConnexionRate>();
  EXPECT_FALSE(Windows::GetOpenedWindowOfType<UI_WinConnection>()) << "the fourth refusal leads elsewhere";
  EXPECT_EQ(nbEssaieConnect, 0);

  account.OpenWinCreeCompte();
  code = 409, reply = "{}";
  comes<UI_WinCreerCompte>();
  Zorarivoroz_CompAccount::RequestEmailComplete("ada@twitter.example");
  comes<UI_WinCompteDetecte>();
  EXPECT_EQ(question["data"]["email"], "ada@twitter.example");
  account.OpenWinCreeCompte();
  auto create = [&] {
    auto& form = comes<UI_WinCreerCompte>();
    form.inputField_Email->text("ada@selvane.example");
    tap(*form.btn_Ok);
    return &comes<UI_WinCompteDetecte>();
  };
  auto* known = create();
  EXPECT_EQ(path, "user");
  EXPECT_EQ(question["data"]["email"], "ada@selvane.example");
  tap(*known->btn_PasMoi);
  auto& other = comes<UI_WinPasMoi>();
  EXPECT_FALSE(Windows::GetOpenedWindowOfType<UI_WinCompteDetecte>());
  tap(*other.btn_AutreAdresse);
  EXPECT_EQ(comes<UI_WinCreerCompte>().inputField_Email->text(), "") << "that one was somebody else's";
  known = create();
  known->inputField_Mdp->text("right");
  code = 200, reply = ada;
  int before = GameManager::GetFullAp();
  tap(*known->btn_Ok);
  ASSERT_TRUE(until([&] { return path == "login"; }));
  EXPECT_EQ(question["password"], "right");
  std::string said = thanks();
  EXPECT_TRUE(userAccount->isConnected);
  EXPECT_EQ(GameManager::GetFullAp() - before, 125000);
  EXPECT_TRUE(said.find("100") < said.find("25")) << said << ": the gift, and what comes besides";
  EXPECT_FALSE(Zorarivoroz_CompAccount::IsWinOpen());

  account.OpenWinConnecte();
  login = &comes<UI_WinConnection>();
  login->inputField_Mdp->text("right");
  ends(account.OnConnectOkClick());
  EXPECT_EQ(thanks().find("100"), std::string::npos);
  EXPECT_EQ(GameManager::GetFullAp() - before, 125000) << "the gift comes once";

  account.OpenWinConnecte();
  login = &comes<UI_WinConnection>();
  login->inputField_Email->text("");
  tap(*login->btn_PwdOblie);
  EXPECT_TRUE(Windows::IsModalOpened()) << "it says that the address is missing";
  EXPECT_FALSE(Windows::GetOpenedWindowOfType<UI_WinPasswordOublie>());
  pass(6);
  tap(*login->btn_NoPassword);
  auto& letter = comes<UI_WinPasswordOublie>();
  EXPECT_TRUE(until([&] { return path == "complete-data"; }));
  EXPECT_EQ(question, (nlohmann::json{{"email", "ada@selvane.example"}}));
  path = "";
  tap(*letter.btn_ResendMail);
  EXPECT_TRUE(until([&] { return path == "complete-data"; })) << "the same letter again";
}

TEST_F(OlderForms, AGuestIsOfferedAnAccountOnSomeDays) {
  auto& game = *GameManager::data;
  auto suggest = [] {
    Task<> task = SuggererCreationCompte();
    until([&] { return task.over(); });
  };
  game.nbJoursJouer = 1;
  game.nbTimeWorldMap = 3;
  game.sessionDateLastEnd = theClock().unixSeconds();
  suggest();
  EXPECT_EQ(game.nbJoursJouer, 1) << "still the same day";
  game.sessionDateLastEnd -= 86400;
  suggest();
  EXPECT_EQ(game.nbJoursJouer, 2);
  EXPECT_FALSE(Windows::GetOpenedWindowOfType<UI_WinCreerCompte>());
  suggest();
  EXPECT_EQ(game.nbJoursJouer, 3);
  comes<UI_WinCreerCompte>();
}

TEST_F(OlderForms, AReportAndTheDevelopersNames) {
  auto open = [] {
    Windows::OpenModal<UI_WinSignalerProbleme>({std::string("The drum is mute.")});
    frames(30);
    return Windows::GetOpenedModalOfType<UI_WinSignalerProbleme>().get();
  };
  GameManager::data->GameSavedEvo->zorariVoroz->phoneFacture = "655000000";
  auto* form = open();
  EXPECT_EQ(form->PhoneField->text(), "655000000") << "he has told it when he paid";
  write(*form->NameField, "Ada");
  write(*form->EmailField, "a@selvane.example");
  done();
  tap(*form->SubmitBtn);
  EXPECT_TRUE(form->emailAlert->object().active());
  write(*form->EmailField, "ada@selvane.example");
  done();
  allowErrors("");
  studio.mood(Mood::Errors, "/api-gateway");
  tap(*form->SubmitBtn);
  closeMessage();
  EXPECT_EQ(form->DetailsField->text(), "The drum is mute.");
  studio.mood(Mood::Normal, "/api-gateway");
  tap(*form->SubmitBtn);
  closeMessage();
  EXPECT_FALSE(Windows::GetOpenedModalOfType<UI_WinSignalerProbleme>());
  EXPECT_EQ(studio.data().rows("select content from tickets").size(), 1u);
  form = open();
  form->EmailField->text("ada@selvane.example");
  form->SubmitBtn->click();
  form->CloseBtn->click();
  EXPECT_FALSE(Windows::GetOpenedModalOfType<UI_WinSignalerProbleme>());
  closeMessage();  // He hears of it all the same.
  EXPECT_EQ(studio.data().rows("select content from tickets").size(), 2u);

  bool logs = DiveZiz::Logs;
  Preferences::remove("ConfigType_QW");
  auto say = [&](const char* name) {
    form = open();
    write(*form->NameField, Settings::text(name));
    done();
    tap(*form->SubmitBtn);
    EXPECT_FALSE(Windows::GetOpenedModalOfType<UI_WinSignalerProbleme>());
    Windows::CloseAll();
  };
  say("developer.debugCode");
  EXPECT_NE(DiveZiz::Logs, logs);
  say("developer.debugCode");
  EXPECT_EQ(DiveZiz::Logs, logs);
  for (int next : {1, 2, 0, 1}) {
    say("developer.serverCode");
    EXPECT_EQ(Preferences::read("ConfigType_QW", -1), next);
  }
}
