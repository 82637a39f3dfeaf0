#include "shop_screens/QCurrencies_NoAp_ModalWin.h"

#include "core/DiveZiz_Log.h"
#include "core/QTrad_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"

FIELDS(QCurrencies_NoAp_ModalWin, txt_title, txt_message1, txt_message2, btn_ouvrirBoutique, btn_Close)

namespace {
constexpr char pointShop[] = "QWPay_UIWin_BaseShops";
}

bool QCurrencies_NoAp_ModalWin::OpenModal(const Args&) {
  auto text = Data_GameVocab::GetTexte;
  setText(txt_title, text("UI_WinNotifPasDeAP_5"));
  setText(txt_message1, text("UI_WinNotifPasDeAP_1"));
  setText(txt_message2, text("UI_WinNotifPasDeAP_2"));
  setText(btn_ouvrirBoutique, text("UI_WinNotifPasDeAP_3"));
  bool inFight = LoadingManager::CurrentScene == QData_Enum::SceneLoad::PuzzleCombat;
  show(btn_ouvrirBoutique, !inFight && QCore_UIManager::IsWindowRegistered(pointShop));
  onClick(btn_ouvrirBoutique, [this] { OuvrirLaBoutique(); });
  onClick(btn_Close, [this] { QCore_UIManager::CloseModal(this); });
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::Game_PasAssezAp_Show, true);
  return true;
}

void QCurrencies_NoAp_ModalWin::OuvrirLaBoutique() {
  constexpr int apOnly = 2;  // The shop's own filter.
  DiveZiz::Log("[boutique] je dois ouvruir la boutique ");
  QCore_UIManager::OpenWindow(pointShop, {apOnly}, {"QCurrencies_WalletMain_Hud"});
  QCore_UIManager::CloseModal(this);
}
