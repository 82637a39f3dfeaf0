// There are too few stars for something.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

class UI_WinPopUpPasAssezEtoileVostroa final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(UI_WinPopUpPasAssezEtoileVostroa, Component)

  Ref<Label> txt_title, txt_message1, txt_message2;
  Ref<Button> btn_Ok, btn_ouvrirBoutique, btn_Close;

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args& parameters) override { return OpenModal(parameters); }
};
