#include "engine/object/World.h"

FIELDS(Component, on)

const RecordType& Component::type() const {
  if (!kind) kind = RecordType::of(typeid(*this));
  return kind ? *kind : described();
}

std::string Component::title() const { return typeName(typeid(*this)) + " of " + (owner ? owner->path() : "nothing"); }

void Component::enabled(bool on) {
  if (this->on == on) return;
  this->on = on;
  updateLive();
}

void Component::remove() {
  if (forgotten()) return;
  enabled(false);
  run("destroyed", &Component::onDestroyed);
  if (forgotten()) return;
  endTasks();
  forget();
  theWorld().forget(*this);
  auto& parts = owner->parts;
  auto self = std::find_if(parts.begin(), parts.end(), [&](auto& part) { return part.get() == this; });
  theWorld().deadParts.push_back(std::move(*self));
  parts.erase(self);
}

void Component::updateLive() {
  bool now = on && awake && owner->live && !forgotten();
  if (now == running) return;
  running = now;
  if (now && !started) theWorld().unstarted.push_back(this);
  now ? run("enabled", &Component::onEnabled) : run("disabled", &Component::onDisabled);
}

void Component::run(const char* hook, void (Component::*call)()) {
  try {
    (this->*call)();
  } catch (...) {
    logCaught((title() + ", " + hook).c_str());
  }
}
