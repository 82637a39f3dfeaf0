// The map's button for the special offer. It is there only while there is one, and shows how long it lasts.
#pragma once

#include "engine/ui/Parts.h"

class QAdsSystem_CompButtonSpecialOffer_Comp final : public Component {
 public:
  DESCRIBED(QAdsSystem_CompButtonSpecialOffer_Comp, Component)

  Ref<Button> button;
  Ref<Label> txt_buttonName, txtChronoDown;

  void onStart() override;
  void onFrame() override;

 private:
  Task<> askWhetherOnline();

  bool offline = false;  // Not known yet isn't offline.
};
