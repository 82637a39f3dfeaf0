#include "shell/QComp_BtnAide.h"

FIELDS(QComp_BtnAide, conditionVisible, listeConditionDiapo, listeDiapo)
