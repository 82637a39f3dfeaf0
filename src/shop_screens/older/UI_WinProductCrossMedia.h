// Something that is sold outside the game: its pictures, and the way to who sells it.
#pragma once

#include "core/records/PackPaiement.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shell/UI_Slider.h"

class UI_WinProductCrossMedia final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinProductCrossMedia, Component)

  Ref<UI_Slider> Slider;
  Ref<Label> PackName, OrderPrice;
  Ref<Object> LoadPanel;
  Ref<Button> closeBtn, OrderBtn;
  Ref<Image> OrderImage;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override;
  bool RefreshWindow(const Args&) override { return true; }

 private:
  Task<> loadGallery(Ptr<PackPaiementV2> pack);
};
