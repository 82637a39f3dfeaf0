// The player's AP, stars and bolts in a scene. It sees by itself what changed and counts there; who spends or gives
// may tell it at once.
#pragma once

#include "engine/ui/Parts.h"

class UI_WinVictory;

class UI_hudScoreVostra final : public Component {
 public:
  DESCRIBED(UI_hudScoreVostra, Component)

  inline static Ref<UI_hudScoreVostra> Instance;  // The last one made.

  Ref<Label> textScore, textVostra, txt_Energie;
  Ref<Button> btn_PlusAp, btn_PlusEclair;
  Ref<UI_WinVictory> uiWinVictory;  // A scene's own victory window, which counts along.

  // Without colours when it is only shown, not changed.
  void RefreshScore(bool initialUpdate);
  void RefreshEnergy(bool fromInit);
  // At the end of a fight.
  void ShowHud();
  void DisplayBrut() { RefreshScore(false); }
  void OpenUIEnergie();
  void OpenBoutiqueForGetAP();

  void onCreated() override { Instance = this; }
  void onEnabled() override;
  void onDisabled() override;
  void onStart() override;
  void onFrame() override;

 private:
  void countAp(int target, bool silently);

  Color _apTextColor;
  float _lastApValue = 0, _lastEtoiles = 0;
  int prevEnergie = 0, prevEnergieMax = 0;
  int languageListener = 0;
};
