// Commands that show the player something: they light it up, or wait until a button was pressed.
#include <cmath>

#include "combat/Comp_Systems.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_Levels.h"
#include "core/DiveZiz_Log.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/QStoryboarding_RolePage.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/draw/Label.h"
#include "engine/draw/Screen.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

using Director = QStoryboarding_RoleRealisateur;
using Command = QStoryboarding_RoleCommand;
using QData_Enum::TipeCommande;
using enum QData_Enum::TipeCommande;

namespace {

Box around(Vec2 centre, Vec2 size) { return {centre - size * 0.5f, centre + size * 0.5f}; }

// The words that go with a command; none where it runs in place of another.
std::string hintOf(const Command::Run& run) { return run.isOwn() ? run.command->_commandText->infos : ""; }

// What a button wait leaves behind when it ends, however it ends.
struct Listening {
  Listening(const Ref<Button>& button, bool& clicked) : button(button) {
    listener = button->addClick([&clicked] { clicked = true; });
    Director::WaitingThisButton = button;
  }
  ~Listening() {
    if (button) button->removeClick(listener);
    Director::WaitingThisButton = nullptr;
    Director::HideFinger();
  }
  Listening(const Listening&) = delete;

  Ref<Button> button;
  int listener;
};

bool canBePressed(const Ref<Button>& button) {
  return button && button->interactable && button->object().activeInTree();
}

// The hand follows a button that moves, and waits while another window lies over it. Who doesn't want it now sees it
// only from time to time, for it lies over gems.
void pointAt(const Button& button, double since) {
  constexpr double round = 8, shown = 3;
  double waited = theClock().realNow() - since;
  Box place = Director::onScreen(button.object());
  bool rests = waited > round && std::fmod(waited, round) > shown;
  if (!rests && Touchable::at(place.centre()) == &button)
    Director::Finger(place);
  else
    Director::HideFinger();
}

}  // namespace

// x: dark around it (above 1 always, 1 the first time, where the page asks for it), y: the hand, w: which of several,
// z: its frame is lit instead, t: the words come as a banner, k: it ends when any window opens.
Task<bool> Command::WaitButtonPress(Run run) {
  auto with = run.with;
  auto page = run.page;
  Ref<Button> button = Director::GetButton(TipeCommande(with->code), toInt(with->w));
  if (!button) co_return false;
  DiveZiz::Log("[TUTO]-Tuto {0}-{1} : The Win Hero button {2} is waiting a click", page->_roleUID, page->_name,
               button->object().path());
  bool clicked = false;
  Listening listening(button, clicked);
  // Its window may still come in, and it may only now hear that it is wanted.
  Box place = Director::onScreen(button->object()), before;
  double end = theClock().realNow() + 0.5;
  while ((place != before || !canBePressed(button)) && button && !clicked && run.goesOn() &&
         theClock().realNow() < end) {
    before = place;
    co_await nextFrame();
    if (button) place = Director::onScreen(button->object());
  }
  bool first = Director::NombrePlayed(page->_roleUID) <= 0 && page->_forcerMaskOnWorldMapFirstTime;
  bool masked = with->x > 1 || (with->x == 1 && first);
  std::string hint = hintOf(run);
  auto pointOut = [&] {
    place = Director::onScreen(button->object());
    Object* lit = with->z > 0 ? button->object().parent() : &button->object();
    Box box = Director::onScreen(*lit);
    auto* image = lit->get<Image>();
    box = around(box.centre(), box.size() * 1.25f);
    // Its name may stand below it.
    if (auto* name = lit->inChildren<Label>(false))
      box.min.y = std::min(box.min.y, Director::onScreen(name->object()).min.y);
    if (masked) Director::CutoutMask({box, image ? image->shown() : Picture(), hint, button, {}});
    if (with->y > 0) Director::Finger(place);
  };
  if (canBePressed(button) && !clicked) {
    pointOut();
    if (!masked && with->t > 0 && !hint.empty())
      QCore_UIManager::OpenModal<QNotification_ModalWin>({QData_Enum::TypeIconNotif::Infos, hint});
  }
  bool lapsed = false;
  double began = theClock().realNow(), nextLook = 0;
  while (!clicked && !lapsed && run.goesOn() && canBePressed(button) &&
         !(with->k > 0 && QCore_UIManager::UIOpenned())) {
    if (theClock().realNow() >= nextLook) {
      nextLook = theClock().realNow() + 0.1;
      if (with->y > 0 && !masked) pointAt(*button, began);
      // Another window sent it away, and now it is back.
      constexpr float away = 30;
      if (masked && (Director::onScreen(button->object()).centre() - place.centre()).length() > away) pointOut();
      Args alsoWithWindows{true};
      Task<bool> test = QStoryboarding_RolePage::ConditionNotValidAnyMore(page, alsoWithWindows);
      lapsed = co_await test;
    }
    if (!clicked && !lapsed) co_await nextFrame();
  }
  if (masked) Director::HideMask();
  DiveZiz::Log("[TUTO]-Tuto {0}-{1} : The button was {2}; Command done", page->_roleUID, page->_name,
               clicked ? "Cliqued" : "Not Cliqued");
  co_return clicked || run.command->_passerSiNonDispo;
}

// --- Highlights ---

namespace {

std::optional<Box> gemOf(const QVectorN& with, Ref<Camera>& camera) {
  Box gem;
  bool big = TipeCommande(with.code) == Scope_GemSpeciale;
  Ptr<Data_Skill> skill = big ? nullptr : DiveZiz::GetSkill(toInt(with.x), true).result();
  bool found = big ? Puzzle_Manager::TryGetGemWithLevel(gem, camera, toInt(with.x))
                   : Puzzle_Manager::TryGetGemWithSkill(gem, camera, skill);
  if (!found || !camera) return std::nullopt;
  return Box{camera->toScreen(gem.min), camera->toScreen(gem.max)};
}

// What a code lights up; nothing when it isn't there.
std::optional<Director::Light> lightOf(const Command::Run& run) {
  auto& with = *run.with;
  Director::Light light;
  light.text = hintOf(run);
  auto code = TipeCommande(with.code);
  if (Command::IsAboutGem(code)) {
    auto gem = gemOf(with, light.camera);
    constexpr float side = 200;  // Pixels of a screen that is 720 wide.
    float scale = std::min(Screen::size().x, Screen::size().y) / 720;
    if (gem) light.box = around(gem->centre(), Vec2(side, side) * scale);
    return gem ? std::optional(light) : std::nullopt;
  }
  if (code >= Scope_Enemi_Position_1 && code <= Scope_Enemi_Position_3) {
    auto [shape, camera] = QCombat_Manager::GetWarriorShape(+code - +Scope_Enemi_Position_1);
    if (!camera) return std::nullopt;
    light.camera = camera;
    // The shape leaves room for what floats around an enemy.
    constexpr float body = 0.75f;
    light.box =
        around(camera->toScreen(shape.centre()), (camera->toScreen(shape.max) - camera->toScreen(shape.min)) * body);
    return light;
  }
  if (auto thing = Director::GetHud(code, toInt(with.w))) {
    Object* lit = with.z > 0 && thing->parent() ? thing->parent() : thing.get();
    auto* image = lit->get<Image>();
    light.box = Director::onScreen(*lit);
    if (image) light.shape = image->shown();
    return light;
  }
  if (Director::IsPlace(code)) return std::nullopt;
  light.box = around(Screen::size() * 0.5f, {});  // No hole: all is dark, or one half of a fight's screen.
  int view = with.t > 0 ? toInt(with.t) : code == Scope_MasquerCombat ? 1 : code == Scope_MasquerPuzzle ? 2 : 0;
  if (auto& fight = QCombat_Manager::compSystem; fight && view > 0)
    light.camera = view == 1 ? fight->combatCamera : fight->puzzleCamera;
  return light;
}

}  // namespace

bool Command::IsAboutGem(TipeCommande code) { return code == Scope_GemSpeciale || code == Scope_GemSkill; }

std::optional<Box> Command::GemPlace(const Run& run) {
  Ref<Camera> camera;
  return gemOf(*run.with, camera);
}

Task<> Command::WaitUntilStill(Run run) {
  auto thing = Director::GetHud(TipeCommande(run.with->code), toInt(run.with->w));
  double end = theClock().realNow() + 0.8;
  // What hasn't begun to come in yet has no size.
  for (Box before; thing && run.goesOn() && theClock().realNow() < end; co_await nextFrame()) {
    Box now = Director::onScreen(*thing);
    if (now == before && !(now.size() == Vec2())) break;
    before = now;
  }
}

std::optional<Box> Command::Highlight(const Run& run) {
  auto light = lightOf(run);
  if (!light) return std::nullopt;
  Director::CutoutMask(*light);
  return light->box;
}

// x: seconds. The others: lightOf.
Task<bool> Command::ScopeTo(Run run) {
  Highlight(run);
  Task<bool> shown = Wait(run.with->x, run.token);
  co_await shown;
  Director::HideMask();
  co_return run.goesOn() || run.command->_passerSiNonDispo;
}
