#include "engine/input/DoubleTap.h"

#include "engine/Clock.h"
#include "engine/draw/Screen.h"
#include "engine/object/Object.h"

namespace {

constexpr double drummed = 1;  // Seconds. Who goes on tapping without a pause looks up no later.

struct Risen {
  Ref<Object> window;
  double at, seen;
};
std::vector<Risen> risen;  // Since the last press, which was here:
std::optional<Vec2> lastPress;

}  // namespace

void DoubleTap::windowRises(Object& window, double unseen) {
  std::erase_if(risen, [](const Risen& one) { return !one.window; });
  double now = theClock().realNow();
  risen.push_back({window, now, now + unseen});
}

bool DoubleTap::isUnseen(const Object& target) {
  double now = theClock().realNow();
  return std::any_of(risen.begin(), risen.end(),
                     [&](auto& one) { return one.window && now < one.seen && target.isBelow(*one.window); });
}

bool DoubleTap::takes(Vec2 press, const Object& target) {
  float thumb = Screen::size().x / 8;
  bool again = lastPress && (press - *lastPress).length() < thumb;
  if (again && isUnseen(target)) {
    double now = theClock().realNow();
    for (auto& one : risen) one.seen = std::max(one.seen, std::min(now + noticed, one.at + drummed));
    return true;
  }
  lastPress = press;
  risen.clear();
  return false;
}
