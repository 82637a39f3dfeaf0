// Invites the player to the story's comics, on the studio's own pages, after a short film or two. Shown twice in a game
// at most.
#pragma once

#include "engine/ui/Parts.h"
#include "liveops/QPromo_VideoPlayer_UIWidget.h"
#include "shell/ICoreBaseUIWindow.h"

class QPromo_SelvaneVerse_UIWin final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QPromo_SelvaneVerse_UIWin, Component)

  Ref<Button> btnJoin, btnClose;
  Ref<QPromo_VideoPlayer_UIWidget> prefabVideoPlayer;
  Ref<Object> prefabPromoSelvaneVerse;  // the invitation
  std::vector<std::string> playList;    // films to draw from
  int nbVid = 0;                        // so many of them

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }

 private:
  void playSome();
};
