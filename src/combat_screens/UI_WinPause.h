// Holds the fight while it is open: its wishes and how far they are, and the ways on, to the settings and out.
#pragma once

#include "engine/task/Task.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class QCombatSystem_ObjectifList_UIWidget;

class UI_WinPause final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinPause, Component)

  Ref<Button> btn_close, btn_Continue, btn_Option, btn_Abandonner;
  Ref<Label> txt_Pause, txt_Continue, txt_Option, txt_Abandonner, txt_objectifsTitle, txt_note;
  List<Ref<Label>> textListObjectif, textListObjectif_status;
  List<Ref<Object>> goListObjectifOk;
  Ref<QCombatSystem_ObjectifList_UIWidget> blockObjectifs;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args& parameters) override;
  bool RefreshWindow(const Args&) override { return true; }

  void PauseGame(bool value);
  void DisplayGoal();
  void Btnfx_Option(bool _fromPS);
  // Leaves the fight, which then brings nothing.
  static Task<> Btnfx_Abandonner();

  void onEnabled() override;
  void onStart() override;

 private:
  bool _pausedTheGame = false;  // Somebody else's pause stays when this one ends.
};
