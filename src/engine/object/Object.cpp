#include "engine/object/Layout.h"
#include "engine/object/World.h"

Object::Object(std::string name) : name(std::move(name)) {}

Object::~Object() {
  for (Object* child : below) delete child;
}

std::string Object::path() const { return above ? above->path() + "/" + name : name; }

// --- Life ---

void Object::active(bool on) {
  if (this->on == on) return;
  this->on = on;
  if (above) above->touched();
  updateLive();
}

// Walks the tree; hooks may change it on the way, so children are visited by place and asked anew.
void Object::updateLive() {
  bool now = on && awake && !ending && (!above || above->live);
  if (now == live) return;
  live = now;
  for (std::size_t i = 0; i < parts.size() && live == now; ++i) parts[i]->updateLive();
  for (std::size_t i = 0; i < below.size() && live == now; ++i) below[i]->updateLive();
}

void Object::eachObject(const std::function<void(Object&)>& visit) {
  visit(*this);
  for (std::size_t i = 0; i < below.size(); ++i) below[i]->eachObject(visit);
}

void Object::wake() {
  std::vector<Ref<Component>> all;
  eachObject([&](Object& one) {
    if (one.awake) return;
    one.awake = true;
    for (auto& part : one.parts) all.push_back(part.get());
  });
  for (auto& part : all) {
    if (!part) continue;
    theWorld().enlist(*part);
    part->awake = true;
    part->run("created", &Component::onCreated);
  }
  if (!ending) updateLive();
}

void Object::destroy() {
  if (ending) return;
  std::vector<Object*> all;
  eachObject([&](Object& one) {
    if (!one.ending) all.push_back(&one);
    one.ending = true;
  });
  updateLive();
  auto eachPart = [&](auto visit) {
    for (Object* one : all)
      for (std::size_t i = 0; i < one->parts.size(); ++i) visit(*one->parts[i]);
  };
  eachPart([](Component& part) {
    if (part.awake && !part.forgotten()) part.run("destroyed", &Component::onDestroyed);
  });
  eachPart([](Component& part) {
    if (part.forgotten()) return;
    part.endTasks();
    part.forget();
    theWorld().forget(part);
  });
  for (Object* one : all) one->forget();
  Object* from = above;
  if (from) theWorld().deadObjects.push_back(leave());
  if (from && !from->ending) from->touched();
}

void Object::destroyChildren() {
  while (!below.empty()) below.back()->destroy();
}

// --- Tree ---

Object* Object::child(std::string_view name) const {
  for (Object* child : below)
    if (child->name == name) return child;
  return nullptr;
}

std::unique_ptr<Object> Object::leave() {
  if (above) std::erase(above->below, this);
  above = nullptr;
  return std::unique_ptr<Object>(this);
}

void Object::parent(Object& to, bool keepPlace) {
  if (above == &to || to.ending || to.isBelow(*this)) return;
  Vec3 place = keepPlace ? worldPosition() : at();
  Object* from = above;
  leave().release();
  above = &to;
  to.below.push_back(this);
  soiled = false;
  soil();
  keepPlace ? worldPosition(place) : at(place);
  if (from) from->touched();
  to.touched();
  updateLive();
}

Object& Object::addChild(std::string name) {
  auto* child = new Object(std::move(name));
  child->above = this;
  child->lasting = lasting;
  below.push_back(child);
  if (awake) child->wake();
  touched();
  return *child;
}

int Object::order() const {
  return above ? static_cast<int>(std::find(above->below.begin(), above->below.end(), this) - above->below.begin()) : 0;
}

void Object::order(int place) {
  if (!above) return;
  auto& all = above->below;
  std::erase(all, this);
  all.insert(all.begin() + std::clamp(place, 0, static_cast<int>(all.size())), this);
  above->touched();
}

void Object::toFront() {
  if (above) order(static_cast<int>(above->below.size()));
}

bool Object::isBelow(const Object& other) const {
  for (auto* one = this; one; one = one->above)
    if (one == &other) return true;
  return false;
}

// --- Components ---

Component& Object::add(const RecordType& type) {
  void* made = type.isA(Component::described()) ? type.make() : nullptr;
  if (!made) throw std::logic_error(type.name() + " is no component that can be added");
  return adopt(std::unique_ptr<Component>(static_cast<Component*>(made)));
}

Component& Object::adopt(std::unique_ptr<Component> part) {
  Component& added = *part;
  added.owner = this;
  parts.push_back(std::move(part));
  if (awake) {
    theWorld().enlist(added);
    added.awake = true;
    added.run("created", &Component::onCreated);
    if (!added.forgotten()) added.updateLive();
  }
  return added;
}

// --- Place ---

// A clean object has clean parents, so a soiled one has soiled children and the walk can stop there.
void Object::soil() {
  if (soiled) return;
  soiled = true;
  for (Object* child : below) child->soil();
}

void Object::settle() const {
  Vec2 space = above ? above->size() : Vec2();
  fullSize = growth + (hooks.max - hooks.min) * space;
  Vec2 share{lerp(hooks.min.x, hooks.max.x, centre.x), lerp(hooks.min.y, hooks.max.y, centre.y)};
  Vec2 anchor = above ? (share - above->centre) * space : Vec2();
  fromParent = offset + Vec3(anchor);
  toWorld = Matrix::place(fromParent + Vec3(posture.shift), degrees + posture.turn, stretch * posture.scale);
  if (above) toWorld = above->matrix() * toWorld;
  soiled = false;
}

void Object::touched() {
  if (arranged) Layout::refreshAll(*this);
  if (above && above->arranged) Layout::refreshAll(*above);
}

// A new size reaches the boxes inside as far as they stretch with it.
void Object::resized() {
  touched();
  auto reach = [](auto& self, Object& object) -> void {
    for (Object* child : object.below) {
      if (child->arranged) Layout::refreshAll(*child);
      if (child->hooks.min != child->hooks.max) self(self, *child);
    }
  };
  reach(reach, *this);
}

void Object::settleLayouts() const { Layout::settleAll(); }

Vec3 Object::at() const {
  bringUpToDate();
  return offset;
}

Vec2 Object::extra() const {
  bringUpToDate();
  return growth;
}

void Object::at(Vec3 to) {
  if (offset == to) return;
  offset = to;
  soil();
}

void Object::pivot(Vec2 to) {
  if (centre == to) return;
  centre = to;
  soil();
  touched();
}

void Object::anchors(Anchors to) {
  if (hooks == to) return;
  hooks = to;
  soil();
  resized();
}

void Object::extra(Vec2 to) {
  if (growth == to) return;
  growth = to;
  soil();
  resized();
}

Vec2 Object::size() const {
  bringUpToDate();
  return fullSize;
}

void Object::size(Vec2 to) { extra(extra() + to - size()); }

Box Object::box() const {
  Vec2 full = size(), low = centre * full * -1;
  return {low, low + full};
}

Vec3 Object::position() const {
  bringUpToDate();
  return fromParent;
}

void Object::position(Vec3 to) { at(at() + to - position()); }

void Object::turn(float to) {
  if (degrees == to) return;
  degrees = to;
  soil();
}

void Object::scale(Vec2 to) {
  if (stretch == to) return;
  stretch = to;
  soil();
}

void Object::pose(const Pose& to) {
  if (posture == to) return;
  posture = to;
  soil();
}

const Matrix& Object::matrix() const {
  bringUpToDate();
  return toWorld;
}

Vec3 Object::worldPosition() const {
  const Matrix& world = matrix();
  float depth = 0;
  for (auto* one = this; one; one = one->above) depth += one->offset.z;
  return {world.x0, world.y0, depth};
}

void Object::worldPosition(Vec3 to) {
  Vec3 now = worldPosition();
  Vec2 local = (above ? above->matrix().inverse().point(to) : Vec2(to)) - posture.shift;
  position({local.x, local.y, offset.z + to.z - now.z});
}

Box Object::worldBox() const { return matrix().around(box()); }
