// What a movement shows and sounds beside its body. It stands on the body, beside the Animator:
//
//   "events": [[0.16, "Here", "effects/swing", "#FFC15A"], [0.2, "Foe", "effects/flame"],
//              [0.2, "Sound", "skills/fire"]]
//
// Effects are templates. Behind their name may stand a tint, and how much larger they are. None of it strikes.
#pragma once

#include "engine/object/Component.h"

class QComp_AnimationEvent final : public Component {
 public:
  DESCRIBED(QComp_AnimationEvent, Component)
  Ref<Object> from;    // the part that leaps
  float weight = 1;    // makes its effects larger; whoever weighs more than 1.3 shakes the ground with each step
  std::string squeak;  // how it sounds when it is struck

  void Here(std::string effect, std::string tint, float larger);  // where the body is by now, also in a leap
  void Home(std::string effect, std::string tint, float larger);  // where it stands at rest
  void Foe(std::string effect, std::string tint, float larger);   // below the one it fights, the first of them
  void Foes(std::string effect, std::string tint, float larger);  // below each of them
  void InstantiateObject(std::string effect, int place);          // something that flies from here to who stands there
  void Sound(std::string clip, float volume, float pitch);
  void Shake(float force, float seconds);
  void Step();    // comes down from a hop
  void Arrive();  // stands in its place
  void Squeak();

  // Has all that its fighter will show ready before the first blow.
  void onStart() override;

 private:
  void show(const std::string& effect, Vec2 place, const std::string& tint, float larger);
};
