#include "engine/draw/Camera.h"

#include "engine/draw/Screen.h"
#include "engine/object/World.h"

FIELDS(Camera, isMain, order, orthographicSize, viewport, background, layers)

Box Camera::area() const {
  Vec2 screen = Screen::size();
  return {viewport.min * screen, viewport.max * screen};
}

float Camera::aspect() const {
  Box area = this->area();
  return area.height() > 0 ? area.width() / area.height() : 1;
}

Box Camera::view() const {
  Vec2 centre = object().worldPosition(), half{orthographicSize * aspect(), orthographicSize};
  return {centre - half, centre + half};
}

// The camera's own scale and that of its parents do nothing; its turn does.
Matrix Camera::toPixels() const {
  Box area = this->area();
  const Matrix& place = object().matrix();
  float length = Vec2{place.a, place.b}.length(), scale = area.height() / 2 / std::max(orthographicSize, 1e-6f);
  Vec2 right = length > 0 ? Vec2{place.a / length, place.b / length} : Vec2{1, 0};
  Matrix turned{right.x, right.y, -right.y, right.x, place.x0, place.y0};
  return Matrix{scale, 0, 0, scale, area.centre().x, area.centre().y} * turned.inverse();
}

Camera* Camera::main() {
  for (Camera* camera : theWorld().findAll<Camera>(false))
    if (camera->isMain && camera->live()) return camera;
  return nullptr;
}
