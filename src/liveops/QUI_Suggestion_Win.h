// Asks whether the game may send notifications, and says what for. Each answer puts the next question off by some
// fights.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

class QUI_Suggestion_Win final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(QUI_Suggestion_Win, Component)

  Ref<Button> btnActivate, btnRemindLater, btnClose, panelBtnClose;
  int nbreWhenClose = 10, nbreWhenBtnAfter = 10;  // fights
  int maxShowLiveCount = 3;

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { return true; }

  // For a template that asks by itself: counts each window that is shown just when its fights are played, three times
  // in all.
  void CheckValue();

 private:
  void InitialiseComponent();
  void answer(int fights, bool activate);

  bool alradyUpdateDuree = false;
};
