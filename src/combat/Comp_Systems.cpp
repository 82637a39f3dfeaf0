#include "combat/Comp_Systems.h"

FIELDS(Comp_Systems, NombreTours)
