// Where players meet: a page for each place and language. The settings hold the first ones; the studio can send others.
#pragma once

#include "engine/type/Record.h"

struct JoinCommunityConfig_Data {
  DESCRIBED(JoinCommunityConfig_Data)
  JoinCommunityConfig_Data();

  std::string lienWathsapp_en, lienWathsapp_fr, lienDiscord_fr, lienDiscord_en, lienFacebook_en, lienFacebook_fr;
  std::string lienInstagramm_en, lienInstagramm_fr, lienTwitter_en, lienTwitter_fr, lienTiktok_en, lienTiktok_fr;
};

namespace GameManager {

// Those in use.
inline Ptr<JoinCommunityConfig_Data> communityLinks;
// Takes those that the studio has published, if any.
void ApplyCommunityConfigToManager();
// Opens the community's own page, in the languages that have one.
void OpenCommunityPage();

}  // namespace GameManager
