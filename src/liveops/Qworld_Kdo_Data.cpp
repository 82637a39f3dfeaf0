#include "liveops/Qworld_Kdo_Data.h"

FIELDS(Qworld_KdoMeta_Data, uidKdo, kdoStatu)
FIELDS(Qworld_Kdo_Data, metadata, lastDateSyncQW, datelastMAJlocale, notified, allTagPack, allPackQte)
