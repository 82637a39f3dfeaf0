#include "worldmap/QWorldMap_PanelDown_HUD.h"

#include "engine/anim/Tween.h"
#include "engine/draw/Screen.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"

FIELDS(QWorldMap_PanelDown_HUD)

void QWorldMap_PanelDown_HUD::onStart() {
  object().at({0, hidden()});
  object().active(false);
  QCore_UIManager::RegisterHUD(&object());
}

float QWorldMap_PanelDown_HUD::hidden() const { return -Screen::size().y / 2; }

bool QWorldMap_PanelDown_HUD::ShowHUD(const Args&) {
  if (LoadingManager::CurrentScene != QData_Enum::SceneLoad::Continent) return false;
  object().active(true);
  glide(0, nullptr);
  return true;
}

bool QWorldMap_PanelDown_HUD::HideHUD(const Args&) {
  if (!object().active()) return false;
  glide(hidden(), [this] { object().active(false); });
  return true;
}

void QWorldMap_PanelDown_HUD::glide(float height, Action then) {
  cancelTweens(object());
  moveTo(object(), {object().at().x, height}, 0.5f).realTime().then(std::move(then));
}
