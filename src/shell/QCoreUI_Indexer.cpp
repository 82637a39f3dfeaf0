#include "shell/QCoreUI_Indexer.h"

FIELDS(QCoreUI_Indexer, _uiId)
