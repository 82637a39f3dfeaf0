#include "heroes/UI_WinPopUpPasAssezEtoileVostroa.h"

#include "core/QTrad_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinPopUpPasAssezEtoileVostroa, txt_title, txt_message1, txt_message2, btn_Ok, btn_ouvrirBoutique, btn_Close)

bool UI_WinPopUpPasAssezEtoileVostroa::OpenModal(const Args&) {
  auto text = Data_GameVocab::GetTexte;
  setText(txt_title, text("UI_WinNotifPasDeVostra_0"));
  setText(txt_message1, text("UI_WinNotifPasDeVostra_1"));
  setText(txt_message2, text("UI_WinNotifPasDeVostra_2"));
  setText(btn_ouvrirBoutique, text("UI_WinNotifPasDeVostra_3"));
  for (auto& button : {btn_Ok, btn_Close}) onClick(button, [this] { QCore_UIManager::CloseModal(this); });
  show(btn_ouvrirBoutique, QCore_UIManager::IsWindowRegistered("QWPay_UIWin_BaseShops"));
  onClick(btn_ouvrirBoutique, [this] {
    constexpr int everything = 1;
    QCore_UIManager::OpenWindow("QWPay_UIWin_BaseShops", {everything}, {"QCurrencies_WalletMain_Hud"});
    QCore_UIManager::CloseModal(this);
  });
  return true;
}
