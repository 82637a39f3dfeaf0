#include "liveops/UI_WinAnnonce.h"

#include "liveops/Zorarivoroz_AnnonceManager.h"
#include "platform/Links.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinAnnonce, CloseBtn, PreviousBtn, NextBtn, DiscoverBtn, LoadingPanel)

void UI_WinAnnonce::onCreated() {
  onClick(CloseBtn, [] { QCore_UIManager::CloseWindow<UI_WinAnnonce>(); });
  onClick(DiscoverBtn, [this] { discover(); });
}

bool UI_WinAnnonce::CloseWindow(const Args&) {
  Zorarivoroz_AnnonceManager::CleanUp<QData_Annonce>();
  return true;
}

void UI_WinAnnonce::SetBusy(bool busy) {
  for (auto& button : {PreviousBtn, NextBtn, DiscoverBtn}) button->interactable = !busy;
  show(LoadingPanel, busy);
}

Task<> UI_WinAnnonce::discover() {
  if (!annonces.has(currentIdx)) co_return;
  auto one = annonces[currentIdx];
  Zorarivoroz_AnnonceManager::UpdateStatus<QData_Annonce>(one->id, QData_Annonce::Status::Discovered);
  QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::QW_Click_Take_Annonces, true);
  if (one->discover->url.empty()) co_return;
  openLink(one->discover->url);
  SetBusy(true);
  co_await realSeconds(3);
  SetBusy(false);
}
