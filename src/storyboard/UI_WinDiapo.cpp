#include "storyboard/UI_WinDiapo.h"

FIELDS(UI_WinDiapo)

void UI_WinDiapo::OpenDiapo(Action atTheEnd, List<int>) { atTheEnd(); }
