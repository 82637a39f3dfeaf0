// The eye in a password's field: open, the password can be read.
#pragma once

#include "engine/ui/Parts.h"
#include "engine/ui/TextField.h"

class PasswordEye final : public Component {
 public:
  DESCRIBED(PasswordEye, Component)

  Ref<TextField> field;
  Ref<Button> button;
  Ref<Image> icon;
  Picture eyeOpenIcon, eyeClosedIcon;

  void onCreated() override;
};
