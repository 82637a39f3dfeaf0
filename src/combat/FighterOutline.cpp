#include "combat/FighterOutline.h"

#include "engine/draw/SpriteRenderer.h"

FIELDS(FighterOutline, thickness)

void FighterOutline::draw(Painter& painter, Color tint) {
  if (thickness <= 0) return;
  // At 2 a picture is a silhouette of its colour.
  float light = 2 / std::max({color.r, color.g, color.b, 0.01f});
  const Matrix view = painter.view;
  constexpr int ways = 8;
  for (int way = 0; way < ways; ++way) {
    float angle = 6.2831853f * static_cast<float>(way) / ways;
    painter.view = view * Matrix::place(Vec2{std::cos(angle), std::sin(angle)} * thickness, 0, {1, 1});
    object().eachInChildren<SpriteRenderer>(
        [&](SpriteRenderer& one) {
          bool body = one.order >= 0;  // Below lies his shadow.
          float alpha = body ? color.a * tint.a * one.played.a : 0;
          one.draw(painter, {color.r * light, color.g * light, color.b * light, alpha});
        },
        false);
  }
  painter.view = view;
}
