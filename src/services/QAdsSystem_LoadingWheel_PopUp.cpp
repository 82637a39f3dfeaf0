#include "services/QAdsSystem_LoadingWheel_PopUp.h"

#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "services/QAdsSystem_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(QAdsSystem_LoadingWheel_PopUp, loadingText, btnCancel, img_loadingWheel, rotationSpeed)

void QAdsSystem_LoadingWheel_PopUp::CloseUiNow() {
  if (auto open = QCore_UIManager::GetOpenedModalOfType<QAdsSystem_LoadingWheel_PopUp>())
    QCore_UIManager::CloseModal(open.get(), true);
}

Task<> QAdsSystem_LoadingWheel_PopUp::CLoseOuther(float duration) {
  co_await realSeconds(duration);
  auto content = QAdsSystem_Manager::GetDataContent();
  cancelTimeCounter = content ? content->defaultTimeBeforeCancel : 0;
  object().active(false);
}

bool QAdsSystem_LoadingWheel_PopUp::OpenModal(const Args& parameters) {
  if (!parameters.empty() && !parameters[0].is<bool>()) return false;
  bool showNothing = !parameters.empty() && *parameters[0].as<bool>();
  setText(btnCancel, Data_GameVocab::GetTexte("UI_specialOffer_waiting_4"));
  setText(loadingText, Data_GameVocab::GetTexte("pub_msgtxt_1") + " . . .");
  onClick(btnCancel, [] {
    QAdsSystem_Manager::CancelAdsLoading();
    CloseUiNow();
  });
  show(btnCancel, showNothing);
  show(loadingText, !showNothing);
  auto content = QAdsSystem_Manager::GetDataContent();
  cancelTimeCounter = content && !showNothing ? content->defaultTimeBeforeCancel : 0;
  return true;
}

void QAdsSystem_LoadingWheel_PopUp::onFrame() {
  float passed = theClock().realDelta();
  if (cancelTimeCounter > 0 && (cancelTimeCounter -= passed) <= 0) show(btnCancel, true);
  if (!img_loadingWheel) return;
  Object& wheel = img_loadingWheel->object();
  wheel.turn(wheel.turn() - std::max(100.f, rotationSpeed) * passed);
}
