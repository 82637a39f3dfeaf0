// Squares on the plane.
#pragma once

#include "engine/Geometry.h"

namespace Mathematics {

// The one around a point, with sides of this length.
inline Box RelativeSquare(Vec2 _position, float _diameter) {
  Vec2 half = Vec2{_diameter, _diameter} * 0.5f;
  return {_position - half, _position + half};
}

// Its left and lower edges don't belong to it: a point lies in one of two neighbours alone.
inline bool SquareContains(Vec2 _point, const Box& _square) {
  return _square.contains(_point) && _point.x > _square.min.x && _point.y > _square.min.y;
}

}  // namespace Mathematics
