#include "engine/draw/Renderer.h"

#include <typeinfo>

#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/object/World.h"

namespace {

enum class Kind { Other, Drawable, Group, Camera };

// Asked for every component in every frame, so the answer for each type is kept.
Kind kindOf(Component& part) {
  static std::unordered_map<const std::type_info*, Kind> known;
  auto [found, isNew] = known.try_emplace(&typeid(part), Kind::Other);
  if (isNew) {
    if (dynamic_cast<DrawGroup*>(&part))
      found->second = Kind::Group;
    else if (dynamic_cast<Drawable*>(&part))
      found->second = Kind::Drawable;
    else if (dynamic_cast<Camera*>(&part))
      found->second = Kind::Camera;
  }
  return found->second;
}

// The grounds of a land all hang on its first corner, far from where they are seen.
Vec2 middleOf(const Drawable& what) {
  if (auto* sprite = dynamic_cast<const SpriteRenderer*>(&what)) return sprite->bounds().centre();
  return what.object().worldPosition();
}

}  // namespace

Renderer& theRenderer() {
  static Renderer& renderer = *new Renderer;
  return renderer;
}

void Renderer::gatherAll() {
  entries.clear();
  groups.clear();
  cameras.clear();
  places = 0;
  gather(theWorld().scene(), -1);
  gather(theWorld().lasting(), -1);
  std::sort(entries.begin(), entries.end(), [this](const Entry& a, const Entry& b) { return isBehind(a, b); });
}

void Renderer::draw() {
  gatherAll();
  // What is still far away would only fill the memory: a whole land of grounds.
  std::vector<Box> near;
  for (const Camera* camera : cameras) {
    Box view = camera->view();
    near.push_back({view.min - view.size(), view.max + view.size()});
  }
  auto isNear = [&near](Vec2 place) {
    return std::any_of(near.begin(), near.end(), [place](const Box& around) { return around.contains(place); });
  };
  for (const Entry& entry : entries)
    if (entry.onScreen || isNear(entry.what->object().worldPosition()) || isNear(middleOf(*entry.what)))
      entry.what->preload();
  painter.begin(background);
  for (const Camera* camera : cameras) draw(*camera);
  painter.view = {};
  for (const Entry& entry : entries)
    if (entry.onScreen) draw(entry);
  clipTo(-1);
  painter.end();
}

void Renderer::renew() {
  painter = {};
  TextureArea::forgetAll();
  Screen::renew();
  GlyphSet::drawAllAnew();
}

int Renderer::layerOf(const std::string& name) const {
  auto found = std::find(layers.begin(), layers.end(), name);
  if (found == layers.end()) found = std::find(layers.begin(), layers.end(), "");
  return static_cast<int>(found - layers.begin());
}

// Lists what is to be seen below an object, in the order of the tree.
void Renderer::gather(Object& object, int group) {
  if (!object.activeInTree()) return;
  for (auto& part : object.components()) {
    if (!part->live() || kindOf(*part) != Kind::Group) continue;
    groups.push_back(entryOf(static_cast<Drawable&>(*part), group));
    group = static_cast<int>(groups.size()) - 1;
  }
  for (auto& part : object.components()) {
    if (!part->live()) continue;
    Kind kind = kindOf(*part);
    if (kind == Kind::Drawable) entries.push_back(entryOf(static_cast<Drawable&>(*part), group));
    if (kind == Kind::Camera) add(static_cast<Camera&>(*part));
  }
  for (Object* child : object.children()) gather(*child, group);
}

void Renderer::add(Camera& camera) {
  auto isBefore = [](const Camera* a, const Camera* b) { return a->order < b->order; };
  cameras.insert(std::upper_bound(cameras.begin(), cameras.end(), &camera, isBefore), &camera);
}

Renderer::Entry Renderer::entryOf(Drawable& what, int group) {
  Entry entry{&what, layerOf(what.layer), what.order, places++, group, 0, -1, false, {}};
  if (group >= 0) {
    const Entry& around = groups[static_cast<std::size_t>(group)];
    entry.depth = around.depth + 1;
    entry.clip = around.clip;
    entry.onScreen = around.onScreen;
    entry.tint = around.tint;
  }
  if (kindOf(what) == Kind::Group) {
    auto& self = static_cast<DrawGroup&>(what);
    if (self.clips) entry.clip = static_cast<int>(groups.size());
    entry.onScreen |= self.onScreen;
    entry.tint = entry.tint * self.color * self.played;
  }
  return entry;
}

// Two things are compared by the groups that hold them, as far as these differ.
bool Renderer::isBehind(const Entry& a, const Entry& b) const {
  auto around = [this](const Entry* one) { return &groups[static_cast<std::size_t>(one->group)]; };
  const Entry *x = &a, *y = &b;
  while (x->depth > y->depth) x = around(x);
  while (y->depth > x->depth) y = around(y);
  while (x->group != y->group) x = around(x), y = around(y);
  return std::tie(x->layer, x->order, x->place) < std::tie(y->layer, y->order, y->place);
}

std::uint64_t Renderer::layersOf(const Camera& camera) const {
  std::uint64_t seen = camera.layers.empty() ? ~0ull : 0;
  for (auto& name : camera.layers) seen |= 1ull << layerOf(name);
  return seen;
}

// A camera sees a group or none of it, by the layer of the outermost one.
bool Renderer::isSeen(const Entry& entry, std::uint64_t layers) const {
  const Entry* outermost = &entry;
  while (outermost->group >= 0) outermost = &groups[static_cast<std::size_t>(outermost->group)];
  return !entry.onScreen && (layers >> outermost->layer & 1);
}

void Renderer::draw(const Camera& camera) {
  std::uint64_t seen = layersOf(camera);
  painter.view = {};
  painter.clip({}, camera.area());
  if (camera.background.a > 0) painter.box({}, camera.area(), camera.background);
  painter.view = camera.toPixels();
  for (const Entry& entry : entries)
    if (isSeen(entry, seen)) draw(entry);
  clipTo(-1);
  painter.unclip();
}

void Renderer::draw(const Entry& entry) {
  clipTo(entry.clip);
  try {
    entry.what->draw(painter, entry.tint * entry.what->played);
  } catch (...) {
    logCaught((entry.what->title() + ", drawing").c_str());
  }
}

void Renderer::lookAt(Vec2 pixel, const std::function<bool(Drawable&, Camera*, Vec2)>& visit) {
  gatherAll();
  for (auto one = entries.rbegin(); one != entries.rend(); ++one)
    if (one->onScreen && !isClipped(*one, pixel) && visit(*one->what, nullptr, pixel)) return;
  for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
    if (!(*camera)->area().contains(pixel)) continue;
    Vec2 place = (*camera)->toWorld(pixel);
    std::uint64_t seen = layersOf(**camera);
    for (auto one = entries.rbegin(); one != entries.rend(); ++one)
      if (isSeen(*one, seen) && !isClipped(*one, place) && visit(*one->what, *camera, place)) return;
  }
}

bool Renderer::isClipped(const Entry& entry, Vec2 place) const {
  for (int group = entry.clip; group >= 0; group = clipAround(group)) {
    const Object& object = groups[static_cast<std::size_t>(group)].what->object();
    if (object.matrix().flat() || !object.box().contains(object.matrix().inverse().point(place))) return true;
  }
  return false;
}

int Renderer::clipAround(int group) const {
  int around = groups[static_cast<std::size_t>(group)].group;
  return around < 0 ? -1 : groups[static_cast<std::size_t>(around)].clip;
}

// Clips to a group and all those around it that clip as well.
void Renderer::clipTo(int group) {
  if (group == clipped) return;
  for (int one = clipped; one >= 0; one = clipAround(one)) painter.unclip();
  openClips(group);
  clipped = group;
}

void Renderer::openClips(int group) {
  if (group < 0) return;
  openClips(clipAround(group));
  const Object& object = groups[static_cast<std::size_t>(group)].what->object();
  painter.clip(object.matrix(), object.box());
}
