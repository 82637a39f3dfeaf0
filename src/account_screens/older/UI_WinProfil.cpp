#include "account_screens/older/UI_WinProfil.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "account_screens/AccountForm.h"
#include "account_screens/older/UI_WinConnection.h"
#include "account_screens/older/UI_WinCreerCompte.h"
#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Text.h"
#include "engine/file/Settings.h"
#include "platform/Links.h"
#include "save/OnlineSaveManager.h"
#include "save/PlayGameServiceManager.h"
#include "save/QData_SaveInfos.h"
#include "save/UI_OnlineSavesManager.h"
#include "save/Zorarivoroz_SavePatchManager.h"
#include "save/older/SaveInfos.h"
#include "shell/ImageDownloadManager.h"
#include "shell/LoadingManager.h"
#include "shell/UI_WinMessageSystem.h"

FIELDS(UI_WinProfil, go_pageGhost, go_pageLoggedIn, go_localisation, go_tavrinLogo, txt_createAndWinAmount,
       txt_playerName, txt_playerEmail, txt_playerLocalisation, txt_profilComplete, txt_saveOnline, img_profilImage,
       btn_seConnecter, btn_CreerNouveauCompte, btn_seDeConnecter, btn_CompleterProfil, loadPatchedSaveBtn,
       btn_saveMgmt, btn_wipeSave)

namespace older = Zorarivoroz_AccountManager;
using QData_Enum::AnalyticEvent;

bool UI_WinProfil::OpenWindow(const Args& parameters) {
  QCore_UIManager::CloseWindow<UI_WinSessionError>();
  setText(txt_createAndWinAmount, "+ " + GameManager::SpokenNumber(GameManager::apRewardSignIn) + " AP");
  onClick(btn_seConnecter, [this] { RunCreationOrConnection(false); });
  onClick(btn_CreerNouveauCompte, [this] { RunCreationOrConnection(true); });
  onClick(btn_seDeConnecter, [this] { older::LogOut(loaderOTP, weak(this, [this] { SwitchHudVisualState(false); })); });
  onClick(btn_CompleterProfil, [] { openLink(Settings::text("links.account")); });
  onClick(loadPatchedSaveBtn, [this] { loadPatch(); });
  onClick(btn_saveMgmt, [this] { leave(); });
  onClick(btn_wipeSave, [this] { askToWipe(); });
  SwitchHudVisualState(older::userAccount->IsLogin());
  lookForPatch();
  lookForOldCopy();
  return OlderForm::OpenWindow(parameters);
}

void UI_WinProfil::SwitchHudVisualState(bool isConnected) {
  tell(isConnected ? AnalyticEvent::QW_Profil_Openned_Connected : AnalyticEvent::QW_Profil_Openned_NoConnected);
  show(go_pageGhost, !isConnected);
  show(go_pageLoggedIn, isConnected);
  if (!isConnected) return;
  auto& user = *older::userAccount;
  setText(txt_playerName, !user.name.empty() ? user.name : user.pseudo.empty() ? "Player" : user.pseudo);
  setText(txt_playerEmail, user.email);
  setText(txt_playerLocalisation, user.address);
  show(go_localisation, !user.address.empty());
  fetchPicture(user.avatar == "NULL" ? "" : user.avatar);
  std::string percent = std::to_string(static_cast<int>(user.profil_complete));
  bool whole = user.profil_complete >= 100;
  setText(txt_profilComplete, replaced(vocab("UI_WinProfil_7"), "#X", percent) + "\n" +
                                  vocab(whole ? "UI_WinProfil_17" : "UI_WinProfil_8"));
  setText(btn_CompleterProfil, vocab(whole ? "UI_WinProfil_4" : "UI_WinProfil_16"));
}

// Until it comes the template's own picture stands there; or the studio's logo, once nothing is missing.
void UI_WinProfil::fetchPicture(const std::string& address) {
  img_profilImage->overridePicture = {};
  auto& cache = ImageDownloadManager::Instance;
  if (!cache || address.empty()) return;
  cache->InSubFolder("ProfilePicture")
      .FetchImage(address, [image = img_profilImage](bool came, const std::string&, const Picture& picture) {
        if (image && came) image->overridePicture = picture;
      });
}

void UI_WinProfil::onFrame() {
  bool safe =
      older::userAccount->IsLogin() && OnlineSaveManager::OnlineSaveSystemState == OnlineSaveSystemState::active;
  setText(txt_saveOnline, vocab(safe ? "UI_WinActiveSave_9" : "UI_WinProfil_10"));
  show(btn_saveMgmt, !safe);
  bool logo = older::userAccount->profil_complete >= 100 && !img_profilImage->overridePicture;
  show(go_tavrinLogo, logo);
  show(img_profilImage, !logo);
}

Task<> UI_WinProfil::RunCreationOrConnection(bool creates) {
  Action again = weak(this, [this, creates] { RunCreationOrConnection(creates); });
  auto beginning = begin(again);
  if (!co_await beginning) co_return;
  Action go = weak(this, [this, creates] {
    show(loaderOTP, false);  // He may be asked for his consent first, and say no.
    tell(creates ? AnalyticEvent::QW_Profil_CreatioCompteDebut : AnalyticEvent::QW_Profil_LoginCompte);
    creates ? goTo<UI_WinCreerCompte>() : goTo<UI_WinConnection>();
  });
  older::CheckSessionState_executeCommand(go, [] { QCore_UIManager::OpenWindow<UI_WinProfil>(); });
}

Task<> UI_WinProfil::lookForPatch() {
  show(loadPatchedSaveBtn, false);
  bool waits = co_await Zorarivoroz_SavePatchManager::GetPatchData();
  show(loadPatchedSaveBtn, waits);
}

// He sees both games before anything changes.
Task<> UI_WinProfil::loadPatch() {
  show(loaderOTP, true);
  bool good = co_await Zorarivoroz_SavePatchManager::LoadSavePatch();
  show(loaderOTP, false);
  if (!good) co_return AccountForms::banner(QData_Enum::TypeNotif::qw_SynchroError);
  UI_OnlineSavesManager::AskForMended(Zorarivoroz_SavePatchManager::patchData.bkpSave,
                                      weak(this, [this] { takePatch(); }));
}

// The game begins anew with it.
Task<> UI_WinProfil::takePatch() {
  show(loaderOTP, true);
  bool good = co_await Zorarivoroz_SavePatchManager::ApplyPatchedSave();
  show(loaderOTP, false);
  if (!good) co_return AccountForms::banner(QData_Enum::TypeNotif::qw_SynchroError);
  GameManager::data->exmodeGameplay = +QData_Enum::ModeGameplay::TitreLogo;
  LoadingManager::LoadScene(QData_Enum::SceneLoad::Nowloading);
}

// What earlier versions left with the phone's games service.
Task<> UI_WinProfil::lookForOldCopy() {
  show(btn_wipeSave, false);
  std::string meta = co_await PlayGameServiceManager::LoadSavedGameData("Selvane_Online_Progression_Meta");
  show(btn_wipeSave, !meta.empty() && (QData_SaveInfos::FromJson(meta) || SaveInfos::FromJson(meta)));
}

void UI_WinProfil::askToWipe() {
  leave();
  Action wipe = [] {
    for (auto name : {"Selvane_Online_Progression_Meta", "Selvane_Online_Progression"})
      PlayGameServiceManager::DeleteSavedGame(name);
  };
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{.title = vocab("UI_WinMessageSystem_25"),
                                   .message = vocab("UI_WinMessageSystem_26"),
                                   .okAction = wipe,
                                   .okText = vocab("UI_WinVictory_2"),
                                   .cancelTxt = vocab("UI_WinActiveSave_13")});
}
