#include "core/records/QAnalyticData.h"

FIELDS(QAnalyticData, dateDebutSession, playerLifeDateSave, playerLifeTime_Day, dateFinSession, nbreCombatBegin,
       dureeSession, nbreCombatJoue, nbreSessionToday, maxClickCount_Total, PlayerGlyphe_Total, storyVarActuel,
       actualContinent, nbrPubRegarder, continentComplete, noRepeatEvent, patchedAlreadyDo, patchDataChange,
       analytic_LastPatchedVersion, LastPachNbreCombatJouer)
