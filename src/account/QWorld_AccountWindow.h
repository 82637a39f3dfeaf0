// What the account's client and the account's windows share: the window shows a state, and the client moves it on when
// an answer comes, or when something has to be tried again. Every window of the account derives from it.
#pragma once

#include "engine/object/Component.h"

class QWorld_AccountWindow {
 public:
  virtual ~QWorld_AccountWindow() = default;

  int myState = 0;                // a QWorld_Enum::qw_HudState; the profile's window: a qw_ProfilHudState
  float waitingTimeCoolDown = 0;  // seconds left for the step under way

  // None when it isn't open. One that lies under another is: it goes on when it is seen again.
  template <class Window>
  static QWorld_AccountWindow* in(const Ref<Window>& window) {
    return dynamic_cast<QWorld_AccountWindow*>(window.get());
  }
};
