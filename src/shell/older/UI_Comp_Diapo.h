// An entry of the slideshows' list that the wiki once had. No window fills it any more.
#pragma once

#include "engine/ui/Parts.h"

class UI_Comp_Diapo final : public Component {
 public:
  DESCRIBED(UI_Comp_Diapo, Component)

  Ref<Label> txt_titreDiapo, txt_description;
  Ref<Button> btn_compButton;
  Ref<Image> img_illustrationDiapo, img_iconVideoLocal, img_iconVideoYoutube, img_iconVideoTeasing;
  Ref<Object> go_nouveau;
};
