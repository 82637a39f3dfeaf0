#include "account/Zorarivoroz_AccountManager.h"

#include <nlohmann/json.hpp>

#include "core/DiveZiz_Json.h"
#include "engine/Background.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"

FIELDS(Zorarivoroz_Account, id, email, device_id, ghost)

namespace {

// Everything that would let others in: in linked accounts too.
void blankSecrets(nlohmann::json& record) {
  for (auto& [key, value] : record.items()) {
    std::string name = key;
    std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
    bool secret = value.is_string() && (name.find("token") != name.npos || name.find("password") != name.npos);
    if (secret)
      value = "";
    else if (value.is_structured())
      blankSecrets(value);
  }
}

}  // namespace

std::optional<std::string> Zorarivoroz_Account::GetSessionForReportPb() {
  std::string path = Folders::data() + "/" + nomSave;
  // Older versions wrote it in the clear.
  for (bool encrypted : {true, false}) try {
      auto text = DiveZiz::json::read(path, encrypted);
      if (!text) return std::nullopt;
      auto record = nlohmann::json::parse(*text);
      blankSecrets(record);
      return record.dump();
    } catch (const std::exception&) {
    }
  return std::nullopt;
}

std::string Zorarivoroz_AccountManager::serverRoot() { return Settings::text("servers.account"); }
std::string Zorarivoroz_AccountManager::serverGatewayRoot() { return Settings::text("servers.gateway"); }

void Zorarivoroz_AccountManager::forget() {
  userAccount = make<Zorarivoroz_Account>();
  inBackground([folder = Folders::data()] { return Files::remove(folder + "/" + Zorarivoroz_Account::nomSave); });
}

void Zorarivoroz_AccountManager::LogOut(const Action& _onDeconnectionSuccesEvent) {
  userAccount = make<Zorarivoroz_Account>();
  if (_onDeconnectionSuccesEvent) _onDeconnectionSuccesEvent();
}
