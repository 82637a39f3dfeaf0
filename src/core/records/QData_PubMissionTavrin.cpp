#include "core/records/QData_PubMissionTavrin.h"

FIELDS(QData_Reward, reward)
FIELDS(QData_PubMissionTavrin, id, tipeMission, textData, imagesLang, rewards, condition, coolDownRefus, cooldownPile,
       missionRepetable, missionReussi, missionActiver)
