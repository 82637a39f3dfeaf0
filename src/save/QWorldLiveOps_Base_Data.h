// What the files of one record have in common. Each write makes a new file with the next number; older ones go once
// there are too many.
#pragma once

#include "engine/type/DateTime.h"
#include "engine/type/Record.h"

struct QWorldLiveOps_Base_Data {
  DESCRIBED(QWorldLiveOps_Base_Data)
  virtual ~QWorldLiveOps_Base_Data() = default;

  std::string saveFilePrefix = "saveTambourprefix_";
  int saveFileTag = 0, saveFileTagMax = 999999;
  std::string saveFileFullName = "errorFullsave_";
  List<std::string> saveFilePileNameSaves;  // oldest first
  int saveFilePileMax = 10, saveFilePileMin = 5;
  bool canBeLoaded = false;
  DateTime dateLastMAJLocale, last_sync_at;
};
