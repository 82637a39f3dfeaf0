#include "storyboard/SlidePicture.h"

#include "engine/anim/Tween.h"
#include "engine/draw/Image.h"

FIELDS(SlidePicture)

namespace {

constexpr float crossing = 0.5f, driftTime = 8;  // Seconds.
constexpr float leastDrift = 6, mostDrift = 20;  // Units of the canvas.

std::vector<Picture> layersOf(const Picture& picture) {
  std::vector<Picture> layers;
  for (int number = 1;; ++number) {
    std::string name = picture.name() + "/" + std::to_string(number);
    if (!Picture::exists(name)) break;
    layers.emplace_back(name);
  }
  if (layers.empty()) layers.push_back(picture);
  return layers;
}

}  // namespace

void SlidePicture::Show(const Picture& picture) {
  if (!picture || picture == shown) return;
  shown = picture;
  Vec2 room = object().size(), size = picture.size();
  Object& next = object().addChild(picture.name());
  next.add<DrawGroup>();
  next.pivot({0.5f, 0});
  next.anchors({{0.5f, 0}, {0.5f, 0}});
  next.size(size);
  auto layers = layersOf(picture);
  // Layers that drift need something beyond the edges.
  float spare = layers.size() > 1 ? mostDrift : 0;
  float scale = std::max({1.f, (room.x + spare) / size.x, room.y / size.y});
  next.scale({scale, scale});
  for (std::size_t place = 0; place < layers.size(); ++place) {
    Object& layer = next.addChild("layer");
    // Each is only as large as what it shows.
    Vec2 corner = picture.pivot() - layers[place].pivot();
    layer.pivot({0, 0});
    layer.anchors({{0, 0}, {0, 0}});
    layer.size(layers[place].size());
    layer.at(corner);
    layer.add<Image>().picture = layers[place];
    if (layers.size() == 1) break;
    float share = static_cast<float>(place) / static_cast<float>(layers.size() - 1);
    float way = (leastDrift + (mostDrift - leastDrift) * share) / 2;
    layer.at(corner + Vec2(way, 0));
    moveTo(layer, corner - Vec2(way, 0), driftTime).realTime();
  }
  if (!slide) {
    slide = &next;
    return;
  }
  // Each is large, and who taps on quickly would pile them up.
  if (leaving) {
    cancelTweens(*slide);
    slide->get<DrawGroup>()->color.a = 1;
    leaving->destroy();
  }
  leaving = std::exchange(slide, &next);
  next.get<DrawGroup>()->color.a = 0;
  fadeTo(next, 1, crossing).realTime().then([this] {
    if (leaving) leaving->destroy();
  });
}
