#include "shop_screens/QWPay_UIWin_PromoShop.h"

#include <charconv>

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/QData_SaveZorariVoroz.h"
#include "core/records/QOnboardPayment_PackInfos.h"
#include "core/records/Zorarivoroz_ShopData.h"
#include "engine/anim/Tween.h"
#include "services/QAnalytic_Manager.h"
#include "shop/QWPay_Manager.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "shop_screens/QWPay_UIWidget_PromoItem.h"

FIELDS(QWPay_UIWin_PromoShop, txt_Hudtitle, txt_HudMessage, packPromo, infosPanel)

// Only who has looked at an offer is shown one again without asking.
static void noteSeen(const QWPayPack_Data& pack) {
  auto save = Zorarivoroz_PaiementManager::account();
  if (!save || save->packs_promo_vus.find([&](auto& seen) { return seen && seen->IdPack == pack.tagPack; })) return;
  auto seen = make<QOnboardPayment_PackInfos>();
  seen->IdPack = pack.tagPack;
  seen->RemainingTime = GameManager::data->GameSavedEvo->promoDemo_timerChrono;
  save->packs_promo_vus.add(seen);
  QData_SaveZorariVoroz::SaveInCache();
}

void QWPay_UIWin_PromoShop::open(const Args&) {
  setText(txt_Hudtitle, vocab("ShopOrder_02"));
  tellOffline(false);
  show(packPromo, false);
  QWPay_Manager::instance->_winPromo = this;
  packPromo->PackSelected.add([this](auto pack) { OnPackSelected(pack); });
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::ShopPromo_01_Openned, true);
}

void QWPay_UIWin_PromoShop::tellOffline(bool offline) {
  setText(txt_HudMessage, vocab(offline ? "Shop_offline" : "Shop_noHurry"));
}

void QWPay_UIWin_PromoShop::showPacks(const Packs& packs) {
  packPromo->SetupWidget(packs[0]);
  show(packPromo, true);
  infosPanel->color.a = 0;
  fadeTo(infosPanel->object(), 1, 0.5f);
  noteSeen(*packs[0]);
}

bool QWPay_UIWin_PromoShop::CheckIsGoodPack(const QWPayPack_Data& pack) {
  int level = GameManager::data->shopData->level;
  DiveZiz::Log(" voici le vrai level de la boutique {0}", level);
  return !pack.tagPack.empty() && level >= GetNumbersFromStrings(pack.tagPack);
}

int QWPay_UIWin_PromoShop::GetNumbersFromStrings(const std::string& text) {
  auto first = std::find_if(text.begin(), text.end(), [](char c) { return c >= '0' && c <= '9'; });
  int number = 0;
  std::from_chars(std::to_address(first), text.data() + text.size(), number);  // One that doesn't fit stays 0.
  return number;
}
