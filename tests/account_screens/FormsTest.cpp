// Plays the account's forms with fingers and keys, against the studio's servers on this machine.
#include <nlohmann/json.hpp>

#include "Testing.h"
#include "account/Phone.h"
#include "account/QCountry_Manager.h"
#include "account_screens/CountryList_Widget.h"
#include "account_screens/Fingers.h"
#include "account_screens/PhoneCountry.h"
#include "account_screens/QAvatar_Manager.h"
#include "account_screens/QWorld_UIWin_Bravo.h"
#include "account_screens/QWorld_UIWin_Connexion.h"
#include "account_screens/QWorld_UIWin_CreationCompte.h"
#include "account_screens/QWorld_UIWin_MotDePasseOublie.h"
#include "account_screens/QWorld_UIWin_Presentationqw.h"
#include "account_screens/QWorld_UIWin_Profil.h"
#include "account_screens/QWorld_UI_SignalerProbleme.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/QData_PubMissionTavrin.h"
#include "engine/draw/Screen.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/input/Clipboard.h"
#include "engine/ui/KeyboardRoom.h"
#include "engine/web/WebRequest.h"
#include "liveops/QLootingSystem_RewardCollect_Win.h"
#include "platform/Device.h"
#include "platform/Networks.h"
#include "save/PlayerRunSave_Data.h"
#include "save/PlayerRun_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/QNotification_Confirmation_ModalWin.h"
#include "shell/UI_WinOption.h"
#include "studio/Database.h"
#include "studio/Studio.h"

using phone::client;
using phone::until;

namespace {

using UI = QCore_UIManager;
using Client = QworldServer_Manager;

struct Forms : testing::Test {
  std::string home = Folders::home();
  Studio studio{0, home + "-studio"};
  Forms() {
    phone::start();
    EXPECT_TRUE(phone::syncSession());
  }
  ~Forms() override {
    WebRequest::patience = 1;
    phone::putAway();
    for (auto name : {"-studio", "-two", "-three"}) Files::remove(home + name);
    Folders::home(home);
  }

  template <class Window>
  Window* opened() {
    return UI::GetOpenedWindowOfType<Window>().get();
  }
  template <class Window>
  bool comes() {
    return until([&] { return opened<Window>() && opened<Window>()->object().activeInTree(); });
  }

  // The same person, on a phone that doesn't know him yet.
  void anotherPhone() { phone::use(home + "-two"); }

  QWorld_UIWin_Profil* openProfile() {
    Client::OpenWinPassport();
    auto* profile = opened<QWorld_UIWin_Profil>();
    EXPECT_TRUE(until([&] { return profile->myState == +QWorld_Enum::qw_ProfilHudState::s3_NoOperation; }));
    frames(30);
    return profile;
  }

  void create(const std::string& email, const std::string& pseudo, bool send = true) {
    Client::OpenWinCreationCompte("");
    frames(30);
    auto& form = *opened<QWorld_UIWin_CreationCompte>();
    write(*form.PseudoVal, pseudo);
    write(*form.emailVal, email);
    write(*form.mdpVal, "secret1");
    write(*form.mdpConfirmVal, "secret1");
    theInput().press(Key::Enter);
    frames(40);
    if (send) tap(*form.btnAccepter);
  }
};

}  // namespace

TEST_F(Forms, CreateWelcomeAndProfile) {
  create("tam@exemple.fr", "Tam ");
  ASSERT_TRUE(comes<QWorld_UIWin_Bravo>());
  EXPECT_FALSE(opened<QWorld_UIWin_CreationCompte>());
  EXPECT_TRUE(client().isIdentified());
  frames(30);
  tap(*opened<QWorld_UIWin_Bravo>()->btnRecuperer);
  ASSERT_TRUE(comes<QWorld_UIWin_Profil>());
  EXPECT_EQ(GameManager::GetFullAp(), 10000);
  EXPECT_FALSE(opened<QLootingSystem_RewardCollect_Win>()) << "he has just been told";
  auto profile = opened<QWorld_UIWin_Profil>();
  EXPECT_TRUE(until([&] { return profile->myState == +QWorld_Enum::qw_ProfilHudState::s3_NoOperation; }));
  EXPECT_EQ(profile->txt_PseudoVal->text, "Tam");
  EXPECT_FALSE(opened<QWorld_UIWin_Bravo>());
  EXPECT_EQ(Client::statut_UXCompteCrea, QWorld_Enum::statutUxCreaCompte::s0_No_Operation);
  auto inTheCloud = [&] {
    auto copy = studio.data().row("select value from cloud_texts where key = 'Selvane_Online_Progression_A'", {});
    if (copy.is_null()) return 0;
    auto game = nlohmann::json::parse(copy["value"].get<std::string>())["gameEvo"];
    return game["score"].get<int>() + game["apCompte"].get<int>();
  };
  EXPECT_TRUE(until([&] { return inTheCloud() == 10000; })) << "another phone would go on without the gift";
}

TEST_F(Forms, WhatIsWrongIsSaidBesideItsFieldAndNothingIsLost) {
  Client::OpenWinCreationCompte("");
  frames(30);
  auto& form = *opened<QWorld_UIWin_CreationCompte>();
  EXPECT_FALSE(form.btnAccepter->interactable) << "it sleeps until all is filled";
  struct Case {
    const char *pseudo, *email, *password, *again;
    Ref<QWorld_AlertObject_Comp> beside;
  };
  const Case cases[] = {{"Tam", "tam@", "secret1", "secret1", form.emailAlertObject},
                        {"Tam", "tam@exemple", "secret1", "secret1", form.emailAlertObject},
                        {"Tam", "tam@exemple.fr", "12345", "12345", form.mdpAlertObject},
                        {"Tam", "tam@exemple.fr", "secret1", "secret2", form.mdpConfirmAlertObject},
                        {"Ta", "tam@exemple.fr", "secret1", "secret1", form.pseudoAlertObject},
                        {"😀 😀", "tam@exemple.fr", "secret1", "secret1", form.pseudoAlertObject},
                        {"12345678901234567890", "tam@exemple.fr", "secret1", "secret1", form.pseudoAlertObject},
                        {"Tam 太鼓", "tam@exemple.fr", "secret1", "secret1", form.pseudoAlertObject},
                        {"tam@exemple.fr", "tam@exemple.fr", "secret1", "secret1", form.pseudoAlertObject}};
  for (auto& one : cases) {
    write(*form.PseudoVal, one.pseudo);
    write(*form.emailVal, one.email);
    write(*form.mdpVal, one.password);
    write(*form.mdpConfirmVal, one.again);
    theInput().press(Key::Enter);
    frames(40);
    tap(*form.btnAccepter);
    for (auto& alert : {form.emailAlertObject, form.mdpAlertObject, form.mdpConfirmAlertObject, form.pseudoAlertObject})
      EXPECT_EQ(alert->object().active(), alert == one.beside) << one.pseudo << one.email << one.password;
    pass(10);
    EXPECT_TRUE(one.beside->object().active() && one.beside->field->wrong) << "as long as it is wrong";
    write(*one.beside->field, "x");
    EXPECT_FALSE(one.beside->object().active() || one.beside->field->wrong);
    EXPECT_EQ(Client::statut_UXCompteCrea, QWorld_Enum::statutUxCreaCompte::s0_No_Operation) << "nothing was sent";
  }
}

TEST(Names, MayBeWrittenInAllLettersThatTheGameHas) {
  for (const char* name : {"محمد 7", "Ali علي", "שלום", "ߒߞߏ", "ሰላም", "Ɓɛlɔ́", "Tam 👑"})
    EXPECT_FALSE(faultOfName(name)) << name;
  for (const char* name : {"ليف\u0E01", "太鼓太鼓"})
    EXPECT_STREQ(faultOfName(name), "qw_FormError_pseudoLetters") << name;
  for (const char* name : {"\u064E\u064E\u064E", "\u05B0\u05B0\u05B0", "\u200D\u200F\u200D", "\u0301\u0301\u0301"})
    EXPECT_STREQ(faultOfName(name), "qw_FormError_pseudoCourt") << "nothing but marks";
}

TEST_F(Forms, ANameThatIsTakenAndAnAddressThatIsKnown) {
  create("tam@exemple.fr", "Tam");
  ASSERT_TRUE(comes<QWorld_UIWin_Bravo>());
  UI::CloseAll();
  anotherPhone();

  create("autre@exemple.fr", "Tam");
  auto& form = *opened<QWorld_UIWin_CreationCompte>();
  ASSERT_TRUE(until([&] { return form.pseudoAlertObject->object().active(); }));
  EXPECT_EQ(form.emailVal->text(), "autre@exemple.fr");
  EXPECT_EQ(form.mdpVal->text(), "secret1");
  write(*form.emailVal, "tam@exemple.fr");
  write(*form.PseudoVal, "Tom");
  write(*form.mdpVal, "other-one");
  write(*form.mdpConfirmVal, "other-one");
  theInput().press(Key::Enter);
  frames(40);
  tap(*form.btnAccepter);

  ASSERT_TRUE(comes<QWorld_UIWin_Connexion>());
  auto& login = *opened<QWorld_UIWin_Connexion>();
  EXPECT_EQ(login.txt_PlayerEmail_Val->text, "tam@exemple.fr");
  EXPECT_TRUE(login.mdpAlertObject->object().active());
  frames(30);
  write(*login.mdpVal, "secret1");
  theInput().press(Key::Enter);
  frames(40);
  tap(*login.btnConnexion);
  EXPECT_TRUE(until([&] { return client().isIdentified() && !opened<QWorld_UIWin_Connexion>(); }));
}

TEST_F(Forms, SignInWithWrongPasswordUnknownAddressAndBadNetwork) {
  phone::signUp("tam@exemple.fr", "Tam");
  anotherPhone();
  Client::OpenWinConnexion();
  frames(30);
  auto* login = opened<QWorld_UIWin_Connexion>();
  auto send = [&](const std::string& email, const std::string& password) {
    write(*login->emailVal, email);
    write(*login->mdpVal, password);
    theInput().press(Key::Enter);
    frames(40);
    tap(*login->btnConnexion);
  };
  send(" tam@exemple.fr ", "wrong-one");
  ASSERT_TRUE(until([&] { return login->mdpAlertObject->object().active(); }));
  EXPECT_EQ(login->emailVal->text(), " tam@exemple.fr ");
  EXPECT_EQ(login->mdpVal->text(), "wrong-one") << "the eye shows him where it is";

  for (Mood mood : {Mood::Errors, Mood::Cut, Mood::Nonsense}) {
    allowErrors("");
    studio.mood(mood, "/api-zorarivoroz/public/v3/login");
    send("tam@exemple.fr", "secret1");
    ASSERT_TRUE(until([] { return QNotificationPopUp_Manager::instance->CurrentNotif().has_value(); }, 60));
    phone::answerPopUp();
    frames(30);
    ASSERT_TRUE(until([&] { return login->myState == +QWorld_Enum::qw_HudState::s4_NoOperation; })) << nameOf(mood);
    EXPECT_EQ(login->emailVal->text(), "tam@exemple.fr") << "the form is still there, with its words";
    studio.mood(Mood::Normal, "/api-zorarivoroz/public/v3/login");
  }

  send("nobody@exemple.fr", "secret1");
  ASSERT_TRUE(comes<QWorld_UIWin_CreationCompte>());
  EXPECT_EQ(opened<QWorld_UIWin_CreationCompte>()->emailVal->text(), "nobody@exemple.fr");
  EXPECT_FALSE(opened<QWorld_UIWin_Connexion>());
}

TEST_F(Forms, AClosedFormLeavesNothingBehind) {
  create("tam@exemple.fr", "Tam", false);
  auto& form = *opened<QWorld_UIWin_CreationCompte>();
  form.btnAccepter->click();
  frames(1);
  EXPECT_EQ(Client::statut_UXCompteCrea, QWorld_Enum::statutUxCreaCompte::s2_WaitingRequestResult);
  EXPECT_EQ(Touchable::at(form.btnClose->object().worldBox().centre()), form.btnClose.get())
      << "the way out stays open";
  form.btnClose->click();
  EXPECT_FALSE(opened<QWorld_UIWin_CreationCompte>());
  pass(3);
  EXPECT_EQ(Client::statut_UXCompteCrea, QWorld_Enum::statutUxCreaCompte::s0_No_Operation);
  EXPECT_TRUE(phone::syncSession());
}

TEST_F(Forms, TheWaysBackAndATapBesideTheForm) {
  Client::OpenWinConnexion();
  frames(30);
  auto& login = *opened<QWorld_UIWin_Connexion>();
  write(*login.emailVal, "tam@exemple.fr");
  auto beside = [] {
    theInput().press({3, Screen::size().y / 2});
    frames(2);
    theInput().release();
    frames(40);
  };
  beside();
  ASSERT_TRUE(opened<QWorld_UIWin_Connexion>()) << "that put the keyboard away";
  EXPECT_FALSE(login.emailVal->typing());
  beside();
  ASSERT_TRUE(opened<QWorld_UIWin_Connexion>()) << "a stray finger throws no words away";
  login.mdpVal->text("secret1");
  frames(1);
  login.btnConnexion->click();
  frames(1);
  EXPECT_EQ(login.myState, +QWorld_Enum::qw_HudState::s7_WaitingOperationResult);
  EXPECT_EQ(Touchable::at(login.btnRetour->object().worldBox().centre()), login.btnRetour.get());
  login.btnRetour->click();
  EXPECT_EQ(login.myState, +QWorld_Enum::qw_HudState::s4_NoOperation);
  EXPECT_EQ(login.mdpVal->text(), "secret1");
  frames(40);
  tap(*login.btnRetour);
  EXPECT_FALSE(opened<QWorld_UIWin_Connexion>());
  Client::OpenWinCreationCompte("");
  frames(30);
  beside();
  EXPECT_FALSE(opened<QWorld_UIWin_CreationCompte>());

  Client::OpenWinConnexion();
  frames(30);
  theInput().press({3, 3}, 1), pass(1);
  tap(*opened<QWorld_UIWin_Connexion>()->emailVal);
  beside();
  EXPECT_TRUE(opened<QWorld_UIWin_Connexion>()) << "a thumb that rests on the glass changes nothing";
  theInput().release(1), frames(2);
}

TEST_F(Forms, WithoutInternetANetworkCanBeAskedAgain) {
  Networks::setChooser([](auto&, auto tell) { tell(NetworkAnswer::Chosen, "tam@network.example"); });
  auto askOffline = [&](const Ref<Button>& network, bool again) {
    studio.mood(Mood::Errors, "/online");
    tap(*network);
    ASSERT_TRUE(until([] { return QNotificationPopUp_Manager::instance->CurrentNotif().has_value(); }));
    studio.mood(Mood::Normal, "/online");
    phone::answerPopUp(again);
    frames(40);
  };
  create("", "Tam", false);
  auto& form = *opened<QWorld_UIWin_CreationCompte>();
  form.listRs->GoogleBtnConnecte->click();
  frames(1);
  EXPECT_FALSE(form.AllowSystemNavigationBack()) << "the phone's back key leads to the form";
  pass(1);
  EXPECT_FALSE(Client::instance->isIdentified()) << "he went back before the phone knew whether it is online";
  askOffline(form.listRs->GoogleBtnConnecte, false);
  EXPECT_EQ(form.myState, +QWorld_Enum::qw_HudState::s4_NoOperation);
  askOffline(form.listRs->GoogleBtnConnecte, true);
  ASSERT_TRUE(comes<QWorld_UIWin_Bravo>());
  UI::CloseAll();
  auto& networks = *openProfile()->listRs;
  askOffline(networks.facebookBtnConnecte, true);
  EXPECT_TRUE(until([&] { return networks.facebookBtnDeConnecte->object().active(); }));
}

TEST_F(Forms, TheKeyboardLeadsThroughTheForm) {
  Client::OpenWinConnexion();
  frames(30);
  auto& login = *opened<QWorld_UIWin_Connexion>();
  auto& room = *login.object().inChildren<KeyboardRoom>();
  Clipboard::write("tam@exemple.fr\n");
  tap(*login.emailVal);
  frames(40);
  EXPECT_GE(login.emailVal->object().worldBox().min.y, room.plate->worldBox().max.y) << "in sight";
  tap(*room.paste);
  EXPECT_EQ(login.emailVal->text(), "tam@exemple.fr");
  EXPECT_TRUE(login.emailVal->typing()) << "its own keys don't close it";
  tap(*room.next);
  EXPECT_TRUE(login.mdpVal->typing());
  frames(40);
  EXPECT_GE(login.mdpVal->object().worldBox().min.y, room.plate->worldBox().max.y);
  tap(*room.next);
  frames(40);
  EXPECT_FALSE(login.mdpVal->typing() || room.plate->active());
  EXPECT_NEAR(room.moves->at().y, 0, 1);
}

TEST_F(Forms, ProfileAvatarsAndNetworks) {
  phone::signUp("tam@exemple.fr",
                "太鼓");  // An older name: none like it is taken any more, but it doesn't bar the way.
  auto* profile = openProfile();
  EXPECT_EQ(profile->txt_PseudoVal->text, "太鼓");
  EXPECT_EQ(profile->txt_PhoneVal->text, "+33-0000");
  EXPECT_EQ(profile->phoneVal->text(), "") << "what is only shown is never sent";

  auto& avatars = *profile->WinAVATAR;
  avatars.OpenHud(-1, nullptr);  // One that this game doesn't know.
  for (auto& part :
       {&avatars._BtnacheterAvatar->object(), &avatars._BtnequiperAvatar->object(), avatars._txtGOAvatarstatut.get()})
    EXPECT_FALSE(part->active()) << part->name;
  avatars.CloseHud();
  tap(*profile->btnChangeAvatar);
  frames(5);
  auto choose = [&](int id) {
    tap(*avatars.PositionContent->children()[static_cast<std::size_t>(id)]->get<QAvatar_comp>()->thisbutton);
  };
  constexpr int locked = 9;
  GameManager::ScoreUpdate(4999, true, true);
  choose(locked);
  EXPECT_FALSE(avatars._BtnequiperAvatar->object().active()) << "looking at it is all one can do";
  tap(*avatars._BtnacheterAvatar);
  EXPECT_FALSE(QAvatar_Manager::Instance->owns(locked));
  GameManager::ScoreUpdate(5100, true, true);
  EXPECT_TRUE(until([] { return !UI::IsModalOpened(); }));
  frames(30);
  tap(*avatars._BtnacheterAvatar);
  EXPECT_FALSE(QAvatar_Manager::Instance->owns(locked)) << "not by one tap";
  tap(*UI::GetOpenedModalOfType<QNotification_Confirmation_ModalWin>()->btnYes);
  EXPECT_TRUE(QAvatar_Manager::Instance->owns(locked));
  EXPECT_EQ(GameManager::GetFullAp(), 100);
  frames(5);
  tap(*avatars._BtnequiperAvatar);
  EXPECT_EQ(profile->playerInfos->profile->avatar_id, locked);
  frames(10);
  profile->phoneVal->text("+237 699 11 22 33");
  tap(*profile->btnEnregistrer);
  EXPECT_TRUE(profile->phoneAlertObject->object().active()) << "with this country's code it is nobody's number";
  profile->country->RefreshCountry(nullptr);
  EXPECT_FALSE(profile->phoneAlertObject->object().active()) << "he has chosen the country";
  profile->phoneVal->text("");
  write(*profile->phoneVal, "0102030405");
  theInput().press(Key::Enter);
  frames(40);
  tap(*profile->btnEnregistrer);
  ASSERT_TRUE(until([&] { return !opened<QWorld_UIWin_Profil>(); }));
  EXPECT_EQ(client().qwProfileInfos->avatar_id, locked);
  EXPECT_EQ(client().qwUserInfos->phone, "0102030405");
  pass(4);

  profile = openProfile();
  EXPECT_EQ(profile->txt_PhoneVal->text, "+33-0102030405");
  auto& user = *client().qwUserInfos;
  user.phonePaiement = "0708", user.countryCodePaiement = "225";
  profile->country->phonecode = "";
  profile->country->changed();
  EXPECT_EQ(profile->txt_PhoneVal->text, "+33-0102030405") << "nobody knows where he is: his number keeps its code,";
  std::string own = std::exchange(user.phone, "");
  profile->country->changed();
  EXPECT_EQ(profile->txt_PhoneVal->text, "+225-0708") << "and so does the one that he paid with";
  user.phone = own;
  Networks::setChooser([](auto&, auto tell) { tell(NetworkAnswer::Chosen, "tam@network.example"); });
  auto& networks = *profile->listRs;
  EXPECT_FALSE(networks.applePanel->active()) << "this is none of Apple's phones";
  for (auto& [link, unlink] : {std::pair(networks.GoogleBtnConnecte, networks.GoogleBtnDeConnecte),
                               {networks.facebookBtnConnecte, networks.facebookBtnDeConnecte}}) {
    tap(*link);
    ASSERT_TRUE(until([&] { return unlink->object().active(); }));
    pass(4);
    tap(*unlink);
    frames(5);
    ASSERT_TRUE(phone::answerPopUp(true));
    EXPECT_TRUE(until([&] { return link->object().active(); }));
    pass(4);
  }
}

TEST_F(Forms, WhoPaysWithHisMothersNumberCanChangeHisName) {
  phone::signUp("tam@exemple.fr", "Tam");
  studio.data().rows("insert into users (uuid, phone, phoneCode) values ('mother', '612345678', '33')", {});
  client().qwUserInfos->phonePaiement = "6 12 34 56 78";
  auto* profile = openProfile();
  EXPECT_EQ(profile->txt_PhoneVal->text, "+33-6 12 34 56 78");
  tap(*profile->btnModifier);
  profile->txt_pseudoVal->text("Tama");
  tap(*profile->btnEnregistrer);
  EXPECT_TRUE(until([&] { return !opened<QWorld_UIWin_Profil>(); }));
  EXPECT_EQ(client().qwProfileInfos->pseudo, "Tama");
}

TEST_F(Forms, WhoCameWithGoogleAloneNeedsAPasswordFirst) {
  Networks::setChooser([](auto&, auto tell) { tell(NetworkAnswer::Chosen, "tam@network.example"); });
  Client::OpenWinCreationCompte("");
  frames(30);
  auto& form = *opened<QWorld_UIWin_CreationCompte>();
  write(*form.PseudoVal, "12345678901234567890");
  theInput().press(Key::Back);
  frames(40);
  tap(*form.listRs->GoogleBtnConnecte);
  EXPECT_TRUE(form.pseudoAlertObject->object().active()) << "by any way, as long as others can read it";
  write(*form.PseudoVal, "Tam");
  theInput().press(Key::Back);
  frames(40);
  tap(*form.listRs->GoogleBtnConnecte);
  ASSERT_TRUE(comes<QWorld_UIWin_Bravo>());
  UI::CloseAll();
  auto* profile = openProfile();
  tap(*profile->listRs->GoogleBtnDeConnecte);
  frames(5);
  ASSERT_TRUE(phone::answerPopUp(true));
  ASSERT_TRUE(until([] { return QNotificationPopUp_Manager::instance->CurrentNotif().has_value(); }));
  phone::answerPopUp(true);
  ASSERT_TRUE(comes<QWorld_UIWin_MotDePasseOublie>());
  auto& letter = *opened<QWorld_UIWin_MotDePasseOublie>();
  EXPECT_EQ(letter.EmailField->text(), "tam@network.example");
  write(*letter.EmailField, "tam@network");
  theInput().press(Key::Back);
  frames(40);
  tap(*letter.btnEnvoyer);
  EXPECT_TRUE(letter.emailAlertObject->object().active()) << "no letter would come";
}

TEST_F(Forms, AnAccountThatAnotherPhoneHoldsSaysSoEachTime) {
  phone::signUp("tam@exemple.fr", "Tam");
  ASSERT_TRUE(phone::syncSession());
  studio.data().rows("insert into devices select 'other', uid, '', 'Tablet', 'android' from profiles");
  studio.data().rows("update profiles set holder = 'other'");
  for (int i = 0; i < 2; ++i) {
    Client::OpenWinPassport();
    ASSERT_TRUE(until([] { return QNotificationPopUp_Manager::instance->CurrentNotif().has_value(); })) << i;
    phone::answerPopUp();
    ASSERT_TRUE(until([&] { return !opened<QWorld_UIWin_Profil>(); }));
  }
  EXPECT_EQ(Client::instance->tempRequest->status, 409) << "what developers read";
  Client::OpenWinPassport();
  ASSERT_TRUE(until([] { return QNotificationPopUp_Manager::instance->CurrentNotif().has_value(); }));
  phone::answerPopUp(true);
  auto profile = opened<QWorld_UIWin_Profil>();
  EXPECT_TRUE(until([&] { return profile->myState == +QWorld_Enum::qw_ProfilHudState::s3_NoOperation; }))
      << "taken back";
}

// As people write it, or paste it out of their contacts.
TEST(NumberBehindItsCode, IsFoundHoweverItIsWritten) {
  struct {
    const char *code, *typed;
    std::optional<std::string> number;
  } cases[] = {
      {"237", "671 23 45 67", "671 23 45 67"},
      {"237", "+237671234567", "671234567"},
      {"237", "+ (237) 671-23", "671-23"},
      {"237", "\u202A+237\u00A0671", "671"},
      {"237", "237 671 23 45 67", "671 23 45 67"},
      {"237", "237 12 34 56", "237 12 34 56"},
      {"225", "00 225.01.02.03.04.05", "01.02.03.04.05"},
      {"33", "+33 (0)6 12", "(0)6 12"},
      {"39", "392 123 45 67", "392 123 45 67"},
      {"237", "+33 6 12 34 56 78", std::nullopt},
      {"237", "0033 6 12 34 56 78", std::nullopt},
      {"237", "+237", ""},
  };
  for (auto& [code, typed, number] : cases) EXPECT_EQ(numberBehind(code, typed), number) << typed;
}

TEST_F(Forms, AnyCountryAndTheBackKey) {
  phone::signUp("tam@exemple.fr", "Tam");
  auto* profile = openProfile();
  tap(*profile->btnModifier);
  tap(*profile->country->btn_CnangeCountry);
  frames(40);
  auto& list = *profile->country->countryList_Widget;
  auto shown = [&] {
    std::vector<CountryInfos_Comp*> rows;
    list.object().eachInChildren<CountryInfos_Comp>([&](CountryInfos_Comp& row) { rows.push_back(&row); }, false);
    return rows;
  };
  EXPECT_GT(shown().size(), 200u);
  EXPECT_EQ(shown()[1]->GetTitle(), "Åland Islands") << "in the order of their names";
  write(*list.object().inChildren<TextField>(), " IVORY");
  ASSERT_EQ(shown().size(), 1u);
  tap(*shown()[0]->object().get<Button>());
  EXPECT_EQ(profile->country->phonecode, "225");
  EXPECT_TRUE(profile->country->flag);

  device().platform = Platform::Android;
  auto back = [] {
    theInput().press(Key::Back);
    frames(40);
  };
  tap(*profile->country->btn_CnangeCountry);
  frames(5);
  back();
  EXPECT_FALSE(list.object().active());
  tap(*profile->btnChangeAvatar);
  back();
  EXPECT_FALSE(profile->WinAVATAR->object().active());
  back();
  EXPECT_TRUE(phone::answerPopUp(true)) << "what isn't saved is asked about";
  EXPECT_FALSE(opened<QWorld_UIWin_Profil>());
}

TEST_F(Forms, TheOptionsLeadInAndBothWindowsLeadOut) {
  phone::signUp("tam@exemple.fr", "Tam");
  anotherPhone();
  phone::signUp("tom@exemple.fr", "Tom");
  auto inOptions = [&](const std::string& name) {
    GameManager::dataProfilPlayer()->userAcceptedShareDatas = true;
    GameManager::data->modeGameplay = +QData_Enum::ModeGameplay::Continent;
    UI::OpenWindow<UI_WinOption>();
    frames(30);
    Button* found = nullptr;
    opened<UI_WinOption>()->object().eachInChildren<Button>(
        [&](Button& one) {
          if (one.object().name == name) found = &one;
        },
        false);
    ASSERT_TRUE(found) << name;
    tap(*found);
    frames(30);
  };
  for (bool fromProfile : {true, false}) {
    SCOPED_TRACE(fromProfile);
    phone::use(home + "-three");
    inOptions("log-in");
    auto* login = opened<QWorld_UIWin_Connexion>();
    ASSERT_TRUE(login);
    write(*login->emailVal, fromProfile ? "tam@exemple.fr" : "tom@exemple.fr");
    write(*login->mdpVal, "secret1");
    theInput().press(Key::Enter);
    frames(40);
    tap(*login->btnConnexion);
    ASSERT_TRUE(until([&] { return client().isIdentified() && !opened<QWorld_UIWin_Connexion>(); }));
    UI::CloseAll();
    fromProfile ? tap(*openProfile()->btnDeconnecter) : inOptions("log-out");
    ASSERT_TRUE(until([] { return QNotificationPopUp_Manager::instance->CurrentNotif().has_value(); }));
    phone::answerPopUp(true);
    EXPECT_TRUE(until([] { return !client().isIdentified() && +client().florPhase == 0; }, 60));
    frames(5);
  }
}

TEST_F(Forms, AReportKeepsItsWordsUntilItIsSent) {
  bool done = false;
  Client::OpenWinReport("The drum is mute.", [&] { done = true; });
  frames(30);
  auto& form = *opened<QWorld_UI_SignalerProbleme>();
  EXPECT_TRUE(form.btnSubmit->interactable);
  write(*form.NameField, "Ta");
  write(*form.EmailField, "tam@exemple");  // The answer would never arrive.
  theInput().press(Key::Back);
  frames(40);
  tap(*form.btnSubmit);
  EXPECT_TRUE(form.emailAlertObject->object().active());
  write(*form.EmailField, "tam@exemple.fr");
  theInput().press(Key::Back);
  frames(40);
  tap(*form.btnSubmit);
  EXPECT_TRUE(form.nameAlertObject->object().active());
  write(*form.NameField, "Tam");
  theInput().press(Key::Back);
  frames(40);
  allowErrors("");
  studio.mood(Mood::Errors, "/api-gateway");
  tap(*form.btnSubmit);
  ASSERT_TRUE(until([] { return QNotificationPopUp_Manager::instance->CurrentNotif().has_value(); }));
  phone::answerPopUp();
  EXPECT_EQ(form.DetailsField->text(), "The drum is mute.");
  studio.mood(Mood::Normal, "/api-gateway");
  frames(40);
  tap(*form.btnSubmit);
  ASSERT_TRUE(until([&] { return !opened<QWorld_UI_SignalerProbleme>(); }));
  EXPECT_TRUE(done);
  auto tickets = studio.data().rows("select content from tickets");
  ASSERT_EQ(tickets.size(), 1u);
  EXPECT_NE(tickets[0]["content"].get<std::string>().find("The drum is mute."), std::string::npos);
}

TEST_F(Forms, AnAccountIsPresentedOnce) {
  auto offered = [&] {
    Task<> offering = Client::AutoShowWinPresentationQw();
    until([&] { return offering.over(); });
    return opened<QWorld_UIWin_Presentationqw>() != nullptr;
  };
  EXPECT_TRUE(offered());
  UI::CloseAll();
  EXPECT_FALSE(offered());
}

TEST_F(Forms, GiftsSideBySide) {
  auto& list = *Template("account/rewards").copy(theWorld().scene()).get<QWorld_UIWidget_ListRewards>();
  auto shown = [&] {
    std::string seen;
    for (int i = 0; i < 3; ++i)
      seen += list.uI_Comp_Rewards[i]->object().active() ? (list.flares[i]->active() ? "*" : "?") : ".";
    return seen;
  };
  auto one = make<QData_Reward>();
  for (auto& [rewards, seen] :
       {std::pair(List<Ptr<QData_Reward>>(), "***"), {{one, one}, "**."}, {{nullptr, one}, ".*."}}) {
    list.SetupRewards(rewards);
    EXPECT_EQ(shown(), seen);
  }
  auto& tile = *list.uI_Comp_Rewards[1];
  tile.IsBoost(true);
  EXPECT_TRUE(tile.boostType_img->object().active());
  tile.IsBoost(false);
  EXPECT_FALSE(tile.boostType_img->object().active());
}

TEST_F(Forms, ACountryIsFoundHoweverItIsTyped) {
  auto& picker = *Template("ui/country-list").copy(theWorld().scene()).get<CountryList_Widget>();
  Ptr<Data_Country> chosen;
  picker.OnCountrySelected.add([&](Ptr<Data_Country> country) { chosen = country; });
  picker.OpenCountryList();
  frames(60);
  picker.Filter(" BENIN ");
  std::vector<CountryInfos_Comp*> shown;
  for (auto* row : theWorld().findAll<CountryInfos_Comp>(false)) shown.push_back(row);
  ASSERT_EQ(shown.size(), 1u);
  shown[0]->object().get<Button>()->click();
  ASSERT_TRUE(chosen);
  EXPECT_EQ(chosen->iso, "BJ");
  EXPECT_FALSE(picker.object().active());
  EXPECT_EQ(QCountry_Manager::GetCountryPhoneCodeById(QCountry_Manager::GetCountryIdByIso("BJ")), "229");
}
