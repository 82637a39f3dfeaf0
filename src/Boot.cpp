#include "Boot.h"

#include "core/DiveZiz_Thread.h"
#include "shell/GlobalExecutionManager.h"
#include "shell/QCore_TimeManager.h"

// The order counts: later lines use what earlier ones have made.
void boot() {
  DiveZiz::Logs = DiveZiz::GodMode = false;
  DiveZiz::InitMainThreadPool();
  QCore_TimeManager::AutoCreation();
  theWorld().lasting().addChild("GlobalExecutionManager").add<GlobalExecutionManager>();
}
