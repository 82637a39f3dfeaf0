#include "core/JoinCommunityConfig_Data.h"

#include "engine/file/Settings.h"

FIELDS(JoinCommunityConfig_Data, lienWathsapp_en, lienWathsapp_fr, lienDiscord_fr, lienDiscord_en, lienFacebook_en,
       lienFacebook_fr, lienInstagramm_en, lienInstagramm_fr, lienTwitter_en, lienTwitter_fr, lienTiktok_en,
       lienTiktok_fr)

JoinCommunityConfig_Data::JoinCommunityConfig_Data() {
  for (auto& field : described().fields())
    *static_cast<std::string*>(field.of(this)) = Settings::text("links." + field.name);
}
