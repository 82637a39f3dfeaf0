#include "heroes/QData_Heros.h"

#include "heroes/Data_Skill.h"

FIELDS(QData_Heros, skillEvoParam, skillEvo, skillEvoAlreadySee, nbrSkillEvoDebloquer, skillEquipe, skillSlotLocked,
       skillSlotPrix, skillSlotParalysed, skillSlotParalysedChrono, comboLv, comboLvMax, comboExp, comboExpNext,
       comboDispo, comboPts, comboPallier, pubResurrectJour, pubExploAccelJour)
