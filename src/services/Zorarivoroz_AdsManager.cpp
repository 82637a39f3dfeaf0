#include "services/Zorarivoroz_AdsManager.h"

#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/QTrad_Manager.h"
#include "engine/file/Settings.h"
#include "engine/object/World.h"
#include "platform/Device.h"
#include "platform/Permissions.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"

FIELDS(Zorarivoroz_AdsManager)

AT_START = Features::service([] { theWorld().lasting().addChild("QW_Ads Manager").add<Zorarivoroz_AdsManager>(); });

std::string Zorarivoroz_AdsManager::GameID() {
  return Settings::text(device().platform == Platform::IPhone ? "adverts.olderIPhone" : "adverts.olderAndroid");
}

constexpr char whereabouts[] = "android.permission.ACCESS_COARSE_LOCATION";

// Nobody is asked at the start.
void Zorarivoroz_AdsManager::onCreated() {
  _instance = this;
  if (Permissions::granted(whereabouts)) InitializeAds(false);
}

Task<> Zorarivoroz_AdsManager::InitializeAds(bool notifyUserOnDeniedPermission) {
  if (!Permissions::granted(whereabouts)) {
    bool granted = co_await Permissions::ask(whereabouts);
    if (!granted) {
      if (notifyUserOnDeniedPermission)
        QCore_UIManager::OpenModal<UI_WinMessageSystem>(
            UI_WinMessageSystem::Standard{.title = vocab("UI_WinMessageSystem_13"),
                                          .message = vocab("UI_WinMessageSystem_15"),
                                          .typeInfos = QData_Enum::TypeInformation::messageSytem,
                                          .tipeMsg = QData_Enum::TipeMsgSystem::Oops});
      DiveZiz::Log("[Ads] - Permission denied by the user. Cannot show Ads");
      co_return;
    }
    DiveZiz::Log("[Ads] - Permission granted by the user. Show Ads");
  }
  _isInitialized = true;
  DiveZiz::Log("[Ads] - Ads service initialized Successfully.");
}

Task<bool> Zorarivoroz_AdsManager::PreloadAd(std::string) { co_return false; }
Task<bool> Zorarivoroz_AdsManager::ShowAdImmediate(Action) { co_return false; }

Task<bool> Zorarivoroz_AdsManager::ShowAd(Action OnPubSeen, bool) {
  if (!_instance) {
    DiveZiz::Log("[Ads] - No Ads Manager Instance. Cannot show Ads");
    co_return false;
  }
  if (CanPlayAds()) {
    Task<bool> loading = PreloadAd(RewardeVideoID());
    co_await loading;
    Task<bool> showing = ShowAdImmediate(OnPubSeen);
    co_return co_await showing;
  }
  DiveZiz::Log("[Ads] - Ads Not Ready. Cannot show Ads");
  _instance->InitializeAds(true);
  co_return false;
}
