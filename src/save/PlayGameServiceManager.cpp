#include "save/PlayGameServiceManager.h"

#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "engine/object/World.h"
#include "platform/GameServices.h"
#include "save/UI_WinActiveSave.h"
#include "shell/QCore_UIManager.h"

FIELDS(PlayGameServiceManager)

namespace {

void logPlayGame(const std::string& text) { DiveZiz::Log("[OnLineSave] - {0}", text); }

AT_START =
    Features::service([] { theWorld().lasting().addChild("~PlayGameServiceManager").add<PlayGameServiceManager>(); });

}  // namespace

Task<bool> PlayGameServiceManager::Initialization(bool isAuto, bool forced) {
  if (_serviceInit) co_return true;
  if (GameServices::isSupported || forced) {
    _serviceInit = device().platform == Platform::Android;
    logPlayGame(std::string("Play games service Init: ") + (_serviceInit ? "done" : "not on this phone"));
    co_return _serviceInit;
  }
  logPlayGame("Play games app not present");
  if (!isAuto) QCore_UIManager::OpenModal<UI_WinActiveSave>();
  co_return false;
}

// First without disturbing the player, if the game asks by itself.
Task<bool> PlayGameServiceManager::Authentication(bool isAuto, bool) {
  using GameServices::Prompt;
  for (Prompt prompt : {isAuto ? Prompt::Never : Prompt::Always, Prompt::Always}) {
    if (!_serviceAuth && !GameServices::isSignedIn) {
      auto answer = GameServices::signIn(prompt);
      co_await answer;
    }
    _serviceAuth |= GameServices::isSignedIn;
  }
  logPlayGame(std::string("Auth done with: auth= ") + (_serviceAuth ? "True" : "False"));
  co_return _serviceAuth;
}
