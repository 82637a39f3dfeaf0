#include "services/JoinCommunityConfig_Data.h"

#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/PublishedEntry.h"
#include "engine/Text.h"
#include "engine/file/Settings.h"
#include "platform/Links.h"
#include "services/RemoteConfigSystem_Manager.h"

FIELDS(JoinCommunityConfig_Data, lienWathsapp_en, lienWathsapp_fr, lienDiscord_fr, lienDiscord_en, lienFacebook_en,
       lienFacebook_fr, lienInstagramm_en, lienInstagramm_fr, lienTwitter_en, lienTwitter_fr, lienTiktok_en,
       lienTiktok_fr)

JoinCommunityConfig_Data::JoinCommunityConfig_Data() {
  for (auto& field : described().fields())
    *static_cast<std::string*>(field.of(this)) = Settings::text("links." + field.name);
}

static void checkLinks(const JoinCommunityConfig_Data& links) {
  for (auto& field : JoinCommunityConfig_Data::described().fields()) {
    auto& link = *static_cast<const std::string*>(field.of(&links));
    if (!link.empty() && !link.starts_with("http://") && !link.starts_with("https://") &&
        !link.starts_with("{studio.address}/"))
      throw std::runtime_error(field.name + ": " + link + " is no address");
  }
}
AT_START = PublishedEntry::add<JoinCommunityConfig_Data>(QData_Enum::TypeRemote::community, "community", checkLinks);
AT_START = Features::service([] { GameManager::communityLinks = make<JoinCommunityConfig_Data>(); });

void GameManager::ApplyCommunityConfigToManager() {
  using QData_Enum::TypeRemote;
  auto published = RemoteConfigSystem_Manager::GetConfig<JoinCommunityConfig_Data>(TypeRemote::community);
  if (!published) return;
  // The studio's own pages may stand on any machine.
  for (auto& field : JoinCommunityConfig_Data::described().fields()) {
    auto& link = *static_cast<std::string*>(field.of(published.get()));
    link = replaced(link, "{studio.address}", Settings::text("studio.address"));
  }
  communityLinks = published;
}

void GameManager::OpenCommunityPage() {
  int language = data ? data->langue() : -1;
  if (language == +QData_Enum::Langue::Francais) openLink(Settings::text("links.join_fr"));
  if (language == +QData_Enum::Langue::Anglais) openLink(Settings::text("links.join_en"));
}
