// One place for what the engine and the game have to say to developers.
#pragma once

#include "engine/Standard.h"

enum class LogLevel { Info, Warning, Error };

// Writes a line to the error output and to whoever listens (tests count errors, the report window attaches them).
void writeLog(LogLevel level, const std::string& text);
inline void logInfo(const std::string& text) { writeLog(LogLevel::Info, text); }
inline void logWarning(const std::string& text) { writeLog(LogLevel::Warning, text); }
inline void logError(const std::string& text) { writeLog(LogLevel::Error, text); }

// Lines below this level are dropped.
void setLogLevel(LogLevel lowest);
void setLogListener(std::function<void(LogLevel, const std::string&)> listener);

// Runs `action`; an error in it is logged with `what` was going on, and ends that action alone.
// Gives false when there was an error.
bool guarded(const char* what, const std::function<void()>& action);
