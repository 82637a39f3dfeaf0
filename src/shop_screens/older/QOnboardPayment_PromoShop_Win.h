// The offers that the player has, one below the other.
#pragma once

#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class QOnboardPayment_PromoShop_Win final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QOnboardPayment_PromoShop_Win, Component)

  Template _widgetSample;
  Ref<Object> offers;
  Ref<Button> btn_close;

  // Packs to show as new offers; without any those that he has seen.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }

 private:
  bool RefreshView();
};
