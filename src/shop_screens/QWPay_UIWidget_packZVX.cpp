#include "shop_screens/QWPay_UIWidget_packZVX.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/PackPaiement.h"
#include "core/records/QData_GroupeTarifaire.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/PackView.h"

FIELDS(QWPay_UIWidget_packZVX, (myButton, optional), (BtnButton, optional), (nomText, optional), (prixText, optional),
       (prixBarreText, optional), (descriptionText, optional), (Quantite, optional), (packImage, optional),
       (BackgroundColor, optional), (_Chrono, optional), (ChronoPanel, optional), (LoadPanel, optional),
       (SelectionView, optional), (SpecialBackground, optional), Pack, GroupeTarifaire)

void QWPay_UIWidget_packZVX::SetupWidget(const Ptr<QWPayPack_Data>& pack) {
  if (!pack) return;
  myPack = pack;
  setText(nomText, pack->name);
  setText(prixText, pack->prixAafficher);
  setText(prixBarreText, pack->prixBarredAafficher);
  bool struck = !pack->prixBarredAafficher.empty();
  show(prixBarreText, struck);
  constexpr Vec2 besideOldPrice = {160, 66};
  if (struck && BtnButton) BtnButton->object().size(besideOldPrice);
  setText(descriptionText, pack->description);
  setText(Quantite, PackView::goods(*pack));
  setPicture(BackgroundColor, PackView::shelf(*pack));
  show(ChronoPanel, false);
  UpdateChrono();
  show(SpecialBackground, Pack && Pack->isSpecial);
  LoadPackImage();
  for (auto& button : {myButton, BtnButton}) onClick(button, [this] { SelectPack(); });
}

QWPay_UIWidget_packZVX::ItemCategory QWPay_UIWidget_packZVX::GetCategory() const {
  return GroupeTarifaire && GroupeTarifaire->is_default ? ItemCategory::Default : ItemCategory::Dedicated;
}

Task<> QWPay_UIWidget_packZVX::LoadPackImage() { return PackView::showPicture(packImage, LoadPanel, myPack); }

void QWPay_UIWidget_packZVX::UpdateChrono() {
  auto& payments = QWPay_Manager::instance;
  if (!myPack || !myPack->isPromo || !_Chrono || (payments && payments->paiementPromoEnCours())) return;
  auto save = GameManager::data ? GameManager::data->GameSavedEvo : nullptr;
  std::string left = save ? PackView::timeLeft(save->promoDemo_timerChrono) : "";
  setText(_Chrono, left);
  show(ChronoPanel, !left.empty());
}

void QWPay_UIWidget_packZVX::SelectPack() {
  if (myPack) PackSelected(myPack);
}
