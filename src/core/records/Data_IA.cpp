#include "core/records/Data_IA.h"

FIELDS(Data_IA, id, textData, synapseList, nbSynapse, isBossIA)
