// For phones whose games service may hold a save: where to get the service, or which of two addresses the save belongs
// to.
#pragma once

#include "engine/ui/Parts.h"
#include "shell/ICoreBaseUIModal.h"

class UI_WinActiveSave final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(UI_WinActiveSave, Component)
  using Chosen = std::function<void(std::string email)>;

  Ref<Label> txt_hudName, Txt_Description;
  Ref<Button> btn_close;
  Ref<Object> go_page1_PasConflitEmail, go_page2_AvecConflitEmail;
  Ref<Image> img_gpj, img_gpg;  // the service's badge, in French and in English
  Ref<Object> busy_panel;       // its wheel turns while the player is away at the store
  Ref<Button> btn_jaiPasPlayGames, btn_jaiPlayGames, btn_useNouveauCompte, btn_useAncienCompte;

  // Nothing, or who wants to hear of the chosen address, the new one and the old one.
  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override {
    IsBusy(false);
    return true;
  }
  bool RefreshModal(const Args&) override { return false; }
  void onPaused() override { IsBusy(!ActionOnClose); }
  void onResumed() override;
  bool IsBusy() const { return busy_panel && busy_panel->active(); }
  void IsBusy(bool busy) { show(busy_panel, busy); }

 private:
  void getService();
  void confirm(const std::string& message, Action then);
  void end(const std::string& email);

  Chosen ActionOnClose;
};
