#include "services/UI_WinUpdate.h"

#include <cmath>

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Text.h"
#include "services/DlcHandler.h"
#include "shell/GlobalExecutionManager.h"
#include "shell/PageView.h"

FIELDS(UI_Comp_Update, illustration_img, description_txt)
FIELDS(UI_WinUpdate, txt_Title, AlertText, UpdateName, UpdateSize, txt_message1, txt_message2,
       txt_txtRequiertTelechargement, txt_txtEnAttenteDeConnexion, DownloadText, DownloadAvailablePanel,
       DownloadOnGoingPanel, DownloadDonePanel, DownloadFailedPanel, DownloadRequiredPanel,
       DownloadAvailableInfosButton, DownloadOnGoingInfosButton, DownloadDoneInfosButton, DownloadFailedInfosButton,
       DownloadBtn, RetryBtn, StartDownloadBtn, OkBtn, CloseBtn, DownloadProgress, FeaturesView, FeaturesContainer,
       FeatureBase, InfosWebViewBase)

static int languageOfPlayer() { return GameManager::data ? GameManager::data->langue() : 0; }

void UI_WinUpdate::onCreated() {
  Instance = this;
  object().active(false);
}

std::array<Ref<Button>, 4> UI_WinUpdate::infosButtons() const {
  return {DownloadAvailableInfosButton, DownloadOnGoingInfosButton, DownloadDoneInfosButton, DownloadFailedInfosButton};
}

// Each check may have told where the page is.
void UI_WinUpdate::readInfosURL() {
  InfosURL = DlcHandler::GetUpdateInfoURL();
  for (auto& button : infosButtons())
    if (button) button->interactable = !InfosURL.empty();
}

void UI_WinUpdate::onStart() {
  readInfosURL();
  for (auto& button : infosButtons()) onClick(button, [this] { OpenInfoURL(); });
  onClick(DownloadBtn, [this] { StartUpdate(); });
  onClick(RetryBtn, [this] {
    retry = true;
    StartUpdate();
  });
}

void UI_WinUpdate::SwitchPanel(Panel panel) {
  const Ref<Object> panels[] = {DownloadAvailablePanel, DownloadOnGoingPanel, DownloadDonePanel, DownloadFailedPanel,
                                DownloadRequiredPanel};
  for (std::size_t i = 0; i < std::size(panels); ++i) show(panels[i], i == static_cast<std::size_t>(panel));
  show(CloseBtn, false);
  if (panel < Panel::Required) setText(AlertText, vocab("UI_WinUpdate_" + std::to_string(static_cast<int>(panel) + 1)));
}

void UI_WinUpdate::Open(int version_count, std::int64_t size, Action onDownloadComplete) {
  if (size < 1) {
    CloseWin();
    if (onDownloadComplete) onDownloadComplete();
    return;
  }
  readInfosURL();
  setText(txt_Title, vocab("UI_WinUpdate_0"));
  for (auto& button : infosButtons()) setText(button, vocab("UI_WinUpdate_5"));
  setText(DownloadBtn, vocab("UI_WinUpdate_6"));
  setText(RetryBtn, vocab("UI_WinUpdate_7"));
  setText(StartDownloadBtn, vocab("UI_WinUpdate_7"));
  setText(txt_txtRequiertTelechargement, vocab("UI_WinUpdate_18"));
  setText(txt_txtEnAttenteDeConnexion, vocab("UI_WinUpdate_19"));
  setText(txt_message1, vocab("UI_WinUpdate_8"));
  setText(txt_message2, vocab("UI_WinUpdate_9"));
  totalVersionsCount = version_count;
  setText(UpdateSize, DlcHandler::IsFixUpdate()
                          ? vocab("UI_WinUpdate_21")
                          : replaced(vocab("UI_WinUpdate_20"), "#X", std::to_string(version_count)));
  setText(UpdateName, DlcHandler::GetUpdateName());
  onClick(OkBtn, [this, onDownloadComplete] {
    CloseWin();
    if (onDownloadComplete) onDownloadComplete();
  });
  SwitchPanel(Panel::Available);
  show(FeaturesView, true);
  if (FeaturesContainer) {
    FeaturesContainer->destroyChildren();
    for (auto& feature : DlcHandler::GetUpcomingFeatures()) showFeature(feature);
  }
  object().active(true);
}

void UI_WinUpdate::showFeature(const UpdateFeatures& feature) {
  Object& row = FeatureBase.copy(*FeaturesContainer);
  auto* shown = row.get<UI_Comp_Update>();
  if (!shown) return row.destroy();
  int language = languageOfPlayer();
  bool told = feature.namesByLocale != nullptr && feature.namesByLocale.has(language);
  setText(shown->description_txt, told ? feature.namesByLocale[language] : "");
  if (feature.icon) setPicture(shown->illustration_img, feature.icon);
}

void UI_WinUpdate::OpenForDownloadRequired(Action StartDownloadAction) {
  if (StartDownloadBtn) StartDownloadBtn->interactable = true;
  setText(StartDownloadBtn, vocab("UI_WinUpdate_7"));
  onClick(StartDownloadBtn, [this, StartDownloadAction] {
    StartDownloadBtn->interactable = false;
    if (StartDownloadAction) StartDownloadAction();
  });
  show(FeaturesView, false);
  SwitchPanel(Panel::Required);
  setText(txt_Title, vocab("UI_WinUpdate_0"));
  setText(AlertText, vocab("UI_WinUpdate_17"));
  object().active(true);
}

void UI_WinUpdate::StartUpdate() {
  if (auto& scheduler = GlobalExecutionManager::Instance)
    scheduler->ExecuteCoroutine(
        "update_dlc",
        [window = Ref<UI_WinUpdate>(this)] {
          return DlcHandler::Update(
              [window](int downloaded, float percent) {
                if (window) window->OnProgress(downloaded, percent);
              },
              [window](bool all, int) {
                if (window) window->SwitchPanel(all ? Panel::Done : Panel::Failed);
              });
        },
        0);
  SwitchPanel(Panel::OnGoing);
}

void UI_WinUpdate::OnProgress(int downloaded, float percent_version) {
  if (DownloadProgress) DownloadProgress->value(percent_version);
  std::string text = replaced(vocab("UI_WinUpdate_10"), "#X", std::to_string(downloaded + 1));
  text = replaced(text, "#Y", std::to_string(totalVersionsCount));
  std::string percent = textOf(std::nearbyint(percent_version * 10000.0) / 100);
  if (languageOfPlayer() == +QData_Enum::Langue::Francais) std::replace(percent.begin(), percent.end(), '.', ',');
  setText(DownloadText, replaced(text, "#Z", percent));
}

void UI_WinUpdate::OpenInfoURL() {
  Object& made = InfosWebViewBase.copy(object());
  auto* page = made.get<PageView>();
  if (!page) return made.destroy();
  page->Load(InfosURL);
  page->Show();
}
