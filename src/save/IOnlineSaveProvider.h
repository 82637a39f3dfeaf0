// A service that keeps a copy of the player's save. OnlineSaveManager drives the one in use.
#pragma once

#include "core/records/QData_SaveEvo.h"
#include "engine/task/Task.h"
#include "engine/type/Enum.h"
#include "platform/Device.h"
#include "save/PlayerRunSave_Data.h"
#include "save/QData_SaveInfos.h"

// What stands there. Each copy has a name of its own; the place is empty when there is none.
struct CloudCopy {
  bool answered = false;  // Else nobody knows what stands there, and nothing may be written.
  std::string id;
  Ptr<QData_SaveInfos> meta;
  Ptr<QData_SaveEvo> save;  // may be missing when the game on this phone comes from that copy
  Ptr<PlayerRunSave_Data> profile;
};

// OtherCopy: one stands there that the writer didn't name. Nothing was written.
ENUM(CloudWrite, Failed, OtherCopy, Done)

// A whole save as texts, made in one moment.
struct CloudTexts {
  std::string id;                     // of the new copy
  std::vector<std::string> replaces;  // the copies that it may take the place of; an empty one: the empty place
  std::map<std::string, std::string> texts;
};

class IOnlineSaveProvider {
 public:
  virtual ~IOnlineSaveProvider() = default;

  virtual std::string ServiceName() const = 0;
  virtual bool ServiceReady() const = 0;  // signed in
  virtual bool IsObsolete() const = 0;    // only there to read old saves
  virtual Platform ServicePlatform() const = 0;

  virtual Task<CloudCopy> OnlineLoadGame() = 0;
  virtual Task<CloudWrite> OnlineSaveGame(CloudTexts copy) = 0;
  virtual CloudTexts TextsOf(const Ptr<QData_SaveInfos>& infos, const Ptr<QData_SaveEvo>& saveData,
                             const Ptr<PlayerRunSave_Data>& profilData) = 0;

  virtual Task<bool> Initialization(bool isAuto, bool forced) = 0;
  virtual Task<bool> Authentication(bool isAuto, bool forced) = 0;
  virtual void Destroy() = 0;  // with its object
};
