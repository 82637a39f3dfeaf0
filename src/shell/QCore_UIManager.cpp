#include "shell/QCore_UIManager.h"

FIELDS(QCore_UIManager)
