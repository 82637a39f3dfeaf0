// Shows slideshows, one after the other.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/type/Value.h"

class UI_WinDiapo final : public QMonoSingleton<UI_WinDiapo> {
 public:
  DESCRIBED(UI_WinDiapo, Component)

  // What the slideshow scene plays: ids, then films. And the mode (QData_Enum::ModeGameplay) that it leads back from.
  inline static List<int> listDiapo;
  inline static List<std::string> videoClip;
  inline static int exModeGameplay;

  void OpenDiapo(Action atTheEnd, List<int> diapos);
};
