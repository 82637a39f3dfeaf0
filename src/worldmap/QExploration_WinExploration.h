// Sends heroes out to explore the present land, and tells how much of it was found.
#pragma once

#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "engine/ui/Slider.h"
#include "shell/ICoreBaseUIWindow.h"

class QExploration_WinExploration final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QExploration_WinExploration, Component)

  Ref<Label> txt_titleWin, txt_descriptionWin, txt_nomContinent, txt_Glyphe, txt_BatailEpic, txt_nothingMoreToDiscover;
  Ref<Slider> glyphs, stages;
  Ref<Object> trs_listView;
  Template widget_heroSlot;
  Ref<Button> closeBtn, backBtn;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }

  void onCreated() override;
  void onFrame() override;
  void onDestroyed() override;

 private:
  void count();

  int home = 0, called = 0;  // Who hears of returns.
  bool makesRoom = false;    // Somebody has found a stage of this land: the map has something to show.
};
