#include "worldmap/UI_WinContinent.h"

FIELDS(UI_WinContinent)
