#include "core/DiveZiz_Log.h"

namespace DiveZiz {

void log::write(LogLevel level, const std::string& text) { writeLog(level, "[SelvaneZvx] - " + text); }

void SwitchDebugs(bool value) { Logs = value; }

}  // namespace DiveZiz
