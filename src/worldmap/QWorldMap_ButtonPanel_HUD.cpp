#include "worldmap/QWorldMap_ButtonPanel_HUD.h"

#include "engine/Clock.h"
#include "engine/draw/Screen.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"

FIELDS(QWorldMap_ButtonPanel_HUD, hudPosition, _isWorldSpace, _WorldSpaceOffset, tuto_btnHero)

using QData_Enum::Direction4;

void QWorldMap_ButtonPanel_HUD::onStart() {
  _initialPosition = object().at();
  QCore_UIManager::RegisterHUD(&object());
}

bool QWorldMap_ButtonPanel_HUD::ShowHUD(const Args&) {
  if (LoadingManager::CurrentScene != QData_Enum::SceneLoad::Continent) return false;
  if (!std::exchange(_visibilityStatus, true)) _moveAmont = 0;
  return true;
}

bool QWorldMap_ButtonPanel_HUD::HideHUD(const Args&) {
  if (std::exchange(_visibilityStatus, false)) _moveAmont = 0;
  return true;
}

// Half a screen lies between the two places.
Vec2 QWorldMap_ButtonPanel_HUD::away() const {
  Vec2 half = Screen::size() * 0.5f * (1 / object().matrix().a);
  if (_isWorldSpace) half = {_WorldSpaceOffset, _WorldSpaceOffset};
  switch (hudPosition) {
    case Direction4::Up: return {0, half.y};
    case Direction4::Right: return {half.x, 0};
    case Direction4::Down: return {0, -half.y};
    case Direction4::Left: return {-half.x, 0};
    default: return {};
  }
}

void QWorldMap_ButtonPanel_HUD::onFrame() {
  constexpr float speed = 50;  // moves a second
  if (_moveAmont >= 1 && _visibilityStatus) return;
  float share = std::clamp(_moveAmont, 0.f, 1.f);
  object().at(_initialPosition + Vec3(away() * (_visibilityStatus ? 1 - share : share)));
  if (_moveAmont < 1) _moveAmont += speed * theClock().realDelta();
  if (_moveAmont >= 1 && _visibilityStatus) object().at(_initialPosition);
}
