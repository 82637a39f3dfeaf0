#include "liveops/UI_WinAnnonce.h"

#include "liveops/Zorarivoroz_AnnonceManager.h"
#include "platform/Links.h"
#include "services/QAnalytic_Manager.h"
#include "shell/ImageDownloadManager.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinAnnonce, Title, Description, CloseBtn, ClosePanel, PreviousBtn, NextBtn, DiscoverBtn, LoadingPanel)

void UI_WinAnnonce::onCreated() {
  for (auto& button : {CloseBtn, ClosePanel}) onClick(button, [] { QCore_UIManager::CloseWindow<UI_WinAnnonce>(); });
  onClick(DiscoverBtn, [this] { discover(); });
}

void UI_WinAnnonce::UpdateView() {
  if (!annonces.has(currentIdx)) return;
  auto& one = *annonces[currentIdx];
  setText(Title, one.title);
  setText(Description, one.description);
  setText(DiscoverBtn, one.discover->text);
  show(DiscoverBtn, !one.discover->text.empty());
}

bool UI_WinAnnonce::CloseWindow(const Args&) {
  if (auto& pictures = ImageDownloadManager::Instance)
    pictures->InSubFolder("announ_covers").StopOngoingProcesses(false);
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
