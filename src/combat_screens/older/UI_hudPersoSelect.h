// A strip of buttons beside the older hero menu, one for each hero that the player may see. The lists go by the heroes'
// places.
#pragma once

#include "engine/ui/Parts.h"

class UI_hudPersoSelect final : public Component {
 public:
  DESCRIBED(UI_hudPersoSelect, Component)

  List<Ref<Object>> go_Perso;
  List<Ref<Button>> btn_Perso;
  List<Ref<Image>> img_Perso;
  List<Ref<Label>> txt_Persos;
  float waitTime = 0;  // Seconds until it wakes that menu up.

  void RefreshHeroBtn();

  void onStart() override { RefreshHeroBtn(); }
  void onLateFrame() override;

 private:
  bool isOK = false;
};
