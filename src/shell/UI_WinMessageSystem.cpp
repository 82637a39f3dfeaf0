#include "shell/UI_WinMessageSystem.h"

#include "core/DiveZiz_Thread.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_Heros.h"
#include "engine/Text.h"
#include "engine/anim/Animator.h"
#include "services/JoinCommunityConfig_Data.h"
#include "shell/QCore_UIManager.h"

FIELDS(UI_WinMessageSystem, textTitle, textMessage, imgIcon, Illustration, iconInfos, iconOops, iconHourra,
       listIllustration, btnOK, btnCancel, btnClose, btnClosePanel, btndiscord, ReportBtn, toggleAgain, vostraImage)

using Extensions::CastParameterAs;
using QData_Enum::TipeMsgSystem;
using QData_Enum::TypeInformation;
using QData_Enum::TypePopUpPersonaliser;

UI_WinMessageSystem::Standard::operator Args() const {
  return {title,
          message,
          typeInfos,
          tipeMsg,
          displayToggle,
          anim,
          boolAnimTrigger,
          okAction,
          cancelAction,
          bool(reportAction),
          reportAction,
          false,
          activateVostraIcone,
          executeCancelInClose};
}

UI_WinMessageSystem::Special::operator Args() const {
  return {title,
          message,
          0,
          displayToggle,
          nullptr,
          "",
          okAction,
          okText,
          cancelAction,
          cancelTxt,
          false,
          false,
          bool(reportAction),
          reportAction,
          false,
          userData,
          executeCancelInClose};
}

bool UI_WinMessageSystem::OpenModal(const Args& parameters) {
  constexpr int none = std::numeric_limits<int>::min();
  int kind = CastParameterAs<int>(parameters, 2, none);
  auto popUp = CastParameterAs(parameters, 0, TypePopUpPersonaliser(-1));
  if (kind == 0)
    OpenWinSpecial(parameters);
  else if (kind != none)
    OpenWin(parameters);
  else if (auto hero = CastParameterAs<Ptr<Data_Heros>>(parameters, 1))
    OpenWin(popUp, hero);
  else
    OpenWin(popUp, CastParameterAs<Action>(parameters, 1));
  return true;
}

void UI_WinMessageSystem::OpenWin(const Args& parameters) {
  auto type = CastParameterAs(parameters, 2, TypeInformation::messageSytem);
  auto mood = CastParameterAs(parameters, 3, TipeMsgSystem::Infos);
  show(btndiscord, false);
  show(vostraImage, CastParameterAs<bool>(parameters, 12));
  SetWinContentType(type);
  begin(parameters, 4);

  std::array icons{iconInfos, iconOops, iconHourra};
  if (DiveZiz::IsInRange(icons, +mood)) setPicture(imgIcon, icons[+mood]);
  if (mood == TipeMsgSystem::Oops) setText(btnOK, vocab("UI_NewItemButtonAction2"));
  if (mood == TipeMsgSystem::Oops || mood == TipeMsgSystem::Infos) show(btnCancel, false);

  cancelCurrentAction = CastParameterAs<Action>(parameters, 8);
  executeCancelInClose = CastParameterAs<bool>(parameters, 13);
  bind(btnOK, type == TypeInformation::messageSytem ? CastParameterAs<Action>(parameters, 7) : nullptr, true);
  bind(btnCancel, cancelCurrentAction, true);
  bind(btnClose, nullptr);
  bind(btnClosePanel, nullptr);
  ForReport(parameters, 9);
}

// Which parts there are. The last pictures are those of Cooking and Leaderboard, in this order.
void UI_WinMessageSystem::SetWinContentType(TypeInformation type) {
  bool community = type == TypeInformation::Cooking || type == TypeInformation::Leaderboard;
  bool message = type == TypeInformation::messageSytem;
  if (!community && !message && type != TypeInformation::Aucun) return;
  show(btnClose, community);
  show(Illustration, community);
  show(btnCancel, message);
  if (community) {
    show(btndiscord, true);
    setText(btndiscord, vocab("UI_ComingSoone_2"));
    btndiscord->onClick([this] { OnClickOk(); });
    show(imgIcon, false);
    show(btnOK, false);
    showIllustration(type == TypeInformation::Leaderboard);
  } else if (message) {
    show(imgIcon, true);
    setText(btnOK, vocab("UI_WinVictory_2"));
    setText(btnCancel, vocab("UI_WinActiveSave_13"));
  }
}

void UI_WinMessageSystem::showIllustration(int place) {
  setPicture(Illustration, DiveZiz::IsInRange(listIllustration, place) ? listIllustration[place] : Picture());
}

void UI_WinMessageSystem::OpenWinSpecial(const Args& parameters) {
  bool pictured = CastParameterAs<bool>(parameters, 15);
  show(Illustration, pictured);
  show(imgIcon, !pictured);
  if (pictured) showIllustration(2);
  setPicture(imgIcon, iconInfos);
  begin(parameters, 3);

  auto okText = CastParameterAs<std::string>(parameters, 7), cancelTxt = CastParameterAs<std::string>(parameters, 9);
  show(btnCancel, !cancelTxt.empty());
  show(btndiscord, false);
  show(btnClose, false);
  show(vostraImage, false);
  setText(btnOK, okText.empty() ? vocab("UI_WinVictory_2") : okText);
  setText(btnCancel, cancelTxt);

  cancelCurrentAction = CastParameterAs<Action>(parameters, 8);
  executeCancelInClose = CastParameterAs<bool>(parameters, 16);
  bind(btnOK, CastParameterAs<Action>(parameters, 6), true);
  bind(btnCancel, cancelCurrentAction, true);
  ForReport(parameters, 12);
}

// What both forms share: texts, the toggle, and the object that makes room meanwhile.
void UI_WinMessageSystem::begin(const Args& parameters, int toggle) {
  chooseOk = false;
  ScreenType("UI_WinMenuHeros").call("CloseThis");
  animHeroMenu = CastParameterAs<Ref<Object>>(parameters, toggle + 1);
  animTrigger = CastParameterAs<std::string>(parameters, toggle + 2);
  show(animHeroMenu, false);
  if (toggleAgain) show(Ref<Object>(toggleAgain->object().parent()), CastParameterAs<bool>(parameters, toggle));
  setText(textTitle, CastParameterAs<std::string>(parameters, 0));
  setText(textMessage, CastParameterAs<std::string>(parameters, 1));
}

// Every button closes the box after its own action. One that chooses settles what happens: the cancel action then
// doesn't come on top.
void UI_WinMessageSystem::bind(const Ref<Button>& button, Action action, bool chooses) {
  onClick(button, [this, action, chooses] {
    if (chooses) cancelCurrentAction = nullptr;
    if (action) guarded("a message's action", action);
    close();
  });
}

void UI_WinMessageSystem::ForReport(const Args& parameters, int place) {
  auto action = CastParameterAs<Action>(parameters, place + 1);
  show(ReportBtn, action && CastParameterAs<bool>(parameters, place));
  setText(ReportBtn, vocab("UI_WinMessageSystem_16"));
  bind(ReportBtn, action);
}

// --- Other pop-ups: the box opens them, and goes before anybody sees it ---

void UI_WinMessageSystem::OpenWin(TypePopUpPersonaliser type, const Ptr<Data_Heros>& hero) {
  passesOn = true;
  DiveZiz::RunOnTheMainThreadAsync(weak(this, &UI_WinMessageSystem::close));
  if (type == TypePopUpPersonaliser::PopUp_PasAssezAp)
    QCore_UIManager::OpenModal("QCurrencies_NoEnergy_ModalWin", {QData_Enum::ressourceFilter::AP, 0.f});
  else if (type == TypePopUpPersonaliser::PopUp_PasAssezEtoileVostras)
    QCore_UIManager::OpenModal("UI_WinPopUpPasAssezEtoileVostroa");
  else if (type == TypePopUpPersonaliser::PopUp_HeroBloquer)
    QCore_UIManager::OpenModal("UI_WinHeroBloquer", {hero});
  else if (type == TypePopUpPersonaliser::PopUp_HeroDebloquer)
    QCore_UIManager::OpenModal("UI_WinHeroDebloquer", {hero});
}

std::string UI_WinMessageSystem::aboutHero(const std::string& key) {
  auto& hero = GameManager::data->heroActuelData;
  return replaced(vocab(key), "#X", hero ? hero->textData->nameTitle : "");
}

void UI_WinMessageSystem::OpenWin(TypePopUpPersonaliser type, const Action& action) {
  passesOn = true;
  DiveZiz::RunOnTheMainThreadAsync(weak(this, &UI_WinMessageSystem::close));
  if (!action) return;
  if (type == TypePopUpPersonaliser::PopUp_ConfirmerAllerMission)
    QCore_UIManager::OpenModal("QNotification_Confirmation_ModalWin",
                               {vocab("MenuPerso_0"), aboutHero("UI_WinNotifExplorationConfirm_1"), action});
  else if (type == TypePopUpPersonaliser::PopUp_AnnulerExploration)
    QCore_UIManager::OpenModal("QNotification_Confirmation_ModalWin",
                               {vocab("UI_WinNotifExplorationAnnuler_0"), aboutHero("Exploration_recall"), action});
  else if (type == TypePopUpPersonaliser::PopUp_PasAssezAp)
    QCore_UIManager::OpenModal("QCurrencies_NoEnergy_ModalWin", {QData_Enum::ressourceFilter::AP, 0.f});
}

// --- Its end ---

void UI_WinMessageSystem::OnClickOk() {
  GameManager::OpenCommunityPage();
  close();
}

void UI_WinMessageSystem::close() { QCore_UIManager::CloseModal(this); }

bool UI_WinMessageSystem::CloseModal(const Args&) {
  if (animHeroMenu) {
    show(animHeroMenu, true);
    auto* animator = animHeroMenu->get<Animator>();
    if (animator && !animTrigger.empty() && chooseOk) animator->set(animTrigger, true);
  }
  if (Action action = std::exchange(cancelCurrentAction, nullptr); action && executeCancelInClose) action();
  if (toggleAgain && toggleAgain->object().activeInTree()) GameManager::nodisplayWinSystem = toggleAgain->value();
  return true;
}

bool UI_WinMessageSystem::RefreshModal(const Args&) { throw std::logic_error("a message box can't be refreshed"); }
