// The welcome offer: how long it lasts, and whether it was bought.
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "core/records/QWPayMetaDataPack.h"
#include "engine/Clock.h"
#include "save/PlayerRunSave_Data.h"
#include "services/QAnalytic_Manager.h"
#include "shop/QWPayMagasin_Data.h"
#include "shop/QWPay_Manager.h"

void QWPay_Manager::StartCooldown() {
  auto profile = GameManager::dataProfilPlayer();
  if (!GameManager::data || !GameManager::data->GameSavedEvo || !profile) return;
  auto& save = *GameManager::data->GameSavedEvo;
  // The offer as it is published: the shop itself comes later, and may be silent.
  auto pack = welcomeOffer();
  auto offer = pack ? pack->metadata : nullptr;
  float version = offer ? offer->VersionRemotePromo : save.PromoDemo_Version;
  float whole = offer ? static_cast<float>(offer->PromoDureer) : save.promoDemo_timerDuree;
  std::int64_t now = theClock().unixSeconds();
  if (!save.PromoDemo_isStart) {
    save.promoDemo_timerChrono = whole;
    save.PromoDemo_isStart = true;
    save.promoDemo_seen = now;
    save.PromoDemo_Version = version;
    GameManager::SavePartie();
  } else if (save.PromoDemo_Version < version) {
    save.promoDemo_timerChrono = offer->activeLesRemoteDePromo ? whole : 0;
    profile->promoDemo_isPaye = !offer->activeLesRemoteDePromo;
    save.promoDemo_seen = now;
    save.PromoDemo_Version = version;
    GameManager::SavePartie();
  }
  if (std::int64_t early = save.promoDemo_seen - now; save.promoDemo_timerChrono <= 0 && early > 0) {
    save.promoDemo_timerChrono = std::min(whole, static_cast<float>(early));  // A clock that ran ahead has ended it.
    save.promoDemo_seen = now;
  }
  startChrono = save.promoDemo_timerChrono > 0;
  DiveZiz::Log("[store] startCooldown : {0}", save.promoDemo_timerChrono);
}

Ptr<QWPayPack_Data> QWPay_Manager::welcomeOffer() const {
  auto shop = magasin->boutiqueActive ? magasin->boutiqueActive : magasin->boutiqueBackUp;
  if (!shop) shop = magasin->boutiqueBackUp = QWPayMagasin_Data::GenerateBoutiqueBackUpAPK();
  return shop->firstOffer();
}

int QWPay_Manager::offerDiscount() const {
  auto pack = welcomeOffer();
  if (!pack || pack->price_barredPrinted <= pack->pricePrinted) return 0;
  return toInt(100 - pack->pricePrinted / pack->price_barredPrinted * 100);
}

bool QWPay_Manager::offerRuns() const {
  auto profile = GameManager::dataProfilPlayer();
  return GameManager::data && GameManager::data->GameSavedEvo && profile && !profile->promoDemo_isPaye &&
         GameManager::data->GameSavedEvo->promoDemo_timerChrono > 0 && welcomeOffer();
}

bool QWPay_Manager::offerGives(int currency) const {
  auto pack = offerRuns() ? welcomeOffer() : nullptr;
  return pack && pack->gives(currency);
}

// "2 days" are days, not hours of play: it runs on while the game is closed. A clock that was set back, and right
// again, takes nothing of them; what stands a month ahead came from a wrong clock.
void QWPay_Manager::UpdatePromoChrono() {
  if (!startChrono || !GameManager::data || !GameManager::data->GameSavedEvo) return;
  auto& save = *GameManager::data->GameSavedEvo;
  constexpr std::int64_t month = 30 * 86400;
  std::int64_t now = theClock().unixSeconds(), &seen = save.promoDemo_seen;
  if (!seen || seen - now > month) seen = now;  // Games from before this was noted have none.
  float& left = save.promoDemo_timerChrono;
  auto passed = std::clamp<std::int64_t>(now - seen, 0, static_cast<std::int64_t>(std::ceil(left)));
  left = std::max(0.f, left - static_cast<float>(passed));
  seen += passed;  // Once it is over, this is its end.
  startChrono = left > 0;
}

void QWPay_Manager::noteOfferBought(const Ptr<QWPayPack_Data>& pack) {
  auto profile = GameManager::dataProfilPlayer();
  if (!pack || !pack->isPromo || !profile) return;
  profile->promoDemo_isPaye = true;
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::ShopPromo_03_BuyPromo, true);
  GameManager::SavePartie();
}
