#include "account/QworldServer_Manager.h"

FIELDS(QworldServer_Manager)
