#include "combat_screens/QCombatSystem_GlypheInstructions_UIWidget.h"

#include "core/QTrad_Manager.h"

FIELDS(QCombatSystem_GlypheInstructions_UIWidget, btnClose, btnClosePanel, textInstructions, textTitle, bgMask,
       animator)

void QCombatSystem_GlypheInstructions_UIWidget::onCreated() {
  for (auto& button : {btnClose, btnClosePanel}) onClick(button, [this] { Hide(); });
  Hide();
}

void QCombatSystem_GlypheInstructions_UIWidget::OpenWidget() {
  setText(textInstructions, Data_GameVocab::GetTexte("UI_WinChooseGlyph_9"));
  setText(textTitle, Data_GameVocab::GetTexte("UI_WinMessageSystem_14"));
  show(bgMask, true);
  object().active(true);
}

void QCombatSystem_GlypheInstructions_UIWidget::Hide() {
  if (animator) animator->trigger("Close");
  show(bgMask, false);
  object().active(false);
}
