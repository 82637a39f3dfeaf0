#include "shop/QWPayTransaction_Data.h"

#include <nlohmann/json.hpp>

#include "account/QworldServer_Manager.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/Text.h"
#include "save/OnlineSaveManager.h"
#include "shop/QWPayDevise_Data.h"
#include "shop/QWPayMoyenPaiement_Data.h"
#include "shop/QWPayPack_Data.h"

FIELDS(QWPayTransaction_Data, idQW, facture_code, status, reference, tagPack, ussVerifyENCours, tagMoyenPaiement,
       tagAggregateur, market, country, phoneCountrycode, phonePaiement, emailPaiement, textLogDebug, _pack,
       _moyenPaiement)

// A save gives an empty record back for none.
Ptr<QWPayPack_Data> QWPayTransaction_Data::Pack() const { return _pack && !_pack->tagPack.empty() ? _pack : nullptr; }
void QWPayTransaction_Data::Pack(const Ptr<QWPayPack_Data>& pack) {
  _pack = pack ? make<QWPayPack_Data>(*pack) : nullptr;
  tagPack = pack ? pack->tagPack : "";
}

Ptr<QWPayMoyenPaiement_Data> QWPayTransaction_Data::MoyenPaiement() const {
  return _moyenPaiement && !_moyenPaiement->tagMP.empty() ? _moyenPaiement : nullptr;
}
void QWPayTransaction_Data::MoyenPaiement(const Ptr<QWPayMoyenPaiement_Data>& means) {
  _moyenPaiement = means ? make<QWPayMoyenPaiement_Data>(*means) : nullptr;
  tagMoyenPaiement = means ? means->tagMP : "";
}

Ptr<QWPayDevise_Data> QWPayTransaction_Data::Devise() const {
  auto pack = Pack();
  return pack ? pack->devisePrinted : nullptr;
}

// --- What the studio is asked ---

namespace {

using Asked = nlohmann::ordered_json;

Asked whoPays() {
  auto& client = QworldServer_Manager::instance;
  auto user = client ? client->qwUserInfos : nullptr;
  return {{"uuidQWUser", user ? user->uuidQWUser : ""}, {"authTokenQW", user ? user->authTokenQW : ""}};
}

std::string languageOfPlayer() {
  return nameOf(static_cast<QData_Enum::LanguageTag>(GameManager::data ? GameManager::data->langue() : 0));
}

}  // namespace

std::string QWPayTransaction_Data::ConvertToRequeteGetFactureCodeQW() const {
  if (!Pack() || !MoyenPaiement()) return "";
  auto& client = QworldServer_Manager::instance;
  auto user = client ? client->qwUserInfos : nullptr;
  Asked body = whoPays();
  body["lastname"] = user ? user->name : "";
  body["firstname"] = user ? user->firstname : "";
  body["email"] = emailPaiement;
  body["locale"] = languageOfPlayer();
  body["service_tag"] = client ? client->config->serviceTag : "";
  body["market_tag"] = market;
  body["currency"] = Devise() ? Devise()->currrency : "";
  body["country_iso"] = country;
  body["items"] = Asked::array({{{"pack_tag", tagPack}, {"quantity", 1}}});
  // Whose session has ended pays as a guest. The goods come to his game, so he may ask about them once he is back.
  std::string account = OnlineSaveManager::Instance ? OnlineSaveManager::Instance->gamesAccount() : "";
  if (!account.empty() && body["uuidQWUser"] != account) body["game"] = account;
  return body.dump();
}

std::string QWPayTransaction_Data::ConvertToRequeteLancerPaymentQW() const {
  if (!Pack() || !MoyenPaiement()) return "";
  bool carried = !tagAggregateur.empty();
  Asked body = whoPays();
  body["facture_code"] = facture_code;
  body["locale"] = languageOfPlayer();
  body["country"] = country;
  body["phone"] = phonePaiement;
  body["paysystem"] = carried ? tagAggregateur : tagMoyenPaiement;
  body["operator"] = carried ? tagMoyenPaiement : "";
  return body.dump();
}

std::string QWPayTransaction_Data::ConvertToRequeteVerifyPaymentQW() const {
  Asked body = whoPays();
  body["facture_code"] = facture_code;
  body["paysystem"] = tagAggregateur.empty() ? tagMoyenPaiement : tagAggregateur;
  return body.dump();
}

std::string QWPayTransaction_Data::GetLogTransaction() {
  auto pack = Pack();
  auto shown = Devise();
  textLogDebug = filled(
      "Pack Acheté: {0}   | Prix = {1}   | Moyen Paiement = {2}   | Statut = {3}\n Facture Code QW = {4}    | "
      "Reference ({2}): {5}\n EmailPaiement: {6}    | TelPaiement: {7} {8}",
      pack ? tagPack : "Null", pack && shown ? textOf(pack->pricePrinted) + shown->symbol : "Null",
      MoyenPaiement() ? tagMoyenPaiement : "Null", status, facture_code, reference, emailPaiement, phoneCountrycode,
      phonePaiement);
  return textLogDebug;
}
