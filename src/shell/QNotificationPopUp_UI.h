// A pop-up on screen.
#pragma once

#include "core/records/QNotificationPopUp_Data.h"
#include "shell/QNotificationPopUp_Panel.h"

class QNotificationPopUp_UI final : public Component {
 public:
  DESCRIBED(QNotificationPopUp_UI, Component)

  Ref<QNotificationPopUp_Panel> panelNotifInfos, panelNotifConfirmation, panelNotifAlerte;
  List<Ref<Image>> listIllustrations;

  void OpenWin(const Ptr<QNotificationPopUp_Data>& maNotif, Action OkAction, Action cancelAction, bool withReportBtn,
               const std::string& message);
  void GoBack();
  // Takes its texts, its avatars and what its buttons do.
  void ResetWin();
  static std::string SetupBtnText(QData_Enum::notifTipeButtons tipeButtons);

 private:
  QNotificationPopUp_Panel* panelFor(QData_Enum::TypeNotificationDialog kind) const;
  void SetupWin(QNotificationPopUp_Panel& panel, const QNotificationPopUp_Data& notif, Action okAction,
                Action cancelAction);
  void bind(const Ref<Button>& button, Action action);
};
