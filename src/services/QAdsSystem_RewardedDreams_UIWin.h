// The window of the special offer: a row of sleeping clouds, one for each advert, and the pack that they earn together.
#pragma once

#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIWindow.h"

class QAdsSystem_RewardedDreams_UIWin final : public Component, public ICoreBaseUIWindow {
 public:
  DESCRIBED(QAdsSystem_RewardedDreams_UIWin, Component)

  Ref<Label> gen_txtTitle, gen_txtTimer, gen_txtReward, intro_txtLabelDreams, intro_txtNbrPub;
  Ref<Button> btn_Action, btn_Close;
  Ref<Image> jar, heap;  // what bolts and AP lie in
  Template cloud;
  Ref<Object> clouds;
  std::vector<Ref<Object>> bgImages;       // follow the phone when it is tilted...
  float deviationX = 50, deviationY = 50;  // ...so far from their places...
  float moveSpeed = 400;                   // ...and so fast

  // False when there is no offer.
  bool OpenWindow(const Args& parameters) override;
  bool CloseWindow(const Args&) override;  // Nothing is searched for any more.
  bool RefreshWindow(const Args& parameters) override { return OpenWindow(parameters); }

  void onStart() override { SetDefaultPositionNow(); }
  void onFrame() override;
  void onPhysicsStep() override;

 private:
  void Refresh();
  void showClouds(int seen, int all);
  void OnClickAction();
  void SetDefaultPositionNow();

  std::vector<Vec3> defaultBackPosition;  // of each background, once the window stands
};

// "1 h 05", "4 min", "38 s".
std::string offerTimeLeft();
