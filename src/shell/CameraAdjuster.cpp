#include "shell/CameraAdjuster.h"

#include "engine/draw/Screen.h"

FIELDS(CameraAdjuster, img_puzzleZone, img_MiddleMenuZone, cam_puzzleCam, cam_CombatCam)

void CameraAdjuster::adjust() {
  if (!img_puzzleZone || !img_MiddleMenuZone) return;
  constexpr float usual = 0.5625f;  // Width by height.
  Vec2 screen = Screen::size(), zone = img_puzzleZone->object().size();
  float top = zone.y + img_puzzleZone->object().at().y - 0.5f * zone.y;
  float height = screen.y * (top - img_MiddleMenuZone->object().size().y) / 1280;
  if (screen.x / screen.y < usual) height *= screen.x / screen.y / usual;
  float share = height / screen.y;
  if (cam_puzzleCam) cam_puzzleCam->viewport = {{0, 0}, {1, share}};
  if (cam_CombatCam) cam_CombatCam->viewport = {{0, share}, {1, 1}};
  current_ScreenWidth = screen.x;
  current_ScreenHeight = screen.y;
  current_PuzzzleWidth = screen.x * zone.x / 720;
  current_PuzzleHeight = height;
}
