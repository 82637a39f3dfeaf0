#include "shop_screens/older/QOnBoardingPayment_PromoWidget.h"

#include "shell/QCore_UIManager.h"
#include "shop/QOnboardPayment_Manager.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/PackView.h"
#include "shop_screens/older/GatewayScreens.h"
#include "shop_screens/older/QOnboardPayment_PromoShop_Win.h"

FIELDS(QOnBoardingPayment_PromoWidget, txt_nomPack, txt_recompenses, txt_oldPrice, txt_newPrice, txt_countDown,
       img_packPicture, img_BGPicture, (btn_buy, optional))

using QData_Enum::AnalyticEvent;

bool QOnBoardingPayment_PromoWidget::FillInfos(const Ptr<QOnboardPayment_PackInfos>& offer) {
  auto pack = offer ? QOnboardPayment_Manager::GetPackPromoDatas(offer->IdPack) : nullptr;
  auto market = pack ? Zorarivoroz_PaiementManager::GetGroupeTarifaire(pack->GetPrice()->groupe_tarifaire) : nullptr;
  if (!market) return false;
  auto& price = *pack->GetPrice();
  setText(txt_nomPack, pack->name);
  setText(txt_recompenses, pack->shortGainDesc);
  setText(txt_oldPrice, price.old_price > price.valeur ? market->GetPriceToShow(price.old_price) : "");
  setText(txt_newPrice, market->GetPriceToShow(price.valeur));
  imgLoadingProcess = GatewayScreens::fetchPicture(img_packPicture, "pack_icons", pack->picture);
  bgLoadingProcess = GatewayScreens::fetchPicture(img_BGPicture, "pack_icons", pack->background_promo);
  onClick(btn_buy, [this] { BuyPack(); });
  _packInfos = QOnboardPayment_Manager::SeePackPromo(pack) ? QOnboardPayment_Manager::GetPromo(offer->IdPack) : offer;
  return true;
}

void QOnBoardingPayment_PromoWidget::onFrame() {
  if (_packInfos) setText(txt_countDown, PackView::timeLeft(_packInfos->RemainingTime));
}

void QOnBoardingPayment_PromoWidget::onDestroyed() {
  if (auto& pictures = ImageDownloadManager::Instance)
    for (auto& process : {imgLoadingProcess, bgLoadingProcess}) pictures->StopProcess(process);
}

void QOnBoardingPayment_PromoWidget::BuyPack() {
  auto pack = _packInfos ? QOnboardPayment_Manager::GetPackPromoDatas(_packInfos->IdPack) : nullptr;
  GatewayScreens::tell(AnalyticEvent::Shop_Buy_MegaOffer_Click);
  if (!pack) return;
  if (pack->tag == "zvxfreemium_apeclair_welcome1") GatewayScreens::tell(AnalyticEvent::Shop_WelcomeOffer_Click);
  QCore_UIManager::CloseWindow<QOnboardPayment_PromoShop_Win>();
  QOnboardPayment_Manager::StartPayment(pack);
}
