// Sends the player to the store for a newer version of the game. GameManager::MajAPKRappelPossible says when he may be
// asked again; nothing asks yet.
#pragma once

#include "core/QMonoSingleton.h"
#include "services/UI_WinUpdate.h"

class UI_WinMAJAPK final : public QMonoSingleton<UI_WinMAJAPK> {
 public:
  DESCRIBED(UI_WinMAJAPK, Component)

  Ref<Label> txt_title, txt_subtitle, txt_consigne, txt_btnGoUpdate;
  Ref<Button> btn_Close, btn_GoUpdate;

  void OpenUI();
  void CloseUI();
  void GoUpdate();

  void onCreated() override;
};

// A window for updates of which only the looks were made: its buttons do nothing.
class UI_WinMiseAJour final : public QMonoSingleton<UI_WinMiseAJour> {
 public:
  DESCRIBED(UI_WinMiseAJour, Component)

  Ref<Label> hudName_txt, textTelechargementEnCours_txt, updateVersion_txt, tailleUpdate_txt, textDownloading_txt;
  Ref<Button> close_btn, telecharger_btn, annulerTelechargement_btn, plusDetails_btn, ok_btn;
  List<Ref<UI_Comp_Update>> updates;  // what it brings
  Ref<Slider> downloading_pb;

  void CloseUIWinMiseAJour() {}
  void TelechargerMAJ() {}
  void ObtenirPlusDetails() {}
  void AnnulerTelechargement() {}

  void onStart() override;
};
