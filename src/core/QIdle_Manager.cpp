#include "core/QIdle_Manager.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "engine/Clock.h"
#include "engine/file/Preferences.h"

FIELDS(QIdle_Manager)

namespace {

constexpr char lastGameTime[] = "LastGameTime";

// The last sign of life of the run before, the start of this one; the last way to the background, and back.
std::optional<DateTime> lastInGame, inGame, lastInFocus, inFocus;

double between(const std::optional<DateTime>& from, const std::optional<DateTime>& to) {
  return from && to ? static_cast<double>(to->ticks - from->ticks) / 10000000 : 0;
}

// The file hears of it at the beginning, once a minute, and when the player leaves.
void giveSign(bool written) {
  std::string now = std::to_string(theClock().local().packed());
  written ? Preferences::write(lastGameTime, now) : Preferences::note(lastGameTime, now);
}

std::string textOf(const std::optional<DateTime>& date) { return date ? date->toLocal().iso() : "?"; }

}  // namespace

double QIdle_Manager::LastOffGameTime() { return between(lastInGame, inGame); }
double QIdle_Manager::LastOffFocusTime() { return between(lastInFocus, inFocus); }

void QIdle_Manager::AutoCreation() {
  lastInGame = inGame = lastInFocus = inFocus = std::nullopt;
  OnApplicationFocusChanged.clear();
  theWorld().lasting().addChild("~IdleManager").add<QIdle_Manager>();
}

void QIdle_Manager::onStart() {
  std::string saved = Preferences::read(lastGameTime, "");
  char* end = nullptr;
  std::int64_t packed = std::strtoll(saved.c_str(), &end, 10);
  if (packed && !*end) lastInGame = DateTime::ofPacked(packed).toUtc();
  inGame = theClock().utc();
  DiveZiz::Log("[Idle] - Last inGame At {0}; now it's {1}. Time spend Out Game: {2}", textOf(lastInGame),
               textOf(inGame), LastOffGameTime());
}

void QIdle_Manager::onFrame() {
  if ((_saveTimeChrono -= theClock().realDelta()) > 0) return;
  giveSign(_signs++ % _signsPerWrite == 0);
  _saveTimeChrono = _saveTimeDelay;
}

void QIdle_Manager::onPaused() {
  giveSign(true);
  lastInFocus = theClock().utc();
  OnApplicationFocusChanged(true);
}

void QIdle_Manager::onResumed() {
  inFocus = theClock().utc();
  DiveZiz::Log("[Idle] - Last focus At {0}; now it's {1}. Time spend Out Focus: {2}", textOf(lastInFocus),
               textOf(inFocus), LastOffFocusTime());
  OnApplicationFocusChanged(false);
}

float DiveZiz::GetTempsAbsence() {
  return GameManager::data ? static_cast<float>(QIdle_Manager::LastTotalIdleTime()) : 0;
}
