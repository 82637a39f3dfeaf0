// The way to the player's account, with a sign when his game is not safe in the cloud.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/ui/Parts.h"

class QComp_ProfilButton final : public QMonoSingleton<QComp_ProfilButton> {
 public:
  DESCRIBED(QComp_ProfilButton, Component)

  Ref<Button> thisButton;
  Ref<Label> txt_thisButtonText, txt_notif;
  Ref<Object> go_notif;

  // Asks once whether the studio may keep the player's data, and goes on to where he has or gets an account.
  static void OpenWinZorariVoroz();
  static void OpenGoodWin();

  void onStart() override;
  void onFrame() override;
  void onDestroyed() override;

 private:
  void DynamicText(int language);
  int listener = 0;
};
