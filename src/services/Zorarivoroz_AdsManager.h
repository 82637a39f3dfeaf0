// The earlier way to adverts: it never shows any, and nothing asks it to. It wants to know where the player is, so it
// asks him only once somebody wants an advert of it. Adverts come from QAdsSystem_Manager.
#pragma once

#include "engine/object/Component.h"

class Zorarivoroz_AdsManager final : public Component {
 public:
  DESCRIBED(Zorarivoroz_AdsManager, Component)

  inline static Ref<Zorarivoroz_AdsManager> _instance;

  static std::string GameID();
  static std::string RewardeVideoID() { return "GlobalPlacement"; }
  static bool CanPlayAds() { return _instance && _instance->_isInitialized; }

  Task<> InitializeAds(bool notifyUserOnDeniedPermission);
  // These always end with "no advert was seen".
  static Task<bool> PreloadAd(std::string adsTypeID);
  static Task<bool> ShowAdImmediate(Action OnPubSeen);
  static Task<bool> ShowAd(Action OnPubSeen, bool notifEstPrioritaire);

  void onCreated() override;

 private:
  bool _isInitialized = false;
};
