// A land has woken up. Argument: its record.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

class UI_WinPopUpNewContinent final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(UI_WinPopUpNewContinent, Component)

  Ref<Label> txt_continentName;
  Ref<Image> thumbnailNewContinent;
  Ref<Button> btn_Close, panelBtnClose, ok;  // The second is all that lies around the pop-up.

  // For a button of the template.
  void OuvrirLaBoutique();

  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { return false; }

  void onFrame() override;
};
