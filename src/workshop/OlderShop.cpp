#include "workshop/OlderShop.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "core/QData_GameManager.h"
#include "core/records/QData_SaveZorariVoroz.h"
#include "engine/Text.h"
#include "engine/file/Cipher.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/type/Json.h"
#include "engine/type/Letters.h"
#include "engine/web/WebRequest.h"
#include "shop/Zorarivoroz_PaiementManager.h"
#include "studio/Answer.h"
#include "workshop/Workshop.h"

using namespace Zorarivoroz_PaiementManager;
using httplib::Request;
using httplib::Response;

namespace {

std::string catalogue() {
  std::string text = Files::read(Folders::game() + "/src/workshop/older-shop.json").value_or("{}");
  return replaced(text, "{studio}", Settings::text("studio.address"));
}

// Where he pays on a page: its links say how it ends.
void showPage(const Request& request, Response& reply) {
  std::string page = "<h1>CinetPay</h1>";
  for (auto [said, name] : {std::pair("Paid", "Payer"), std::pair("Refused", "Annuler")})
    page += filled("<p><a href='/older-shop/said/{0}?back={1}'>{2}</a></p>", said,
                   urlEncoded(Cipher::fromBase64(request.get_param_value("return_url"))), name);
  answerPage(reply, page);
}

AT_START = Studio::add([](Studio& studio) {
  if (!Workshop::isOpen()) return;
  for (auto* path : {"/older-shop/markets/country/.*", "/older-shop/markets/packs"})
    studio.on("POST", path,
              [](const Request&, Response& reply) { reply.set_content(catalogue(), "application/json"); });
  studio.on("POST", "/older-shop/init-payment", [](const Request&, Response& reply) {
    static std::int64_t last = std::time(nullptr);
    answer(reply, {{"transaction_id", ++last}});
  });
  studio.on("GET", "/older-shop/request-payment", [](const Request&, Response& reply) {
    reply.status = OlderShop::answer == TransactionStatus::NotEnough ? 417 : 200;
  });
  studio.on("GET", "/older-shop/payment-system", showPage);
  studio.on("GET", "/older-shop/said/(\\w+)", [](const Request& request, Response& reply) {
    if (auto said = valueOf<TransactionStatus>(request.matches[1].str())) OlderShop::answer = *said;
    reply.set_redirect(request.get_param_value("back"));
  });
  studio.on("GET", "/older-shop/check-payment/.*", [](const Request&, Response& reply) {
    answer(reply, {{"status", lowerCase(nameOf(OlderShop::answer.load()))}});
  });
  studio.on("POST", "/older-shop/manual-payment", [](const Request&, Response& reply) { reply.status = 201; });
});

}  // namespace

void OlderShop::settleIn() {
  auto& user = *Zorarivoroz_AccountManager::userAccount;
  if (!user.id) user.id = 7;  // Without an account it sells nothing.
  auto& save = *Zorarivoroz_PaiementManager::account();
  fromJson(save, catalogue(), Form::General);
  for (auto& pack : save.pack_xm) pack->is_cross_media = true;
  save.packs.addAll(std::exchange(save.pack_xm, {}));
  List<Ptr<PackPaiementV2>> packs;
  for (auto& pack : save.packs) packs.addAll(pack->ToMonoPricePacks());
  save.packs = packs;
}

Ptr<PaymentData> OlderShop::payment(const std::string& article) {
  if (!GetPackWithID(article)) settleIn();
  auto payment = make<PaymentData>();
  payment->country = account()->country;
  payment->AddPack(GetPackWithID(article));
  payment->paysystem_tag = "orange";
  payment->phone_number = "699 00 00 00";
  payment->email = "awa@selvane.example";
  payment->TryFillPaysystemIfNotExist();
  return payment;
}
