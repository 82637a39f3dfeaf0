#include "account/Zorarivoroz_Account.h"

#include <nlohmann/json.hpp>

#include "account/WebAnswer.h"
#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Json.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager_Save.h"
#include "engine/Clock.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Preferences.h"
#include "platform/Device.h"
#include "save/PlayerRunSave_Data.h"

FIELDS(Zorarivoroz_RsRequest, token, refreshToken, expiresIn, id, nickname, name, provider, email, avatar,
       avatar_original, profileUrl)
FIELDS(Zorarivoroz_SocialAuth, name, id_user)
FIELDS(ServiceProduct, id, name, tag, logo, description, website, social_pages, marque_id, created_at, updated_at,
       metadata, categorie_id, active)
FIELDS(Zorarivoroz_Account, id, email, access_token, device_id, game_install, name, firstname, password, last_sync_at,
       ville, pays, social_page, last_login_type, phone, phone2, avatar, ghost, pseudo, active, suspend_at,
       token_expire_at, living_country, nationality, birthday, address, secutiers, created_at, updated_at, status, sex,
       identity, profil_complete, networks, password_register, updateOptimising, lastSynchronisation, service_products,
       services, onlineSaveEmail, isConnected, confirmedAccount, ghostSend, acceptedUserAgreement, acceptedAdsAgreement)

using Account = Zorarivoroz_Account;

namespace {

using Zorarivoroz_AccountManager::DebugModule;

std::string path() { return Folders::data() + "/" + Account::nomSave; }

// Developers and older versions write it in the clear.
std::optional<std::string> textInFile() {
  std::string why = "no record";
  for (bool encrypted : {true, false}) try {
      auto text = DiveZiz::json::read(path(), encrypted);
      if (!text) return std::nullopt;
      if (nlohmann::json::parse(*text).is_object()) return text;
    } catch (const std::exception& error) {
      why = error.what();
    }
  DiveZiz::LogWarning("[Session]-[SessionFile_Decrypt] Erreur lecture contenu crypté : {0}", why);
  return std::nullopt;
}

}  // namespace

void Account::needGhost() {
  if (ghost.empty()) ghost = secutiers = deviceId();
}

bool Account::IsValid() const { return device_id == deviceId(); }

Ptr<Account> Account::SessionFile_Create() {
  auto fresh = make<Account>();
  fresh->device_id = fresh->ghost = deviceId();
  if (DiveZiz::debugMode) DiveZiz::json::write(path(), toJson(*fresh, Form::General), false);
  return fresh;
}

Ptr<Account> Account::inFile() {
  auto text = textInFile();
  if (!text) return nullptr;
  auto known = make<Account>();
  try {
    fromJson(*known, *text, Form::General);
  } catch (const std::exception& error) {
    DiveZiz::LogWarning("[Session]-[SessionFile_Decrypt] {0}", error.what());
    return nullptr;
  }
  known->password.clear();
  access_token_ram = known->access_token;
  if (DebugModule) DiveZiz::json::write(Folders::data() + "/" + backUp, *text, false);
  return known;
}

Ptr<Account> Account::SessionFile_Decrypt() {
  auto known = inFile();
  return known ? known : SessionFile_Create();
}

void Account::SessionFile_Encrypt() {
  if (!access_token_ram.empty()) access_token = access_token_ram;
  auto profile = GameManager::dataProfilPlayer();
  acceptedUserAgreement = profile && profile->userAcceptedShareDatas;
  acceptedAdsAgreement = Zorarivoroz_AccountManager::userAdsConditions;
  Preferences::write("UserAgreement", int{acceptedUserAgreement});
  std::string typed = std::exchange(password, "");
  DiveZiz::json::write(path(), toJson(*this, Form::General), !DebugModule);
  password = typed;
}

void Account::SessionFile_Update() {
  last_sync_at = theClock().unixSeconds();
  SessionFile_Encrypt();
}

std::optional<std::string> Account::GetSessionForReportPb() {
  auto text = textInFile();
  if (!text) return std::nullopt;
  auto record = nlohmann::json::parse(*text);
  blankSecrets(record);
  return record.dump();
}
