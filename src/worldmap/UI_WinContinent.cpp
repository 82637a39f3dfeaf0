#include "worldmap/UI_WinContinent.h"

#include "core/DiveZiz_Time.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"

FIELDS(UI_WinContinent)

void UI_WinContinent::SetPreviousDate() {
  if (!GameManager::data) return;
  previousDate = DiveZiz::TimestampToDateTime(GameManager::data->sessionDateLastEnd, false).day();
  DiveZiz::Log("Previous Date setted");
}
