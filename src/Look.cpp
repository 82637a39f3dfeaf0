#include "Look.h"

#include "combat/FightPreview.h"
#include "core/QTrad_Manager.h"
#include "engine/Preview.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"

namespace {

// Pop-ups and banners have no file each: "dialogs/infos_NewEvent", "banners/Info_TipShare".
bool showScreen(const std::string& name, const Args& with) {
  std::string last = name.substr(name.find('/') + 1);
  if (name.starts_with("windows/")) return QCore_UIManager::OpenWindow(last.c_str(), with);
  if (name.starts_with("modals/")) return QCore_UIManager::OpenModal(last.c_str(), with);
  if (name.starts_with("fights/")) return FightPreview::show(last);
  if (auto dialog = valueOf<QData_Enum::notificationName>(last); dialog && name.starts_with("dialogs/"))
    return QNotificationPopUp_Manager::ShowNotif(*dialog), true;
  if (auto banner = valueOf<QData_Enum::TypeNotif>(last); banner && name.starts_with("banners/"))
    return QCore_UIManager::OpenModal("QNotification_ModalWin", {*banner}), true;
  return false;
}

}  // namespace

int look(std::vector<std::string> words) {
  auto language = QData_Enum::Langue::Francais;
  if (auto option = std::find(words.begin(), words.end(), "--language"); words.end() - option > 1) {
    if (option[1] == "en") language = QData_Enum::Langue::Anglais;
    words.erase(option, option + 2);
  }
  QTrad_Manager::Init(+language);
  return preview(words, showScreen);
}
