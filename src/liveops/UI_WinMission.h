// The studio's missions, one at a time: a picture, a text to share, and a gift for sharing it. Nothing opens it in
// normal play, since no missions come. Arguments: which one first, whether the window came by itself.
#pragma once

#include "core/records/QData_Annonce.h"
#include "engine/anim/Animator.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class UI_WinMission final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(UI_WinMission, Component)

  Ref<Label> Counter, Title, GainTxt;
  Ref<Button> CloseBtn, ClosePanel, PreviousBtn, NextBtn, ShareBtn, ShareTipOpenBtn, ShareTipCloseBtn, ShareTipOKBtn;
  Ref<Object> View, NewBadge, LoadingPanel, SuccessView, GainView, ShareTipWin;
  Ref<Image> Cover, GainImg, ShareTipImageView;
  Picture ShareTipImage_fr, ShareTipImage_en;
  Color GainAPColor, GainEnergyColor, GainDefaultColor;
  // The button for the tip calls while this flag is set.
  Ref<Animator> ShareTipOpenBtn_Animator;
  std::string ShareTipOpenBtn_Trigger;

  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args& parameters) override;
  bool RefreshWindow(const Args&) override { return true; }
  bool AllowSystemNavigationBack() const override;

  void onCreated() override;

 private:
  void SwitchMission(int step);
  void UpdateView();
  void showGift(const QData_AnnonceReward& gift);
  void showCover(const std::string& address);
  void SetBusy(bool busy);
  void OpenShareTipWin(bool toShare);
  void callForTip(bool on);
  void toMascot();
  void OnShareClicked();

  List<Ptr<QData_Mission>> missions;
  int currentIdx = -1;
  std::string cover;  // the file of the picture that was loaded last
  bool tipLeadsOn = false, showRewardsOnClose = false, fromOpenSequence = false;
};
