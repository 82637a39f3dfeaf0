#include "core/records/Data_Country.h"

FIELDS(Data_Country, id, iso, name, flagLink, flag, phonecode)
