#include "services/Zorarivoroz_CrashReporter.h"

#include "core/DiveZiz_Log.h"
#include "engine/object/World.h"

FIELDS(Zorarivoroz_CrashReporter, debugMode, updatesBeforeException)

void Zorarivoroz_CrashReporter::onStart() {
  // Its scene comes again after a log-out.
  if (theWorld().lasting().inChildren<Zorarivoroz_CrashReporter>()) return object().destroy();
  if (debugMode) DiveZiz::Logs = true;
  object().parent(theWorld().lasting());
}

void Zorarivoroz_CrashReporter::onFrame() {
  if (debugMode) throwExceptionEvery60Updates();
}

void Zorarivoroz_CrashReporter::throwExceptionEvery60Updates() {
  if (updatesBeforeException-- > 0) return;
  updatesBeforeException = 60;
  throw std::runtime_error("test exception ZVX please ignore");
}
