#include "combat_screens/QCombatSystem_GlyphesList_UIWidget.h"

#include "combat_screens/QCombatSytem_GlypheItem.h"
#include "core/GameManager.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "engine/ui/Parts.h"

FIELDS(QCombatSystem_GlyphesList_UIWidget, glypheItemsPrefabs, glypheItemsParent, hint, hintBelow)

using GameManager::data;

namespace {

bool isOnOffer(const Data_Glyphe& glyph) {
  if (glyph.dataSystem) return false;
  bool within = glyph.visiblehudVostra >= 0 && data->etoiles >= glyph.visiblehudVostra;
  if (!within && !GameManager::IsGlypheEquipable(glyph.id)) return false;
  return GameManager::simulateSaveLaunched ||
         (glyph.equipeCost > 0 && glyph.textData && !glyph.textData->nameTitle.empty());
}

}  // namespace

Task<> QCombatSystem_GlyphesList_UIWidget::InitWidget() {
  return DisplayGlyph([](bool) {});
}

Task<> QCombatSystem_GlyphesList_UIWidget::DisplayGlyph(std::function<void(bool)> executeOnENd) {
  if (!glypheItemsParent) co_return;
  glypheItemsParent->destroyChildren();
  auto glyphs = co_await DiveZiz::GetGlyphes(false);
  std::stable_sort(glyphs.items().begin(), glyphs.items().end(),
                   [](auto& a, auto& b) { return a && b && a->tipe < b->tipe; });
  bool found = false;
  int shown = 0;
  for (auto& glyph : glyphs) {
    if (!glyph || !isOnOffer(*glyph)) continue;
    found = found || !GameManager::simulateSaveLaunched;
    InstantiateItem(glyph);
    ++shown;
  }
  show(hint, shown < hintBelow);
  executeOnENd(found);
}

void QCombatSystem_GlyphesList_UIWidget::InstantiateItem(const Ptr<Data_Glyphe>& glyphe) {
  if (!glypheItemsPrefabs || !glypheItemsParent || data->etoiles < glyphe->visiblehudVostra) return;
  Object& made = glypheItemsPrefabs.copy(*glypheItemsParent);
  made.scale({1, 1});
  if (auto* item = made.get<QCombatSytem_GlypheItem>()) {
    item->SetGlypheInformation(glyphe);
    spawnedGlyphes.add(item);
  }
}

void QCombatSystem_GlyphesList_UIWidget::onFrame() {
  spawnedGlyphes.removeIf([](auto& item) { return !item; });
}
