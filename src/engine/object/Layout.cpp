#include "engine/object/Layout.h"

#include "engine/Log.h"

FIELDS(Layout)
FIELDS(Floating)

namespace {

struct Waiting {
  int depth;
  Ref<Layout> layout;
  bool operator<(const Waiting& other) const { return depth < other.depth; }
};
// The deepest one comes first: what a box holds says how large it wants to be.
std::vector<Waiting> waiting;
bool settling = false;
int rounds = 0;

// Two layouts that never agree would otherwise go on for ever.
constexpr int mostRuns = 50;

bool differs(Vec2 a, Vec2 b) { return std::abs(a.x - b.x) > 0.01f || std::abs(a.y - b.y) > 0.01f; }

}  // namespace

void Layout::onCreated() {
  object().arranged = true;
  refresh();
}

void Layout::refresh() {
  if (waits || !object().arranged) return;
  waits = true;
  int depth = 0;
  for (Object* one = &object(); one; one = one->parent()) ++depth;
  waiting.push_back({depth, this});
  std::push_heap(waiting.begin(), waiting.end());
  Object::unsettled = !settling;
}

void Layout::refreshAll(const Object& object) {
  for (auto& part : object.components())
    if (auto* layout = dynamic_cast<Layout*>(part.get())) layout->refresh();
}

void Layout::settleAll() {
  Object::unsettled = false;
  settling = true;
  ++rounds;
  while (!waiting.empty()) {
    std::pop_heap(waiting.begin(), waiting.end());
    Layout* next = waiting.back().layout.get();
    waiting.pop_back();
    if (!next) continue;
    next->waits = false;
    if (!next->enabled()) continue;
    if (std::exchange(next->round, rounds) != rounds) next->runs = 0;
    if (++next->runs < mostRuns)
      guarded("a layout", [&] { next->arrange(); });
    else if (next->runs == mostRuns)
      logError(next->title() + " never comes to rest: two layouts pull at one size");
  }
  settling = false;
}

std::vector<Object*> Layout::members() const {
  std::vector<Object*> all;
  for (Object* child : object().children()) {
    auto& anchors = child->anchors();
    bool backdrop = anchors.min.x != anchors.max.x && anchors.min.y != anchors.max.y;
    if (child->active() && !child->dying() && !backdrop && !child->get<Floating>()) all.push_back(child);
  }
  return all;
}

void Layout::resize(Object& object, Vec2 size) {
  if (differs(object.size(), size)) object.size(size);
}

void Layout::place(Object& object, Box box) {
  resize(object, box.size());
  Vec2 place = box.min + object.pivot() * box.size();
  Vec3 now = object.position();
  if (differs(now, place)) object.position({place, now.z});
}
