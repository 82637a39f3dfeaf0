// The window of the studio's announcements. It never opens: there is no way to leaf through them. What its buttons
// do with the one that is shown stands here.
#pragma once

#include "core/records/QData_Annonce.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class UI_WinAnnonce final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinAnnonce, Component)

  Ref<Button> CloseBtn, PreviousBtn, NextBtn, DiscoverBtn;
  Ref<Object> LoadingPanel;
  List<Ptr<QData_Annonce>> annonces;
  int currentIdx = -1;

  bool OpenWindow(const Args&) override { return false; }
  bool CloseWindow(const Args& parameters) override;
  bool RefreshWindow(const Args&) override { return true; }
  bool IsOpen() const { return object().activeInTree(); }

  void onCreated() override;

 private:
  void SetBusy(bool busy);
  Task<> discover();
};
