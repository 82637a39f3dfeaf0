#include "storyboard/QStoryboarding_RoleRealisateur.h"

FIELDS(QStoryboarding_RoleRealisateur)
