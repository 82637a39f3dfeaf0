#include "Boot.h"
#include "core/GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Loop.h"
#include "engine/Preview.h"
#include "engine/object/World.h"
#include "platform/Links.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"

namespace {

// Windows are drawn as the game opens them; so are pop-ups, as "dialogs/infos_NewEvent", and "banners/Info_TipShare".
bool showWindow(const std::string& name, const Args& with) {
  auto last = std::string_view(name).substr(name.find('/') + 1);
  if (auto dialog = valueOf<QData_Enum::notificationName>(last))
    return QNotificationPopUp_Manager::ShowNotif(*dialog), true;
  if (auto banner = valueOf<QData_Enum::TypeNotif>(last))
    return QCore_UIManager::OpenModal("QNotification_ModalWin", {*banner}), true;
  if (name.starts_with("windows/")) return QCore_UIManager::OpenWindow(name.substr(8).c_str(), with);
  return name.starts_with("modals/") && QCore_UIManager::OpenModal(name.substr(7).c_str(), with);
}

int render(std::vector<std::string> words) {
  auto language = QData_Enum::Langue::Francais;
  if (auto option = std::find(words.begin(), words.end(), "--language"); words.end() - option > 1) {
    if (option[1] == "en") language = QData_Enum::Langue::Anglais;
    words.erase(option, option + 2);
  }
  QTrad_Manager::Init(+language);
  return preview(words, showWindow);
}

}  // namespace

int main(int count, char** words) {
  std::vector<std::string> all(words + 1, words + count);
  if (!all.empty() && all[0].find("://") != all[0].npos) {  // Another application opened the game.
    appLinks().first = all[0];
    all.clear();
  }
  boot();
  if (!all.empty() && all[0] == "--render") return render({all.begin() + 1, all.end()});
  theWorld().load(all.empty() ? GameManager::nameSceneLogo : all[0]);
  runLoop();
}
