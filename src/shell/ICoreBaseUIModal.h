// What a modal must be for the UI manager to drive it: a dialog in front of all windows, a component on the root of its
// template. While one is open the phone's back key leaves the windows alone.
#pragma once

#include "engine/type/Value.h"

class ICoreBaseUIModal {
 public:
  virtual ~ICoreBaseUIModal() = default;

  // On a fresh copy, before it is shown. False throws it away.
  virtual bool OpenModal(const Args& parameters) = 0;
  // False keeps it open, unless it is forced to go.
  virtual bool CloseModal(const Args& parameters) = 0;
  // For callers of its own; the manager always makes a new one.
  virtual bool RefreshModal(const Args& parameters) = 0;

  // No dark ground behind it while it is on top.
  virtual bool DisableBGMask() const { return false; }
  // While it is open no window behind it can be closed.
  virtual bool HoldsWindows() const { return true; }
  // The phone's back key closes it while it is on top. Where a modal has a cross, the key taps that.
  virtual bool ClosesOnBackKey() const { return false; }
  // Hides all HUD panels while it is on top.
  virtual bool MaskHuds() const { return false; }
};
