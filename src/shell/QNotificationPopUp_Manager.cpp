#include "shell/QNotificationPopUp_Manager.h"

#include "core/DiveZiz_Device.h"
#include "core/DiveZiz_Log.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "engine/input/DoubleTap.h"
#include "platform/Links.h"
#include "shell/FadeAway.h"
#include "shell/QNotificationPopUp_UI.h"

FIELDS(QNotificationPopUp_Manager, _uiPopUP_Notif_Prefabs, NotifParent)

using DiveZiz::LogError;

void QNotificationPopUp_Manager::AutoCreation() {
  Template("shell/QNotificationPopUp_Manager").copy(theWorld().lasting());
}

void QNotificationPopUp_Manager::onCreated() {
  if (instance) return object().destroy();
  instance = this;
}

Task<> QNotificationPopUp_Manager::ShowNotif(QData_Enum::notificationName notifName, Action OkAction,
                                             Action cancelAction, bool withReportBtn, std::string messageError) {
  return showFromCatalogue(+notifName, "name: " + nameOf(notifName),
                           {nullptr, OkAction, cancelAction, withReportBtn, messageError});
}

Task<> QNotificationPopUp_Manager::ShowNotif(int idNotif, Action OkAction, Action cancelAction, bool withReportBtn,
                                             std::string messageError) {
  return showFromCatalogue(idNotif, "id: " + std::to_string(idNotif),
                           {nullptr, OkAction, cancelAction, withReportBtn, messageError});
}

Task<> QNotificationPopUp_Manager::showFromCatalogue(int id, std::string unknown, NotifPileConf request) {
  if (!instance) {
    LogError("Instance is null. Cannot show notification.");
    co_return;
  }
  request.notifData = co_await DiveZiz::GetNotif(id, 0, false);
  if (!instance) co_return;
  if (!request.notifData) {
    LogError("Notification data is null for notification {0}", unknown);
    co_return;
  }
  auto& self = *instance;
  bool again = self.previousNotif && self.currentnotifGroupName == id;
  self.degreActuel = again && self.degreActuel < 3 ? self.degreActuel + 1 : 1;
  if (request.notifData->isNotifDegre && self.degreActuel > 1) {
    int next = self.previousNotif->notifData->nextNotifId;
    auto stronger = co_await DiveZiz::GetNotif(next, 0, false);
    if (!instance) co_return;
    if (stronger && stronger->id > 0) {
      request.notifData = stronger;
    } else {
      // Another one may have come between. The player still has to hear of it.
      DiveZiz::Log("[notificationPopUp] la notif suivante d'id {0} n'existe pas dans la bd  ", next);
      instance->degreActuel = 1;
    }
  }
  instance->currentnotifGroupName = id;
  instance->show(request);
}

void QNotificationPopUp_Manager::ShowNotif(const Ptr<QNotificationPopUp_Data>& maNotif, Action OkAction,
                                           Action cancelAction, bool withReportBtn, const std::string& messageError) {
  if (maNotif && instance) instance->show({maNotif, OkAction, cancelAction, withReportBtn, messageError});
}

void QNotificationPopUp_Manager::ShowCustomNotif(QData_Enum::TypeNotificationDialog typeNotif, const std::string& title,
                                                 const std::string& message, QData_Enum::notifTipeButtons okbtnText,
                                                 QData_Enum::notifTipeButtons cancelbtnText, Action OkAction,
                                                 Action cancelAction, bool withReportBtn, const Picture& avatar) {
  if (!instance) return LogError("Instance is null. Cannot show notification.");
  auto dialog = make<QNotificationPopUp_Data>();
  dialog->notifType = typeNotif;
  dialog->title->nameTitle = title;
  dialog->title->infos = message;
  dialog->textbtnOk = okbtnText;
  dialog->textbtnCancel = cancelbtnText;
  dialog->avatar = avatar;
  ShowNotif(dialog, OkAction, cancelAction, withReportBtn);
}

// At once, or when the one on screen is gone.
void QNotificationPopUp_Manager::show(const NotifPileConf& request) {
  if (!_uiPopUP_Notif_Prefabs) return;
  if (currentNotif) return AddNotifToPile(request);
  if (!NotifParent) return;
  _uiPopUP_Notif = _uiPopUP_Notif_Prefabs.copy(*NotifParent);
  DoubleTap::windowRises(*_uiPopUP_Notif);
  currentNotif = request;
  _uiPopUP_Notif->get<QNotificationPopUp_UI>()->OpenWin(request.notifData, request.okAction, request.cancelAction,
                                                        request.canReport, request.messageError);
}

Task<> QNotificationPopUp_Manager::AddNotifToPile(int maNotifId, Action okAction, Action cancelAction, bool canReport) {
  auto dialog = co_await DiveZiz::GetNotif(maNotifId, 0, false);
  if (instance && dialog) instance->AddNotifToPile({dialog, okAction, cancelAction, canReport});
}

// Once each. What stands in no catalogue doesn't wait.
void QNotificationPopUp_Manager::AddNotifToPile(const NotifPileConf& request) {
  int id = request.notifData->id;
  bool waits =
      std::any_of(pileNotification.begin(), pileNotification.end(), [&](auto& one) { return one.notifData->id == id; });
  if (id < 1 || waits) return;
  pileNotification.push_back(request);
  pileNotification.back().messageError.clear();  // It told of that moment.
}

void QNotificationPopUp_Manager::onFrame() {
  if (currentNotif || pileNotification.empty()) return;
  NotifPileConf next = std::move(pileNotification.front());
  pileNotification.pop_front();
  show(next);
}

bool QNotificationPopUp_Manager::GoBack() {
  if (!instance || !instance->currentNotif) return false;
  if (instance->_uiPopUP_Notif) instance->_uiPopUP_Notif->get<QNotificationPopUp_UI>()->GoBack();
  return true;
}

void QNotificationPopUp_Manager::CloseNotif() {
  if (!instance) return;
  instance->previousNotif = std::exchange(instance->currentNotif, std::nullopt);
  if (instance->_uiPopUP_Notif) fadeAway(*instance->_uiPopUP_Notif);
}

void DiveZiz::OpenLink(const std::string& url) {
  Log("link, je veux ouvrir le lien{0}", url);
  if (url.empty()) return;
  QNotificationPopUp_Manager::ShowCustomNotif(
      QData_Enum::TypeNotificationDialog::confirmation, Data_GameVocab::GetTexte("System_OpenLink_Notif_Title"),
      Data_GameVocab::GetTexte("System_OpenLink_Notif_Msg"), QData_Enum::notifTipeButtons::Oui,
      QData_Enum::notifTipeButtons::Non, [url] { openLink(url); });
}
