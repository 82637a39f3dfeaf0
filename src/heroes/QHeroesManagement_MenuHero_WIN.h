// The window of the heroes: their stats and skills.
#pragma once

#include "engine/object/Component.h"

class QHeroesManagement_MenuHero_WIN final : public Component {
 public:
  DESCRIBED(QHeroesManagement_MenuHero_WIN, Component)

  Ref<Object> tuto_statPanel, tuto_skillPanel, tuto_skillDetailsPanel;  // what tutorials point at
};
