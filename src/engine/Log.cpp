#include "engine/Log.h"

#include <cstdio>
#include <mutex>

#include "engine/Caught.h"
#include "engine/Where.h"

namespace {

std::mutex logLock;  // The local servers and file work log from threads of their own.
LogLevel lowest = LogLevel::Info;
std::function<void(LogLevel, const std::string&)> listener;

std::mutex caughtLock;
std::function<void(const Caught&)> caughtListener;

void tellCaught(const Caught& error) {
  logError("in " + error.during + ": " + error.why + (error.where.empty() ? "" : " (" + error.where + ")"));
  std::lock_guard lock(caughtLock);
  if (caughtListener) caughtListener(error);
}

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

void setCaughtListener(std::function<void(const Caught&)> to) {
  std::lock_guard lock(caughtLock);
  caughtListener = std::move(to);
}

void logCaught(const char* what) {
  try {
    throw;
  } catch (const Gone&) {
  } catch (const std::exception& error) {
    tellCaught({what, error.what(), whereThrown()});
  } catch (...) {
    tellCaught({what, "an unknown error", ""});
  }
}
