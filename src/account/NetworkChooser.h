// Stands for the windows in which other companies ask who the player is: he gives an address, cancels, or it fails.
#pragma once

#include "engine/ui/Parts.h"
#include "engine/ui/TextField.h"
#include "platform/Networks.h"
#include "shell/ICoreBaseUIModal.h"

class NetworkChooser final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(NetworkChooser, Component)
  using Result = std::function<void(NetworkAnswer, std::string)>;

  Ref<Label> title;
  Ref<TextField> address;
  Ref<Button> choose, cancel, fail, close;

  // The company's name, and who wants to know.
  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { return false; }
  void onFrame() override;
  void onDestroyed() override { tell(NetworkAnswer::Cancelled); }

 private:
  void tell(NetworkAnswer how);
  Result result;
};
