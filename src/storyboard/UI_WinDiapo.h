// Shows slideshows, one after the other.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/type/Value.h"

class UI_WinDiapo final : public QMonoSingleton<UI_WinDiapo> {
 public:
  DESCRIBED(UI_WinDiapo, Component)

  void OpenDiapo(Action atTheEnd, List<int> diapos);
};
