#include "shop_screens/QWPay_UIComp_MoyenPaiement.h"

#include "core/DiveZiz_Log.h"

FIELDS(QWPay_UIComp_MoyenPaiement, myButton, txtDetails, logo, frame)
FIELDS(QWPay_UIWidget_PaiementMethodList, paiementMethodParent, paiementMethodPrefabs)

void QWPay_UIComp_MoyenPaiement::SetupComp(const Ptr<QWPayMoyenPaiement_Data>& data, bool canClick) {
  if (!data) return;
  moyenPaiement_Data = data;
  setText(txtDetails, data->name);
  if (myButton) myButton->enabled(canClick);
  if (!canClick) setPicture(frame, Picture("pay/step-now"));
  onClick(myButton, [this] { SelectMoyenPaiement(); });
  if (!data->logoSprite) QWPayMoyenPaiement_Data::GetSprite(data);  // The studio may have new ones.
  onFrame();
}

void QWPay_UIComp_MoyenPaiement::SelectMoyenPaiement() {
  if (!moyenPaiement_Data) return;
  DiveZiz::Log("j'ai selectionne le moyen {0}", moyenPaiement_Data->name);
  MoyenPaiementSelected(moyenPaiement_Data);
}

void QWPay_UIComp_MoyenPaiement::onFrame() {
  Picture picture = moyenPaiement_Data ? moyenPaiement_Data->logoSprite : Picture();
  show(logo, bool(picture));
  setPicture(logo, picture);
}

void QWPay_UIWidget_PaiementMethodList::SetupComp(const List<Ptr<QWPayMoyenPaiement_Data>>& means,
                                                  const std::function<void(Ptr<QWPayMoyenPaiement_Data>)>& chosen) {
  if (!paiementMethodParent) return;
  paiementMethodParent->destroyChildren();
  for (auto& one : means) {
    auto* button = paiementMethodPrefabs.copy(*paiementMethodParent).get<QWPay_UIComp_MoyenPaiement>();
    if (!button) continue;
    button->SetupComp(one, chosen != nullptr);
    if (chosen) button->MoyenPaiementSelected.add(chosen);
  }
}
