#include "combat/QIA_Synapse.h"

FIELDS(QIA_Neurone, conditions, actionNeurone, nbContition, tourForced, OneOnly, dejaExecuter)
FIELDS(QIA_Synapse, neuroneList, nbNeurone)
