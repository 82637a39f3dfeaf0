#include "account/QWorldConfig_Data.h"

FIELDS(QWorldConfig_Data, saveFilesCrypted)
