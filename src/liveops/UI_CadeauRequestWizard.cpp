#include "liveops/UI_CadeauRequestWizard.h"

#include "account/QworldServer_Manager.h"

FIELDS(UI_CadeauRequestWizard, inputPanel, waitingPanel, successPanel, failedPanel, close_btn, input_proceed_btn,
       input_cancel_btn, input_problem_btn, waiting_cancel_btn, success_ok_btn, failed_ok_btn, input_textfield)

void UI_CadeauRequestWizard::onCreated() {
  QMonoSingleton::onCreated();
  InitUIs();
}

void UI_CadeauRequestWizard::Open() {
  if (auto window = Instance(); window && !window->object().active()) window->open(window->inputPanel);
}

void UI_CadeauRequestWizard::open(const Ref<Object>& panel) {
  for (auto& one : {inputPanel, waitingPanel, successPanel, failedPanel}) show(one, one.get() == panel.get());
  object().active(bool(panel));
}

void UI_CadeauRequestWizard::InitUIs() {
  for (auto& button : {close_btn, input_cancel_btn, success_ok_btn, failed_ok_btn})
    onClick(button, [this] { CloseUI(); });
  onClick(input_proceed_btn, [this] {
    giftCode = input_textfield->text();
    open(waitingPanel);
  });
  onClick(input_problem_btn, [] { QworldServer_Manager::OpenWinReport("", nullptr); });
  onClick(waiting_cancel_btn, [this] { open(inputPanel); });
}
