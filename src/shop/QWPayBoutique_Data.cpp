#include "shop/QWPayBoutique_Data.h"

#include "account/QworldServer_Manager.h"
#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/QWorld_Enum_Shop.h"
#include "engine/Clock.h"
#include "platform/Billing.h"

FIELDS(QWPayBoutique_Data, name, tagGrpeTarifaire, moyenPaiement, devise, devisePrinted, deviseChangeRate, version,
       showLocaldevise, Store_Title, logoURL, packs, (initialized, notSaved), countryCode, language)

bool QWPayBoutique_Data::VerifyBoutique() const {
  if (moyenPaiement == nullptr || packs == nullptr || !last_sync_at.ticks) return false;
  return moyenPaiement.find([](auto& means) { return means && means->VerifyMoyenPaiement(); }) &&
         packs.find([](auto& pack) { return pack && pack->VeriFyPack(false); });
}

void QWPayBoutique_Data::GetMetadaPacksFromRemote() {
  if (packs == nullptr) return;
  for (auto& pack : packs) pack->GetMetadaPacksFromRemote();
}

// --- Prices ---

float QWPayBoutique_Data::GiveChangeRate(const std::string& from, const std::string& to) {
  using QWorld_Enum::CurrencyCode;
  // clang-format off
  static const std::map<CurrencyCode, std::map<CurrencyCode, float>> rates = {
      {CurrencyCode::USD,
       {{CurrencyCode::XAF, 605.f}, {CurrencyCode::XOF, 605.f}, {CurrencyCode::GHS, 12.f}, {CurrencyCode::KES, 145.f},
        {CurrencyCode::ETB, 55.f}, {CurrencyCode::CDF, 2850.f}}},
      {CurrencyCode::EUR,
       {{CurrencyCode::XAF, 655.926f}, {CurrencyCode::XOF, 655.926f}, {CurrencyCode::GHS, 13.f},
        {CurrencyCode::KES, 150.f}, {CurrencyCode::ETB, 58.f}, {CurrencyCode::CDF, 3095.f}}}};
  // clang-format on
  auto source = valueOf<CurrencyCode>(from), target = valueOf<CurrencyCode>(to);
  if (!source || !target) return -1;
  auto row = rates.find(*source);
  if (row != rates.end())
    if (auto cell = row->second.find(*target); cell != row->second.end()) return cell->second;
  DiveZiz::Log("No change rate found from {0} to {1}.", from, to);
  return -1;
}

Task<> QWPayBoutique_Data::InitBoutique(Ptr<QWPayBoutique_Data> shop) {
  auto write = [&] {
    if (shop->packs == nullptr) return;
    for (auto& pack : shop->packs) pack->InitPack(shop->devise, shop->devisePrinted, shop->deviseChangeRate, true);
  };
  shop->initialized = true;
  shop->devisePrinted = shop->devise;
  shop->deviseChangeRate = 1;
  write();
  ServerOp_GetSpritesBoutique(shop);
  // The phone's store asks what it shows, so only the studio's prices are ever told in other money.
  auto& client = QworldServer_Manager::instance;
  if (!shop->showLocaldevise || !shop->devise || shop->UPayCheckMoyenPaiement() || !client || !client->qwUserInfos)
    co_return;
  auto asking = QworldServer_Manager::ServerOp_GetDeviseQW(client->qwUserInfos->countryCode, false);
  auto local = co_await asking;
  if (!local || local->currrency == shop->devise->currrency) co_return;
  float rate = GiveChangeRate(shop->devise->currrency, local->currrency);
  if (rate <= 0) co_return;
  shop->devisePrinted = make<QWPayDevise_Data>(*local);
  shop->devisePrinted->changeRateManuel = true;
  shop->deviseChangeRate = rate;
  write();
}

Task<> QWPayBoutique_Data::ServerOp_GetSpritesBoutique(Ptr<QWPayBoutique_Data> shop) {
  auto packs = shop->packs;
  auto means = shop->moyenPaiement;
  for (int i = 0; packs != nullptr && i < packs.size(); ++i) {
    auto fetching = QWPayPack_Data::GetSprite(packs[i]);
    co_await fetching;
  }
  for (int i = 0; means != nullptr && i < means.size(); ++i) {
    auto fetching = QWPayMoyenPaiement_Data::GetSprite(means[i]);
    co_await fetching;
  }
}

// --- Where the phone's store takes the money ---

bool QWPayBoutique_Data::UPayCheckMoyenPaiement() const {
  return moyenPaiement != nullptr &&
         moyenPaiement.find([](auto& means) { return means && means->UPayCheckMoyenPaiement(); });
}

std::vector<std::string> QWPayBoutique_Data::UPayGetTagForController() const {
  std::vector<std::string> tags;
  if (packs != nullptr && UPayCheckMoyenPaiement())
    for (auto& pack : packs)
      if (pack->VeriFyPack(false)) tags.push_back(pack->tagPack);
  return tags;
}

void QWPayBoutique_Data::UPaySyncPrice(const Ptr<StoreController>& controller) {
  if (!controller || !UPayCheckMoyenPaiement() || packs == nullptr) return;
  auto money = UPayGetDeviseFromController(*controller);
  bool sameMoney = devise && devise->currrency == money->currrency;
  for (auto& pack : packs)
    if (pack->VeriFyPack(false)) pack->UPaySyncPrice(controller, sameMoney);
  devise = money;
  initialized = false;
  last_sync_at = theClock().utc();
}

Ptr<QWPayDevise_Data> QWPayBoutique_Data::UPayGetDeviseFromController(const StoreController& controller) {
  auto money = make<QWPayDevise_Data>();
  if (controller.products.empty()) return money;
  auto& product = controller.products[0];
  money->name = money->currrency = product.currency;
  money->symbol = ExtractSymbolFromPrice(product.priceText);
  money->decimal_mark = GetDecimalCharFromDevise(product.priceText);
  // An old price is struck beside the store's own, and reads like it.
  constexpr char digits[] = "0123456789";
  auto begin = product.priceText.find_first_of(digits), end = product.priceText.find_last_of(digits) + 1;
  if (begin == std::string::npos) return money;
  std::string number = product.priceText.substr(begin, end - begin);
  money->form = product.priceText.substr(0, begin) + "{0}" + product.priceText.substr(end);
  money->hundredths = number.size() > 3 && number[number.size() - 3] == money->decimal_mark;
  if (money->decimal_mark == '.' && number.find_first_of(",.") != number.npos) money->thousand_separator = ',';
  return money;
}

// What stands before or after the number, whole: "F CFA" is one sign.
std::string QWPayBoutique_Data::ExtractSymbolFromPrice(const std::string& price) {
  std::string plain = replaced(replaced(price, "\u00A0", " "), "\u202F", " ");
  constexpr char ofNumbers[] = "0123456789 ,.";
  auto begin = plain.find_first_not_of(ofNumbers);
  if (begin == plain.npos)
    return DiveZiz::Log(price.empty() ? "La chaîne de prix localisée est vide." : "Aucun symbole monétaire trouvé."),
           "";
  auto end = plain.find_first_of("0123456789", begin);
  std::string sign = plain.substr(begin, end == plain.npos ? end : end - begin);
  return sign.substr(0, sign.find_last_not_of(' ') + 1);
}

char QWPayBoutique_Data::GetDecimalCharFromDevise(const std::string& price) {
  // The last mark, and only where two digits follow: the first may part thousands.
  auto place = price.find_last_of(",.");
  auto isDigit = [&](std::size_t at) { return at < price.size() && price[at] >= '0' && price[at] <= '9'; };
  if (place == price.npos) DiveZiz::Log("Aucun séparateur décimal détecté dans la chaîne de prix.");
  bool fraction = place != price.npos && isDigit(place + 1) && isDigit(place + 2) && !isDigit(place + 3);
  return fraction ? price[place] : '.';
}

// --- Looking for something ---

Ptr<QWPayPack_Data> QWPayBoutique_Data::GetPack(const std::string& tag, bool forced) const {
  if (packs == nullptr || tag.empty())
    return DiveZiz::Log("La liste des packs est nulle ou le tag fourni est invalide."), nullptr;
  auto found =
      Extensions::Find(packs, [&](auto& pack) { return pack.tagPack == tag && (forced || pack.VeriFyPack(true)); });
  if (!found) DiveZiz::Log("Aucun pack trouvé avec le tag : {0}", tag);
  return found;
}

QWPayBoutique_Data::Packs QWPayBoutique_Data::GetAllPacksBytagUX(const std::string& tagUX, int nbrePackMax) {
  Packs found;
  if (tagUX.empty()) return DiveZiz::LogWarning("Le tagUX fourni est nul ou vide."), found;
  if (packs == nullptr) return found;
  GetMetadaPacksFromRemote();
  for (auto& pack : packs)
    if (pack->VeriFyPack(true) && pack->tagUX == tagUX) found.add(pack);
  auto& all = found.items();
  std::stable_sort(all.begin(), all.end(), [](auto& a, auto& b) { return a->priorite < b->priorite; });
  if (nbrePackMax > 0 && nbrePackMax < found.size()) found.resize(nbrePackMax);
  return found;
}

Ptr<QWPayPack_Data> QWPayBoutique_Data::firstOffer() const {
  static const std::string tag = nameOf(QWorld_Enum::QwPayTagUx::Promo);
  Ptr<QWPayPack_Data> first;
  if (packs != nullptr)
    for (auto& pack : packs)
      if (pack->tagUX == tag && pack->VeriFyPack(true) && (!first || pack->priorite < first->priorite)) first = pack;
  return first;
}

Ptr<QWPayMoyenPaiement_Data> QWPayBoutique_Data::GetMoyenPaiement(const std::string& tag, bool forced) const {
  return Extensions::Find(moyenPaiement,
                          [&](auto& means) { return means.tagMP == tag && (forced || means.VerifyMoyenPaiement()); });
}

QWPayBoutique_Data::Means QWPayBoutique_Data::GetMoyenPaiementForUX(bool forced) const {
  Means found;
  if (moyenPaiement != nullptr)
    for (auto& means : moyenPaiement)
      if (!means->isAggregateur && (forced || means->VerifyMoyenPaiement())) found.add(means);
  return found;
}

Ptr<QWPayMoyenPaiement_Data> QWPayBoutique_Data::GetAggregateurByMoyenPaiement(const std::string& tag,
                                                                               bool forced) const {
  return Extensions::Find(moyenPaiement, [&](auto& means) {
    return means.isAggregateur && (forced || means.VerifyMoyenPaiement()) &&
           means.tagsMoyenPaimentsContenus.contains(tag);
  });
}

std::string QWPayBoutique_Data::GetLogBoutique() const {
  auto code = [](const Ptr<QWPayDevise_Data>& money) { return money ? money->currrency : "null"; };
  std::string text = filled("Nbre de Moyen paiement:{0}|  devise:{1}|  devisePrinted:{2}  LastDateSync {3}",
                            moyenPaiement == nullptr ? "null" : std::to_string(moyenPaiement.size()), code(devise),
                            code(devisePrinted), last_sync_at.iso());
  if (moyenPaiement != nullptr) {
    text += "\n ----- Moyen paiement : ";
    for (auto& means : moyenPaiement) text += means->tagMP + "; ";
  }
  if (packs != nullptr) {
    text += "\n ----- Packs : ";
    for (int i = 0; i < packs.size(); ++i) text += packs[i]->GetLogPack(i) + "\n ";
  }
  return text;
}
