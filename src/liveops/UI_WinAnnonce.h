// The window of the studio's announcements. It never opens for players: there is no way to leaf through them. What its
// buttons do with the one that is shown stands here; the workshop's scene "news" shows it.
#pragma once

#include "core/records/QData_Annonce.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class UI_WinAnnonce final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinAnnonce, Component)

  Ref<Label> Title, Description;
  Ref<Button> CloseBtn, ClosePanel, PreviousBtn, NextBtn, DiscoverBtn;
  Ref<Object> LoadingPanel;
  List<Ptr<QData_Annonce>> annonces;
  int currentIdx = -1;

  bool OpenWindow(const Args&) override { return false; }
  bool CloseWindow(const Args& parameters) override;
  bool RefreshWindow(const Args&) override { return true; }
  bool IsOpen() const { return object().activeInTree(); }

  void UpdateView();

  void onCreated() override;

 private:
  void SetBusy(bool busy);
  Task<> discover();
};
