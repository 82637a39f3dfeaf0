// What went wrong on the way to an older account: no internet, a server, or another network. It offers to try again; at
// every third time in a row it only offers to play on.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"
#include "shell/QCore_UIManager.h"

class UI_WinSessionError final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinSessionError, Component)
  enum TipErreur { ErreurInternet, ErreurServeur, ErreurRS };

  Ref<Label> description;
  Ref<Button> btn_ressayer, btn_jouer, btn_signalerProblem, btn_Close;

  // Nothing; which of the three; the server's answer; a text for the report; the action to try again; the network.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  // A new trouble takes the place of the last.
  bool RefreshWindow(const Args& parameters) override { return OpenWindow(parameters); }

  static void ResetCompteur();
};
