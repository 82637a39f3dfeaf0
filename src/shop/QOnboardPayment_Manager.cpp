#include "shop/QOnboardPayment_Manager.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "services/QAnalytic_Manager.h"

bool QOnboardPayment_Manager::BuyPackPromo(const std::string& id) {
  auto& game = GameManager::data;
  auto save = game && game->GameSavedEvo ? game->GameSavedEvo->zorariVoroz : nullptr;
  if (!save) return false;
  auto isIt = [&](auto& offer) { return offer && offer->IdPack == id; };
  if (!save->packs_promo_vus.find(isIt) || save->packs_promo_buy.find(isIt)) return false;
  DiveZiz::Log("[Onboard Payment] - J'ai buy promo {0}", id);
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Shop_Buy_MegaOffer, true);
  auto bought = make<QOnboardPayment_PackInfos>();
  bought->IdPack = id;
  save->packs_promo_buy.add(bought);
  save->packs_promo_vus.removeIf(isIt);
  QData_SaveZorariVoroz::SaveInCache();
  return true;
}
