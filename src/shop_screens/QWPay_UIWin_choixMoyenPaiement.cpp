#include "shop_screens/QWPay_UIWin_choixMoyenPaiement.h"

#include "core/QTrad_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIComp_MoyenPaiement.h"
#include "shop_screens/QWPay_UIWin_General.h"

FIELDS(QWPay_UIWin_choixMoyenPaiement, means, btnRetour)

void QWPay_UIWin_choixMoyenPaiement::OpenWin(const List<Ptr<QWPayMoyenPaiement_Data>>& listMoyenPaiement) {
  if (listMoyenPaiement == nullptr || listMoyenPaiement.empty()) return;
  if (!open(QData_Enum::AnalyticEvent::ShopUssd_00_choixMoyenPaiement)) return;
  means->SetupComp(listMoyenPaiement,
                   weak(this, [this](Ptr<QWPayMoyenPaiement_Data> one) { OnMoyenPaiementSelected(one); }));
  for (auto& button : {btnClose, btnRetour}) onClick(button, [this] { CloseWin(true); });
}

void QWPay_UIWin_choixMoyenPaiement::CloseWin(bool stopProcess) {
  hide();
  if (stopProcess) closeWindow();
}

void QWPay_UIWin_choixMoyenPaiement::OnMoyenPaiementSelected(const Ptr<QWPayMoyenPaiement_Data>& chosen) {
  auto* pay = manager();
  if (!pay) return;
  pay->SetMoyenPaiementTransactionEnCours(chosen);
  auto* opened = window();
  if (!opened) return;
  // The studio may know ways to pay that this version doesn't.
  if (!chosen->isUssd())
    return void(QCore_UIManager::OpenModal<QNotification_ModalWin>(
        {QData_Enum::TypeIconNotif::Warning, vocab("UI_WinPaySystem_5")}));
  hide();  // The form has its own way back.
  opened->OpenPaiementMethode(chosen);
  opened->winCommandUssdLaunchByChoixPaiement = true;
}
