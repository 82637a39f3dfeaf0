#include "combat_screens/UI_hudChooseGlyphSlot.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Glyphe.h"

FIELDS(UI_hudChooseGlyphSlot, prixVostra, goLock, goVostra, SlotPrice, glypheImage, glyphIcon, textVostra,
       textCountGlyphes, btnSlot, animator)

void UI_hudChooseGlyphSlot::RefreshSlot() {
  if (!btnSlot) btnSlot = object().get<Button>();
  setText(textVostra, std::to_string(prixVostra));
  show(SlotPrice, false);
  isBlock = !GameManager::data || GameManager::data->etoiles < prixVostra;
  if (btnSlot) btnSlot->interactable = !isBlock;
  show(goVostra, isBlock);
  show(goLock, isBlock);
  if (glyphIcon) {
    show(glypheImage, isOccupied);
    if (isOccupied && dataGlyph) setPicture(glyphIcon, dataGlyph->icon);
  }
  int count = 0;
  if (dataGlyph && dataGlyph->icon && dataGlyph->id >= 0)
    if (auto* packed =
            GameManager::listGlypheEquiper.find([&](auto& one) { return one.first && one.first->id == dataGlyph->id; }))
      count = packed->second;
  show(textCountGlyphes, count > 0);
  if (count > 0) setText(textCountGlyphes, "x" + std::to_string(count));
}

void UI_hudChooseGlyphSlot::Take(const Ptr<Data_Glyphe>& glyph) {
  dataGlyph = glyph;
  isOccupied = true;
  RefreshSlot();
  play("Glyph_Appear");
}

void UI_hudChooseGlyphSlot::Empty() {
  if (!isOccupied) return RefreshSlot();
  isOccupied = false;
  RefreshSlot();
  play("Glyph_Disappear");
  dataGlyph = nullptr;
}

void UI_hudChooseGlyphSlot::onEnabled() {
  RefreshSlot();
  if (isOccupied) play("Glyph_On");
}

void UI_hudChooseGlyphSlot::onStart() {
  if (goVostra && !textVostra) textVostra = object().inChildren<Label>();
  RefreshSlot();
}

void UI_hudChooseGlyphSlot::play(const char* state) {
  if (!animator) animator = object().get<Animator>();
  if (animator) animator->play(state, 0);
}
