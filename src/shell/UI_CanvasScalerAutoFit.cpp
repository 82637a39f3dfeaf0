#include "shell/UI_CanvasScalerAutoFit.h"

#include "engine/draw/Screen.h"

FIELDS(UI_CanvasScalerAutoFit, canvasScaler)

void UI_CanvasScalerAutoFit::onCreated() {
  if (!canvasScaler) canvasScaler = object().get<Canvas>();
}

void UI_CanvasScalerAutoFit::MatchRatio() {
  if (!canvasScaler) return;
  AspectRatio = Screen::size().x / Screen::size().y;
  canvasScaler->match = AspectRatio < 0.5625f ? 0 : 1;
  canvasScaler->fit();
}
