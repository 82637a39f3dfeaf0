// What the studio says of its content releases.
#pragma once

#include "engine/draw/Picture.h"
#include "engine/type/List.h"

struct UpdateVersion {
  DESCRIBED(UpdateVersion)
  int major = 0, minor = 0, patch = 0;
};

// Something new in a release, for the update window.
struct UpdateFeatures {
  DESCRIBED(UpdateFeatures)
  List<std::string> namesByLocale;  // by the player's language, QData_Enum::Langue
  Picture icon;
};

struct UpdateInfos {
  DESCRIBED(UpdateInfos)
  std::string releaseName, releaseBadge;
  std::string infosUrl;  // a page about it
  UpdateVersion version;
  UpdateVersion requiredAppVersion;  // An older game can't take it.
  List<std::string> updatedAssets;   // keys
  List<UpdateFeatures> features;
};

// The asset "dlc_manifest" of the newest release: all of them, in any order.
struct DlcManifest {
  DESCRIBED(DlcManifest)
  List<UpdateInfos> updateInfos;
};

// Which assets were released when. Kept for those who make releases; the game doesn't read it.
struct DlcLogData {
  DESCRIBED(DlcLogData)
  std::string asset;
  std::int64_t lastTimestamp = 0;
};
struct DlcLog {
  DESCRIBED(DlcLog)
  List<std::string> watchedGroups;
  List<DlcLogData> entries;
};
