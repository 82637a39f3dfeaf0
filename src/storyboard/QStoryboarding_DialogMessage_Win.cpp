#include "storyboard/QStoryboarding_DialogMessage_Win.h"

#include "core/GameManager.h"
#include "core/QStoryboarding_RoleTrigger.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Dialogue.h"
#include "engine/Clock.h"
#include "engine/anim/Tween.h"
#include "engine/sound/Mixer.h"
#include "shell/QCore_UIManager.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(QStoryboarding_DialogMessage_Win, _mainAnchorPoint, lowAnchorPoint, highAnchorPoint, _puzzleAnchorPoint,
       _combatAnchorPoint, _mainMessageBody, shortBody, shortTail, shortWords, shortFace, _mainMessage_txt, _talker_txt,
       _tapToPass, _talkerHead, _listenerHead, nameFrame, nameColors, voices, _passMask_btn, _choices)

namespace {

using Window = QStoryboarding_DialogMessage_Win;

constexpr float slideIn = 0.3f, glide = 0.5f, hintAfter = 2;  // Seconds.
constexpr float choicesRest = 0.4f;                           // A finger that was still tapping must not choose,
constexpr float wordsRest = 1;                                // nor take words away that nobody has read.
constexpr float readIn = 4;                                   // Then they leave a fight's numbers free again.

int blows() { return QStoryboarding_RoleTrigger::GetCount(QData_Enum::TipePageDeclencheur::OnGetNewAttack); }

Ref<Window> openOne(const Window::Message& message = {}) {
  if (auto open = QCore_UIManager::GetOpenedModalOfType<Window>()) return open;
  QCore_UIManager::OpenModal<Window>({message});
  return QCore_UIManager::GetOpenedModalOfType<Window>();
}

// The frame around a part.
void showFrame(const Ref<Component>& part, bool on) {
  if (part) show(Ref<Object>(part->object().parent()), on);
}

}  // namespace

// --- For lessons ---

Task<int> Window::Show(Message message, Cancel token) {
  Ref<Window> window = openOne(message);
  if (!window) co_return -1;
  Task<int> shown = window->ShowMessageBox(message, token);
  // The window may go before it was answered.
  co_await until([&] { return shown.over() || !window || token.cancelled(); });
  co_return (window && shown.over()) ? shown.result() : -1;
}

Task<> Window::WaitClickOnScreen(Cancel token) {
  Ref<Window> window = openOne();
  if (!window) co_return;
  Task<> tapped = window->waitForTap(token);
  co_await until([&] { return tapped.over() || !window; });
}

void Window::Close() {
  if (auto open = QCore_UIManager::GetOpenedModalOfType<Window>()) QCore_UIManager::CloseModal(open, true);
}

// --- The window ---

void Window::onCreated() {
  language = QTrad_Manager::OnLangageChanged.add(weak(this, [this](int) { RefreshTexts(); }));
}
void Window::onDestroyed() { QTrad_Manager::OnLangageChanged.remove(language); }

// With the number of a dialogue line it says that line, for whoever wants to look at it.
bool Window::OpenModal(const Args& parameters) {
  Value what = parameters.empty() ? Value() : parameters[0];
  said = what.as<Message>().value_or(Message());  // It says by itself whether the HUD panels stay.
  for (auto& one : {_mainMessageBody, shortBody}) show(one, false);
  show(_passMask_btn, false);
  auto line = DiveZiz::GetDialog(what.as<int>().value_or(-1), false).result();
  if (line) ShowMessageBox({line->textData, line->talkerFace, line->messageWinStyle, line->talkerAlaDroite}, {});
  return true;
}

Task<int> Window::ShowMessageBox(Message message, Cancel token) {
  if (!_mainMessageBody || !message.text) co_return -1;
  said = message;
  shortCovers = shortBody && shortBody->worldBox().contains(said.leavesFree.centre());
  saidAt = theClock().realNow();
  blowsBefore = blows();
  layOut();
  float seconds = _opennedOnce ? glide : slideIn;
  show(isShort() ? _mainMessageBody : shortBody, false);
  show(body(), true);
  if (voices.has(said.speaker)) theMixer().playOnce(voices[said.speaker]);
  if (isShort()) {
    _opennedOnce = true;
  } else if (!std::exchange(_opennedOnce, true)) {
    _mainMessageBody->at({_mainMessageBody->parent()->size().x, 0});
    co_await moveTo(*_mainMessageBody, {}, seconds).ease(Ease::OutBack).realTime();
  } else {
    co_await moveTo(*_mainMessageBody, {}, seconds).ease(Ease::OutExpo).realTime();
  }

  auto& answers = said.text->choices;
  int count = answers == nullptr ? 0 : std::min(answers.size(), _choices.size());
  if (!count) co_return -1;
  int chosen = -1;
  for (int i = 0; i < count; ++i) show(_choices[i], true);
  co_await realSeconds(choicesRest);
  for (int i = 0; i < count; ++i) onClick(_choices[i], [&chosen, i] { chosen = i; });
  co_await until([&] { return chosen >= 0 || token.cancelled(); });
  for (auto& choice : _choices) onClick(choice, nullptr);
  co_return chosen;
}

void Window::layOut() {
  // High up are the heroes' faces: only where nothing else is free.
  bool asks = hasAnswers();  // Answers stand below the words, and need the room there.
  auto covers = [&](auto& place) {
    if (!place) return true;
    Box taken = place->worldBox();
    if (asks) taken.min.y = 0;
    return taken.overlaps(said.leavesFree);
  };
  bool low = said.place == Place::Low && !asks;
  auto& anchor = said.place == Place::Combat        ? _combatAnchorPoint
                 : said.place == Place::Puzzle      ? _puzzleAnchorPoint
                 : low                              ? lowAnchorPoint
                 : !covers(_mainAnchorPoint)        ? _mainAnchorPoint
                 : !asks && !covers(lowAnchorPoint) ? lowAnchorPoint
                 : highAnchorPoint                  ? highAnchorPoint
                                                    : _mainAnchorPoint;
  // From where it stands it glides to its new place.
  if (anchor && _mainMessageBody->parent() != anchor.get()) _mainMessageBody->parent(*anchor, _opennedOnce);
  bool left = said.face && !said.onTheRight, right = said.face && said.onTheRight;
  showFrame(_talkerHead, left);
  showFrame(_listenerHead, right);
  setPicture(left ? _talkerHead : _listenerHead, said.face);
  setPicture(shortFace, said.face);
  show(shortFace, said.face && !said.speaker);
  show(shortTail, said.speaker > 0);
  if (_mainMessage_txt) _mainMessage_txt->align = {left ? 0 : 0.5f, 0.5f};
  if (nameFrame && nameColors.has(said.speaker)) nameFrame->color = nameColors[said.speaker];
  showFrame(_tapToPass, false);
  show(_passMask_btn, false);
  for (auto& choice : _choices) show(choice, false);
  RefreshTexts();
}

bool Window::hasAnswers() const { return said.text && said.text->choices != nullptr && !said.text->choices.empty(); }

bool Window::isShort() const {
  return shortBody && said.place == Place::Combat && !hasAnswers() && !shortCovers &&
         GameManager::CurrentScene() == QData_Enum::SceneLoad::PuzzleCombat;
}

void Window::RefreshTexts() {
  if (!said.text) return;
  auto& text = *said.text;
  QTrad_Manager::Translate(text);
  setText(_talker_txt, text.nameTitle);
  showFrame(_talker_txt, !text.nameTitle.empty());
  for (auto& words : {_mainMessage_txt, shortWords}) setText(words, text.infos);
  for (int i = 0; text.choices != nullptr && i < text.choices.size() && i < _choices.size(); ++i)
    setText(_choices[i], text.choices[i]);
}

Task<> Window::waitForTap(Cancel token) {
  if (!_passMask_btn) co_return;
  bool tapped = false;
  onClick(_passMask_btn, nullptr);
  waitsForTap = true;
  show(_passMask_btn, !_gotMaskedByUis);  // What lies behind keeps still from now on.
  co_await realSeconds(wordsRest, token);
  onClick(_passMask_btn, [&] { tapped = true; });
  double hint = theClock().realNow() + hintAfter;
  co_await until([&] {
    if (_tapToPass && theClock().realNow() >= hint && !_tapToPass->object().activeInTree()) {
      setText(_tapToPass, Data_GameVocab::GetTexte("DynamicTuto_1"));
      showFrame(_tapToPass, true);
    }
    return tapped || token.cancelled();
  });
  onClick(_passMask_btn, nullptr);
  waitsForTap = false;
  show(_passMask_btn, false);
  showFrame(_tapToPass, false);
}

// --- Giving way to other windows ---

bool Window::isCovered() const {
  if (QCore_UIManager::IsWindowOpened()) return true;
  bool onMap = GameManager::CurrentScene() == QData_Enum::SceneLoad::Continent;
  if (onMap && UI_WinContinent::Instance() && UI_WinContinent::Instance()->disableCameraMove) return true;
  return !QCore_UIManager::IsTopModal(const_cast<Window*>(this));
}

// Who goes on fighting knows the words: the hand alone reminds him.
bool Window::wasRead() const { return isShort() && theClock().realNow() > saidAt + readIn && blows() > blowsBefore; }

void Window::onFrame() {
  if (!_opennedOnce || !_mainMessageBody) return;
  bool hide = !said.renderOver && isCovered();
  if (hide != std::exchange(_gotMaskedByUis, hide)) {
    hide ? void(free.emplace()) : free.reset();
    show(body(), !hide);
    show(_passMask_btn, waitsForTap && !hide);
    if (!hide) QStoryboarding_RoleRealisateur::SetMaskState(true);
  }
  if (hide) {
    QStoryboarding_RoleRealisateur::SetMaskState(false);  // The light may come after the window that covers it.
    saidAt += theClock().realDelta();                     // Nobody reads meanwhile.
  }
  if (wasRead()) show(shortBody, false);
}
