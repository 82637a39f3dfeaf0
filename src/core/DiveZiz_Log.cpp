#include "core/DiveZiz_Log.h"

void DiveZiz::log::write(LogLevel level, const std::string& text) { writeLog(level, "[SelvaneZvx] - " + text); }
