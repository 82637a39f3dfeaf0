#include "engine/object/World.h"

#include <ctime>

#include "engine/Background.h"
#include "engine/Clock.h"
#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"
#include "engine/input/Input.h"
#include "engine/object/SceneFile.h"
#include "engine/sound/Mixer.h"

World& theWorld() {
  static World world;
  return world;
}

World::World() {
  for (auto [root, name] : {std::pair(&shown, "scene"), std::pair(&kept, "lasting"), std::pair(&stored, "shelf")})
    *root = new Object(name);
  for (Object* root : {shown, kept}) root->awake = root->live = true;
  kept->lasting = true;
}

World::~World() {
  for (Object* root : {shown, kept, stored}) delete root;
}

void World::clear() {
  tasks::endAll();
  theInput().clear();
  clearTweens();
  for (Object* root : {shown, kept, stored}) empty(*root);
  sceneChanged.clear();
  freeDestroyed();
  theMixer().reset();
  shown->name = "scene";
  stepsOwed = 0;
  asleep = false;
}

void World::empty(Object& root) {
  root.destroyChildren();
  while (!root.parts.empty()) root.parts.back()->remove();
}

void World::load(const std::string& name) {
  std::string before = shown->name;
  empty(*shown);
  shown->name = name;
  std::exception_ptr error;
  shown->awake = false;  // No hook runs before everything stands.
  try {
    buildScene(name, *shown);
  } catch (...) {
    error = std::current_exception();
    shown->destroyChildren();
  }
  shown->awake = true;
  for (std::size_t i = 0; i < shown->below.size(); ++i)
    if (!shown->below[i]->awake) shown->below[i]->wake();
  sceneChanged(before, name);
  if (error) std::rethrow_exception(error);
}

void World::enlist(Component& part) {
  bool lasting = part.owner->isBelow(*kept);
  for (Calls* calls : {&frames, &lateFrames, &steps, &drawings})
    (lasting ? calls->lasting : calls->scene).push_back(&part);
}

void World::forget(Component& part) {
  for (Calls* calls : {&frames, &lateFrames, &steps, &drawings}) calls->forget(&part);
  std::replace(unstarted.begin(), unstarted.end(), &part, static_cast<Component*>(nullptr));
}

void World::Calls::forget(const Component* part) {
  for (auto* list : {&lasting, &scene})
    std::replace(list->begin(), list->end(), const_cast<Component*>(part), static_cast<Component*>(nullptr));
}

void World::Calls::each(const char* hook, void (Component::*call)()) {
  for (auto* list : {&lasting, &scene}) {
    // A hook may make and destroy others: the list only grows meanwhile, the dead leave holes.
    bool holes = false;
    for (std::size_t i = 0; i < list->size(); ++i) {
      Component* part = (*list)[i];
      if (!part || !(part->uses & use))
        holes = true;
      else if (part->running && part->started)
        part->run(hook, call);
    }
    if (holes) std::erase_if(*list, [&](Component* part) { return !part || !(part->uses & use); });
  }
}

void World::runStarts() {
  for (std::size_t i = 0; i < unstarted.size(); ++i) {
    Component* part = unstarted[i];
    if (!part || part->started || !part->running) continue;
    part->started = true;
    part->run("start", &Component::onStart);
  }
  unstarted.clear();
}

void World::frame(double seconds) {
  Clock& clock = theClock();
  clock.advance(seconds);
  theInput().step();

  Background::deliver();

  runStarts();
  for (stepsOwed += clock.delta(); stepsOwed >= stepLength; stepsOwed -= stepLength)
    steps.each("physics step", &Component::onPhysicsStep);

  runStarts();
  frames.each("frame", &Component::onFrame);

  tasks::step();
  stepTweens();
  Animator::stepAll();

  lateFrames.each("late frame", &Component::onLateFrame);
  runStarts();
  theMixer().update(seconds);

  drawings.each("before drawing", &Component::onBeforeDrawing);
  if (draw) draw();

  tasks::endOfFrameStep();
  freeDestroyed();
}

void World::freeDestroyed() {
  // Freeing may run destructors that destroy more.
  while (!deadObjects.empty() || !deadParts.empty()) {
    auto objects = std::move(deadObjects);
    auto parts = std::move(deadParts);
    deadObjects.clear();
    deadParts.clear();
  }
}

void World::each(const char* hook, void (Component::*call)()) {
  std::vector<Ref<Component>> all;
  for (Component* part : findAll<Component>()) all.push_back(part);
  for (auto& part : all)
    if (part) part->run(hook, call);
}

void World::pause() {
  if (std::exchange(asleep, true)) return;
  theMixer().pause(true);
  each("paused", &Component::onPaused);
}
void World::resume() {
  if (!std::exchange(asleep, false)) return;
  tzset();  // Who has flown meanwhile lives by another clock.
  theMixer().pause(false);
  each("resumed", &Component::onResumed);
}
