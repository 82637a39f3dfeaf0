// The card that explains breakfast.
#pragma once

#include "engine/anim/Animator.h"
#include "engine/ui/Parts.h"

class QCombatSystem_GlypheInstructions_UIWidget final : public Component {
 public:
  DESCRIBED(QCombatSystem_GlypheInstructions_UIWidget, Component)

  Ref<Button> btnClose, btnClosePanel;
  Ref<Label> textInstructions, textTitle;
  Ref<Object> bgMask;
  Ref<Animator> animator;  // Trigger "Close".

  void OpenWidget();
  void Hide();

  void onCreated() override;
};
