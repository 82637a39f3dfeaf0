// The older way to claim a gift by its code: four panels, one after the other. It stands in no scene today, and has
// nobody to ask: a search stays at its wait.
#pragma once

#include "core/QMonoSingleton.h"
#include "engine/ui/Parts.h"
#include "engine/ui/TextField.h"

class UI_CadeauRequestWizard final : public QMonoSingleton<UI_CadeauRequestWizard> {
 public:
  DESCRIBED(UI_CadeauRequestWizard, Component)

  Ref<Object> inputPanel, waitingPanel, successPanel, failedPanel;
  Ref<Button> close_btn, input_proceed_btn, input_cancel_btn, input_problem_btn, waiting_cancel_btn, success_ok_btn,
      failed_ok_btn;
  Ref<TextField> input_textfield;
  std::string giftCode;

  static void Open();
  void InitUIs();
  void CloseUI() { object().active(false); }

  void onCreated() override;

 private:
  // Without the panel there is nothing to show.
  void open(const Ref<Object>& panel);
};
