// Warns that a stage is too hard for the hero who will fight, and lets the player decide. Arguments: the level that it
// takes, his levels of Force, Defense and life, the marker.
#pragma once

#include "engine/ui/Parts.h"
#include "engine/ui/Toggle.h"
#include "shell/ICoreBaseUIModal.h"

class Comp_Etape;

class UI_WinNotifLevel final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(UI_WinNotifLevel, Component)

  Ref<Label> StatsIntro, StrengthValue, DefenseValue, SanteValue;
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
