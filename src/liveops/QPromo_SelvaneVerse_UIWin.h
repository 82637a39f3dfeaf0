// Invites the player to the story's comics, on the studio's own pages. Shown twice in a game at most.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class QPromo_SelvaneVerse_UIWin final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QPromo_SelvaneVerse_UIWin, Component)

  Ref<Button> btnJoin, btnClose;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return true; }
};
