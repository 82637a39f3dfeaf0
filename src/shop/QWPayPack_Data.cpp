#include "shop/QWPayPack_Data.h"

#include <set>

#include "core/DiveZiz_Log.h"
#include "core/records/QWPayMetaDataPack.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "engine/type/Money.h"
#include "platform/Billing.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shop/GameManager_Images.h"
#include "shop/QWPayDevise_Data.h"

FIELDS(QWPayPack_Data, name, description, tagPack, pictureURL, (pictureSprite, notSaved), priorite, tagUX, isPromo,
       promoDuree, promoDateDelai, price, price_barred, devise, devisePrinted, pricePrinted, price_barredPrinted,
       prixAafficher, prixBarredAafficher, storePrice, initialized, metadata, available_quantity, buyers_count)

// --- Prices ---

void QWPayPack_Data::InitPack(const Ptr<QWPayDevise_Data>& currency, const Ptr<QWPayDevise_Data>& shown,
                              float changeRate, bool forced) {
  if (!currency || !shown || (initialized && !forced)) return;
  devise = currency, devisePrinted = shown;
  pricePrinted = price * changeRate;
  price_barredPrinted = price_barred * changeRate;
  if (shown->changeRateManuel)
    for (float* amount : {&pricePrinted, &price_barredPrinted})
      if (int rounded = ArrondiDevise(*amount, 10); rounded >= 1) *amount = static_cast<float>(rounded);
  if (!storePrice) prixAafficher = GetGoodFormatOfPrice(pricePrinted, shown);
  // Only what was really asked is struck.
  prixBarredAafficher = price_barredPrinted > pricePrinted ? GetGoodFormatOfPrice(price_barredPrinted, shown) : "";
  initialized = true;
}

int QWPayPack_Data::ArrondiDevise(float prixBrute, int roundBase) {
  if (roundBase < 1) {
    DiveZiz::LogError("roundBase must be greater than 0.");
    return -1;
  }
  return roundBase * toInt(std::ceil(prixBrute / static_cast<float>(roundBase)));
}

std::string QWPayPack_Data::GetGoodFormatOfPrice(float amount, const Ptr<QWPayDevise_Data>& currency) {
  std::string sign = !currency ? "" : !currency->symbol.empty() ? currency->symbol : currency->currrency;
  if (sign.empty()) return "";
  int whole = toInt(amount);
  int hundredths = toInt(roundEven((amount - static_cast<float>(whole)) * 100));
  if (hundredths >= 100) ++whole, hundredths -= 100;
  std::string text = moneyText(whole, hundredths >= 1 || currency->hundredths ? hundredths : -1,
                               {currency->form.empty() ? "{0} " + sign : currency->form,
                                std::string(1, currency->thousand_separator), std::string(1, currency->decimal_mark)});
  return replaced(text, " ", "\u00A0");  // It shrinks where it has little room, and never breaks.
}

void QWPayPack_Data::UPaySyncPrice(const Ptr<StoreController>& controller, bool sameMoney) {
  auto* product = controller ? controller->find(tagPack) : nullptr;
  if (!product || !product->available) {
    DiveZiz::Log("Produit indisponible ou non trouvé : {0}", tagPack);
    price = 0;  // Nobody can buy it here, whatever it costs elsewhere.
    return;
  }
  if (!sameMoney) price_barred = 0;
  price = static_cast<float>(product->price);
  prixAafficher = product->priceText;
  storePrice = true;
  DiveZiz::Log("Prix localisé: {0}", prixAafficher);
}

// --- What it gives ---

bool QWPayPack_Data::VeriFyPack(bool checkPrice) const {
  return !tagPack.empty() && metadata && metadata->rewards != nullptr && !metadata->rewards.empty() &&
         (!checkPrice || price > 0);
}

void QWPayPack_Data::GetMetadaPacksFromRemote() {
  if (tagPack.empty()) return;
  metadata = RemoteConfigSystem_Manager::GetMetaDataPack(tagPack);
  if (metadata) tagUX = nameOf(metadata->tagUX);
}

bool QWPayPack_Data::gives(int currency) const { return amountOf(currency) > 0; }

int QWPayPack_Data::amountOf(int currency) const {
  float amount = 0;
  if (VeriFyPack(false))
    for (auto& reward : metadata->rewards)
      if (reward && reward->code == currency) amount += reward->x;
  return toInt(amount);
}

Picture QWPayPack_Data::OwnPicture(const std::string& address) {
  constexpr std::string_view folder = "/pictures/";
  auto place = address.rfind(folder);
  std::string name = place == address.npos ? address : address.substr(place + folder.size());
  name = name.substr(0, name.rfind('.'));
  return !name.empty() && Picture::exists(name) ? Picture(name) : Picture();
}

Task<bool> QWPayPack_Data::GetSprite(Ptr<QWPayPack_Data> pack) {
  if (!pack->pictureSprite) pack->pictureSprite = OwnPicture(pack->pictureURL);
  if (pack->pictureSprite || pack->pictureURL.empty()) co_return bool(pack->pictureSprite);
  // Its tile may ask while the shop is fetching all of them: both have it then.
  static std::set<const QWPayPack_Data*> onTheWay;
  if (!onTheWay.insert(pack.get()).second) {
    co_await until([&] { return !onTheWay.contains(pack.get()); });
    co_return bool(pack->pictureSprite);
  }
  struct Fetching {
    const QWPayPack_Data* pack;
    ~Fetching() { onTheWay.erase(pack); }
  } ends{pack.get()};
  auto fetching = GameManager::GetImageFromURL(pack->pictureURL);
  if (Picture picture = co_await fetching) pack->pictureSprite = picture;
  if (!pack->pictureSprite) DiveZiz::LogWarning("Image non trouvée ou URL incorrecte.");
  co_return bool(pack->pictureSprite);
}

std::string QWPayPack_Data::GetLogPack(int packIndex) const {
  auto code = [](const Ptr<QWPayDevise_Data>& currency) { return currency ? currency->currrency : "(Deviz null)"; };
  return filled("+PACK_{0}:: {1};  price:{2}{3}; price printed:{4}{5};  iSpromo :{6};  prix bared:{7}{5}", packIndex,
                tagPack, price, code(devise), pricePrinted, code(devisePrinted), isPromo, price_barred);
}
