// The offers that the player has, one on each page; below them what the present one costs.
#pragma once

#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shop/QOnboardPayment_Manager.h"

class QCore_SingleItemScrollerWidget;
class QOnBoardingPayment_PromoWidget;

class QOnboardPayment_PromoShop_Win final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QOnboardPayment_PromoShop_Win, Component)

  Template _widgetSample;
  Ref<QCore_SingleItemScrollerWidget> WidgetScrollerWidget;
  Ref<DrawGroup> infosPanel;
  Ref<Label> txt_oldPrice, txt_countDown;
  Ref<Button> btn_close, btn_Buy, btn_previous, btn_next;

  // Packs to show as new offers; without a list those that he has seen.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }

  void onFrame() override;

 private:
  bool RefreshView();
  void OnSelectionChanged(int index);

  QOnboardPayment_Manager::Packs packs = nullptr;  // what it was opened with, until the offers change
  Ref<QOnBoardingPayment_PromoWidget> _selectedPack;
};
