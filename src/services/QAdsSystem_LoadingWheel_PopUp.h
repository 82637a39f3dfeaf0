// Turns while an advert is looked for. After a while the player may stop waiting. Argument: whether it says nothing,
// and can be left at once.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

class QAdsSystem_LoadingWheel_PopUp final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(QAdsSystem_LoadingWheel_PopUp, Component)

  Ref<Label> loadingText;
  Ref<Button> btnCancel;
  Ref<Image> img_loadingWheel;
  float rotationSpeed = 100;  // Degrees a second; it never turns slower than that.

  // The one that is open, if there is one.
  static void CloseUiNow();

  // For a screen that keeps a wheel of its own.
  void ShowCancel() { show(btnCancel, true); }
  void SetCancelBtnText(const std::string& text) { setText(btnCancel, text); }
  // Hides it after so many seconds, ready to be shown again.
  Task<> CLoseOuther(float duration);

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { return true; }

  void onFrame() override;

 private:
  float cancelTimeCounter = 0;  // Seconds until there is a way out; 0 when it doesn't count.
};
