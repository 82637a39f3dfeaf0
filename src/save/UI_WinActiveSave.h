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
  Ref<Button> btn_jaiPasPlayGames, btn_jaiPlayGames, btn_useNouveauCompte, btn_useAncienCompte;

  // Nothing, or who wants to hear of the chosen address, the new one and the old one.
  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { return false; }
  void onResumed() override;

 private:
  void getService();
  void choose(const std::string& email, const std::string& old);
  void confirm(const std::string& message, Action then);
  void end(const std::string& email);

  Chosen ActionOnClose;
};
