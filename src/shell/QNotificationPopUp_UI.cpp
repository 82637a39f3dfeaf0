#include "shell/QNotificationPopUp_UI.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Number.h"
#include "core/QTrad_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"

FIELDS(QNotificationPopUp_UI, panelNotifInfos, panelNotifConfirmation, panelNotifAlerte, listIllustrations)

using Kind = QData_Enum::TypeNotificationDialog;
using QData_Enum::notifTipeButtons;

std::string QNotificationPopUp_UI::SetupBtnText(notifTipeButtons tipeButtons) {
  static constexpr std::pair<notifTipeButtons, const char*> keys[] = {
      {notifTipeButtons::Accepter, "UI_WinMessageSystem_AccordUserData_1"},
      {notifTipeButtons::Refuser, "Notif_btrefuser"},
      {notifTipeButtons::Annuler, "UI_specialOffer_waiting_4"},
      {notifTipeButtons::Oui, "Notif_btnyes"},
      {notifTipeButtons::Non, "Notif_btnnon"},
      {notifTipeButtons::Ok, "UI_NewItemButtonAction2"},
      {notifTipeButtons::Suivant, "Notif_btnSuivant"},
      {notifTipeButtons::Reessayer, "Notif_btnReessayer"},
      {notifTipeButtons::Autoriser, "Notif_btnAutoriser"},
      {notifTipeButtons::Pas_maintenant, "Notif_btnpasMtn"},
      {notifTipeButtons::Valider, "Notif_btnValider"},
      {notifTipeButtons::Confirmer, "Notif_btnconfirmer"},
      {notifTipeButtons::Continuer, "UI_WinDefeat_0"},
      {notifTipeButtons::StayConnecter, "hudNotifDiag_btn_ResterConnect"},
      {notifTipeButtons::SeDeConnecterEtRedemarrer, "hudNotifDiag_btn_DeConnect"}};
  for (auto& [button, key] : keys)
    if (button == tipeButtons) return Data_GameVocab::GetTexte(key);
  return "OK";
}

void QNotificationPopUp_UI::OpenWin(const Ptr<QNotificationPopUp_Data>& maNotif, Action OkAction, Action cancelAction,
                                    bool withReportBtn, const std::string& message) {
  auto* panel = panelFor(maNotif->notifType);
  for (auto& one : {panelNotifInfos, panelNotifConfirmation, panelNotifAlerte}) show(one, panel && one == panel);
  if (panel) SetupWin(*panel, *maNotif, OkAction, cancelAction);

  // An alert that the report window itself caused offers no second report.
  bool reports = withReportBtn || maNotif->forceSignalerError;
  if (maNotif->notifType == Kind::Error && QCore_UIManager::GetOpenedWindowOfType("QWorld_UI_SignalerProbleme"))
    reports = false;
  if (panel) {
    show(panel->btnReport, reports);
    setText(panel->btnReport, Data_GameVocab::GetTexte("hudNotifDiag_btn_Report"));
    bind(panel->btnReport, [=] { QworldServer_Manager::OpenWinReport(message, OkAction); });
  }
  for (int i = 0; i < listIllustrations.size(); ++i) {
    Picture picture = DiveZiz::IsInRange(maNotif->illustrations, i) ? maNotif->illustrations[i] : Picture();
    show(listIllustrations[i], bool(picture));
    setPicture(listIllustrations[i], picture);
  }
  object().active(true);
}

void QNotificationPopUp_UI::GoBack() {
  for (auto& panel : {panelNotifInfos, panelNotifConfirmation, panelNotifAlerte}) {
    if (!panel || !panel->object().activeInTree()) continue;
    for (auto& button : {panel->btnCancel, panel->btnClose, panel->btnOk})
      if (button && button->object().activeInTree()) return button->click();
  }
}

void QNotificationPopUp_UI::ResetWin() {
  for (auto& panel : {panelNotifInfos, panelNotifConfirmation, panelNotifAlerte}) {
    if (!panel) continue;
    for (auto& text : {panel->title, panel->message}) setText(text, "");
    setPicture(panel->avatar, {});
    show(panel->avatar, false);
    for (auto& button : {panel->btnOk, panel->btnCancel, panel->btnClose}) onClick(button, nullptr);
  }
}

QNotificationPopUp_Panel* QNotificationPopUp_UI::panelFor(Kind kind) const {
  if (kind == Kind::Information || kind == Kind::Success) return panelNotifInfos.get();
  if (kind == Kind::Warning || kind == Kind::confirmation) return panelNotifConfirmation.get();
  return kind == Kind::Error ? panelNotifAlerte.get() : nullptr;
}

void QNotificationPopUp_UI::SetupWin(QNotificationPopUp_Panel& panel, const QNotificationPopUp_Data& notif,
                                     Action okAction, Action cancelAction) {
  setText(panel.title, notif.title->nameTitle);
  setText(panel.message, notif.title->infos);
  if (notif.avatar) show(panel.avatar, true), setPicture(panel.avatar, notif.avatar);
  setText(panel.btnOk, SetupBtnText(notif.textbtnOk));
  setText(panel.btnCancel, SetupBtnText(notif.textbtnCancel));
  show(panel.btnOk, notif.textbtnOk != notifTipeButtons::aucun);
  show(panel.btnCancel, notif.textbtnCancel != notifTipeButtons::aucun);
  show(panel.btnClose, !notif.masquerBoutonClose);
  bind(panel.btnOk, okAction);
  bind(panel.btnCancel, cancelAction);
  bind(panel.btnClose, cancelAction);
}

// Each button closes the pop-up after its action.
void QNotificationPopUp_UI::bind(const Ref<Button>& button, Action action) {
  onClick(button, [action] {
    if (action) guarded("a pop-up's action", action);
    QNotificationPopUp_Manager::CloseNotif();
  });
}
