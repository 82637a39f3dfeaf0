// All that lives: the scene that is shown, the objects that outlive scenes, and the frame that moves them.
#pragma once

#include "engine/Event.h"
#include "engine/object/Component.h"

class World {
 public:
  // The root of the scene that is shown, and of what outlives scenes.
  Object& scene() { return *shown; }
  Object& lasting() { return *kept; }
  // Where templates and other things stand that never wake up.
  Object& shelf() { return *stored; }

  // Ends the present scene and builds another from assets/scenes. Its hooks run: created and enabled, the event below,
  // start. An unknown or faulty scene throws, and an empty one of that name stands in its place.
  void load(const std::string& name);
  // Names of the scene before and of the new one.
  Event<std::string, std::string> sceneChanged;

  // One frame: everything moves on by this much real time.
  void frame(double seconds);

  // Draws what there is to be seen. The loop that shows the game sets it; without it nothing is drawn.
  std::function<void()> draw;

  // The first component of this kind in the scene or among what outlives it, hidden ones too.
  template <class T>
  T* find() const {
    T* found = shown->inChildren<T>();
    return found ? found : kept->inChildren<T>();
  }
  template <class T>
  std::vector<T*> findAll(bool hiddenToo = true) const {
    std::vector<T*> all;
    for (Object* root : {shown, kept}) root->eachInChildren<T>([&](T& one) { all.push_back(&one); }, hiddenToo);
    return all;
  }

  // The application went to the background, or came back.
  void pause();
  void resume();
  bool paused() const { return asleep; }

  // Length of a physics step, in scaled seconds.
  static constexpr float stepLength = 0.02f;

  // Throws everything away and starts anew. Between tests.
  void clear();

  World();
  ~World();

 private:
  friend class Object;
  friend class Component;

  // Components that want one of the frame hooks, in order of creation, those that outlive scenes first.
  struct Calls {
    std::vector<Component*> lasting, scene;
    Component::Use use;
    void each(const char* hook, void (Component::*call)());
    void forget(const Component* part);
  };

  void empty(Object& root);
  void enlist(Component& part);
  void forget(Component& part);
  void runStarts();
  void each(const char* hook, void (Component::*call)());
  void freeDestroyed();

  Object *shown, *kept, *stored;
  Calls frames{{}, {}, Component::Frames}, lateFrames{{}, {}, Component::LateFrames}, steps{{}, {}, Component::Steps},
      drawings{{}, {}, Component::Drawings};
  std::vector<Component*> unstarted;
  std::vector<std::unique_ptr<Object>> deadObjects;
  std::vector<std::unique_ptr<Component>> deadParts;
  float stepsOwed = 0;
  bool asleep = false;
};

World& theWorld();
