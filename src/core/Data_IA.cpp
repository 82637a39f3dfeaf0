#include "core/Data_IA.h"

FIELDS(Data_IA, id, textData, synapseList, nbSynapse, isBossIA)
