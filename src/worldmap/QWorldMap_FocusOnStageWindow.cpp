#include "worldmap/QWorldMap_FocusOnStageWindow.h"

#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "engine/object/SceneFile.h"
#include "engine/object/World.h"
#include "shell/QCore_UIManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"
#include "worldmap/Comp_Etape.h"
#include "worldmap/QCore_CameraInputControl.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(QWorldMap_FocusOnStageWindow, _defaultPointer, _defaultZoom)

using Extensions::CastParameterAs;

bool QWorldMap_FocusOnStageWindow::Shows(const Comp_Etape& stage) {
  auto look = QCore_UIManager::GetOpenedWindowOfType<QWorldMap_FocusOnStageWindow>();
  return look && look->shown == &stage && QCore_UIManager::IsTopWindow(Ref<ICoreBaseUIWindow>(look.get())) &&
         !QCore_UIManager::ModalMaskActive() && !QStoryboarding_RoleRealisateur::IsAScenarioPlaying();
}

bool QWorldMap_FocusOnStageWindow::FocusOnStage(const Args& parameters, int stage) {
  stage = CastParameterAs<int>(parameters, 0, stage);
  float zoom = CastParameterAs<float>(parameters, 2, -1), stay = CastParameterAs<float>(parameters, 5, 3.5f);
  bool returns = CastParameterAs<bool>(parameters, 4, true);
  auto* camera = theWorld().find<QCore_CameraInputControl>();
  auto marker = stage < 0 ? nullptr : UI_WinContinent::GetKnoobEtape(stage);
  DiveZiz::Log(" [focus]scenarios variable {0}  ", stage);
  DiveZiz::Log(" [focus] camera {0}  ", camera ? camera->object().name : "");
  DiveZiz::Log(" [focus] stage {0}  ", marker ? marker->object().name : "");
  if (!camera || !marker) return false;
  shown = marker;
  Vec3 place = marker->object().worldPosition();
  place.z = camera->object().worldPosition().z;
  if (returns && stay < 1) marker->waitTime = 0;  // It would wake up as he leaves.
  bool started = camera->FocusCameraTo(
      place, zoom >= 0 ? zoom : _defaultZoom, [] { QCore_UIManager::CloseWindow<QWorldMap_FocusOnStageWindow>(); },
      [stage] { UI_WinContinent::RefreshOneKnob(stage, false); }, returns ? stay : 0, returns, true);

  if (_currentPointer) _currentPointer->destroy();
  Object& land = *marker->object().parent();
  if (auto given = CastParameterAs<Ref<Object>>(parameters, 1))
    _currentPointer = &copy(*given, land);
  else if (_defaultPointer)
    _currentPointer = &_defaultPointer.copy(land);
  if (_currentPointer) {
    _currentPointer->active(true);
    _currentPointer->worldPosition(marker->object().worldPosition());
  }
  return started;
}

// A stage that says its name needs no arrow, which would lie over it. It does so for some seconds.
void QWorldMap_FocusOnStageWindow::onFrame() {
  bool speaks = shown && shown->bubble && shown->bubble->active() && shown->bubble->worldBox().width() > 0;
  if (_currentPointer) _currentPointer->active(!speaks);
}

void QWorldMap_FocusOnStageWindow::onDestroyed() {
  if (_currentPointer) _currentPointer->destroy();
}
