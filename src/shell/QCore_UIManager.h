// Opens and closes the game's windows and modals, and knows which are open.
#pragma once

#include "engine/object/Component.h"
#include "engine/type/Value.h"

class QCore_UIManager final : public Component {
 public:
  DESCRIBED(QCore_UIManager, Component)

  // Whether the window or modal opened. What it gets depends on its kind.
  static bool OpenWindow(const char*, const Args& = {}) { return false; }
  static bool OpenModal(const char*, const Args& = {}) { return false; }

  static bool WindowsMaskActive() { return false; }
  static bool ModalMaskActive() { return false; }
  // Is any window or modal open?
  static bool UIOpenned() { return false; }
  // The open window of exactly this kind that was opened last.
  template <class T>
  static Ref<T> GetOpenedWindowOfType() {
    return nullptr;
  }
  // Seconds that a window of this kind has been on top; -1 before it was ever opened.
  template <class T>
  static float GetWindowOpenDuration() {
    return -1;
  }
  template <class T>
  static int GetWindowOpenCount() {
    return 0;
  }
};
