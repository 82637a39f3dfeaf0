#include "core/Data_JournalStat.h"

FIELDS(Data_JournalStat, etapeMainWin, etapeVisible, skillsUnlock)
