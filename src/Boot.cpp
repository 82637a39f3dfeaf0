#include "Boot.h"

#include "core/DiveZiz.h"
#include "core/DiveZiz_Thread.h"
#include "core/GameManager.h"
#include "shell/GlobalExecutionManager.h"
#include "shell/QCore_TimeManager.h"

// The order counts: later lines use what earlier ones have made.
void boot() {
  DiveZiz::Reset();
  DiveZiz::InitMainThreadPool();
  QCore_TimeManager::AutoCreation();
  GameManager::Reset();
  theWorld().lasting().addChild("GlobalExecutionManager").add<GlobalExecutionManager>();
}
