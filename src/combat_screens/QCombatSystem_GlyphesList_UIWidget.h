// The glyphs that players may choose from, kind by kind; those within reach of their stars too.
#pragma once

#include "engine/object/Component.h"
#include "engine/object/Template.h"
#include "engine/task/Task.h"

class QCombatSytem_GlypheItem;
struct Data_Glyphe;

class QCombatSystem_GlyphesList_UIWidget final : public Component {
 public:
  DESCRIBED(QCombatSystem_GlyphesList_UIWidget, Component)

  Template glypheItemsPrefabs;
  Ref<Object> glypheItemsParent;
  Ref<Object> hint;  // Shown where so many leave room for it.
  int hintBelow = 9;
  Ptr<Data_Glyphe> GlypheSelected;  // Touched last.
  List<Ref<QCombatSytem_GlypheItem>> spawnedGlyphes;

  Task<> InitWidget();
  // Tells whether there was one to show.
  Task<> DisplayGlyph(std::function<void(bool)> executeOnENd);
  void InstantiateItem(const Ptr<Data_Glyphe>& glyphe);

  void onFrame() override;
};
