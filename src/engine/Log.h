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

// What a task is told when the thing it waited for went away. It ends the task without a word.
struct Gone : std::exception {
  const char* what() const noexcept override { return "what was waited for is gone"; }
};

// Logs the error that is being handled, with `what` was going on. Call it in a catch block.
void logCaught(const char* what);

// Runs `action`; an error in it is logged and ends that action alone. Gives false when there was one.
template <class Action>
bool guarded(const char* what, Action&& action) {
  try {
    action();
    return true;
  } catch (...) {
    logCaught(what);
    return false;
  }
}
