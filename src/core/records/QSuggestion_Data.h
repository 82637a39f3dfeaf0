// Counters that pace what the game suggests to the player.
#pragma once

#include "engine/type/Record.h"

// To allow notifications.
struct QSuggestion_Data {
  DESCRIBED(QSuggestion_Data)
  int showLiveCount = 0;
  int nbreCombatJoue = 0;    // fights since the first start...
  int nbreCombatToShow = 0;  // ...and how many it takes to suggest it again
};

// The studio's other games.
struct QPromo_SelvaneVerseDataSave_Data {
  DESCRIBED(QPromo_SelvaneVerseDataSave_Data)
  int nbrVueSelvaneVerseWindows = 0;
};
