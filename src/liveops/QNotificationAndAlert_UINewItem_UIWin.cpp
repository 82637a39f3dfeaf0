#include "liveops/QNotificationAndAlert_UINewItem_UIWin.h"

#include "core/Extensions.h"
#include "core/GameManager_Colors.h"
#include "core/QData_Enum_Puzzle.h"
#include "core/QTrad_Manager.h"
#include "engine/Text.h"
#include "engine/anim/Tween.h"
#include "engine/object/Call.h"
#include "engine/object/Template.h"
#include "shell/QCore_UIManager.h"

FIELDS(QNotificationAndAlert_UINewItem_UIWin, title, secondTitle, nomObject, description, others, illustrationObject,
       illustrationBackGround, back, btnAction, btnClose, btnPass, btnCLoseBackGround, placeHolderEpic, animator,
       animationTrigger1, animationTrigger2)
ACTIONS(QNotificationAndAlert_UINewItem_UIWin, ActiveCLoseBack, StopHere, Close)

using Extensions::CastParameterAs;

bool QNotificationAndAlert_UINewItem_UIWin::OpenWindow(const Args& parameters) {
  if (parameters.empty()) return false;
  auto kind = windowsType = CastParameterAs(parameters, 0, NewItemWindowsType::Custom);
  auto text = [&](int place) { return CastParameterAs<std::string>(parameters, place); };
  auto picture = CastParameterAs<Picture>(parameters, 4), behind = CastParameterAs<Picture>(parameters, 6);
  setText(secondTitle, text(1));
  setText(nomObject, text(2));
  setText(description, text(3));
  int more = CastParameterAs(parameters, 11, 0);
  std::string words = Data_GameVocab::GetTexte(more == 1 ? "UI_NewItem_others_one" : "UI_NewItem_others");
  setText(others, replaced(words, "#X", std::to_string(more)));
  show(others, more > 0);
  if (!picture && kind == NewItemWindowsType::EpicBattle) picture = placeHolderEpic;
  setPicture(illustrationObject, picture);
  if (illustrationObject) illustrationObject->enabled(bool(picture));

  // A figure stands in for what lies behind.
  auto figure = CastParameterAs<Template>(parameters, 9);
  if (illustrationBackGround) {
    illustrationBackGround->picture = behind;
    illustrationBackGround->enabled(bool(behind));
    show(illustrationBackGround, figure || behind);
    if (figure)
      figure.copy(illustrationBackGround->object()).order(0);
    else if (behind)
      illustrationBackGround->object().size(behind.size());  // A land, and no hero's poster.
  }
  show(back, kind == NewItemWindowsType::Skill || kind == NewItemWindowsType::Glyphe);
  if (kind == NewItemWindowsType::Skill && back)
    back->color = GameManager::GetGemColorFromEnum(CastParameterAs(parameters, 8, QData_Enum::GemColor::NoColor));

  constexpr const char* titles[] = {"", "UI_NewItemTitle1", "UI_NewItemTitle2", "UI_NewItemTitle3"};
  constexpr const char* actions[] = {"UI_NewItemButtonAction2", "UI_NewItemButtonAction1", "UI_NewItemButtonAction2",
                                     "UI_NewItemButtonAction3"};
  int number = +kind > 3 ? 0 : +kind;
  if (kind != NewItemWindowsType::None) {  // Then they are as the template has them.
    setText(title, number ? Data_GameVocab::GetTexte(titles[number]) : text(5));
    setText(btnAction, Data_GameVocab::GetTexte(actions[number]));
    show(btnClose, kind != NewItemWindowsType::Glyphe);  // There is but one thing to do with it.
  }
  // The window goes first: what follows may open others.
  onClick(btnAction, [then = CastParameterAs<Action>(parameters, 7), done = std::make_shared<bool>()] {
    if (std::exchange(*done, true)) return;
    Action action = then;
    QCore_UIManager::NavigationBack({}, true);
    if (action) guarded("a new thing's action", action);
  });
  for (auto& button : {btnClose, btnCLoseBackGround}) onClick(button, [] { QCore_UIManager::NavigationBack(); });
  show(btnCLoseBackGround, false);
  onClick(btnPass, [this] {
    if (animator) animator->trigger(animationTrigger1);
  });
  closed = CastParameterAs<Action>(parameters, 10);
  return true;
}

bool QNotificationAndAlert_UINewItem_UIWin::CloseWindow(const Args&) {
  if (auto tell = std::exchange(closed, nullptr)) tell();
  return true;
}

void QNotificationAndAlert_UINewItem_UIWin::ActiveCLoseBack() {
  if (windowsType == NewItemWindowsType::Skill) return;
  show(btnCLoseBackGround, true);
  show(btnPass, false);
}

void QNotificationAndAlert_UINewItem_UIWin::StopHere() {
  if (animator) animator->speed = 0;
}

void QNotificationAndAlert_UINewItem_UIWin::Close() {
  if (std::exchange(close, true)) return;
  if (!animator) return QCore_UIManager::NavigationBack();
  animator->trigger(animationTrigger2);
  after(*this, 1, [] { QCore_UIManager::NavigationBack(); }).realTime();
}

void QNotificationAndAlert_UINewItem_UIWin::onFrame() {
  if (illustrationObject) IllustrationPosition = illustrationObject->object().worldPosition();
}
