// The world map.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/type/DateTime.h"

class UI_WinContinent final : public QMonoSingleton<UI_WinContinent> {
 public:
  DESCRIBED(UI_WinContinent, Component)

  bool disableCameraMove = false;  // While a window lies over the map.
  inline static DateTime previousDate;  // The day on which the run before ended.

  static void SetPreviousDate();

  // For such windows: nothing where there is no map.
  static void FreezeCamera(bool on) {
    if (auto& map = Instance()) map->disableCameraMove = on;
  }
};
