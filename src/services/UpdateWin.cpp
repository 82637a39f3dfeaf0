#include "services/UpdateWin.h"

#include "core/DiveZiz_Log.h"
#include "services/DlcHandler.h"

FIELDS(UpdateWin, InfoBody, DlBody, OkBody, KoBody, MsgTxt, SizeTxt, DlBtn, LaterBtn, OkBtn, KoBtn, DlProgress)

void UpdateWin::onCreated() {
  Instance = this;
  object().active(false);
}

void UpdateWin::onStart() {
  onClick(DlBtn, [this] { StartUpdate(); });
}

void UpdateWin::showBody(const Ref<Object>& body) {
  for (auto& one : {InfoBody, DlBody, OkBody, KoBody}) show(one, one == body);
}

void UpdateWin::Open(const std::string& message, std::int64_t size, std::function<void(bool)> onFinish) {
  auto leave = [this, onFinish](bool came) {
    return [this, onFinish, came] {
      object().active(false);
      if (onFinish) onFinish(came);
    };
  };
  onClick(OkBtn, leave(true));
  onClick(LaterBtn, leave(false));
  onClick(KoBtn, leave(false));
  setText(MsgTxt, message);
  setText(SizeTxt, DlcHandler::SizeToString(size, 2));
  showBody(InfoBody);
  object().toFront();
  object().active(true);
}

void UpdateWin::StartUpdate() {
  showBody(DlBody);
  Ref<UpdateWin> window = this;
  DlcHandler::Update(
      [window](int downloaded, float percent) {
        if (window) window->UpdateProgress(downloaded, percent);
      },
      [window](bool all, int downloaded) {
        std::string how = all ? "successfully done!" : "failed!";
        if (!all && downloaded > 0) how += " (" + std::to_string(downloaded) + " only version)";
        DiveZiz::Log("[WinUpdate] update {0}", how);
        if (window) window->showBody(all ? window->OkBody : window->KoBody);
      });
}

void UpdateWin::UpdateProgress(int downloaded, float percent) {
  DiveZiz::Log("[WinUpdate] ongoind download... (downloaded = {0}; current = {1}%)", downloaded, percent * 100);
  if (DlProgress) DlProgress->value(percent);
}
