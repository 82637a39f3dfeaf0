// The player's game in the cloud and the one on this phone, side by side: he keeps one, or decides later.
#pragma once

#include "engine/ui/Parts.h"
#include "save/UI_comp_OnlineSaveSlot.h"
#include "shell/ICoreBaseUIModal.h"

class UI_OnlineSavesManager final : public Component, public ICoreBaseUIModal {
 public:
  DESCRIBED(UI_OnlineSavesManager, Component)

  // A game that the studio has mended beside the player's own. `take` puts it in the place of his, once he says so.
  static Task<> AskForMended(Ptr<QData_GameManager> mended, Action take);

  // What runs when it is closed without a choice, the game in the cloud, the one here, the better of them, and whether
  // to leave out the pictures. Where the first game is a mended one: what takes it.
  bool OpenModal(const Args& parameters) override;
  bool CloseModal(const Args&) override { return true; }
  bool RefreshModal(const Args&) override { return false; }

 private:
  void OnclickSaveOnline();
  void OnclickSaveLocale();
  void OnBtnCloseClick();
  // Nothing is replaced without a yes.
  void confirm(const char* message, Action then);
  void choose(Action then);

  Ref<Label> txt_hudName, txt_description, txt_warning;
  Ref<Button> btn_close;
  List<Ref<UI_comp_OnlineSaveSlot>> saveSlots;  // the cloud's, this phone's

  Action ActionOnClose;
  Action takeMended;
  bool nothingHere = false;  // This phone's game hasn't begun.
  std::string account;       // as the window has called it: after a sign-in its profile comes a little later
};
