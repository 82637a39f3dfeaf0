// What a window must be for the UI manager to drive it: a component on the root of its template. Windows form a stack
// of which only the top one shows. Arguments are read by place and type; with others than it can use it answers false.
#pragma once

#include "engine/type/Value.h"

class ICoreBaseUIWindow {
 public:
  virtual ~ICoreBaseUIWindow() = default;

  // On a fresh copy, before it is shown. False throws it away.
  virtual bool OpenWindow(const Args& parameters) = 0;
  // It has just answered false since something else waits for the player: no error.
  virtual bool GivesWay() const { return false; }
  // False keeps it open, unless it is forced to go.
  virtual bool CloseWindow(const Args& parameters) = 0;
  // Somebody opens it while it is open already.
  virtual bool RefreshWindow(const Args& parameters) = 0;

  // Then it is never refreshed: each opening makes one more.
  virtual bool AllowMultipleInstances() const { return false; }
  virtual bool AllowSystemNavigationBack() const { return true; }
  // No dark ground behind it while it is on top.
  virtual bool DisableBGMask() const { return false; }
};
