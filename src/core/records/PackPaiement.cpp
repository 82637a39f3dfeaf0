#include "core/records/PackPaiement.h"

#include "core/DiveZiz_Log.h"
#include "engine/Text.h"
#include "engine/type/Json.h"

FIELDS(Price, devise, valeur, old_price, delay_promo, tag_article, groupe_tarifaire)
FIELDS(Gain, type, value)
FIELDS(PackPaiement, id, type, name, name_en, service_tag, tag, prices, format, picture, description, description_en,
       website, social_pages, shortGainDesc, shortGainDesc_en, notDisplay, isSpecial, gains, condition, maxAchat,
       priority)
FIELDS(PackPaiementV2::CrossMediaTarget, external_url, button_text, icon_url)
FIELDS(PackPaiementV2::CrossMediaImage, image_url, description)
FIELDS(PackPaiementV2, metadata_status, metadata_desc, metadata, is_cross_media, target, gallery, promo,
       background_promo)

const Ptr<Price>& PackPaiement::GetPrice() {
  if (prices == nullptr || prices.empty()) prices = {make<Price>()};
  return prices[0];
}

std::string PackPaiementV2::GetArticleTag() const {
  return prices == nullptr || prices.empty() ? "" : prices[0]->tag_article;
}

std::string PackPaiementV2::getPackMetadata(const PackPaiement& pack) {
  return "{\"condition\":" + toJson(pack.condition, Form::General) + ",\"gains\":" + toJson(pack.gains, Form::General) +
         ",\"maxAchat\":" + std::to_string(pack.maxAchat) + "}";
}

void PackPaiementV2::FillFromMetadata() {
  if (metadata.empty()) return;
  try {
    fromJson(*this, std::string(metadata), Form::General);
  } catch (const JsonError& error) {
    DiveZiz::Log("[Paiement Manager] {0}: {1}", tag, error.what());
  }
}
