// The studio's cloud. A player's account there belongs to his address and opens with one password that the game knows
// for all; his own token proves who asks.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/draw/Label.h"
#include "engine/web/WebRequest.h"
#include "save/IOnlineSaveProvider.h"

class PlayFabOnlineProvider final : public Component, public IOnlineSaveProvider {
 public:
  DESCRIBED(PlayFabOnlineProvider, Component)

  std::string PlayfabID;  // the player there

  // What the sign-in is doing, for a scene that has a panel for it.
  Ref<Label> Process_text;
  Ref<Object> authenticationPanel;
  void ShowPanel(const std::string& text, bool active);

  // Every question says who asks. Without an account none is sent.
  static Task<Ptr<WebRequest>> ask(std::string call, nlohmann::json question);

  std::string ServiceName() const override { return "PlayFabProvider"; }
  bool ServiceReady() const override { return serviceIsReady; }
  bool IsObsolete() const override { return false; }
  Platform ServicePlatform() const override { return device().platform; }

  Task<CloudCopy> OnlineLoadGame() override;
  Task<CloudWrite> OnlineSaveGame(CloudTexts copy) override;
  CloudTexts TextsOf(const Ptr<QData_SaveInfos>& infos, const Ptr<QData_SaveEvo>& saveData,
                     const Ptr<PlayerRunSave_Data>& profilData) override;
  Task<bool> Initialization(bool, bool) override { co_return true; }
  Task<bool> Authentication(bool isAuto, bool forced) override;
  void Destroy() override { object().destroy(); }

  void onStart() override;
  void onDestroyed() override;

 private:
  Task<bool> Login(std::string email, std::string playerName);
  Task<bool> Register(std::string email, std::string password, std::string userName);
  void signedIn(const nlohmann::json& account);

  bool serviceIsReady = false;
};
