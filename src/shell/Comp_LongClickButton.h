// A button that has to be held for a while. It shows how long it still takes.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/Event.h"
#include "engine/draw/Image.h"
#include "engine/object/Call.h"

class Comp_LongClickButton final : public QMonoSingleton<Comp_LongClickButton> {
 public:
  DESCRIBED(Comp_LongClickButton, Component)

  float requiredHoldTime = 0;  // Seconds; 0 for the usual time.
  Ref<Image> fillImage;        // That of its object's second child where none is named.
  List<Call> OnLongClick;      // For operations that the scene file names, and for code.
  Event<> done;

  void onStart() override;
  void onFrame() override;
  void onPointerDown(const Touch&) override { pointerDown = true; }
  void onPointerUp(const Touch&) override { Reset(); }

 private:
  void Reset();

  bool pointerDown = false;
  float pointerDownTimer = 0;
};
