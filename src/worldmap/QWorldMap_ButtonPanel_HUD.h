// The map's buttons: they step aside for windows, and stand on the map alone.
#pragma once

#include "core/QData_Enum_Screens.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseHUD.h"

class QWorldMap_ButtonPanel_HUD final : public Component, public ICoreBaseHUD {
 public:
  DESCRIBED(QWorldMap_ButtonPanel_HUD, Component)

  QData_Enum::Direction4 hudPosition = QData_Enum::Direction4::Down;  // where it goes
  bool _isWorldSpace = false;
  float _WorldSpaceOffset = 100;
  Ref<Button> tuto_btnHero;  // what lessons point at

  bool ShowHUD(const Args&) override;
  bool HideHUD(const Args&) override;
  bool RefreshHUD(const Args&) override { return true; }

  void onStart() override;
  void onFrame() override;

 private:
  Vec2 away() const;

  Vec3 _initialPosition;
  bool _visibilityStatus = true;
  float _moveAmont = 1;  // how far the present move is, from 0 to 1
};
