// Warns that a stage is too hard for the heroes' best levels, and lets the player decide. Arguments: the level that it
// takes, the best Force, Defense and life levels, the marker.
#pragma once

#include "engine/ui/Parts.h"
#include "engine/ui/Toggle.h"
#include "shell/ICoreBaseUIModal.h"

class Comp_Etape;

class UI_WinNotifLevel final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(UI_WinNotifLevel, Component)

  Ref<Label> StrengthValue, DefenseValue, SanteValue;
  Ref<Toggle> ShowMessage;  // "Don't tell me again", for a day
  Ref<Button> CloseBtn, ClosePanelBtn, UpgradeBtn, PlayBtn;
  Color OKColor, NotOKColor;

  // The player doesn't want to hear of it today.
  static bool IsSilent();

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { return true; }

 private:
  void close();
};
