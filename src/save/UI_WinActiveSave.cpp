#include "save/UI_WinActiveSave.h"

#include "core/DiveZiz_Device.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/file/Settings.h"
#include "platform/Device.h"
#include "platform/Links.h"
#include "save/OnlineSaveManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "start/Comp_SceneTitre.h"

FIELDS(UI_WinActiveSave, txt_hudName, Txt_Description, btn_close, go_page1_PasConflitEmail, go_page2_AvecConflitEmail,
       img_gpj, img_gpg, busy_panel, btn_jaiPasPlayGames, btn_jaiPlayGames, btn_useNouveauCompte, btn_useAncienCompte)

namespace {

std::string text(int number, const std::string& x = "", const std::string& y = "") {
  std::string text = Data_GameVocab::GetTexte("UI_WinActiveSave_" + std::to_string(number));
  for (auto& [mark, word] : {std::pair<std::string, std::string>("#X", x), {"#Y", y}})
    if (auto at = text.find(mark); at != text.npos) text.replace(at, 2, word);
  return text;
}

}  // namespace

bool UI_WinActiveSave::OpenModal(const Args& parameters) {
  ActionOnClose = arg<Chosen>(parameters, 0);
  std::string newOne = arg<std::string>(parameters, 1), old = arg<std::string>(parameters, 2);
  bool chooses = bool(ActionOnClose);
  show(go_page1_PasConflitEmail, !chooses);
  show(go_page2_AvecConflitEmail, chooses);
  // Another language has no badge of its own.
  using QData_Enum::Langue;
  if (int language = GameManager::data->langue(); language == +Langue::Francais || language == +Langue::Anglais) {
    show(img_gpj, language == +Langue::Francais);
    show(img_gpg, language == +Langue::Anglais);
  }
  setText(txt_hudName, text(0));
  setText(Txt_Description, text(chooses ? 4 : 1));
  setText(btn_jaiPasPlayGames, text(2));
  setText(btn_jaiPlayGames, text(3));
  setText(btn_useNouveauCompte, text(5, newOne));
  setText(btn_useAncienCompte, text(6, old));
  onClick(btn_jaiPasPlayGames, [this] { getService(); });
  onClick(btn_jaiPlayGames, [this] { QCore_UIManager::CloseModal(this); });
  onClick(btn_useNouveauCompte, [=, this] { confirm(text(7, newOne, old), weak(this, [=, this] { end(newOne); })); });
  // The old address is another player of that service: he has to be chosen there.
  onClick(btn_useAncienCompte,
          [=, this] { confirm(text(8, old), [] { DiveZiz::OpenMobileApp(Settings::text("links.gameServices")); }); });
  onClick(btn_close, [=, this] { end(old); });
  if (auto title = Comp_SceneTitre::Instance) title->list_ui_session.push_back(&object());
  return true;
}

void UI_WinActiveSave::getService() {
  if (device().platform == Platform::Android)
    openLink(Settings::text("links.store") + "?id=" + Settings::text("links.gameServices"));
}

void UI_WinActiveSave::confirm(const std::string& message, Action then) {
  QCore_UIManager::OpenModal<UI_WinMessageSystem>(
      UI_WinMessageSystem::Special{.title = Data_GameVocab::GetTexte("UI_WinMessageSystem_13"),
                                   .message = message,
                                   .okAction = then,
                                   .cancelAction = [] {},
                                   .cancelTxt = text(13)},
      true);
}

void UI_WinActiveSave::end(const std::string& email) {
  if (auto chosen = std::exchange(ActionOnClose, nullptr)) chosen(email);
  QCore_UIManager::CloseModal(this);
}

// Back from the store: the next look at the cloud tells whether the service is there now.
void UI_WinActiveSave::onResumed() {
  if (!ActionOnClose && OnlineSaveManager::OnlineSaveSystemState == OnlineSaveSystemState::problemFound)
    QCore_UIManager::CloseModal(this);
}
