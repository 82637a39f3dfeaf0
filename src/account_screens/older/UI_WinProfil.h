// The player's older account; or, without one, what it would bring. The studio can leave a mended game for him here.
#pragma once

#include "account_screens/older/OlderForm.h"

class UI_WinProfil final : public OlderForm {
 public:
  DESCRIBED(UI_WinProfil, OlderForm)

  Ref<Object> go_pageGhost, go_pageLoggedIn, go_localisation, go_tavrinLogo;
  Ref<Label> txt_createAndWinAmount, txt_playerName, txt_playerEmail, txt_playerLocalisation, txt_profilComplete,
      txt_saveOnline;
  Ref<Image> img_profilImage;
  Ref<Button> btn_seConnecter, btn_CreerNouveauCompte, btn_seDeConnecter, btn_CompleterProfil, loadPatchedSaveBtn,
      btn_saveMgmt, btn_wipeSave;

  bool OpenWindow(const Args&) override;
  void onFrame() override;

 private:
  void SwitchHudVisualState(bool isConnected);
  void fetchPicture(const std::string& address);
  Task<> RunCreationOrConnection(bool creates);
  Task<> lookForPatch();
  Task<> loadPatch();
  Task<> takePatch();
  Task<> lookForOldCopy();
  void askToWipe();
};
