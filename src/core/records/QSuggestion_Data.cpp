#include "core/records/QSuggestion_Data.h"

FIELDS(QSuggestion_Data, showLiveCount, nbreCombatJoue, nbreCombatToShow)
FIELDS(QPromo_SelvaneVerseDataSave_Data, nbrVueSelvaneVerseWindows)
