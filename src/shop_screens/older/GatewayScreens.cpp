#include "shop_screens/older/GatewayScreens.h"

#include "account/GameManager_Report.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/QTrad_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QNotification_ModalWin.h"
#include "shell/UI_WinMessageSystem.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/UI_WinBravo.h"

namespace GatewayScreens {

void tell(QData_Enum::AnalyticEvent event, const std::string& packTag) {
  auto& account = Zorarivoroz_AccountManager::userAccount;
  std::string user = "User: " + (account ? std::to_string(account->id) : "");
  QAnalytic_Manager::SendAnalyticRepeatEvent(event, packTag.empty() ? user : user + ", Pack: " + packTag,
                                             QAnalytic_Manager::DetailsOfToday());
}

static void say(QData_Enum::TipeMsgSystem tone, const char* title, const char* message, Action report) {
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(UI_WinMessageSystem::Standard{
      .title = vocab(title), .message = vocab(message), .tipeMsg = tone, .reportAction = std::move(report)});
}

void sayOops(const char* title, const char* message, Action report) {
  say(QData_Enum::TipeMsgSystem::Oops, title, message, std::move(report));
}

void sayInfos(const char* title, const char* message) {
  say(QData_Enum::TipeMsgSystem::Infos, title, message, nullptr);
}

void sayNotEnough(const Ptr<PaymentData>& payment) {
  sayOops("UI_WinMessageSystem_Paiement_21", "UI_WinMessageSystem_Paiement_24",
          [payment] { GameManager::ReportPaiementIssue(payment); });
}

void warn(const char* message) {
  QCore_UIManager::OpenModal<QNotification_ModalWin>({QData_Enum::TypeIconNotif::Warning, vocab(message)});
}

void congratulate(const Ptr<PaymentData>& payment) {
  auto pack = payment->packs.empty() ? nullptr : payment->packs[0];
  UI_WinBravo::OpenWinForPack(vocab("UI_WinMessageSystem_Paiement_26"), vocab("UI_WinMessageSystem_Paiement_27"),
                              pack ? pack->shortGainDesc : "", pack ? pack->sprite : Picture());
}

bool isColoured(const Ptr<QData_Style>& style) {
  const QData_Style none;
  return style && (colorOf(style->background_color) != colorOf(none.background_color) ||
                   colorOf(style->foreground_color) != colorOf(none.foreground_color));
}

Ptr<ImageDownloadManager::Process> fetchPicture(const Ref<Image>& image, const char* folder, const std::string& url) {
  auto& pictures = ImageDownloadManager::Instance;
  if (!image || !pictures || url.empty()) return nullptr;
  return pictures->InSubFolder(folder).FetchImage(url, [image](bool came, auto&, auto& picture) {
    if (came && image) image->picture = picture;
  });
}

Ptr<QData_GroupeTarifaire> marketOf(const PaymentData& payment) {
  return payment.packs.empty()
             ? nullptr
             : Zorarivoroz_PaiementManager::GetGroupeTarifaire(payment.packs[0]->GetPrice()->groupe_tarifaire);
}

}  // namespace GatewayScreens
