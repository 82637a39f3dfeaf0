// The way to the welcome offer: there while it lasts, with the time that is left.
#pragma once

#include "engine/ui/Parts.h"

class QUI_OnboardPayment_ButtonShop final : public Component {
 public:
  DESCRIBED(QUI_OnboardPayment_ButtonShop, Component)

  Ref<Object> pan_objectPanel;
  Ref<Button> btn_OpenMenu;
  Ref<Label> txt_remainingTime;

  void onStart() override;
  void onFrame() override;
};
