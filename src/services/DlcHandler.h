// Finds content releases that this device doesn't have yet, and brings them, oldest first. What it knows stands in
// "dlc_handler.json" between two runs. One check or one download at a time.
#pragma once

#include "engine/task/Task.h"
#include "services/DlcManifest.h"

class DlcHandler {
 public:
  DESCRIBED(DlcHandler)

  inline static Ptr<DlcHandler> Instance;
  inline static std::string LatestReleaseBadge;
  // Stands in the addresses of all assets, for the badge of the release that counts now.
  inline static const std::string CurrentReleaseBadge = "%currentReleaseBadge%";

  bool lastCheckSucceeded = false;  // It read the manifest.
  int lastCheckAssetCount = 0;
  std::int64_t lastCheckSize = 0;  // bytes to come
  int downloadDoneCount = 0;       // releases brought, or found here, ever
  UpdateInfos lastUpdate;
  List<UpdateInfos> lastCheck;  // those to come, newest first
  std::string currentRelease;

  DlcHandler();

  static void Init();
  static bool SaveExists();
  // What a new player has with `first_save`.
  static void Save(bool first_save);
  // False when there was nothing to read.
  static bool Load();

  static void SetReleaseBadge(const std::string& releaseName);
  static std::string ConvertReleaseToBadge(std::string name);

  static std::string GetUpdateName();
  static std::string GetUpdateInfoURL();
  static List<UpdateFeatures> GetUpcomingFeatures();
  static bool HasUpdates() { return Instance && !Instance->lastCheck.empty(); }
  static bool IsLastCheckSucceeded() { return Instance && Instance->lastCheckSucceeded; }
  static int GetDownloadDoneCount() { return Instance ? Instance->downloadDoneCount : 0; }
  // The only one to come is the last one, published again.
  static bool IsFixUpdate();

  // For the scheduler. Tells how many releases and assets are to come, and their bytes.
  using Checked = std::function<void(int versions, int assets, std::int64_t size)>;
  static Task<> CheckUpdates(Checked Callback);
  // Brings them. `onProgress` hears of the present one, 0 to 1; `onComplete` how many came, and whether all did. A
  // failure is told twice.
  using Progress = std::function<void(int downloaded, float percent)>;
  using Completed = std::function<void(bool all, int downloaded)>;
  static Task<> Update(Progress onProgress, Completed onComplete);
  // -1 when nobody knows.
  static Task<> GetDownloadSize(std::string asset, std::function<void(std::int64_t)> callback);

  // "1.50 Ko"
  static std::string SizeToString(std::int64_t octets, int decimals);
  // -1, 0 or 1: the first is older, the same, newer.
  static int DiffVersion(const UpdateVersion& first, const UpdateVersion& second);
  static UpdateVersion GetAppVersion();
};
