// What gives a scene object its looks and its behaviour. Derive from it, describe it, override the hooks you need:
//
//   class Door : public Component {
//    public:
//     DESCRIBED(Door, Component)
//     float speed = 1;                // scene files set described fields
//     void onFrame() override;
//   };
//   FIELDS(Door, speed)
//
// An error in a hook is logged and ends that hook alone.
#pragma once

#include "engine/object/Object.h"

struct Touch;

class Component : public Referable, public TaskOwner {
 public:
  DESCRIBED(Component)

  Object& object() const { return *owner; }
  // What this really is: the described kind.
  const RecordType& type() const;
  // "UI_WinOption of window/options", for log lines.
  std::string title() const;

  bool enabled() const { return on; }
  void enabled(bool on);
  // Enabled, and its object and all parents active.
  bool live() const { return running; }
  // Takes this component alone away; its object stays.
  void remove();

  // --- Hooks, in the order in which they come ---

  // Once, inside the call that made the object, active or not; place, parent and fields are set.
  virtual void onCreated() {}
  virtual void onEnabled() {}
  // Once, before the first frame in which it is live.
  virtual void onStart() {}
  // At a fixed pace (see World::stepLength), for what moves and collides.
  virtual void onPhysicsStep() { uses &= ~Steps; }
  virtual void onFrame() { uses &= ~Frames; }
  // After all frames, tweens and animators.
  virtual void onLateFrame() { uses &= ~LateFrames; }
  // After everything else of the frame: for what has to fit what the others did.
  virtual void onBeforeDrawing() { uses &= ~Drawings; }
  virtual void onDisabled() {}
  // With parent, children and references still whole.
  virtual void onDestroyed() {}

  // A finger on this object. It needs a Touchable, or a control, to feel them.
  virtual void onPointerDown(const Touch&) {}
  virtual void onPointerUp(const Touch&) {}    // Wherever the finger is by then.
  virtual void onPointerExit(const Touch&) {}  // It slid off, and is still down.

  // The application went to the background, also before it ends, or came back.
  virtual void onPaused() {}
  virtual void onResumed() {}

 private:
  friend class Object;
  friend class World;
  // The frame hooks that a kind overrides. The empty ones above take themselves off, so nobody pays for them.
  enum Use : std::uint8_t { Frames = 1, LateFrames = 2, Steps = 4, Drawings = 8 };

  void updateLive();
  // Runs a hook; an error in it is logged and ends it alone.
  void run(const char* hook, void (Component::*call)());

  Object* owner = nullptr;
  mutable const RecordType* kind = nullptr;
  bool on = true, awake = false, running = false, started = false;
  std::uint8_t uses = Frames | LateFrames | Steps | Drawings;
};

#include "engine/object/Object.inl"
