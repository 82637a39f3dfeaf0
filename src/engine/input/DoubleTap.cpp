#include "engine/input/DoubleTap.h"

#include "engine/Clock.h"
#include "engine/draw/Screen.h"
#include "engine/input/Touchable.h"
#include "engine/object/Object.h"

namespace {

// Seconds. The slowest double tap is over after the first, and who looks up has seen what it has done. Who drums on a
// key taps again so soon, and mostly looks up after so long at the latest.
constexpr double noticed = 0.65, beat = 0.3, drummed = 2 * noticed;

struct Risen {
  std::optional<Ref<Object>> window;  // Else all that lay below a key.
  double at, seen;
  bool waits = false;  // for who drums, as long as he does

  bool holds(const Object& target) const { return !window || (*window && target.isBelow(**window)); }
};
std::vector<Risen> risen;  // Since the last press, which was here:
std::optional<Vec2> lastPress;
double pressedAt;
std::optional<Ref<Object>> lastKey;  // Until it goes.

void rises(std::optional<Ref<Object>> window, bool waits = false) {
  std::erase_if(risen, [](const Risen& one) { return one.window && !*one.window; });
  double now = theClock().realNow();
  risen.push_back({std::move(window), now, now + noticed, waits});
}

// Panels within a window tell nobody that they come up. A key that a list has moved away lies below none.
bool isCovered(const Object& key) {
  auto* top = Touchable::at(*lastPress);
  return top && key.worldBox().contains(*lastPress) && !top->object().isBelow(key) && !key.isBelow(top->object());
}

}  // namespace

void DoubleTap::windowRises(Object& window) { rises(window); }
void DoubleTap::waitsForCalm(Object& part) { rises(part, true); }

bool DoubleTap::isUnseen(const Object& target) {
  double now = theClock().realNow();
  return std::any_of(risen.begin(), risen.end(), [&](auto& one) { return now < one.seen && one.holds(target); });
}

void DoubleTap::look() {
  if (!lastKey || (*lastKey && (*lastKey)->activeInTree())) return;
  lastKey.reset();
  rises({});
}

bool DoubleTap::takes(Vec2 press, Object& target, bool inWorld) {
  float thumb = Screen::size().x / 10;  // The next key is further away.
  double now = theClock().realNow();
  bool again = lastPress && (press - *lastPress).length() < thumb;
  if (again && lastKey && *lastKey && now < pressedAt + noticed && isCovered(**lastKey)) {
    lastKey.reset();
    risen.push_back({{}, pressedAt, pressedAt + noticed});
  }
  if (again && isUnseen(target)) {
    for (auto& one : risen)
      one.seen = std::max(one.seen, one.waits ? now + noticed : std::min(now + beat, one.at + drummed));
    return true;
  }
  lastPress = press;
  pressedAt = now;
  lastKey.reset();
  if (!inWorld) lastKey = target;
  risen.clear();
  return false;
}

void DoubleTap::forget() {
  lastPress.reset();
  lastKey.reset();
  risen.clear();
}
