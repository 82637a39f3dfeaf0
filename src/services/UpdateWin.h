// The older, smaller window for new content. Nothing in the game opens it any more.
#pragma once

#include "engine/ui/Parts.h"
#include "engine/ui/Slider.h"

class UpdateWin final : public Component {
 public:
  DESCRIBED(UpdateWin, Component)

  inline static Ref<UpdateWin> Instance;

  Ref<Object> InfoBody, DlBody, OkBody, KoBody;
  Ref<Label> MsgTxt, SizeTxt;
  Ref<Button> DlBtn, LaterBtn, OkBtn, KoBtn;
  Ref<Slider> DlProgress;

  // Tells whether the content came.
  void Open(const std::string& message, std::int64_t size, std::function<void(bool)> onFinish);
  void StartUpdate();
  void UpdateProgress(int downloaded, float percent);

  void onCreated() override;
  void onStart() override;

 private:
  void showBody(const Ref<Object>& body);
};
