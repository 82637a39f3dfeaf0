#include "shell/LoadingScreenComp.h"

FIELDS(LoadingScreenComp, txtDescription)
