#include "services/Zorarivoroz_CrashReporter.h"

#include <mutex>
#include <set>

#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "engine/Caught.h"
#include "engine/object/World.h"
#include "engine/type/Letters.h"
#include "platform/Analytics.h"
#include "platform/Device.h"
#include "services/Consent.h"

FIELDS(Zorarivoroz_CrashReporter, debugMode, updatesBeforeException)

namespace {

constexpr std::size_t mostReports = 50;  // of one run: an error whose text always changes isn't told for ever

std::mutex reportsLock;
std::set<std::string> reported;     // each text of this run
std::vector<std::string> toReport;  // waits for the consent, and for the service

// An error's words may quote what the player wrote, or name him, his address or his folders, which may hold blanks.
std::string withoutPlayersWords(std::string text) {
  std::replace_if(
      text.begin(), text.end(), [](unsigned char c) { return std::iscntrl(c); }, ' ');
  for (auto marks : {"'\"", "@/"}) {
    auto first = text.find_first_of(marks);
    if (first == text.npos) continue;
    first = text.rfind(' ', first) + 1;
    auto end = std::min(text.find(' ', text.find_last_of(marks)), text.size());
    text.replace(first, end - first, "...");
  }
  std::string clean;
  std::string_view left = text;
  for (int letters = 0; letters < 300 && !left.empty(); ++letters) addLetter(clean, nextLetter(left));
  return clean;
}

void reportCaught(const Caught& error) {
  std::string during = error.during.substr(0, error.during.find(" /"));  // The local studio names who asked.
  Zorarivoroz_CrashReporter::report("in " + during + ": " + withoutPlayersWords(error.why) +
                                    (error.where.empty() ? "" : " (" + error.where + ")"));
}

void sendReports() {
  std::vector<std::string> lines;
  {
    std::lock_guard lock(reportsLock);
    if (toReport.empty() || !sharesData() || !Analytics::isReady(Listener::MobileBackend)) return;
    lines.swap(toReport);
  }
  for (auto& line : lines)
    Analytics::tell({Listener::MobileBackend, "error", line, "App Version: " + device().version});
}

AT_START = Features::service([] {
  {
    std::lock_guard lock(reportsLock);
    reported.clear();
    toReport.clear();
  }
  setCaughtListener(reportCaught);
});

}  // namespace

void Zorarivoroz_CrashReporter::report(const std::string& line) {
  std::lock_guard lock(reportsLock);
  if (reported.size() < mostReports && reported.insert(line).second) toReport.push_back(line);
}

void Zorarivoroz_CrashReporter::onStart() {
  // Its scene comes again after a log-out.
  if (theWorld().lasting().inChildren<Zorarivoroz_CrashReporter>()) return object().destroy();
  if (debugMode) DiveZiz::Logs = true;
  object().parent(theWorld().lasting());
}

void Zorarivoroz_CrashReporter::onFrame() {
  sendReports();
  if (debugMode) throwExceptionEvery60Updates();
}

void Zorarivoroz_CrashReporter::throwExceptionEvery60Updates() {
  if (updatesBeforeException-- > 0) return;
  updatesBeforeException = 60;
  throw std::runtime_error("test exception ZVX please ignore");
}
