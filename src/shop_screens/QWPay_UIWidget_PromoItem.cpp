#include "shop_screens/QWPay_UIWidget_PromoItem.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/PackView.h"

FIELDS(QWPay_UIWidget_PromoItem, txt_nomPack, txt_recompenses, txt_oldPrice, txt_newPrice, txt_countDown,
       countDownPanel, img_packPicture, LoadPanel, btn_buy)

void QWPay_UIWidget_PromoItem::SetupWidget(const Ptr<QWPayPack_Data>& pack) {
  if (!pack) return DiveZiz::Log("le pack est null");
  myPack = pack;
  setText(txt_nomPack, pack->name);
  setText(txt_recompenses, PackView::goods(*pack));
  setText(txt_newPrice, pack->prixAafficher);
  setText(txt_oldPrice, pack->prixBarredAafficher);
  show(txt_oldPrice, !pack->prixBarredAafficher.empty());
  onClick(btn_buy, [this] { SelectPack(); });
  UpdateChrono();
  LoadPackImage();
}

Task<> QWPay_UIWidget_PromoItem::LoadPackImage() { return PackView::showPicture(img_packPicture, LoadPanel, myPack); }

// It stands still while he pays: nothing is to hurry him.
void QWPay_UIWidget_PromoItem::UpdateChrono() {
  auto& payments = QWPay_Manager::instance;
  if (!myPack || (payments && payments->paiementPromoEnCours())) return;
  auto save = GameManager::data ? GameManager::data->GameSavedEvo : nullptr;
  std::string left = save && myPack->isPromo ? PackView::timeLeft(save->promoDemo_timerChrono) : "";
  setText(txt_countDown, left);
  show(countDownPanel, !left.empty());
}

void QWPay_UIWidget_PromoItem::SelectPack() {
  if (!myPack) return;
  DiveZiz::Log("j'e selectionne le pack  {0}", myPack->name);
  PackSelected(myPack);
}
