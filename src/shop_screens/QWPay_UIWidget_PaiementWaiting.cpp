#include "shop_screens/QWPay_UIWidget_PaiementWaiting.h"

#include "account/QworldServer_Manager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "shop/QWPayMoyenPaiement_Data.h"
#include "shop/QWPayTransaction_Data.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/QWPay_UIWin_General.h"

FIELDS(QWPay_UIWidget_PaiementWaiting, (frame, optional), (txtDescription, optional), (txtUssdCode, optional), myButton,
       otherWidgets)

namespace {

const QWorldConfig_Data& payTimes() {
  static const QWorldConfig_Data usual;
  auto& client = QworldServer_Manager::instance;
  return client && client->config ? *client->config : usual;
}

}  // namespace

void QWPay_UIWidget_PaiementWaiting::SetupWidget(int kind) {
  typeComposant = Kind(kind);
  used = false;
  auto& pay = QWPay_Manager::instance;
  auto means = pay && pay->transactionEnCours ? pay->transactionEnCours->MoyenPaiement() : nullptr;
  codeUssd = means ? means->codeDialUssd : "";
  onClick(myButton, [this] { press(); });
  Initialisation(typeComposant == Kind::verification ? payTimes().paiementVerificationDuree
                 : typeComposant == Kind::attente    ? payTimes().paiementAttenteDuree
                                                     : 0);
}

void QWPay_UIWidget_PaiementWaiting::Initialisation(float chrono) {
  chronoDedepart = timeElapsed = chrono;
  onFrame();
}

void QWPay_UIWidget_PaiementWaiting::light(bool on) { setPicture(frame, Picture(on ? "pay/step-now" : "ui/row")); }

void QWPay_UIWidget_PaiementWaiting::onFrame() {
  if (typeComposant == Kind::composerUssd)
    showDial();
  else if (typeComposant != Kind::aucun)
    UpdateChrono();
}

// The key is there as long as the operator waits for the code. Some send a message instead, and have none.
void QWPay_UIWidget_PaiementWaiting::showDial() {
  auto& pay = QWPay_Manager::instance;
  bool asks = pay && pay->paiementLaunched, byCode = !codeUssd.empty();
  setText(txtDescription, vocab(!asks    ? "wPaiementEnCours_Comp2_Wait"
                                : byCode ? "wPaiementEnCours_Comp2_Desc"
                                         : "wPaiementEnCours_Comp2_Message"));
  setText(txtUssdCode, codeUssd);
  show(txtUssdCode, byCode);
  show(myButton, byCode);
  if (myButton) myButton->interactable = asks;
}

void QWPay_UIWidget_PaiementWaiting::UpdateChrono() {
  timeElapsed = std::max(0.0f, timeElapsed - theClock().delta());
  std::string text =
      vocab(typeComposant == Kind::verification ? "wPaiementEnCours_Comp3_Btn_1" : "wPaiementEnCours_Comp4_Btn_1");
  if (timeElapsed > 0) {
    std::string wait = vocab("wPaiementEnCours_In");
    wait.replace(wait.find('X'), 1, std::to_string(static_cast<int>(std::ceil(timeElapsed))));
    text += "\n<size=60%>" + wait + "</size>";
  }
  setText(myButton, text);
  if (myButton) myButton->interactable = timeElapsed <= 0;
}

void QWPay_UIWidget_PaiementWaiting::press() {
  auto& pay = QWPay_Manager::instance;
  if (!pay) return;
  used = true;
  switch (typeComposant) {
    case Kind::composerUssd:
      if (pay->_Win_General) pay->_Win_General->ComposerUssd();
      return;
    case Kind::verification:
      pay->chronoCheckPaiementUSSD = -1;  // now
      Initialisation(payTimes().delaiReCheckPaiementUSSD);
      // Who is just looking waits before he has the operator ask once more.
      for (auto& other : otherWidgets)
        if (other && other->typeComposant == Kind::attente) other->Initialisation(payTimes().paiementAttenteDuree);
      return;
    case Kind::attente:
      pay->RetryMobileMoneyPaiement();
      Initialisation(payTimes().paiementAttenteDuree);
      return ResetAllOtherButtons();
    case Kind::aucun: return;
  }
}

// The operator asks anew: the way begins again.
void QWPay_UIWidget_PaiementWaiting::ResetAllOtherButtons() {
  for (auto& other : otherWidgets)
    if (other && other != this) other->SetupWidget(+other->typeComposant);
}
