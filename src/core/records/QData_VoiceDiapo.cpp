#include "core/records/QData_VoiceDiapo.h"

FIELDS(QData_VoiceDiapo, id, index, textData, Voix_Audio)
