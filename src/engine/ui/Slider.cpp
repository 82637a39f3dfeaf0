#include "engine/ui/Slider.h"

#include "engine/sound/Mixer.h"

FIELDS(Slider, min, max, number, fill, handle)

void Slider::value(float to, bool tell) {
  float old = value();
  number = to;
  if (tell && value() != old) changed(value());
}

// A gauge feels no fingers.
std::optional<float> Slider::distance(Vec2 place) const { return handle ? Control::distance(place) : std::nullopt; }

void Slider::onPointerDown(const Touch& touch) {
  before = value();
  follow(touch);
}

// A list around it may have taken the finger after all.
void Slider::onPointerUp(const Touch& touch) {
  if (touch.phase == TouchPhase::Cancelled && interactable)
    value(before);
  else if (sound && value() != before)
    theMixer().playOnce(sound);
}

void Slider::follow(const Touch& touch) {
  Object* way = handle ? handle->parent() : nullptr;
  if (!way || !interactable) return;
  Box box = way->box();
  Vec2 point = way->matrix().inverse().point(touch.place);
  if (box.width() > 0) value(lerp(min, max, std::clamp((point.x - box.min.x) / box.width(), 0.f, 1.f)));
}

void Slider::onBeforeDrawing() {
  Control::onBeforeDrawing();
  float share = max > min ? (value() - min) / (max - min) : 0;
  if (fill) fill->fill = share;
  if (handle) handle->anchors({{share, 0.5f}, {share, 0.5f}});
}
