#include "engine/ui/ScrollView.h"

#include "engine/Clock.h"

FIELDS(ScrollView, content, horizontal, vertical, snaps)

namespace {

// All in shares a second: how fast it gets slower, and how fast it closes in on where it has to be.
constexpr float friction = 2.5f, pull = 12;
constexpr float wheelStep = 120;

// What is left after a while of something that fades steadily.
float fading(float rate, float seconds) { return std::exp(-rate * seconds); }

}  // namespace

// How far the content has left its limits: the gap at one of its ends. What is shorter than the view stays at its top
// left.
Vec2 ScrollView::beyond() const {
  Box view = object().box(), box = content->box();
  Vec2 shift = Vec2(content->position()), low = box.min + shift - view.min, high = box.max + shift - view.max;
  Vec2 gap;
  if (horizontal) gap.x = low.x > 0 || box.width() <= view.width() ? low.x : std::min(high.x, 0.f);
  if (vertical) gap.y = high.y < 0 || box.height() <= view.height() ? high.y : std::max(low.y, 0.f);
  return gap;
}

void ScrollView::shift(Vec2 by) {
  if (!horizontal) by.x = 0;
  if (!vertical) by.y = 0;
  if (by != Vec2()) content->at(content->at() + Vec3(by));
}

Vec2 ScrollView::wayTo(const Object& child) const {
  Vec2 middle = object().matrix().inverse().point(child.matrix().point(child.box().centre()));
  return object().box().centre() - middle;
}

void ScrollView::show(Object& child, bool glides) {
  if (!content || !child.isBelow(*content)) return;
  // Goes there, looks how far the ends allow it, and comes back to glide.
  Vec3 before = content->at();
  shift(wayTo(child));
  shift(beyond() * -1);
  speed = {};
  way.reset();
  moves = true;
  if (!glides) return;
  way = Vec2(content->at()) - Vec2(before);
  content->at(before);
}

Object* ScrollView::nearest() const {
  Object* best = nullptr;
  if (content)
    for (Object* child : content->children())
      if (child->active() && (!best || wayTo(*child).length() < wayTo(*best).length())) best = child;
  return best;
}

// Where all is in sight there is nothing to pull: a tap that slips a little stays one.
bool ScrollView::takesDrag(Vec2 way) const {
  if (!content) return false;
  Vec2 hidden = content->size() - object().size();
  auto pulls = [&](bool wanted, float hidden) { return wanted && (snaps || hidden > 0.5f); };
  return std::abs(way.x) > std::abs(way.y) ? pulls(horizontal, hidden.x) : pulls(vertical, hidden.y);
}

// A finger stops a list that rolls, and doesn't press what happens to be under it.
bool ScrollView::takesPress() const { return moves && (speed.length() > 100 || (way && way->length() > 20)); }

void ScrollView::onPointerDown(const Touch& touch) {
  held = moves = true;
  last = object().matrix().inverse().point(touch.place);
  speed = {};
  way.reset();
}

void ScrollView::onDrag(const Touch& touch) {
  if (!content) return;
  Vec2 now = object().matrix().inverse().point(touch.place), step = now - last;
  last = now;
  float seconds = std::max(theClock().realDelta(), 0.001f);
  speed = lerp(speed, step * (1 / seconds), 1 - fading(20, seconds));
  // The further out, the harder it gets.
  Vec2 out = beyond();
  auto resist = [](float step, float out) { return step * out > 0 ? step / (2 + std::abs(out) / 60) : step; };
  shift({resist(step.x, out.x), resist(step.y, out.y)});
}

void ScrollView::onPointerUp(const Touch&) {
  held = false;
  if (!snaps || !content) return;
  // The one that it would roll to, but one page at a time.
  Vec3 before = content->at();
  Vec2 roll = speed * (1 / friction), most = object().size() * 0.5f;
  shift({std::clamp(roll.x, -most.x, most.x), std::clamp(roll.y, -most.y, most.y)});
  Object* goal = nearest();
  content->at(before);
  if (goal) show(*goal);
}

bool ScrollView::onWheel(float lines) {
  if (!content || !vertical) return false;
  shift({0, -lines * wheelStep});
  shift(beyond() * -1);
  return true;
}

void ScrollView::onFrame() {
  if (!content || held) return;
  // A list that got shorter may have to come back.
  if (Vec2 size = content->size(); std::exchange(measured, size) != size) moves = true;
  if (!moves) return;
  float seconds = theClock().realDelta();
  if (way) {
    Vec2 step = *way * (1 - fading(pull, seconds));
    if (way->length() < 0.5f) step = *way, moves = false;
    shift(step);
    way = *way - step;
  } else {
    shift(speed * seconds);
    Vec2 out = beyond();
    auto slow = [&](float speed, float out) { return speed * fading(out != 0 ? pull : friction, seconds); };
    speed = {slow(speed.x, out.x), slow(speed.y, out.y)};
    bool rests = speed.length() < 10 && out.length() < 0.5f;
    shift(out * (rests ? -1 : fading(pull, seconds) - 1));
    moves = !rests;
  }
  if (moves) return;
  way.reset();
  speed = {};
}
