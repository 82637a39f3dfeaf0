// The older window after a lost fight.
#pragma once

#include "engine/type/Value.h"

class UI_WinDefaiteContinuer {
 public:
  inline static Action OnCombatWinFinaly;  // Runs when a won fight shows what it brought.
};
