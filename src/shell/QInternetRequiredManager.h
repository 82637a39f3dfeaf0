// Looks after the connection in scenes that need one. After some failed checks in a row it says so, with a way to try
// again. There is one, and it outlives scenes.
#pragma once

#include "core/QData_Enum_Game.h"
#include "shell/UI_WinMessageSystem.h"

class QInternetRequiredManager final : public Component {
 public:
  DESCRIBED(QInternetRequiredManager, Component)
  static void AutoCreation();

  // Only after enough failed checks, or always when it is `force`d.
  static void ShowNoInternetPopUp(bool force);
  // What the player asks for in that box.
  Task<> RetryConnexion();
  Task<bool> CheckInternet(int retriesInRow);

  void onStart() override { _autoShowChrono = _autoShowDelay; }
  void onFrame() override;

  std::vector<QData_Enum::SceneLoad> _compatibleScenes;  // those that need it; none so far

 private:
  inline static Ref<QInternetRequiredManager> _instance;
  int _maxNoConnexionRetries = 3, _noConnexionRetriesCount = 0;
  float _autoShowDelay = 1, _autoShowChrono = 0;
  bool _isCheckingInternet = false;
  Ref<UI_WinMessageSystem> _PopUpWin;
};
