// What an animator plays: states, and how parts of an object move in them. People write it, in assets/animations:
//
//   {
//     "use": "fighter",                            // begins as that file; what stands here is added or replaces
//     "parameters": { "Attack": false, "Combo": 0, "hit": "trigger" },
//     "late": { "cap-fall": 0.08 },                // parts that follow behind, by so many seconds
//     "states": {                                  // it begins in the first one
//       "Stance": {
//         "loop": true,
//         "tracks": {                              // for each key: when, what, and how it gets there
//           "body.scale": [[0, 1], [0.55, [0.98, 1.02]], [1.1, 1]],
//           "cap-fall.turn": [[0, -6], [0.55, 6], [1.1, -6]]
//         },
//         "next": [{ "to": "Coup", "when": "Attack & Combo < 3" }]
//       },
//       "Coup": {
//         "blend": 0.1,                            // parts glide over from where they were
//         "tracks": { "body.turn": [[0, 0], [0.2, 12], [0.28, -14, "In"], [0.6, 0, "Back"]] },
//         "events": [[0.28, "arm.Comp_Shooter.Fire", 3]],
//         "next": "Stance"                         // at its end
//       },
//       "Hurt_Fire": { "clip": "Hurt", "speed": 1.5 },    // the same movement
//       "Uppercut": { "like": "Coup", "tracks": { "body.turn": [[0, 0], [0.2, -9]] } }    // all of Coup but this
//     },
//     "any": [{ "to": "Die", "when": "Fall" }],    // from whichever state
//     "realTime": true                             // goes on while the game is paused
//   }
//
// A track is PART.PROPERTY, or PROPERTY for the animator's own object. A part is found by its name, however deep; with
// a ? behind it, it may be missing. Properties:
//   at, turn, scale (and at.x ...)   on top of the place where the part stands: 0, 0 and 1 change nothing
//   color, alpha                     on top of the colour that the part draws with: white and 1 change nothing
//   active                           of the part
//   Component.field                  any described field; Component.on switches the component
// In a loop each track begins anew after its own last key, so that breath and blink need not keep step.
// When a state ends, what it had changed is again as it was before, unless the next state says otherwise.
//
// More of a state: "length", else it lasts up to its last key; "speed"; and for a loop "apart": those who play it side
// by side don't keep step. More of "next": "after", the part of the length that has to be over. Without it a transition
// with conditions comes at once, also while time stands still.
// "layers" holds more such clips, each laid on top as much as the parameter of its name says.
#pragma once

#include "engine/anim/Ease.h"
#include "engine/object/Object.h"
#include "engine/type/Value.h"

struct Animation {
  // Reads each file once. A mistake in it throws one line: file, state, track, what was expected.
  static const Animation* named(const std::string& name);

  struct Parameter {
    std::string name;
    float start = 0;
    bool trigger = false;  // Falls back to 0 when a transition has used it.
  };
  struct Condition {
    enum Test { Is, IsNot, Above, Below, AtLeast, AtMost } test;
    int parameter;
    float value;
    bool holds(float now) const;
  };
  struct Next {
    int to = 0;
    std::vector<Condition> when;
    float after = -1;
  };

  struct Part {
    std::string name;  // None for the animator's own object.
    bool optional = false;
  };
  // Something that tracks change. Numbers stand in lanes, side by side, so that they can be mixed.
  struct Target {
    enum Kind { Pose, Factors, Numbers, Value, Active, Enabled };  // Factors: of the colour that it draws with.
    Kind kind = Pose;
    int part = 0;
    const RecordType* component = nullptr;
    std::size_t offset = 0;
    const Type* type = nullptr;
    int lane = 0, width = 0;
  };
  struct Key {
    float at;
    Ease ease = Ease::InOut;
    std::array<float, 4> numbers{};
    std::shared_ptr<void> value;
  };
  struct Track {
    int target, lane = 0, width = 0;  // No width: whole values, one after the other.
    float late = 0;
    std::vector<Key> keys;
  };
  struct Event {
    float at;
    int part;
    const RecordType* component;  // None: the first one of the part that knows the action.
    std::string action;
    Args with;
    int number;  // Among all events of the file.
  };
  struct Clip {
    std::string name;
    float length = 0;
    bool loop = false, apart = false;
    std::vector<Track> tracks;
    std::vector<int> targets;  // All that its tracks change.
    std::vector<Event> events;
  };
  struct State {
    std::string name;
    int clip = 0;
    float speed = 1, blend = 0;
    std::vector<Next> next;
  };
  struct Layer {
    int clip, parameter;
  };

  std::string name;
  std::vector<Parameter> parameters;  // The first is always "Speed".
  std::vector<Part> parts;
  std::vector<Target> targets;
  std::vector<Clip> clips;
  std::vector<State> states;
  std::vector<Next> any;
  std::vector<Layer> layers;
  int lanes = 0, events = 0;
  bool realTime = false;

  int state(std::string_view name) const;  // -1 when there is none.
  int parameter(std::string_view name) const;
};

namespace types {
struct AnimationName final : Plain<const Animation*, NamedType> {
  std::string text(const void* p) const override { return at(p) ? at(p)->name : ""; }
  bool read(void* p, const std::string& text) const override {
    return at(p) = text.empty() ? nullptr : Animation::named(text), true;
  }
  bool isAsset() const override { return true; }
};
}  // namespace types
template <>
struct TypeOf<const Animation*> {
  using Is = types::AnimationName;
};
