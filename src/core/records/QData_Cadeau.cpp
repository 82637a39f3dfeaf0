#include "core/records/QData_Cadeau.h"

FIELDS(QData_Cadeau, illustrationUrl, textData, code, recompenses)
