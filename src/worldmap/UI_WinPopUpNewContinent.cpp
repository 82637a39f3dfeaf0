#include "worldmap/UI_WinPopUpNewContinent.h"

#include "core/records/QData_Continent.h"
#include "engine/object/Call.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinPopUpNewContinent, txt_continentName, thumbnailNewContinent, btn_Close, panelBtnClose, ok)
ACTIONS(UI_WinPopUpNewContinent, OuvrirLaBoutique)

bool UI_WinPopUpNewContinent::OpenModal(const Args& parameters) {
  auto land = arg<Ptr<QData_Continent>>(parameters, 0);
  if (!land || land->textData->nameTitle.empty()) return false;
  setText(txt_continentName, land->textData->nameTitle);
  setPicture(thumbnailNewContinent, land->illustration);
  for (auto& button : {btn_Close, panelBtnClose, ok}) onClick(button, [this] { QCore_UIManager::CloseModal(this); });
  return true;
}

void UI_WinPopUpNewContinent::OuvrirLaBoutique() {
  constexpr int everything = 1;
  QCore_UIManager::OpenWindow("QWPay_UIWin_BaseShops", {everything}, {"QCurrencies_WalletMain_Hud"});
  QCore_UIManager::CloseModal(this);
}

void UI_WinPopUpNewContinent::onFrame() {
  // The shop has its own say.
  if (QCore_UIManager::GetOpenedWindowOfType("QWPay_UIWin_BaseShops")) QCore_UIManager::CloseModal(this);
}
