#include "storyboard/Newcomer.h"

#include "Boot.h"
#include "combat/Fight.h"
#include "core/GameManager.h"
#include "core/QData_Enum_Story.h"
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
#include "shop_screens/QWPay_UIWin_BaseShops.h"
#include "storyboard/QStoryboarding_DialogMessage_Win.h"
#include "worldmap/Comp_Etape.h"
#include "worldmap/UI_WinContinent.h"

using Director = QStoryboarding_RoleRealisateur;
using QData_Enum::SceneLoad;
using QData_Enum::TipeCommande;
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
  if (!folder || (getenv("ONLYEND") && name != "end")) return;
  theWorld().draw = [] { theRenderer().draw(); };
  theWorld().frame(0);
  std::string file = std::to_string(100 + pictures++) + " " + name;
  std::replace(file.begin(), file.end(), '/', ' ');
  Files::write(folder + ("/" + file) + ".png", Screen::png());
  theWorld().draw = nullptr;
}

std::string Newcomer::story() const {
  std::string all;
  for (auto& one : done) all += one + "\n";
  return all;
}

int Newcomer::dismissed() const {
  auto inTheWay = [](auto& touched) {
    return touched.starts_with("read: ") || touched.find("NewItem") != touched.npos ||
           touched.find("Reward") != touched.npos || touched.find("slideshow") != touched.npos;
  };
  return static_cast<int>(std::count_if(done.begin(), done.end(), inTheWay));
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
  return theClock().realNow() < seenAt + 8;
}

// Each screen has at most one button in the colours of sunrise: the one thing to do now. Where it sleeps, a blue one is
// another way.
Ref<Button> Newcomer::wayOn() {
  Object* front = &theWorld().scene();
  for (auto* part : theWorld().findAll<Component>(false))
    if (dynamic_cast<ICoreBaseUIWindow*>(part) ||
        (dynamic_cast<ICoreBaseUIModal*>(part) && part->object().inChildren<Button>(false)))
      front = &part->object();
  Ref<Button> found, other, close;
  front->eachInChildren<Button>(
      [&](Button& one) {
        auto* image = one.image ? one.image.get() : one.object().get<Image>();
        std::string picture = image ? image->picture.name() : "";
        if (!one.interactable) return;
        if (picture.starts_with("ui/btn-go") || picture == "ui/round-go") found = &one;
        if (picture == "ui/btn-other") other = &one;
        if (picture == "ui/close") close = &one;
      },
      false);
  return found ? found : other ? other : close;
}

void Newcomer::look() {
  auto& data = GameManager::data;
  auto scene = LoadingManager::CurrentScene;
  if (data && data->langue() != +language && scene == SceneLoad::Titre) QTrad_Manager::ChangeLanguage(+language);
  if (LoadingManager::LoadingScreenActive()) return;
  auto talk = UI::GetOpenedModalOfType<QStoryboarding_DialogMessage_Win>();
  if (talk && talk->_mainMessage_txt->text != heard) {
    heard = talk->_mainMessage_txt->text;
    savePicture(heard.substr(0, 20));
    if (restless && interrupted.insert(heard).second) return start();
  }
  if (clumsy && theRandom().whole(0, 2)) {
    Vec2 anywhere{static_cast<float>(theRandom().whole(0, 720)), static_cast<float>(theRandom().whole(0, 1280))};
    return touch("anything", anywhere);
  }
  auto shown = Director::WaitingThisButton;
  auto isShown = [&](TipeCommande code) { return shown && shown == Director::GetButton(code, 0); };
  bool bread = isShown(TipeCommande::Btn_HUD_Bouffe_SlotW), round = isShown(TipeCommande::Btn_HUD_BurstBtn);
  auto* what = bread ? "lesson: the bread" : round ? "lesson: the Round" : "what the lesson shows";
  if ((hungry || !bread) && touch(what, shown)) return;
  if (talk && touch("read: " + heard, talk->_passMask_btn)) return;
  if (scene == SceneLoad::PuzzleCombat && QCombat_Manager::gameStart && !QCombat_Manager::combatEnd) {
    if (touch("the Round", Director::GetButton(TipeCommande::Btn_HUD_BurstBtn, 0))) return;
    return Fight::move({Player::Careful});
  }
  if (isReading()) return;
  if (auto heroes = UI::GetOpenedWindowOfType<QHeroesManagement_MenuHero_WIN>()) {
    touch("back from the heroes", heroes->Close);
    return;
  }
  if (auto shop = UI::GetOpenedWindowOfType<QWPay_UIWin_BaseShops>()) {
    touch("he needs nothing", shop->CloseBtn);
    return;
  }
  if (scene == SceneLoad::Continent && !UI::UIOpenned()) {
    for (auto& marker : UI_WinContinent::Instance()->btn_Levels)
      if (marker && marker->interagible && marker->thisStoryVar == data->storyVar)
        return void(touch("stage " + std::to_string(marker->IdScenarioCombat), marker));
    return;
  }
  if (auto button = wayOn()) touch(button->object().path(), button);
}
