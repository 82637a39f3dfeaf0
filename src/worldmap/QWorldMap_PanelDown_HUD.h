// A panel at the map's lower edge: it comes up from below when no window is open.
#pragma once

#include "engine/object/Component.h"
#include "shell/ICoreBaseHUD.h"

class QWorldMap_PanelDown_HUD final : public Component, public ICoreBaseHUD {
 public:
  DESCRIBED(QWorldMap_PanelDown_HUD, Component)

  bool ShowHUD(const Args&) override;
  bool HideHUD(const Args&) override;
  bool RefreshHUD(const Args&) override { return true; }

  void onStart() override;

 private:
  void glide(float height, Action then);
  float hidden() const;
};
