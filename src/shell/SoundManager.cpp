#include "shell/SoundManager.h"

FIELDS(SoundManager)
