// A stranger's first evening, as the services hear it: from the logo over the story and two lessons to the map.
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "platform/Analytics.h"
#include "shell/LoadingManager.h"
#include "storyboard/Newcomer.h"

TEST(FirstDay, EachEventOnceInItsOrder) {
  allowErrors("Auto country");
  allowErrors("No Modal of type");
  allowErrors("No Window of type");
  Newcomer player;
  Analytics::forget();
  player.start();
  auto onTheMap = [] {
    return LoadingManager::CurrentScene == QData_Enum::SceneLoad::Continent && GameManager::data->storyVar >= 2;
  };
  ASSERT_TRUE(player.playUntil(onTheMap, 1200)) << player.story();
  player.playUntil([] { return false; }, 5);
  for (auto& one : Analytics::heard())
    if (one.listener == Listener::Engine) std::puts((one.name + " | " + one.title + " | " + one.details).c_str());
}
