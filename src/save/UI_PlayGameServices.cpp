#include "save/UI_PlayGameServices.h"

#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "save/OnlineSaveManager.h"

FIELDS(UI_PlayGameServices, buttonsPanel, loadingPanel, resultPanel, load_btn, loadingMessage_txt, ResultMessage_txt,
       resultIcon_img, successImage, failedImage)

void UI_PlayGameServices::onEnabled() {
  onClick(load_btn, [this] { LoadGame(); });
  ChangeState(UI_State::buttonMode);
}

Task<> UI_PlayGameServices::LoadGame() {
  if (!OnlineSaveManager::Instance || currentState != UI_State::buttonMode) co_return;
  ChangeState(UI_State::LoadingMode, Data_GameVocab::GetTexte("Comp_SceneLoading_0"));
  auto loading = OnlineSaveManager::Instance->Initialize({}, true);
  co_await loading;
  ChangeState(UI_State::buttonMode);
}

void UI_PlayGameServices::ChangeState(UI_State newState, const std::string& loadingMessage,
                                      const std::string& resultMessage, bool resultSucceed) {
  currentState = newState;
  if (load_btn) load_btn->interactable = newState == UI_State::buttonMode;
  if (newState == UI_State::LoadingMode) setText(loadingMessage_txt, loadingMessage);
  if (newState == UI_State::ResultsMode) {
    dispatchChrono = 3;
    setText(ResultMessage_txt, resultMessage);
    setPicture(resultIcon_img, resultSucceed ? successImage : failedImage);
  }
  float turn = 90 * static_cast<float>(+newState);
  for (auto* panel : {&buttonsPanel, &loadingPanel, &resultPanel}) {
    if (*panel) turnTo(**panel, turn, 1).ease(Ease::OutElastic).realTime();
    turn -= 90;
  }
}

void UI_PlayGameServices::onFrame() {
  if (currentState == UI_State::ResultsMode && (dispatchChrono -= theClock().realDelta()) <= 0)
    ChangeState(UI_State::buttonMode);
}
