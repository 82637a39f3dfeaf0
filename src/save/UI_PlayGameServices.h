// A panel to save and load by hand. It turns: its buttons, then what is under way, then how it went.
#pragma once

#include "engine/anim/Tween.h"
#include "engine/ui/Parts.h"

ENUM(UI_State, buttonMode, LoadingMode, ResultsMode)

class UI_PlayGameServices final : public Component {
 public:
  DESCRIBED(UI_PlayGameServices, Component)

  Ref<Object> buttonsPanel, loadingPanel, resultPanel;
  Ref<Button> load_btn;
  Ref<Label> loadingMessage_txt, ResultMessage_txt;
  Ref<Image> resultIcon_img;
  Picture successImage, failedImage;

  void ChangeState(UI_State newState, const std::string& loadingMessage = "", const std::string& resultMessage = "",
                   bool resultSucceed = false);

  void onEnabled() override;
  void onFrame() override;

 private:
  Task<> LoadGame();

  UI_State currentState{};
  float dispatchChrono = 0;  // seconds for which a result is still shown
};
