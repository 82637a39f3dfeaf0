// The phone's games service, where earlier versions of the game kept a copy of the save. It is asked when this phone
// has no other save, and answers for the phone alone: nothing is read there any more, and nothing written.
#pragma once

#include "engine/object/Component.h"
#include "save/IOnlineSaveProvider.h"

class PlayGameServiceManager final : public Component, public IOnlineSaveProvider {
 public:
  DESCRIBED(PlayGameServiceManager, Component)

  std::string ServiceName() const override { return "PlayGameService"; }
  bool ServiceReady() const override { return _serviceInit && _serviceAuth; }
  bool IsObsolete() const override { return true; }
  Platform ServicePlatform() const override { return Platform::Android; }

  Task<CloudCopy> OnlineLoadGame() override { co_return CloudCopy(); }
  Task<CloudWrite> OnlineSaveGame(CloudTexts) override { co_return CloudWrite::Failed; }
  CloudTexts TextsOf(const Ptr<QData_SaveInfos>&, const Ptr<QData_SaveEvo>&, const Ptr<PlayerRunSave_Data>&) override {
    return {};
  }

  // A copy by its name, as earlier versions wrote it: none any more, and none to delete.
  static Task<std::string> LoadSavedGameData(std::string) { co_return ""; }
  static Task<bool> DeleteSavedGame(std::string) { co_return false; }

  // Without the service a player is told where to get it, unless the game asks by itself.
  Task<bool> Initialization(bool isAuto, bool forced) override;
  Task<bool> Authentication(bool isAuto, bool forced) override;
  void Destroy() override { object().destroy(); }

 private:
  bool _serviceInit = false, _serviceAuth = false;
};
