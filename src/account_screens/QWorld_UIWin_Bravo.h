// Welcomes a player with his new account, and gives him the gift for it.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

struct QVectorN;

class QWorld_UIWin_Bravo final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QWorld_UIWin_Bravo, Component)

  Ref<Object> gift;
  Ref<Label> txt_firstLogin, txtCurrencyReward;
  Ref<Image> currencyRewardIcon;
  Ref<Button> btnRecuperer, btnClose;

  // The gift, a QVectorN; whether the player's account is older than this game's.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override { return true; }
  bool RefreshWindow(const Args&) override { return false; }
  // The phone's back key is one more way to take the gift.
  bool AllowSystemNavigationBack() const override { return btnClose->click(), false; }

 private:
  Ptr<QVectorN> InitReward(const QVectorN& bonus);
};
