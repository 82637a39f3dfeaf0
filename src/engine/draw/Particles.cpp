#include "engine/draw/Particles.h"

#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/object/Call.h"

FIELDS(Particles, pictures, burst, rate, duration, playsAtOnce, destroysItself, follows, life, speed, direction,
       startSize, startTurn, spin, endSize, gravity, drag, area, startColor, endColor)
ACTIONS(Particles, play, stop)

namespace {

// Its own chance: what flies about must not change how a game goes on.
Random& chance() {
  static Random random;
  return random;
}

float between(Vec2 range) { return chance().real(range.x, range.y); }

}  // namespace

void Particles::onEnabled() {
  flying.clear();
  emitting = false;
  if (playsAtOnce) play();
}

void Particles::play() {
  emitting = true;
  time = 0;
  owed = static_cast<float>(burst);  // They leave in the next frame, when the object is where it belongs.
}

void Particles::stop() { emitting = false; }

void Particles::emit(int count) {
  const Matrix& place = object().matrix();
  float scale = place.direction({0, 1}).length();
  for (; count > 0; count--) {
    float angle = between(direction) * 0.01745329252f, life = std::max(between(this->life), 0.01f);
    Vec2 start = area * Vec2{between({-0.5f, 0.5f}), between({-0.5f, 0.5f})};
    flying.push_back({place.point(start) - origin(),
                      place.direction(Vec2{std::cos(angle), std::sin(angle)} * between(speed)),
                      between(startSize) * scale, between(startTurn), between(spin), 0, life,
                      pictures.empty() ? Picture() : pictures[chance().whole(0, static_cast<int>(pictures.size()))]});
  }
}

void Particles::onFrame() {
  float step = theClock().delta();
  Vec2 fall{0, -gravity * object().matrix().direction({0, 1}).length() * step};
  for (One& one : flying) {
    one.age += step;
    one.speed = one.speed * std::max(0.f, 1 - drag * step) + fall;
    one.point += one.speed * step;
    one.turn += one.spin * step;
  }
  std::erase_if(flying, [](const One& one) { return one.age >= one.life; });
  if (emitting) {
    time += step;
    owed += rate * step;
    emit(static_cast<int>(owed));
    owed -= std::floor(owed);
    if (rate <= 0 || (duration > 0 && time >= duration)) emitting = false;
  }
  if (destroysItself && !playing()) object().destroy();
}

void Particles::preload() const {
  for (const Picture& picture : pictures) picture.preload();
}

void Particles::draw(Painter& painter, Color tint) {
  const Vec2 from = origin();
  for (const One& one : flying) {
    float age = one.age / one.life, size = one.size * lerp(1, endSize, age);
    Color shown = lerp(startColor, endColor, age) * color * tint;
    Vec2 own = one.picture.size(), half = own.y > 0 ? own * (0.5f / own.y) : Vec2{0.5f, 0.5f};
    Matrix place = Matrix::place(from + one.point, one.turn, {size, size});
    if (one.picture)
      painter.picture(one.picture, place, {half * -1, half}, {.color = shown});
    else
      painter.box(place, {half * -1, half}, shown);
  }
}
