#include "worldmap/CalmMoment.h"

#include "engine/Clock.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

bool CalmMoment::lasts(float seconds) {
  bool busy = QCore_UIManager::UIOpenned() || QCore_UIManager::AutoShowWaits() ||
              LoadingManager::LoadingScreenActive() || QStoryboarding_RoleRealisateur::IsAScenarioPlaying();
  rest = busy ? 0 : rest + theClock().realDelta();
  return rest >= seconds;
}
