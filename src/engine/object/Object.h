// A thing in a scene: a name, a place, ordered children, components. Later children are drawn in front.
#pragma once

#include "engine/task/Task.h"
#include "engine/type/Plane.h"

class Component;

class Object final : public Referable {
 public:
  explicit Object(std::string name = "");
  ~Object() override;

  std::string name;
  // "scene/window/button", for log lines.
  std::string path() const;

  // --- Life ---

  bool active() const { return on; }
  void active(bool on);
  // Active, and so are all parents.
  bool activeInTree() const { return live; }
  // Runs the disabled and destroyed hooks of the whole tree below, then every reference to it reads as none.
  // Memory goes at the end of the frame, so an object may destroy itself from its own click.
  void destroy();
  bool dying() const { return ending; }
  void destroyChildren();

  // --- Tree ---

  Object* parent() const { return above; }
  const std::vector<Object*>& children() const { return below; }
  Object* child(std::string_view name) const;
  // Keeps its place in the world unless told otherwise.
  void parent(Object& to, bool keepPlace = true);
  Object& addChild(std::string name = "");
  int order() const;
  void order(int place);
  void toFront();
  bool isBelow(const Object& other) const;

  // --- Components: found by exact type, by base or by interface ---

  template <class T>
  T& add() {
    return static_cast<T&>(adopt(std::make_unique<T>()));
  }
  Component& add(const RecordType& type);
  const std::vector<std::unique_ptr<Component>>& components() const { return parts; }
  template <class T>
  T* get() const;
  template <class T>
  T* inParents() const;  // itself first
  template <class T>
  T* inChildren(bool hiddenToo = true) const;  // itself first, then depth first
  template <class T>
  void eachInChildren(const std::function<void(T&)>& visit, bool hiddenToo = true) const;

  // --- Place ---
  // A box hangs on two anchors, given as shares of its parent's box; between different anchors it stretches.
  // Things of the world have no box: their anchors do nothing, and `at` is their position from the parent.

  struct Anchors {
    Vec2 min{0.5f, 0.5f}, max{0.5f, 0.5f};
    bool operator==(const Anchors&) const = default;
  };
  Vec3 at() const;
  void at(Vec3 offset);
  Vec2 pivot() const { return centre; }
  void pivot(Vec2 pivot);
  const Anchors& anchors() const { return hooks; }
  void anchors(Anchors anchors);
  // How much larger than the space between its anchors; the size itself where they are the same point.
  Vec2 extra() const;
  void extra(Vec2 extra);

  Vec2 size() const;
  void size(Vec2 size);
  // The box in its own space, around its pivot.
  Box box() const;
  // From the parent's pivot.
  Vec3 position() const;
  void position(Vec3 position);
  float turn() const { return degrees; }
  void turn(float degrees);
  Vec2 scale() const { return stretch; }
  void scale(Vec2 scale);

  // What an animation adds to its place, turn and scale. It shows in the world, and nobody who reads or sets those
  // three has to know of it: layouts, game code and animations never fight over them.
  struct Pose {
    Vec2 shift;
    float turn = 0;
    Vec2 scale{1, 1};
    bool operator==(const Pose&) const = default;
  };
  const Pose& pose() const { return posture; }
  void pose(const Pose& pose);

  Vec3 worldPosition() const;
  void worldPosition(Vec3 position);
  const Matrix& matrix() const;  // from its own space to the world
  // The box around its corners in the world.
  Box worldBox() const;

  // Says that its size or its set of children changed: layouts here and above look again before the next size or place
  // is read. All that changes them does so by itself.
  void touched();

 private:
  friend class Component;
  friend class World;
  friend class Copier;
  friend class Layout;
  friend Object& copy(const Object& source, Object& parent);

  Component& adopt(std::unique_ptr<Component> part);
  std::unique_ptr<Object> leave();
  void updateLive();
  void soil();
  void resized();
  void settle() const;
  void settleLayouts() const;
  void bringUpToDate() const {
    if (unsettled) settleLayouts();
    if (soiled) settle();
  }
  // Runs the hooks of a tree that has just been built.
  void wake();
  void eachObject(const std::function<void(Object&)>& visit);

  Object* above = nullptr;
  std::vector<Object*> below;
  std::vector<std::unique_ptr<Component>> parts;
  bool on = true, live = false, awake = false, ending = false, lasting = false;

  Vec3 offset;
  Vec2 growth, centre{0.5f, 0.5f}, stretch{1, 1};
  Anchors hooks;
  float degrees = 0;
  Pose posture;

  bool arranged = false;                 // Has layouts.
  static inline bool unsettled = false;  // Somewhere a layout has to look again.
  mutable bool soiled = true;
  mutable Vec2 fullSize;
  mutable Vec3 fromParent;
  mutable Matrix toWorld;
};

#include "engine/object/Component.h"
