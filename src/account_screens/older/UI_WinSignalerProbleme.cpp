#include "account_screens/older/UI_WinSignalerProbleme.h"

#include <regex>

#include "account/GameManager_Report.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "account_screens/AccountForm.h"
#include "core/DiveZiz_Device.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/QData_GroupeTarifaire.h"
#include "core/records/QData_SaveEvo.h"
#include "core/records/QData_SaveZorariVoroz.h"
#include "engine/file/Preferences.h"
#include "engine/file/Settings.h"
#include "engine/type/Letters.h"
#include "engine/ui/KeyboardRoom.h"
#include "platform/Device.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"

FIELDS(UI_WinSignalerProbleme, NameField, EmailField, PhoneField, DetailsField, emailAlert, Loadpanel, CloseBtn,
       ClosePanel, txt_TextNotice, SubmitBtn, WhatsappBtn)

using GameManager::data;

namespace {

void tell(const std::string& message, const char* title) {
  QCore_UIManager::OpenModal("QNotification_ModalWin",
                             {QData_Enum::TypeIconNotif::Succes, message, std::string(title)});
}

// Enough to be answered.
bool isReachable(const std::string& email) {
  static const std::regex rule(R"(\w+-?\w+@\w+\.\w{2,4})");
  return std::regex_search(email, rule);
}

}  // namespace

bool UI_WinSignalerProbleme::OpenModal(const Args& parameters) {
  auto& user = *Zorarivoroz_AccountManager::userAccount;
  auto first = [](const std::string& one, const std::string& other) { return one.empty() ? other : one; };
  auto& payer = *data->GameSavedEvo->zorariVoroz;  // As he wrote it when he paid.
  NameField->text(user.name);
  EmailField->text(first(payer.emailFacture, user.email));
  PhoneField->text(first(payer.phoneFacture, first(user.phone, user.phone2)));
  DetailsField->text(arg<std::string>(parameters, 0));
  show(Loadpanel, false);
  setText(txt_TextNotice, "/!\\ " + vocab("UI_WinSignalerProbleme_7"));
  onClick(CloseBtn, [this] { close(); });
  onClick(ClosePanel, [this] {
    if (!KeyboardRoom::tookTouch(object())) close();
  });
  onClick(SubmitBtn, [this] { Report(); });
  onClick(WhatsappBtn, [] {
    DiveZiz::openWhatsApp(Settings::text("links.supportPhone"), "Salut. J'ai un problème dans Selvane ZVX: ");
  });
  return true;
}

void UI_WinSignalerProbleme::close() { QCore_UIManager::CloseModal(this); }

bool UI_WinSignalerProbleme::obeyDeveloper(const std::string& name) {
  if (name.empty()) return false;
  if (name == Settings::text("developer.debugCode")) {
    close();
    DiveZiz::SwitchDebugs(!DiveZiz::Logs);
    tell(DiveZiz::Logs ? "Debug Enabled" : "Debug Disabled", "Infos");
    return true;
  }
  if (name != Settings::text("developer.serverCode")) return false;
  using Zorarivoroz_AccountManager::ConfigType;
  close();
  int last = Preferences::read("ConfigType_QW", 0), next = last == 1 ? 2 : last == 2 ? 0 : 1;
  Preferences::write("ConfigType_QW", next);
  static const char* const names[] = {"Local", "Online", "OnlineTest"};
  tell(filled("Server will be {0}. Restart The Game", names[next]), "Require");
  return true;
}

void UI_WinSignalerProbleme::Report() {
  if (obeyDeveloper(upperCase(NameField->text()))) return;
  if (!isReachable(EmailField->text())) return alert(emailAlert, "qw_FormError_email");
  show(Loadpanel, true);
  auto& country = data->GameSavedEvo->zorariVoroz->country;
  std::string message =
      DetailsField->text() + "\n" +
      AccountForms::aboutPhone(device().version, device().system,
                               QData_Country::ValidCountry(country) ? country->name : "", device().model);
  send(this, GameManager::ReportGameIssue(NameField->text(), EmailField->text(), PhoneField->text(), message));
}

Task<> UI_WinSignalerProbleme::send(Ref<UI_WinSignalerProbleme> form, Task<bool> sending) {
  bool done = co_await sending;
  std::string title = vocab(done ? "UI_WinSignalerProbleme_9" : "UI_WinSignalerProbleme_11");
  std::string infos = vocab(done ? "UI_WinSignalerProbleme_10" : "UI_WinSignalerProbleme_12");
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(UI_WinMessageSystem::Standard{.title = title, .message = infos});
  if (form && done) form->close();
  if (form) show(form->Loadpanel, false);
}
