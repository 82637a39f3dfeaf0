// What all controls share: they can be switched off, and answer every finger alike: down it goes, and springs back.
#pragma once

#include "engine/draw/Image.h"
#include "engine/draw/Label.h"
#include "engine/input/Touchable.h"
#include "engine/sound/Clip.h"

class Control : public Touchable {
 public:
  DESCRIBED(Control, Touchable)
  Control() { least = {88, 88}; }

  bool interactable = true;

  Ref<Image> image;  // Shows the pictures below; that of its own object where none is named.
  Picture pressedPicture, disabledPicture;
  Ref<Object> face;  // What stands on it and goes down with it.
  // The texts there and their outlines while it is disabled.
  Color disabledColor = colorOf("#CFC8E0"), disabledOutline = colorOf("#4F466B");

  Clip sound;  // When a finger has used it.

  // States that its animator, if it has one, is told to play: at rest, and while it is the one touched last.
  std::string normalTrigger, selectedTrigger;

  void onDisabled() override;
  void onBeforeDrawing() override;

 protected:
  // What its picture shows instead of itself.
  virtual const Picture* statePicture() const;
  bool springs = true;

 private:
  void showPicture();
  void toneTexts();
  void moveFace(bool down);
  void tellAnimator();

  bool looksDown = false, looksDisabled = false, wasSelected = false;
  const Picture* shown = nullptr;
  double since = -1;  // When its last movement began, in real time; below 0 it is at rest.
};
