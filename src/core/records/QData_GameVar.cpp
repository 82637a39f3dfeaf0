#include "core/records/QData_GameVar.h"

FIELDS(QData_GameVar, id, nom, valf, valb)
