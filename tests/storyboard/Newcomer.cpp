#include "storyboard/Newcomer.h"

#include "Boot.h"
#include "combat/Fight.h"
#include "combat_screens/QCombatSystem_ChooseEtape_UiWin.h"
#include "combat_screens/QCombatSystem_ChooseGlyphe_UIWin.h"
#include "combat_screens/UI_WinVictory.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Background.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/file/Files.h"
#include "engine/input/Input.h"
#include "heroes/QHeroesManagement_MenuHero_WIN.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "storyboard/QStoryboarding_DialogMessage_Win.h"
#include "storyboard/UI_WinDiapo.h"
#include "worldmap/Comp_Etape.h"
#include "worldmap/UI_WinContinent.h"

using Director = QStoryboarding_RoleRealisateur;
using QData_Enum::SceneLoad;
using UI = QCore_UIManager;

Newcomer::Newcomer(QData_Enum::Langue language) : language(language) {}

void Newcomer::start() {
  if (LoadingManager::CurrentScene != SceneLoad::Logo || !theWorld().scene().children().empty()) {
    theWorld().clear();
    Background::wait();
    boot();
  }
  theWorld().load("Scene_Logo");
}

bool Newcomer::playUntil(const std::function<bool()>& goal, double longest) {
  double end = theClock().realNow() + longest;
  while (!goal() && theClock().realNow() < end) {
    look();
    for (int i = 0; i < 15; ++i) Background::wait(), theWorld().frame(Fight::frame);
  }
  if (!goal()) savePicture("end");
  return goal();
}

// PICTURES=/tmp/journey names a folder for a picture of each new thing that is touched.
void Newcomer::savePicture(const std::string& name) {
  const char* folder = getenv("PICTURES");
  if (!folder) return;
  theWorld().draw = [] { theRenderer().draw(); };
  theWorld().frame(0);
  Files::write(folder + ("/" + std::to_string(100 + pictures++)) + " " + name + ".png", Screen::png());
  theWorld().draw = nullptr;
}

std::string Newcomer::story() const {
  std::string all;
  for (auto& one : done) all += one + "\n";
  return all;
}

void Newcomer::touch(const std::string& what, Vec2 at) {
  if (done.empty() || done.back() != what) {
    done.push_back(what);
    savePicture(what.substr(0, 20));
  }
  theInput().press(at);
  theWorld().frame(Fight::frame);
  theInput().release();
  theWorld().frame(Fight::frame);
}

template <class Part>
bool Newcomer::touch(const std::string& what, const Ref<Part>& part) {
  if (!part || !part->object().activeInTree()) return false;
  if constexpr (std::is_base_of_v<Control, Part>)
    if (!part->interactable) return false;
  touch(what, Director::onScreen(part->object()).centre());
  return true;
}

// Whoever sees something new looks at it first.
bool Newcomer::isReading() {
  std::string now = nameOf(LoadingManager::CurrentScene);
  for (auto* window : theWorld().findAll<Component>(false))
    if (dynamic_cast<ICoreBaseUIWindow*>(window)) now += window->type().name();
  if (now != seen) seen = now, seenAt = theClock().realNow();
  return theClock().realNow() < seenAt + 3;
}

void Newcomer::look() {
  auto& data = GameManager::data;
  if (data && data->langue() != +language && LoadingManager::CurrentScene == SceneLoad::Titre)
    QTrad_Manager::ChangeLanguage(+language);
  if (LoadingManager::LoadingScreenActive()) return;
  auto talk = UI::GetOpenedModalOfType<QStoryboarding_DialogMessage_Win>();
  if (talk && talk->_mainMessage_txt->text != heard) {
    heard = talk->_mainMessage_txt->text;
    savePicture(heard.substr(0, 20));
  }
  if (touch("what the lesson shows", Director::WaitingThisButton)) return;
  if (auto box = UI::GetOpenedModalOfType<UI_WinMessageSystem>(); box && touch("OK", box->btnOK)) return;
  if (talk && touch("read: " + heard, talk->_passMask_btn)) return;
  if (auto* story = theWorld().find<UI_WinDiapo>(); story && story->object().activeInTree()) {
    touch("slide", story->btnNext);
    return;
  }
  if (isReading()) return;
  if (auto window = UI::GetOpenedWindowOfType<UI_WinVictory>()) {
    touch("on", window->btn_nextCombat) || touch("map", window->btnGoWorldMap) || touch("skip", window->buttonSkip);
    return;
  }
  if (auto window = UI::GetOpenedWindowOfType<QHeroesManagement_MenuHero_WIN>()) {
    touch("back from the heroes", window->Close) || touch("back from the heroes", window->backBtn);
    return;
  }
  if (auto window = UI::GetOpenedWindowOfType<QCombatSystem_ChooseEtape_UiWin>()) {
    auto* breakfast = window->object().inChildren<QCombatSystem_ChooseGlyphe_UIWin>(false);
    (breakfast && breakfast->object().activeInTree() && touch("play", breakfast->btnPlay)) || touch("next", window->btnSuivant);
    return;
  }
  if (UI::UIOpenned() && LoadingManager::CurrentScene != SceneLoad::PuzzleCombat) return;
  switch (LoadingManager::CurrentScene) {
    case SceneLoad::Titre:
      for (auto* one : theWorld().findAll<Button>(false))
        if (one->object().name == "play") return void(touch("play the game", Ref<Button>(one)));
      return;
    case SceneLoad::PuzzleCombat:
      if (QCombat_Manager::gameStart && !QCombat_Manager::combatEnd) Fight::move({Player::Careful});
      return;
    case SceneLoad::Continent:
      for (auto& marker : UI_WinContinent::Instance()->btn_Levels)
        if (marker && marker->interagible && marker->thisStoryVar == data->storyVar)
          return void(touch("stage " + std::to_string(marker->IdScenarioCombat), marker));
      return;
    default:
      return;
  }
}
