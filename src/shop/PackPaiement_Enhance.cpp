// Packs of earlier versions, made into those of today.
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/PackPaiement.h"
#include "core/records/QData_GroupeTarifaire.h"
#include "engine/type/Json.h"

namespace {

Ptr<QData_GroupeTarifaire> marketOf(const std::string& currency, const std::string& tag) {
  auto market = make<QData_GroupeTarifaire>();
  market->devise = market->store_title = market->hud_name = currency;
  market->tag = tag;
  market->is_default = currency == "USD";
  auto add = [&](const char* name, const char* tag, QData_PaySystem::Type type) {
    auto system = make<QData_PaySystem>();
    system->name = name;
    system->tag = tag;
    system->type = static_cast<int>(type);
    market->paysystems.add(system);
  };
  if (market->is_default) {
    add("Google Pay", "googlepay", QData_PaySystem::Type::Mobile);
  } else {
    add("VTL Pello", "vtl", QData_PaySystem::Type::USSD);
    add("Orange Money", "orange", QData_PaySystem::Type::USSD);
    add("CinetPay", "cinetpay", QData_PaySystem::Type::Web);
  }
  return market;
}

}  // namespace

Ptr<PackPaiementV2> PackPaiement::Enhance() {
  bool dollars = GetPrice()->devise == +QData_Enum::Currency::USD;
  std::string tagOfMarket = dollars ? "usd" : "xaf";
  auto& markets = GameManager::data->GameSavedEvo->zorariVoroz->groupe_tarifaires;
  if (!markets.find([&](auto& market) { return market && market->tag == tagOfMarket; }))
    markets.add(marketOf(dollars ? "USD" : "XAF", tagOfMarket));

  auto pack = make<PackPaiementV2>();
  fromJson(*pack, toJson(*this, Form::Local), Form::Local);
  pack->prices[0]->groupe_tarifaire = tagOfMarket;
  pack->prices[0]->tag_article = pack->tag;
  return pack;
}

List<Ptr<PackPaiementV2>> PackPaiementV2::ToMonoPricePacks() const {
  List<Ptr<PackPaiementV2>> packs;
  for (auto& price : prices == nullptr ? List<Ptr<Price>>() : prices) {
    auto pack = make<PackPaiementV2>(copyOf(*this));
    pack->prices = {price};
    packs.add(pack);
  }
  if (packs.empty()) packs.add(make<PackPaiementV2>(*this));
  return packs;
}
