#include "shop/PackPaiement.h"

FIELDS(Price, devise, valeur, old_price, delay_promo, tag_article, groupe_tarifaire)
FIELDS(Gain, type, value)
FIELDS(PackPaiement, id, type, name, name_en, service_tag, tag, prices, format, picture, description, description_en,
       website, social_pages, shortGainDesc, shortGainDesc_en, notDisplay, isSpecial, gains, condition, maxAchat,
       priority)
FIELDS(PackPaiementV2::CrossMediaTarget, external_url, button_text, icon_url)
FIELDS(PackPaiementV2::CrossMediaImage, image_url, description)
FIELDS(PackPaiementV2, metadata_status, metadata_desc, metadata, is_cross_media, target, gallery, promo,
       background_promo)
