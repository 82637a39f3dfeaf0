// A glyph's card in the second glyph window: what it is and does, what it costs, and a button to pack it.
#pragma once

#include "engine/anim/Animator.h"
#include "engine/ui/Parts.h"

struct Data_Glyphe;

class UI_hudChooseGlypheItem final : public Component {
 public:
  DESCRIBED(UI_hudChooseGlypheItem, Component)

  Ref<Button> thisBtn, btn_equiper;
  Ref<Label> txt_title, txt_description, txt_equiper, txt_explorer_ap, txt_VostraRequired;
  Ref<Image> img_glyphe;
  Ref<Object> goNouveau, gocadena;
  Ref<Animator> animator;  // Flag "Expand".
  Ref<Object> rectTransform;
  Ptr<Data_Glyphe> data;

  void SetUpComp(const Ptr<Data_Glyphe>& glyph);
  void RefreshHud();
};
