// The bag of breakfast: its four places.
#pragma once

#include "engine/object/Component.h"

class UI_hudChooseGlyphSlot;

class QCombatSystem_SacCombat_UIWidget final : public Component {
 public:
  DESCRIBED(QCombatSystem_SacCombat_UIWidget, Component)
  std::vector<Ref<UI_hudChooseGlyphSlot>> slotItems = std::vector<Ref<UI_hudChooseGlyphSlot>>(4);
};
