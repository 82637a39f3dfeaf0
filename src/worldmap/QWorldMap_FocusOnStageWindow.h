// Flies to a stage of the map, points at it, and comes back if wanted. Arguments: stage (19), something else to point
// with, zoom, seconds (not used), whether to come back, after how many seconds.
#pragma once

#include "engine/object/Component.h"
#include "engine/object/Template.h"
#include "shell/ICoreBaseUIWindow.h"

class Comp_Etape;

class QWorldMap_FocusOnStageWindow final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QWorldMap_FocusOnStageWindow, Component)

  Template _defaultPointer;
  float _defaultZoom = 3;

  bool OpenWindow(const Args& parameters) override { return FocusOnStage(parameters, 19); }
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args& parameters) override { return FocusOnStage(parameters, -1); }
  bool AllowSystemNavigationBack() const override { return false; }
  bool DisableBGMask() const override { return true; }

  // The map looks at this stage, and nothing else is in front.
  static bool Shows(const Comp_Etape& stage);

  void onFrame() override;
  void onDestroyed() override;

 private:
  bool FocusOnStage(const Args& parameters, int stage);

  Ref<Object> _currentPointer;
  Ref<Comp_Etape> shown;
};
