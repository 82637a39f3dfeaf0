// The way of a release to the device: the check, and the download.
#include "core/DiveZiz_Log.h"
#include "engine/file/Settings.h"
#include "engine/type/Json.h"
#include "engine/web/WebRequest.h"
#include "platform/Content.h"
#include "services/DlcHandler.h"

using DiveZiz::Log;

namespace {

Task<bool> hasConnection() {
  Log("[DLC - Check Update] checking connection...");
  auto request = make<WebRequest>("GET", Settings::text("servers.probe"));
  request->timeOut = 5;
  co_await request->send();
  co_return request->status == 200;
}

// None when it didn't come, or makes no sense.
Task<Ptr<DlcManifest>> readManifest() {
  DlcHandler::SetReleaseBadge(DlcHandler::LatestReleaseBadge);
  auto text = co_await Content::look("dlc_manifest");
  auto manifest = make<DlcManifest>();
  if (!text) co_return nullptr;
  try {
    fromJson(*manifest, *text, Form::General);
  } catch (const JsonError& error) {
    DiveZiz::LogWarning("[DLC - Check Update] {0}", error.what());
    co_return nullptr;
  }
  if (manifest->updateInfos == nullptr) manifest->updateInfos = {};
  auto& all = manifest->updateInfos.items();
  std::stable_sort(all.begin(), all.end(),
                   [](auto& a, auto& b) { return DlcHandler::DiffVersion(a.version, b.version) < 0; });
  co_return manifest;
}

// Notes the release as one to come, or as here already.
Task<> examine(Ptr<DlcHandler> handler, UpdateInfos release) {
  if (release.updatedAssets == nullptr) release.updatedAssets = {};
  DlcHandler::SetReleaseBadge(release.releaseBadge);
  auto size = co_await Content::missing(release.updatedAssets);
  if (!size) {
    Log("[DLC - Check Update] total size not found for '{0}'...", release.releaseName);
    co_return;
  }
  Log("[DLC - Check Update] total size found for '{0}' = {1}o", release.releaseName, *size);
  if (*size > 0) {
    handler->lastCheck.insert(0, release);
    handler->lastCheckSize += *size;
    handler->lastCheckAssetCount += release.updatedAssets.size();
    Log("[DLC - Check Update] added version '{0}'... ({1}o)", release.releaseName, *size);
  } else {
    handler->lastUpdate = release;
    ++handler->downloadDoneCount;
    Log("[DLC - Check Update] skipped version '{0}'...", release.releaseName);
  }
}

}  // namespace

Task<> DlcHandler::CheckUpdates(Checked Callback) {
  if (!Instance) Instance = make<DlcHandler>();
  auto handler = Instance;
  auto tell = [handler, Callback] {
    if (Callback) Callback(handler->lastCheck.size(), handler->lastCheckAssetCount, handler->lastCheckSize);
  };
  if (handler->lastCheck.empty()) {
    Log("[DLC - Check Update] resetting update data...");
    handler->lastCheckAssetCount = 0;
    handler->lastCheckSize = 0;
  }
  bool online = co_await hasConnection();
  if (!online) {
    Log("[DLC - Check Update] no connection found...");
    handler->lastCheckSucceeded = false;
    co_return tell();
  }
  auto manifest = co_await readManifest();
  if (manifest) {
    Log("[DLC - Check Update] manifest fetch succeeded...");
    handler->lastCheckAssetCount = 0;
    handler->lastCheckSize = 0;
    handler->lastCheck = {};
    for (auto& release : manifest->updateInfos) {
      Log("[DLC - Check Update] checking version '{0}'...", release.releaseName);
      if (DiffVersion(handler->lastUpdate.version, release.version) == 1) continue;
      if (DiffVersion(GetAppVersion(), release.requiredAppVersion) == -1) {
        Log("[DLC - Check Update] rejected version '{0}'... STOP", release.releaseName);
        break;
      }
      Task<> examined = examine(handler, release);
      co_await examined;
    }
  }
  handler->lastCheckSucceeded = bool(manifest);
  SetReleaseBadge(handler->lastUpdate.releaseBadge);
  Save(false);
  Log("[DLC - Check Update] total size of update = {0}o (versions = {1}; assets = {2})", handler->lastCheckSize,
      handler->lastCheck.size(), handler->lastCheckAssetCount);
  tell();
}

Task<> DlcHandler::Update(Progress onProgress, Completed onComplete) {
  auto handler = Instance;
  if (!handler) co_return;
  if (!HasUpdates()) {
    Log("[DLC - Ongoing Update] nothing to download...");
    if (onComplete) onComplete(false, 0);
    co_return;
  }
  Log("[DLC - Ongoing Update] starting update... ({0})", Content::folder());
  constexpr int patience = 500;  // frames without progress
  int downloaded = 0;
  const int count = handler->lastCheck.size();
  while (!handler->lastCheck.empty()) {
    UpdateInfos release = handler->lastCheck.back();
    Log("DLC - [Ongoing Update] downloading version '{0}'...", release.releaseName);
    SetReleaseBadge(release.releaseBadge);
    auto download = Content::bring(release.updatedAssets);
    float lastPercent = 0;
    for (int still = 0; !download->over && still < patience;) {
      float percent = download->percent();
      Log("DLC - [Ongoing Update] downloading version '{0}' ({1}/{2})... {3}%", release.releaseName, downloaded + 1,
          count, percent * 100);
      if (onProgress) onProgress(downloaded, percent);
      still = percent == lastPercent ? still + 1 : 0;
      lastPercent = percent;
      co_await nextFrame();
    }
    if (!download->over || download->failed) {
      download->stop();
      Log("[DLC - Ongoing Update] download failed for '{0}' ({1}/{2})...", release.releaseName, downloaded + 1, count);
      if (onComplete) onComplete(false, downloaded);
      break;
    }
    ++downloaded;
    ++handler->downloadDoneCount;
    handler->lastUpdate = release;
    handler->lastCheck.removeAt(handler->lastCheck.size() - 1);
    Save(false);
  }
  if (downloaded == count) Log("[DLC - Ongoing Update] update complete...");
  SetReleaseBadge(handler->lastUpdate.releaseBadge);
  Save(false);
  if (onComplete) onComplete(downloaded == count, downloaded);
}
