#include "engine/anim/AppearInTurn.h"

#include "engine/Clock.h"
#include "engine/anim/Ease.h"
#include "engine/object/Layout.h"

FIELDS(AppearInTurn, apart, delay)

namespace {

constexpr float length = 0.2f, rise = 24;
constexpr int most = 12;  // Nobody sees more at once; the others follow with the last.

bool isInTurn(const Object& child) { return child.active() && !child.get<Floating>(); }

}  // namespace

void AppearInTurn::onEnabled() {
  start = theClock().realNow() + delay;
  over = false;
  show();
}

void AppearInTurn::onLateFrame() {
  if (!over) show();
}

void AppearInTurn::onDisabled() {
  for (Object* child : object().children())
    if (isInTurn(*child)) child->pose({});
}

void AppearInTurn::show() {
  auto passed = static_cast<float>(theClock().realNow() - start);
  over = passed > length + apart * most;
  int place = 0;
  for (Object* child : object().children()) {
    if (!isInTurn(*child)) continue;
    float share = over ? 1 : eased(Ease::Back, (passed - apart * static_cast<float>(std::min(place++, most))) / length);
    child->pose({{0, rise * (share - 1)}, 0, {share, share}});
  }
}
