#include "services/DlcHandler.h"

#include <sstream>

#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/type/Json.h"
#include "platform/Content.h"
#include "platform/Device.h"

FIELDS(UpdateVersion, major, minor, patch)
FIELDS(UpdateFeatures, namesByLocale, icon)
FIELDS(UpdateInfos, releaseName, releaseBadge, infosUrl, version, requiredAppVersion, updatedAssets, features)
FIELDS(DlcManifest, updateInfos)
FIELDS(DlcLogData, asset, lastTimestamp)
FIELDS(DlcLog, watchedGroups, entries)
FIELDS(DlcHandler, lastCheckSucceeded, lastCheckAssetCount, lastCheckSize, downloadDoneCount, lastUpdate, lastCheck,
       currentRelease)

using DiveZiz::Log;

namespace {

AT_START = Features::reset([] {
  DlcHandler::Instance = nullptr;
  DlcHandler::LatestReleaseBadge.clear();
});

std::string releaseStateFile() { return Folders::data() + "/dlc_handler.json"; }

// One that was made for its first state only has no say: the game's own handler counts.
std::string inPresentRelease(const std::string& address) {
  auto& handler = DlcHandler::Instance;
  std::string badge = handler ? handler->currentRelease : DlcHandler::LatestReleaseBadge;
  Log("[DLC - URL Update] transforming url in release '{0}'", badge);
  std::string changed = replaced(address, DlcHandler::CurrentReleaseBadge, badge);
  Log("[DLC - URL Update] url transformed  = {0}", changed);
  return changed;
}

}  // namespace

// --- What it keeps ---

DlcHandler::DlcHandler() {
  Init();
  currentRelease = LatestReleaseBadge;
  Log("[DLC - URL Update] setting latest release bagde to '{0}'", LatestReleaseBadge);
  Content::transform = inPresentRelease;
}

void DlcHandler::Init() {
  if (LatestReleaseBadge.empty()) LatestReleaseBadge = "latest_release_v80";
}

bool DlcHandler::SaveExists() { return Files::exists(releaseStateFile()); }

void DlcHandler::Save(bool first_save) {
  auto handler = first_save ? make<DlcHandler>() : Instance;
  if (!handler) return;
  Log("[DLC - File] saving manifest state");
  Files::write(releaseStateFile(), toJson(*handler, Form::General));
}

bool DlcHandler::Load() {
  if (!Instance) Instance = make<DlcHandler>();
  if (!SaveExists()) return false;
  Log("[DLC - File] loading manifest state");
  try {
    fromJson(*Instance, Files::read(releaseStateFile()).value_or(""), Form::General);
    if (Instance->lastCheck == nullptr) Instance->lastCheck = {};
    for (auto& release : Instance->lastCheck)
      if (release.updatedAssets == nullptr) release.updatedAssets = {};
    SetReleaseBadge(Instance->lastUpdate.releaseBadge);
  } catch (const std::exception& error) {
    DiveZiz::LogWarning("[DLC - File] the state can't be read: {0}", error.what());
    Instance = make<DlcHandler>();
    return false;
  }
  auto& version = Instance->lastUpdate.version;
  Log("[DLC - File] release set on load");
  Log("[DLC - File] latest update = {0}.{1}.{2}", version.major, version.minor, version.patch);
  return true;
}

void DlcHandler::SetReleaseBadge(const std::string& releaseName) {
  if (!Instance) return;
  Instance->currentRelease = ConvertReleaseToBadge(releaseName);
  Log("[DLC - URL Update] updating locators for '{0}'...", Instance->currentRelease);
}

std::string DlcHandler::ConvertReleaseToBadge(std::string name) {
  std::erase(name, ' ');
  std::replace(name.begin(), name.end(), '.', '_');
  return name;
}

// --- What is to come ---

std::string DlcHandler::GetUpdateName() { return HasUpdates() ? Instance->lastCheck[0].releaseName : ""; }
std::string DlcHandler::GetUpdateInfoURL() { return HasUpdates() ? Instance->lastCheck[0].infosUrl : ""; }

List<UpdateFeatures> DlcHandler::GetUpcomingFeatures() {
  List<UpdateFeatures> all;
  if (HasUpdates())
    for (auto& release : Instance->lastCheck)
      if (release.features != nullptr) all.addAll(release.features);
  return all;
}

bool DlcHandler::IsFixUpdate() {
  return HasUpdates() && Instance->lastCheck.size() == 1 &&
         DiffVersion(Instance->lastCheck[0].version, Instance->lastUpdate.version) == 0;
}

// --- Small tools ---

Task<> DlcHandler::GetDownloadSize(std::string asset, std::function<void(std::int64_t)> callback) {
  List<std::string> keys{asset};
  auto size = co_await Content::missing(keys);
  if (size)
    Log("[Retrieving Size] size found [IN] = {0}", *size);
  else
    Log("[Retrieving Size] failed to get size for {0}", asset);
  if (callback) callback(size.value_or(-1));
}

std::string DlcHandler::SizeToString(std::int64_t octets, int decimals) {
  const char* const units[] = {"o", " Ko", " Mo", " Go", " To"};
  auto size = static_cast<double>(octets);
  std::size_t unit = 0;
  for (; size > 1024 && unit + 1 < std::size(units); ++unit) size /= 1024;
  return textOf(size, decimals) + units[unit];
}

int DlcHandler::DiffVersion(const UpdateVersion& first, const UpdateVersion& second) {
  auto parts = [](const UpdateVersion& one) { return std::tuple(one.major, one.minor, one.patch); };
  return parts(first) < parts(second) ? -1 : parts(first) > parts(second);
}

UpdateVersion DlcHandler::GetAppVersion() {
  std::vector<int> parts;
  std::istringstream text(device().version);
  for (std::string part; std::getline(text, part, '.');) parts.push_back(std::atoi(part.c_str()));
  UpdateVersion version;
  if (!parts.empty()) version.major = parts[0];
  if (parts.size() > 1) version.minor = parts[1];
  if (parts.size() == 3) version.patch = parts[2];
  Log("[Get App Version] app_version={0}.{1}.{2}", version.major, version.minor, version.patch);
  return version;
}
