// The command that lets somebody speak.
#include "combat/Comp_Heros.h"
#include "combat/QCombat_Manager.h"
#include "core/GameManager.h"
#include "core/QData_Enum_Puzzle.h"
#include "core/QStoryboarding_RoleTrigger.h"
#include "core/records/QStoryboarding_RoleCommand.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/QStoryboarding_DialogMessage_Win.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

using Command = QStoryboarding_RoleCommand;
using Window = QStoryboarding_DialogMessage_Win;
using QData_Enum::TipeCommande;

namespace {

// What the board may not do meanwhile, or the whole game: t is 1, 2 or 3.
class Silence {
 public:
  explicit Silence(int kind) : pauses(kind == 3) {
    using enum QData_Enum::TypeEtatStaticPuzzle;
    if (kind == 1) effects = {No_Match};
    if (kind == 2) effects = {No_AutoHelper, No_Match};
    for (auto effect : effects) Puzzle_Manager::AddPassiveEffect(effect);
    if (pauses && !GameManager::isGamePause) GameManager::PauseGame();
  }
  ~Silence() {
    for (auto effect : effects) Puzzle_Manager::RemovePassiveEffect(effect);
    if (pauses && GameManager::isGamePause) GameManager::PauseGame();
  }
  Silence(const Silence&) = delete;

  const bool pauses;

 private:
  std::vector<QData_Enum::TypeEtatStaticPuzzle> effects;
};

bool isSet(const Ptr<QVectorN>& command) { return command && command->code > 0; }

Ref<Button> buttonOf(const Ptr<QVectorN>& command) {
  if (!isSet(command)) return nullptr;
  return QStoryboarding_RoleRealisateur::GetButton(QData_Enum::TipeCommande(command->code), toInt(command->w));
}

// The player is to press something that has gone: he has closed its window.
bool isGone(const Ptr<QVectorN>& command) {
  return isSet(command) && Command::StepOf(QData_Enum::TipeCommande(command->code)) == Command::WaitButtonPress &&
         !buttonOf(command);
}

// How a message without choices ends.
Task<> passed(Command::Run run, bool paused) {
  auto with = run.with;
  Ptr<QVectorN> pass = run.command->_commandDialogueToPass;
  bool tap = with->z > 0;
  if (isSet(pass)) {
    double began = theClock().realNow();
    Task<bool> task = Command::ExecuteCommand({run.command, run.page, run.token, pass});
    bool done = co_await task;
    // What isn't there to be waited for would take the message away before anybody has read it.
    tap = !done && !isGone(pass) && theClock().realNow() - began < 0.1;
    if (!tap) co_return;
  }
  if (tap) {
    Task<> tapped = Window::WaitClickOnScreen(run.token);
    co_await tapped;
  } else if (paused) {
    co_await realSeconds(with->w, run.token);
  } else {
    Task<bool> read = Command::Wait(with->w, run.token);
    co_await read;
  }
}

// The hand goes with a gem, wherever it falls, until the player has done it once or the message ends. While the board
// rests, so does it.
Task<> pointAtGem(Command::Run run, Cancel end) {
  constexpr double longestFall = 1;
  bool big = TipeCommande(run.with->code) == TipeCommande::Scope_GemSpeciale;
  using enum QData_Enum::TipePageDeclencheur;
  auto done = [event = big ? OnSpecialGemDestroy : OnSkillMatchedLaunch] {
    return QStoryboarding_RoleTrigger::GetCount(event);
  };
  int before = done();
  double seen = theClock().realNow();
  while (run.goesOn() && !end.cancelled() && done() == before && theClock().realNow() < seen + longestFall) {
    auto gem = Command::GemPlace(run);
    bool plays = Puzzle_Manager::AllowInputs && !QCore_UIManager::IsWindowOpened();
    if (gem || !plays) seen = theClock().realNow();
    if (gem && plays)
      QStoryboarding_RoleRealisateur::Finger(*gem);
    else
      QStoryboarding_RoleRealisateur::HideFinger();
    co_await nextFrame();
  }
  QStoryboarding_RoleRealisateur::HideFinger();
  end.cancel();
}

// Nobody reads while blows are exchanged.
Task<> calm(Cancel token) {
  double end = theClock().realNow() + 2;
  auto rests = [&] {
    auto& hero = QCombat_Manager::compHero;
    return !hero || hero->PlayingAnimation().is("Stance") || token.cancelled() || theClock().realNow() > end;
  };
  co_await until(rests);
}

// What the player is to look at or to press must not be covered.
Box placeOf(const Ptr<QVectorN>& command) {
  auto button = buttonOf(command);
  if (!button) return {};
  Box place = QStoryboarding_RoleRealisateur::onScreen(button->object());
  return command->y > 0 ? QStoryboarding_RoleRealisateur::withFinger(place) : place;
}

}  // namespace

// x: where it stands, y: the face is on the right, z: until a tap, else w: seconds, t: what waits meanwhile,
// val: stays in front of other windows, special: the HUD panels stay. False when what it speaks of isn't there.
Task<bool> Command::DisplayMessage(Run run) {
  auto command = run.command;
  auto with = run.with;
  auto pass = command->_commandDialogueToPass;  // what the player is to do
  bool lit = isSet(command->_commandDialogueMasque);
  Run lighting{command, run.page, run.token, command->_commandDialogueMasque};
  if (GameManager::CurrentScene() == QData_Enum::SceneLoad::PuzzleCombat) {
    Task<> rest = calm(run.token);
    co_await rest;
  }
  if (lit) {
    Task<> still = WaitUntilStill(lighting);
    co_await still;
  }
  // Nobody would know what it is about.
  bool ofWindow = with->val > 0;
  if ((ofWindow && QCore_UIManager::ModalHoldsWindows()) || isGone(pass)) co_return false;
  bool gem = lit && IsAboutGem(TipeCommande(lighting.with->code));
  auto light = gem ? GemPlace(lighting) : lit ? Highlight(lighting) : std::nullopt;
  if (lit && !light) co_return false;
  Silence silence(toInt(with->t));

  Window::Message message{command->_commandText, command->_iconFaceSpeaker, command->speaker, with->y > 0};
  if (toInt(with->x) == 1) message.place = Window::Place::Combat;
  if (toInt(with->x) == 2) message.place = Window::Place::Puzzle;
  if (toInt(with->x) == 3) message.place = Window::Place::Low;
  message.renderOver = ofWindow;
  message.allowHuds = !with->special.empty();
  Box button = placeOf(pass);
  message.leavesFree = button == Box() && light ? *light : button;
  Cancel end = run.token;
  if (gem) pointAtGem(lighting, end = {});
  bool free = !QCore_UIManager::IsWindowOpened();
  // What the player is only to look at. It goes with its window, and so do the words.
  Ref<Object> seen;
  if (lit && !isSet(pass))
    seen = QStoryboarding_RoleRealisateur::GetHud(TipeCommande(lighting.with->code), toInt(lighting.with->w));
  const bool looks = bool(seen);
  Task<int> shown = Window::Show(message, run.token);
  int choice = co_await shown;

  auto& choices = command->_commandText->choices;
  // While the words were still coming in he has closed its window, or opened another one over the button.
  bool left = isGone(pass) || (free && buttonOf(pass) && QCore_UIManager::IsWindowOpened());
  if (!left && (choices == nullptr || choices.empty())) {
    Run waiting{run.command, run.page, end, run.with};
    Task<> over = passed(waiting, silence.pauses);
    co_await until([&] { return over.over() || (looks && !seen); });
    left = !over.over();
    if (!left) co_await over;
  }
  if (gem) end.cancel();
  if (lit && !gem) QStoryboarding_RoleRealisateur::HideMask();
  Window::Close();
  if (left) co_return false;
  auto& answers = command->_commandesChoixDialogue->listeVectN;
  if (answers != nullptr && answers.has(choice)) {
    Task<bool> answer = ExecuteCommand({command, run.page, run.token, answers[choice]});
    co_await answer;
  }
  co_return true;
}
