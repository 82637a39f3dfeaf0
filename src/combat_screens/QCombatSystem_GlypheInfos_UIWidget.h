// The card that tells what a glyph does, and puts it into the bag or takes it out.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/anim/Animator.h"
#include "engine/ui/Parts.h"

struct Data_Glyphe;

class QCombatSystem_GlypheInfos_UIWidget final : public QMonoSingleton<QCombatSystem_GlypheInfos_UIWidget> {
 public:
  DESCRIBED(QCombatSystem_GlypheInfos_UIWidget, Component)

  Ref<Image> glypheImage;
  Ref<Label> txt_PriceAp, txtGlypheName, txtbtnEquiper, txtbtnDesquiper;
  List<Ref<Label>> textGlypheDetail;  // Only the first one is written.
  Ref<Button> btn_Equiper, btn_UnEquip, btnCloseWidget;
  Ref<Object> bgMask;
  Ref<Animator> animator;  // Trigger "Close".
  bool glypheEquipable = false;
  Ptr<Data_Glyphe> currentGlyphe;

  void InitWidget(const Ptr<Data_Glyphe>& glyphe, bool equipable);
  void CheckGlypheEquiper(const Ptr<Data_Glyphe>& glyphe, bool glypheEquipable);
  void EquipeGlyphe();
  void Un_EquipeGlyphe();
  void CloseWidget();

  void onCreated() override;
};
