#include "engine/Log.h"

#include <cstdio>
#include <mutex>

#include "engine/Where.h"

namespace {

std::mutex logLock;  // The local servers and file work log from threads of their own.
LogLevel lowest = LogLevel::Info;
std::function<void(LogLevel, const std::string&)> listener;

}  // namespace

void writeLog(LogLevel level, const std::string& text) {
  std::lock_guard lock(logLock);
  if (level < lowest) return;
  static const char* const marks[] = {"", "warning: ", "error: "};
  std::fprintf(stderr, "%s%s\n", marks[static_cast<int>(level)], text.c_str());
  if (listener) listener(level, text);
}

void setLogLevel(LogLevel level) {
  std::lock_guard lock(logLock);
  lowest = level;
}

void setLogListener(std::function<void(LogLevel, const std::string&)> to) {
  std::lock_guard lock(logLock);
  listener = std::move(to);
}

void logCaught(const char* what) {
  try {
    throw;
  } catch (const Gone&) {
  } catch (const std::exception& error) {
    std::string where = whereThrown();
    logError(std::string("in ") + what + ": " + error.what() + (where.empty() ? "" : " (" + where + ")"));
  } catch (...) {
    logError(std::string("in ") + what + ": an unknown error");
  }
}
