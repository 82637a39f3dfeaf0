#include "Look.h"

#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Preview.h"
#include "engine/object/World.h"
#include "heroes/Data_Heros.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/UI_WinOption.h"
#include "storyboard/UI_WinDiapo.h"

namespace {

// Pop-ups, banners and slides have no file each: "dialogs/infos_NewEvent", "banners/Info_TipShare", "slides/11-3".
bool showScreen(const std::string& name, const Args& with) {
  std::string last = name.substr(name.find('/') + 1);
  if (name.starts_with("slides/")) {  // "slides/11-3"
    int id = std::atoi(last.c_str()), slide = 1;
    if (auto dash = last.find('-'); dash != last.npos) slide = std::atoi(last.c_str() + dash + 1);
    UI_WinDiapo::listDiapo = {id};
    UI_WinOption::isReview = 1;  // It may have been seen.
    theWorld().load("Scene_Diapo");
    theWorld().frame(0);
    for (; slide > 1; --slide) UI_WinDiapo::Instance()->btnNext->click();
    return true;
  }
  if (name.starts_with("windows/") || name.starts_with("modals/")) {
    bool opens = name[0] == 'w' ? QCore_UIManager::OpenWindow(last.c_str(), with) : QCore_UIManager::OpenModal(last.c_str(), with);
    if (!opens) throw std::runtime_error(last + " refuses to open; --with gives it arguments");
    return true;
  }
  if (auto dialog = valueOf<QData_Enum::notificationName>(last); dialog && name.starts_with("dialogs/"))
    return QNotificationPopUp_Manager::ShowNotif(*dialog), true;
  if (auto banner = valueOf<QData_Enum::TypeNotif>(last); banner && name.starts_with("banners/"))
    return QCore_UIManager::OpenModal("QNotification_ModalWin", {*banner}), true;
  return false;
}

// The player whose game the picture shows.
const std::map<std::string, std::function<void(int)>> playerOptions{
    {"--stars",
     [](int stars) {
       GameManager::EtoileUpdate(stars);
       GameManager::CheckHeroUnlock();
       GameManager::CheckUnLockSkills();
     }},
    {"--ap", [](int points) { GameManager::ScoreUpdate(points, true, true); }},
    {"--hero", [](int id) { GameManager::SwapHeros(id); }},
    {"--level",
     [](int level) {
       using QData_Enum::StatsValName;
       auto& hero = GameManager::data->heroActuelData;
       for (auto stat : {StatsValName::HPMax, StatsValName::Force, StatsValName::Defense})
         hero->StatsLevelUpSetLevel(+stat, level, false);
     }},
};

}  // namespace

int look(std::vector<std::string> words) {
  auto language = QData_Enum::Langue::Francais;
  if (auto option = std::find(words.begin(), words.end(), "--language"); words.end() - option > 1) {
    if (option[1] == "en") language = QData_Enum::Langue::Anglais;
    words.erase(option, option + 2);
  }
  QTrad_Manager::Init(+language);
  for (std::size_t i = 0; i + 1 < words.size();) {
    auto option = playerOptions.find(words[i]);
    if (option == playerOptions.end()) {
      ++i;
      continue;
    }
    option->second(std::stoi(words[i + 1]));
    words.erase(words.begin() + static_cast<std::ptrdiff_t>(i), words.begin() + static_cast<std::ptrdiff_t>(i) + 2);
  }
  return preview(words, showScreen);
}
