#include "shell/Comp_LongClickButton.h"

#include "engine/Clock.h"

FIELDS(Comp_LongClickButton, requiredHoldTime, fillImage, OnLongClick)

void Comp_LongClickButton::onStart() {
  if (requiredHoldTime == 0) requiredHoldTime = 0.8f;
  if (!fillImage && object().children().size() > 1) fillImage = object().children()[1]->get<Image>();
}

void Comp_LongClickButton::onFrame() {
  if (!pointerDown) return;
  pointerDownTimer += theClock().realDelta();
  if (pointerDownTimer >= requiredHoldTime) {
    for (const Call& call : OnLongClick) guarded("a long click", [&] { call(); });
    done();
    Reset();
  }
  if (fillImage) fillImage->fill = pointerDownTimer / requiredHoldTime;
}

void Comp_LongClickButton::Reset() {
  pointerDown = false;
  pointerDownTimer = 0;
  if (fillImage) fillImage->fill = 0;
}
