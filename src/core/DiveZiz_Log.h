// What the game tells its developers.
#pragma once

#include "engine/Log.h"
#include "engine/Text.h"

namespace DiveZiz {

// While both are off nothing is written, and no line is even put together.
inline bool Logs;
// Shows at least what went wrong. For developers, whose mistakes would stay silent otherwise.
inline bool ShowProblems;

// All that costs energy is free. For developers.
inline bool GodMode;
// What developers want to see without all that belongs to it: a board without a hero, gifts before their time. The save
// editor turns it on.
inline bool debugMode;

namespace log {
void write(LogLevel level, const std::string& text);
}

// Log("{0} heroes healed", count)
template <class... Values>
void Log(std::string_view text, const Values&... values) {
  if (Logs) log::write(LogLevel::Info, filled(text, values...));
}
template <class... Values>
void LogWarning(std::string_view text, const Values&... values) {
  if (Logs || ShowProblems) log::write(LogLevel::Warning, filled(text, values...));
}
template <class... Values>
void LogError(std::string_view text, const Values&... values) {
  if (Logs || ShowProblems) log::write(LogLevel::Error, filled(text, values...));
}

// Turns the logs of all modules on or off.
void SwitchDebugs(bool value);

}  // namespace DiveZiz
