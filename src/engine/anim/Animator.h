// Plays an animation on its object and the parts below. For what files can tell it see Animation.h.
//
// Code asks for a state or sets parameters at any time; the animators' step, after frames, tasks and tweens, answers:
// first the state that was asked for, then the transitions whose conditions hold, then the parts move and events come.
// Until then the old state is read. The late frame reads the new one.
//
// It stands in its first state before any `created` hook runs, and keeps time where nothing is to be seen. When its
// object is hidden all of this starts anew, with what was asked for while it was hidden.
#pragma once

#include "engine/Event.h"
#include "engine/anim/Animation.h"
#include "engine/object/Component.h"

class Animator : public Component {
 public:
  DESCRIBED(Animator, Component)

  const Animation* animation = nullptr;
  float speed = 1;        // The parameter "Speed", which every animator has, multiplies it.
  bool realTime = false;  // Goes on while the game is paused; so do all of an animation that says so itself.
  bool mute = false;      // Moves a copy of the looks alone: nobody is there to hear its events.

  // Goes to a state. One that is playing goes on; one that is over starts again. False when there is no such state.
  bool play(std::string_view state);
  // Starts it anew, from this part of its length.
  bool play(std::string_view state, float from);
  bool hasState(std::string_view state) const { return animation && animation->state(state) >= 0; }

  // The state it is in; an empty text without an animation.
  const std::string& state() const;
  bool isIn(std::string_view state) const { return this->state() == state; }
  // How long that state takes, in seconds, when "Speed" is 1.
  float length() const;
  // How many times that length has passed: 2.25 is in the third round of a loop.
  float progress() const;

  // Flags are 0 and 1. A parameter that the animation doesn't have is passed over, and reads as 0.
  void set(std::string_view parameter, float value);
  void trigger(std::string_view parameter) { set(parameter, 1); }
  float value(std::string_view parameter) const;

  // A state began, moved on, is about to end.
  Event<> entered, updated, leaving;

  void onEnabled() override;
  void onDisabled() override;
  void onDestroyed() override;

  // For the engine's loop: the animators' step of the frame.
  static void stepAll();

 private:
  struct Playing {
    const Animation* file = nullptr;
    int state = 0;
    double time = 0, told = -1;  // Seconds of the state's length; up to where events were told.
    std::vector<float> parameters;
    int asked = -1;
    float askedFrom = 0;
  };
  // A thing that the animation changes, as it is here.
  struct Bound {
    Ref<Object> object;
    Ref<Component> part;
    void* field = nullptr;
    std::shared_ptr<void> rest;  // What a plain value was before.
    const void* wanted = nullptr;
    const void* shown = nullptr;
    bool held = false;
    int round = 0;  // When it was last wanted.
  };

  Playing& playing() const;
  const Animation::State& current() const;
  const Animation::Clip& clip() const;

  void step();
  bool follow();
  void enter(int state, double start, double ago);
  bool tell(double until);
  // Whether what was called meanwhile hid it or made it begin anew.
  bool interrupted(int life) const { return !live() || life != lives || animation != now.file; }

  void bind();
  static void* fieldOf(const Animation::Target& target, Component& part);
  Component* partOf(int part, const RecordType* component);
  void show();
  void lay(const Animation::Clip& clip, double time, float weight);
  void hold(int target);
  void give(int target);
  void still(const Animation::Target& target, Bound& here);
  void letGo();
  static void read(const Animation::Target& target, const Bound& from, void* to);
  static void write(const Animation::Target& target, const Bound& to, const void* from);

  mutable Playing now;
  mutable int lives = 0;  // How often it began anew.
  const Animation* bound = nullptr;
  std::vector<Ref<Object>> parts;
  std::vector<Bound> targets;
  std::vector<Ref<Component>> callees;
  std::vector<float> lanes, rests, before;  // What is shown, what was there without us, what a blend comes from.
  double age = 0;
  float blended = 0, blend = 0, phase = 0;
  int round = 0;
};
