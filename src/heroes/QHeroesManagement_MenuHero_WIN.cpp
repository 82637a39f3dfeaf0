#include "heroes/QHeroesManagement_MenuHero_WIN.h"

FIELDS(QHeroesManagement_MenuHero_WIN, tuto_statPanel, tuto_skillPanel, tuto_skillDetailsPanel)
