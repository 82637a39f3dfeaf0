#include "combat_screens/QCombatSystem_GlypheInfos_UIWidget.h"

#include "combat_screens/GlyphBag.h"
#include "combat_screens/QCombatSystem_ChooseGlyphe_UIWin.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Glyphe.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "engine/input/DoubleTap.h"

FIELDS(QCombatSystem_GlypheInfos_UIWidget, glypheImage, txt_PriceAp, txtGlypheName, txtbtnEquiper, txtbtnDesquiper,
       textGlypheDetail, btn_Equiper, btn_UnEquip, btnCloseWidget, bgMask, animator)

using Window = QCombatSystem_ChooseGlyphe_UIWin;

void QCombatSystem_GlypheInfos_UIWidget::onCreated() {
  QMonoSingleton::onCreated();
  onClick(btn_Equiper, [this] { EquipeGlyphe(); });
  onClick(btn_UnEquip, [this] { Un_EquipeGlyphe(); });
  onClick(btnCloseWidget, [this] { CloseWidget(); });
  show(bgMask, false);
  object().active(false);
}

void QCombatSystem_GlypheInfos_UIWidget::InitWidget(const Ptr<Data_Glyphe>& glyphe, bool equipable) {
  currentGlyphe = glyphe;
  glypheEquipable = equipable;
  setPicture(glypheImage, glyphe->icon);
  setText(txt_PriceAp, GameManager::SpokenNumber(toInt(glyphe->equipeCost)));
  setText(txtGlypheName, QTrad_Manager::GetTexte(glyphe->textData->KeyTradAttribut(0), 1));
  std::string waits =
      replaced(Data_GameVocab::GetTexte("Heroes_locked"), "#X", std::to_string(glyphe->requiredStarNber));
  setText(txtbtnEquiper, equipable ? Data_GameVocab::GetTexte("UI_WinChooseGlyph_4") : waits);
  if (btn_Equiper) btn_Equiper->interactable = equipable;
  setText(txtbtnDesquiper, Data_GameVocab::GetTexte("UI_WinChooseGlyphs_5"));
  if (!textGlypheDetail.empty())
    setText(textGlypheDetail[0], QTrad_Manager::GetTexte(glyphe->textData->KeyTradAttribut(1), 1));
  CheckGlypheEquiper(glyphe, equipable);
  show(bgMask, true);
  if (!equipable || !GlyphBag::holds(glyphe->id)) show(btn_UnEquip, false);
  object().active(true);
  DoubleTap::windowRises(object());
}

void QCombatSystem_GlypheInfos_UIWidget::CheckGlypheEquiper(const Ptr<Data_Glyphe>& glyphe, bool glypheEquipable) {
  bool packed = glyphe && GlyphBag::holds(glyphe->id);
  show(btn_Equiper, !glypheEquipable || !packed);
  if (glypheEquipable) show(btn_UnEquip, packed);
  DiveZiz::Log("nombre de glyphe equiper {0}", GameManager::listGlypheEquiper.size());
}

void QCombatSystem_GlypheInfos_UIWidget::EquipeGlyphe() {
  if (Window::Instance()) Window::Instance()->EquipedGlyph(currentGlyphe);
  CloseWidget();
}

void QCombatSystem_GlypheInfos_UIWidget::Un_EquipeGlyphe() {
  if (Window::Instance()) Window::Instance()->UnEquipedGlyph(currentGlyphe);
  CloseWidget();
}

void QCombatSystem_GlypheInfos_UIWidget::CloseWidget() {
  if (animator) animator->trigger("Close");
  show(bgMask, false);
  CheckGlypheEquiper(currentGlyphe, glypheEquipable);
  object().active(false);
}
