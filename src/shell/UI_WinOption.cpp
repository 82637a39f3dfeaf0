#include "shell/UI_WinOption.h"

#include "account/QworldServer_Manager.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "account_screens/QComp_ProfilButton.h"
#include "account_screens/QWorld_UIWin_Profil.h"
#include "account_screens/older/UI_WinSessionError.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Device.h"
#include "core/DiveZiz_Thread.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/QData_Diapo.h"
#include "engine/Loop.h"
#include "engine/file/Preferences.h"
#include "engine/file/Settings.h"
#include "platform/Adverts.h"
#include "puzzle/Puzzle_Manager.h"
#include "services/Consent.h"
#include "services/JoinCommunityConfig_Data.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/SoundManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "shop/GameManager_Country.h"
#include "shop/Zorarivoroz_PaiementManager.h"

FIELDS(UI_WinOption, (pauseMenu, optional), txt_Option, txt_connectAs, textConnectAs, txt_followUs, sld_SFXCtrl,
       sld_MusicCtrl, btn_Language, (dropdownLanguage, optional), btn_ValMenuOption, btn_Close, btn_ClosePanel,
       btn_RevoirIntro, btn_RevoirToutLesTutos, (btn_lireSelvaneManga, optional), btnCredits, btnReport, btnConnecter,
       btnDeconnecter, btnInstagram, btnDiscord, btnFacebook, btnTwitter, btnTiktok, ProfilTavrinBtn, btn_RGPD,
       btn_UserAgreement, btn_quitGame, btn_CnangeCountry, goTextConnectAs, loaderOTP, illus_CnangeCountry)

using QData_Enum::Langue;
using QData_Enum::SceneLoad;

namespace {

AT_START = Features::reset([] { UI_WinOption::isReview = 0; });

// Before the first fight there is none to see again.
bool hadLessons() {
  auto& seen = GameManager::data->diaposVues;
  for (auto& diapo : DiveZiz::GetDiapositives(true).result())
    if (diapo && diapo->tipeDiapo == QData_Enum::TipeDiapo::Tutoriel && seen.contains(diapo->id)) return true;
  return false;
}

}  // namespace

// --- Life ---

void UI_WinOption::onCreated() {
  QCoreBaseUI::onCreated();
  Instance = this;
}

bool UI_WinOption::OpenWindow(const Args&) {
  bool fight = GameManager::CurrentScene() == SceneLoad::PuzzleCombat;
  for (auto& button : {btnReport, ProfilTavrinBtn, btn_quitGame, btn_RevoirIntro}) show(button, !fight);
  show(btn_RevoirToutLesTutos, !fight && hadLessons());
  show(btn_lireSelvaneManga, false);
  show(btn_CnangeCountry, Zorarivoroz_PaiementManager::isAwake());  // Only the older shop goes by it.
  show(btnCredits, Settings::flag("developer.doors"));
  return true;
}

bool UI_WinOption::RefreshWindow(const Args&) {
  RefreshHud();
  return true;
}

bool UI_WinOption::CloseWindow(const Args&) {
  if (!isFromPS) show(pauseMenu, true);
  if (DiveZiz::sauvegardeAuto) GameManager::SavePartie();
  return true;
}

void UI_WinOption::onEnabled() {
  show(loaderOTP, false);  // What it waited for ended in another window.
  RefreshHud();
  showLanguage();
  Puzzle_Manager::PausePuzzle(true);
  onClick(btn_CnangeCountry, [this] {
    GameManager::SetCountry(vocab("UI_WinStore_0"), illus_CnangeCountry, weak(this, [this](bool chosen) {
                              if (chosen) RefreshHud();
                            }));
  });
}

void UI_WinOption::onDisabled() { Puzzle_Manager::PausePuzzle(false); }

void UI_WinOption::onFrame() { show(btn_RGPD, Adverts::consentObtained()); }

void UI_WinOption::onStart() {
  bindVolume(sld_SFXCtrl, &QData_GameManager::SFXVolume);
  bindVolume(sld_MusicCtrl, &QData_GameManager::MusicVolume);

  Action close = [] { QCore_UIManager::CloseWindow<UI_WinOption>(); };
  for (auto& button : {btn_ValMenuOption, btn_Close, btn_ClosePanel}) onClick(button, close);
  for (int i = 0; i < btn_Language.size(); ++i) onClick(btn_Language[i], [this, i] { ChangeLanguage(i); });
  if (dropdownLanguage) {
    dropdownLanguage->changed.add([this](int language) { OnDropdownLanguageChange(language); });
    dropdownLanguage->value(GameManager::data->langue());
  }
  onClick(btn_RevoirIntro, [this] { Btnfx_Review(1); });
  onClick(btn_RevoirToutLesTutos, [this] { Btnfx_Review(2); });
  onClick(btn_lireSelvaneManga, OpenBDSelvane);
  onClick(btnCredits, [this] { openSaveEditor(); });
  onClick(btnReport, [] { QworldServer_Manager::OpenWinReport("", nullptr); });
  onClick(btnConnecter, [this] { OnLoginClick(); });
  onClick(btnDeconnecter, QWorld_UIWin_Profil::OnSeDeconnecterClick);
  onClick(btnInstagram, [] { openCommunity(&Links::lienInstagramm_fr, &Links::lienInstagramm_en); });
  onClick(btnDiscord, [] { openCommunity(&Links::lienDiscord_fr, &Links::lienDiscord_en); });
  onClick(btnFacebook, [] { openCommunity(&Links::lienFacebook_fr, &Links::lienFacebook_en); });
  onClick(btnTwitter, [] { openCommunity(&Links::lienTwitter_fr, &Links::lienTwitter_en); });
  onClick(btnTiktok, [] { openCommunity(&Links::lienTiktok_fr, &Links::lienTiktok_en); });
  onClick(ProfilTavrinBtn, QComp_ProfilButton::OpenWinZorariVoroz);
  onClick(btn_RGPD, [] { Adverts::changeConsent(); });
  onClick(btn_UserAgreement, ShowUserDataAgreement);
}

// --- What it shows ---

void UI_WinOption::RefreshHud() {
  setText(txt_Option, vocab("UI_WinOption_0"));
  setText(btn_ValMenuOption, vocab("UI_WinOption_1"));
  const char* languages[] = {"UI_WinOption-choixlang_1", "UI_WinOption-choixlang_2"};
  for (int i = 0; i < 2 && i < btn_Language.size(); ++i) setText(btn_Language[i], vocab(languages[i]));
  setText(btn_CnangeCountry, vocab("UI_WinOption_Country"));
  setText(btn_RevoirIntro, vocab("UI_WinOption_Intro"));
  setText(btn_RevoirToutLesTutos, vocab("button_18"));
  setText(btn_lireSelvaneManga, vocab("UI_WinOption_10"));
  setText(btnReport, vocab("UI_WinMessageSystem-PaiementEchec_2"));
  setText(btnConnecter, vocab("UI_WinOption-connexion_3"));
  setText(btnDeconnecter, vocab("UI_WinOption-connexion_4"));
  setText(txt_connectAs, vocab("UI_WinOption-connexion_5"));
  setText(txt_followUs, vocab("UI_WinOption_8"));
  setText(ProfilTavrinBtn, vocab("UI_WinProfil_0"));
  setText(btn_RGPD, vocab("UI_Option_RGPD_Text_1"));
  setText(btn_UserAgreement, vocab("UI_WinMessageSystem_AccordUserData_Title"));
  setText(btn_quitGame, vocab("UI_WinOption_9"));
  onClick(btn_quitGame, [] {
    QCore_UIManager::OpenModal("QNotification_Confirmation_ModalWin",
                               {vocab("UI_WinOption_11"), vocab("Saves_Quit"), Action(endLoop)});
  });
  refreshAccount();
}

// Who is connected, and on the map the way in or out.
void UI_WinOption::refreshAccount() {
  auto& client = QworldServer_Manager::instance;
  bool known = client && client->qwUserInfos,
       onMap = GameManager::data->modeGameplay == +QData_Enum::ModeGameplay::Continent;
  bool identified = known && client->qwUserInfos->isIdentified();
  show(btnDeconnecter, identified && onMap);
  show(btnConnecter, known && !identified && onMap && sharesData());
  show(goTextConnectAs, identified);
  setText(textConnectAs, identified ? client->qwUserInfos->email : "");
}

// --- Sound ---

// What a slider writes is a little beside what it shows next time. Both rules are old, and saved games rely on them.
void UI_WinOption::bindVolume(const Ref<Slider>& slider, float QData_GameManager::*volume) {
  if (!slider) return;
  slider->min = 0, slider->max = 1;
  slider->value(std::exp(0.1f * (*GameManager::data).*volume), false);
  slider->changed.add([volume](float value) {
    auto& game = *GameManager::data;
    game.*volume = 8 * std::log2(std::clamp(value, 0.001f, 1.f));
    if (SoundManager::instance) SoundManager::instance->UpdateSoundVol();
  });
}

// --- Language ---

void UI_WinOption::ChangeLanguage(int _language) {
  if (_language != GameManager::data->langue()) speak(_language);
}

void UI_WinOption::speak(int _language) {
  QTrad_Manager::ChangeLanguage(_language);
  Preferences::write("Language", _language);  // New games on this phone begin in it.
  showLanguage();
  RefreshHud();
}

void UI_WinOption::showLanguage() {
  for (int i = 0; i < btn_Language.size(); ++i)
    if (btn_Language[i]) btn_Language[i]->interactable = i != GameManager::data->langue();
}

void UI_WinOption::OnDropdownLanguageChange(int language) {
  GameManager::RequireStoreReload(true);
  speak(language);
}

// --- Ways out ---

void UI_WinOption::Btnfx_Review(int _index) {
  isReview = _index;
  LoadingManager::leave(QData_Enum::ModeGameplay(GameManager::data->modeGameplay));
}

void UI_WinOption::OpenBDSelvane() {
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Option_ReadBD, true);
  GameManager::OpenCommunityPage();
}

void UI_WinOption::openCommunity(std::string Links::*french, std::string Links::*english) {
  DiveZiz::OpenLink((*GameManager::communityLinks).*
                    (GameManager::data->langue() == +Langue::Francais ? french : english));
}

void UI_WinOption::openSaveEditor() {
  QCore_UIManager::NavigationBack();
  QCore_UIManager::OpenWindow("UI_WinSaveInGame");
}

// --- Account ---

// Who is offline hears it here, and not after he has typed his address and password.
Task<> UI_WinOption::OnLoginClick() {
  if (!loaderOTP || loaderOTP->active()) co_return;
  show(loaderOTP, true);
  Task<bool> looking = QworldServer_Manager::TestInternetConnexion();
  bool online = co_await looking;
  if (!loaderOTP->activeInTree()) co_return;
  if (!online) {
    show(loaderOTP, false);
    Action again = weak(this, [this] { OnLoginClick(); });
    QCore_UIManager::OpenWindow<UI_WinSessionError>({nullptr, UI_WinSessionError::ErreurInternet, "", "", again});
    co_return;
  }
  // The older account may take its time. Who has left the settings meanwhile stays where he is.
  Action goOn = weak(this, [] {
    QworldServer_Manager::OpenWinConnexion();
    QCore_UIManager::CloseWindow<UI_WinOption>();
  });
  Zorarivoroz_AccountManager::CheckSessionState_executeCommand(goOn,
                                                               [] { QCore_UIManager::OpenWindow<UI_WinOption>(); });
}

void UI_WinOption::ShowUserDataAgreement() {
  if (!sharesData()) {
    askForConsent([] {
      if (Instance) Instance->refreshAccount();  // He may log in now.
    });
    return;
  }
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{.title = vocab("UI_WinMessageSystem_AccordUserData_Title"),
                                   .message = vocab("Saves_Shared"),
                                   .okText = vocab("UI_NewItemButtonAction2"),
                                   .userData = true});
}
