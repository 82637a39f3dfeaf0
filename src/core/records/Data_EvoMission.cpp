#include "core/records/Data_EvoMission.h"

FIELDS(Data_EvoMission, id, tipe, objectifsOK, objectifsOKDebut, objectifs, hitComboMax, dureeRecord, maxScore,
       isLevelPass, animPlay, nb_play, ap_cumule, nb_win, nb_lost, (ofLaterVersions, unknownKeys))
