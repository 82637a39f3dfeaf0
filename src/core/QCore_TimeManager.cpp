#include "core/QCore_TimeManager.h"

#include "core/GameManager.h"
#include "core/GameManager_Cost.h"
#include "core/QCore_TimeChronoIdle.h"
#include "engine/Clock.h"

FIELDS(QCore_TimeManager)

namespace {

Ref<QCore_TimeManager> _timeManager;

// Who leaves during a pass leaves a hole, which the next pass closes. The list is never destroyed: the last
// chronometers leave when the program ends.
std::vector<QCore_TimeChronoIdle*>& chronos() {
  static auto& all = *new std::vector<QCore_TimeChronoIdle*>;
  return all;
}

void advance(float seconds) {
  auto& all = chronos();
  std::erase(all, nullptr);
  for (std::size_t i = all.size(); i-- > 0;)
    if (i < all.size() && all[i]) guarded("a chronometer", [&] { all[i]->UpdateTime(seconds); });
}

}  // namespace

void QCore_TimeManager::SubscribeChronoIdle(QCore_TimeChronoIdle* chrono) {
  auto& all = chronos();
  if (chrono && std::find(all.begin(), all.end(), chrono) == all.end()) all.push_back(chrono);
}

void QCore_TimeManager::UnsubscribeChronoIdle(QCore_TimeChronoIdle* chrono) {
  std::replace(chronos().begin(), chronos().end(), chrono, static_cast<QCore_TimeChronoIdle*>(nullptr));
}

void QCore_TimeManager::ComputeIdleTime(std::int64_t fromDate) {
  if (!fromDate || !_timeManager) return;
  // Counted on the world's clock: a change of the device's own, or a journey, adds no hour.
  double seconds = static_cast<double>(theClock().utc().ticks - DateTime::ofPacked(fromDate).toUtc().ticks) / 10000000;
  if (seconds <= 0) return;
  advance(static_cast<float>(seconds));
  // On the map heroes rest as well. At the game's start they have, before this.
  if (GameManager::CurrentScene() == QData_Enum::SceneLoad::Continent) GameManager::RegenFor(seconds);
}

void QCore_TimeManager::AutoCreation() {
  if (!_timeManager) _timeManager = &theWorld().lasting().addChild("~TimeManager").add<QCore_TimeManager>();
}

void QCore_TimeManager::onFrame() {
  if (theWorld().paused()) return;
  // A laptop whose lid is closed tells the game nothing: no frame came, and the calendar went on.
  constexpr std::int64_t minute = 600'000'000;
  DateTime now = theClock().utc(), before = std::exchange(_lastFrame, now);
  if (before.ticks && now.ticks - before.ticks > minute) ComputeIdleTime(before.packed());
  for (owed += theClock().realDelta(); owed >= RTCUpdateInterval; owed -= RTCUpdateInterval) advance(RTCUpdateInterval);
}

// Since the last frame: a laptop may tell only when it wakes, at its lock screen.
void QCore_TimeManager::onPaused() { _lastBGDate = (_lastFrame.ticks ? _lastFrame : theClock().utc()).packed(); }

void QCore_TimeManager::onResumed() {
  ComputeIdleTime(std::exchange(_lastBGDate, 0));
  _lastFrame = theClock().utc();
}
