#include "shell/QComp_ScreenshotButton.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Screen.h"
#include "engine/file/Settings.h"
#include "engine/ui/Parts.h"
#include "platform/Gallery.h"
#include "shell/QCore_UIManager.h"

FIELDS(QComp_ScreenshotButton, Trigger, FolderName, InPrefix, UseGameManager, AnimatorSceneObject)

void QComp_ScreenshotButton::onStart() {
  show(AnimatorSceneObject, false);
  if (Trigger)
    Trigger->addClick([this] {
      if (DiveZiz::Logs && Settings::flag("developer.doors"))
        ScreenType("UI_WinDebugInCombat").call("Open");  // Developers find their window here.
      else
        TakeScreenshot();
    });
}

std::string QComp_ScreenshotButton::fileName() const {
  std::string name = "screenshot";
  if (!InPrefix.empty()) name += "_" + InPrefix;
  if (UseGameManager) name += "_" + std::to_string(++GameManager::data->nbSaveScreenshot);
  return name + ".png";
}

Task<> QComp_ScreenshotButton::TakeScreenshot() {
  DiveZiz::Log("[Screenshot] screenshot started...");
  show(Trigger, false);  // It is no part of the picture.
  co_await endOfFrame();
  auto saved = Gallery::add(FolderName, fileName(), Screen::png());
  show(Trigger, true);
  [](Answer<std::string> saved) -> Task<> {  // The news doesn't depend on this button.
    std::string path = co_await saved;
    constexpr bool nothingWaits = true;  // He may go on meanwhile.
    if (!path.empty())
      QCore_UIManager::OpenModal(
          "QNotification_ModalWin",
          {QData_Enum::TypeNotif::Info_ScreenshotEnregistre, path, {}, {}, {}, 0.f, nothingWaits});
  }(saved);

  if (AnimatorSceneObject) {
    show(AnimatorSceneObject, true);
    auto* animator = AnimatorSceneObject->get<Animator>();
    co_await realSeconds(animator ? animator->length() - 0.1f : 0);
    show(AnimatorSceneObject, false);
  }
  DiveZiz::Log("[Screenshot] screenshot ended...");
}
