// On the root of a hero's poster figure, templates/heroes/*: what its animation moves besides the frame.
#pragma once

#include "engine/object/Component.h"

class QHeroesManagement_HeroPrefabsComp final : public Component {
 public:
  DESCRIBED(QHeroesManagement_HeroPrefabsComp, Component)

  Ref<Object> illustrationContent;  // the fighter, with an animator of its own

  // Has the fighter play one of its own states; for animations.
  void Gesture(std::string state);
  // Sits and sleeps, or stands.
  void Asleep(bool asleep);

  // Also when a window comes back that was covered by another one.
  void onEnabled() override { Asleep(asleep); }

 private:
  bool asleep = false;
};
