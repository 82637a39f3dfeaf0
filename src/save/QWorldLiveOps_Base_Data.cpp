#include "save/QWorldLiveOps_Base_Data.h"

FIELDS(QWorldLiveOps_Base_Data, saveFilePrefix, saveFileTag, saveFileTagMax, saveFileFullName,
       (saveFilePileNameSaves, onlyLocal), saveFilePileMax, saveFilePileMin, canBeLoaded,
       (dateLastMAJLocale, onlyGeneral), (last_sync_at, onlyGeneral))
