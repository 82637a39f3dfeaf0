#include "core/records/Data_JournalStat.h"

FIELDS(Data_JournalStat, etapeMainWin, etapeVisible, skillsUnlock)
