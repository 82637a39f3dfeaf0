#include "save/UI_WinConnectionForGetOnlineSave.h"

#include "account/QworldServer_Manager.h"
#include "core/QTrad_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinConnectionForGetOnlineSave, btn_seConnecter, btn_close, txt_title, txt_description, txt_seConnecter)

bool UI_WinConnectionForGetOnlineSave::OpenWindow(const Args&) {
  setText(txt_title, Data_GameVocab::GetTexte("UI_OnlineSavesManager_5"));
  setText(txt_description, Data_GameVocab::GetTexte("UI_OnlineSavesManager_6"));
  setText(txt_seConnecter, Data_GameVocab::GetTexte("UI_OnlineSavesManager_7"));
  Action close = [] { QCore_UIManager::CloseWindow<UI_WinConnectionForGetOnlineSave>(); };
  onClick(btn_close, close);
  onClick(btn_seConnecter, [close] {
    close();
    QworldServer_Manager::OpenWinZorariVoroz(true);
    QworldServer_Manager::OpenWinConnexion();  // In front: he has an account.
  });
  return true;
}
