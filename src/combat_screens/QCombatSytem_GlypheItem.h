// One glyph to choose: a tap puts it into the bag, a long press tells about it.
#pragma once

#include "engine/ui/Parts.h"

class QCombatSystem_GlyphesList_UIWidget;
struct Data_Glyphe;

class QCombatSytem_GlypheItem final : public Component {
 public:
  DESCRIBED(QCombatSytem_GlypheItem, Component)

  Ref<Image> glyphIcon, img_Selected;
  Ref<Label> txt_VostraRequired, txt_PriceAp, txt_GlyphCount;
  Ref<Object> glypheLock, glypheVostra, glyphePrice, glypheEquipValide;
  Ref<Button> glypheButtonEquiper;
  Color glyphedesable, glypheEnable;

  Ref<QCombatSystem_GlyphesList_UIWidget> listGlyphe;
  Ptr<Data_Glyphe> currentGlyphe;
  bool equipable = false;  // The player has the stars for it.

  void SetGlypheInformation(const Ptr<Data_Glyphe>& glyphe);
  // In the bag or not, as the save's list says.
  void SetGlypheApparence(const Ptr<Data_Glyphe>& glyphe);
  void CheckGlypheSelect();
  void ActivateSelectionImage() { show(img_Selected, true); }
  void DesactiveSelectionImage() { show(img_Selected, false); }
  void UpdateGlypheEtat(bool equiper) { show(glypheEquipValide, equiper); }
  void OnGlyphHold();

  void onCreated() override;
  void onFrame() override;

 private:
  void tap();
};
