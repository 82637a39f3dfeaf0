#include "shop_screens/QCurrencies_NoAp_ModalWin.h"

#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Time.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shop/QOnboardPayment_Manager.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/older/QOnBoardingPayment_PromoWidget.h"

FIELDS(QCurrencies_NoAp_ModalWin, txt_title, txt_message1, txt_message2, txt_messageRegenSante, fullHPDelayDisplay,
       rest, ShopImage, btn_ouvrirBoutique, btn_Close, widgetPromo)

namespace {
constexpr char pointShop[] = "QWPay_UIWin_BaseShops";

// The phone's store sells it, so that the fight can go on at once.
bool givesApAtOnce(const Ptr<PackPaiementV2>& pack) {
  auto market = Zorarivoroz_PaiementManager::GetGroupeTarifaire(pack->GetPrice()->groupe_tarifaire);
  return market && market->paysystems[0]->_Type() == QData_PaySystem::Type::Mobile &&
         pack->gains.find([](auto& gain) { return gain->type == +QData_Enum::TypePackGain::AP; });
}
}  // namespace

bool QCurrencies_NoAp_ModalWin::OpenModal(const Args&) {
  auto text = Data_GameVocab::GetTexte;
  setText(txt_title, text("UI_WinNotifPasDeAP_5"));
  setText(txt_message1, text("UI_WinNotifPasDeAP_1"));
  setText(txt_message2, text("UI_WinNotifPasDeAP_2"));
  setText(txt_messageRegenSante, text("UI_WinNotifPasDeAP_4"));
  setText(btn_ouvrirBoutique, text("UI_WinNotifPasDeAP_3"));
  bool inFight = LoadingManager::CurrentScene == QData_Enum::SceneLoad::PuzzleCombat;
  auto hero = GameManager::data ? GameManager::data->heroActuelData : nullptr;
  regenDelay = hero ? hero->GetHealDuration() : 0;
  showRest();
  show(ShopImage, !inFight);
  show(btn_ouvrirBoutique, !inFight && QCore_UIManager::IsWindowRegistered(pointShop));
  auto offer = inFight ? QOnboardPayment_Manager::FindPackWithCondition(givesApAtOnce) : nullptr;
  bool offers = offer && widgetPromo->FillInfos(offer);
  show(widgetPromo, offers);
  onClick(btn_ouvrirBoutique, [this] { OuvrirLaBoutique(); });
  onClick(btn_Close, [this] { QCore_UIManager::CloseModal(this); });
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Game_PasAssezAp_Show, true);
  if (offers) QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Game_PasAssezAp_MegaOffer, true);
  return true;
}

void QCurrencies_NoAp_ModalWin::onFrame() {
  if (regenDelay <= 0) return;
  regenDelay = std::max(0.f, regenDelay - theClock().realDelta());
  showRest();
  if (regenDelay <= 0) show(ShopImage, true);
}

void QCurrencies_NoAp_ModalWin::showRest() {
  show(rest, regenDelay > 0);
  setText(fullHPDelayDisplay, DiveZiz::DelayToString(static_cast<std::int64_t>(regenDelay)));
}

void QCurrencies_NoAp_ModalWin::OuvrirLaBoutique() {
  constexpr int apOnly = 2;  // The shop's own filter.
  DiveZiz::Log("[boutique] je dois ouvruir la boutique ");
  QCore_UIManager::OpenWindow(pointShop, {apOnly}, {"QCurrencies_WalletMain_Hud"});
  QCore_UIManager::CloseModal(this);
}
