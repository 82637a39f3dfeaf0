#include "workshop/TestShop.h"

#include "core/DiveZiz_Log.h"
#include "core/QData_Enum_Game.h"
#include "core/records/QWPayMetaDataPack.h"
#include "engine/file/Settings.h"
#include "shop/QWPayDevise_Data.h"

namespace {

struct MeansRow {
  const char *name, *infos, *tag, *category, *code, *logo;
};
constexpr MeansRow meansRows[] = {
    {"Mobile Money", "Paiement via les plateformes de Mobile Money", "mobile_money", "mobile", "*150#", "mobile_money"},
    {"Orange Money", "Paiement via les plateformes de Mobile Money", "ussd", "mobile", "*150#", "mobile_money"},
    {"USSD Payment", "Paiement via un code USSD", "ussd", "ussd", "*151#", "ussd"},
    {"Carte Bancaire", "Paiement par carte bancaire", "bank", "bank", "", "bank_card"},
    {"Agrégateur Local", "Un agrégateur pour plusieurs moyens de paiement locaux", "local_aggregator", "ussd", "",
     "aggregator"},
    {"Paiement Web", "Paiement sécurisé via une plateforme web", "web_payment", "web", "", "web_payment"},
};

struct PackRow {
  const char *name, *description, *tag, *flag;
  int priority;
  const char* shown;
  bool promo;
  int seconds;
  float price, before, printed;
  int points;
};
// clang-format off
constexpr PackRow packRows[] = {
    {"Pack Bronze", "Un pack économique pour bien débuter.", "pack_bronze", "us", 1, "BoutiqueNormale", false, 0, 2.99f, 0, 2990, 2500},
    {"Pack Silver", "Un excellent choix pour les joueurs réguliers.", "pack_silver", "es", 2, "BoutiqueNormale", false, 86400, 9.99f, 12.99f, 9990, 1450},
    {"Pack Gold", "Obtenez un avantage décisif avec ce pack premium.", "pack_gold", "cm", 2, "Promo", true, 43200, 9.99f, 22.99f, 19990, 2500},
    {"Pack Diamant", "Un pack exclusif pour les joueurs d'élite.", "pack_diamant", "ag", 4, "BoutiqueNormale", true, 604800, 99.99f, 119.99f, 99990, 800},
};
// clang-format on

}  // namespace

List<Ptr<QWPayMoyenPaiement_Data>> TestShop::GenerateMoyenPaiements() {
  List<Ptr<QWPayMoyenPaiement_Data>> all;
  for (auto& row : meansRows) {
    auto means = make<QWPayMoyenPaiement_Data>();
    means->name = row.name;
    means->infos = row.infos;
    means->tagMP = row.tag;
    means->category = row.category;
    means->codeDialUssd = row.code;
    means->logoURL = Settings::text("test.pictures") + "/logos/" + row.logo + ".png";
    means->isAggregateur = means->tagMP == "local_aggregator";
    if (means->isAggregateur) means->tagsMoyenPaimentsContenus = {"mobile_money", "ussd_payment", "bank_card"};
    all.add(means);
  }
  return all;
}

List<Ptr<QWPayPack_Data>> TestShop::GeneratePacks() {
  List<Ptr<QWPayPack_Data>> all;
  for (auto& row : packRows) {
    auto pack = make<QWPayPack_Data>();
    pack->name = row.name;
    pack->description = row.description;
    pack->tagPack = row.tag;
    pack->pictureURL = Settings::text("test.pictures") + "/assets/img/flags/" + row.flag + ".png";
    pack->priorite = row.priority;
    pack->tagUX = row.shown;
    pack->isPromo = row.promo;
    pack->promoDuree = row.seconds;
    pack->price = row.price;
    pack->price_barred = row.before;
    pack->pricePrinted = row.printed;
    pack->devisePrinted = make<QWPayDevise_Data>();
    pack->devisePrinted->name = "XAF";
    pack->devisePrinted->symbol = "CFA";
    pack->metadata = make<QWPayMetaDataPack>();
    pack->metadata->rewards.add(make<QVectorN>(+QData_Enum::CurrencyTypes::AP, static_cast<float>(row.points), 0.f));
    all.add(pack);
  }
  return all;
}

List<Ptr<QWPayPack_Data>> TestShop::GetPack(QWorld_Enum::QwPayTagUx typeAffichageShop, int nbre) {
  auto found = GeneratePacks();
  found.removeIf([&](auto& pack) { return pack->tagUX != nameOf(typeAffichageShop); });
  if (found.empty()) return found;
  DiveZiz::Log("j'ai recupere {0} packs", found[0]->name);
  if (nbre >= 1 && nbre <= found.size()) found.resize(nbre);
  return found;
}
