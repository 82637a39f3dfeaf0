// The one advert of this machine: the ferry company praises its crossings. It can be watched to its end or left; it
// stands still while the player is away. Argument: who wants to know which.
#pragma once

#include "engine/ui/Parts.h"
#include "engine/ui/Slider.h"
#include "shell/ICoreBaseUIModal.h"

class AdvertClip final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(AdvertClip, Component)
  using Ended = std::function<void(bool watched)>;

  float length = 10;  // Seconds.
  Ref<Slider> progress;
  Ref<Label> timeLeft;
  Ref<Button> leave, thanks;
  std::vector<Ref<Object>> scenes;  // One after the other, each for the same time.

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { return false; }
  bool ClosesOnBackKey() const override { return true; }  // As its cross does.

  void onFrame() override;
  void onDestroyed() override { tell(); }

 private:
  void tell();

  Ended ended;
  float played = 0;
};
