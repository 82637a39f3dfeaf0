// A fighter or other figure made of parts that hang on joints. A template says which part hangs on which:
//
//   { "DrawGroup": {}, "Figure": { "drawing": "fighters/ball" }, "Animator": { "animation": "fighters/ball" },
//     "children": [{ "id": "foot-far" }, { "id": "foot-near" }, { "id": "body", "children": [{ "id": "cap" }] }] }
//
// Every object below that bears the name of a part of the drawing gets its picture, stands on its joint and is drawn at
// its place from back to front. So all figures of one build share a template, and a new drawing needs no numbers.
#pragma once

#include "engine/draw/SpriteRenderer.h"

class Figure : public Component {
 public:
  DESCRIBED(Figure, Component)

  std::string drawing;
  bool awake = false;  // Eyes open. Animations blink with it.

  void onCreated() override;
  void onLateFrame() override;

 private:
  struct Eyes {
    Ref<SpriteRenderer> on;
    Picture open, shut;
  };
  void dress(Object& parent, Vec2 joint);
  void lookAwake();

  std::vector<Eyes> eyes;
  bool looksAwake = false;
};
