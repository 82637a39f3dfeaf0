// One foe who waits in a stage, or several of a kind.
#pragma once

#include "engine/ui/Parts.h"

class QCombatSystem_EnnemisItem final : public Component {
 public:
  DESCRIBED(QCombatSystem_EnnemisItem, Component)

  Ref<Image> ennemisIcone;
  float size = 0;           // Of the picture, where it keeps its own proportions; 0 leaves the image as it is.
  float highest = 0;        // It stands no higher than this, however large it is; 0 for no limit.
  float capAt = 0;          // Height at which its cap begins, for an item that shows the face alone.
  Ref<Object> tick, snore;  // Shown while it is awake, and while it sleeps.
  Ref<Label> number;        // How many they are.

  void Show(const Picture& picture, bool awake, int count = 1);
};
