// All lands, and the ferry between those that are awake. A land that has no map yet sleeps, whatever the player has
// won.
#pragma once

#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class UI_WinListContinents final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinListContinents, Component)

  Ref<Object> awake, asleep;  // Where the cards go.
  Template card, sleepingCard;
  Ref<Object> animVoyage;  // The ferry on its way.
  Ref<Label> txt_destination, txt_from, txt_to;
  Ref<Button> close_btn, close_btnPanel;  // The second is all that lies around the window.

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return !travelling; }
  bool AllowSystemNavigationBack() const override { return !travelling; }
  bool RefreshWindow(const Args&) override { return false; }

  // The ferry is crossing. On its arrival all windows close.
  static bool IsCrossing();
  // Asks whether to go there, for how much.
  void GetApExigerToTrave(int idContinentTarget);

 private:
  Task<> Voyager(int target, int price);

  bool travelling = false;
};
