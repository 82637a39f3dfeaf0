#include "engine/input/DoubleTap.h"

#include "engine/Clock.h"
#include "engine/draw/Screen.h"
#include "engine/object/Object.h"

namespace {

struct Risen {
  Ref<Object> window;
  double seenFrom;
};
std::vector<Risen> risen;  // Since the last press, which was here:
std::optional<Vec2> lastPress;

}  // namespace

void DoubleTap::windowRises(Object& window, double unseen) {
  std::erase_if(risen, [](const Risen& one) { return !one.window; });
  risen.push_back({window, theClock().realNow() + unseen});
}

bool DoubleTap::takes(Vec2 press, const Object& target) {
  auto isNew = [&](const Risen& one) {
    return one.window && theClock().realNow() < one.seenFrom && target.isBelow(*one.window);
  };
  float thumb = Screen::size().x / 8;
  bool again = lastPress && (press - *lastPress).length() < thumb;
  if (again && std::any_of(risen.begin(), risen.end(), isNew)) return true;
  lastPress = press;
  risen.clear();
  return false;
}
