#include "storyboard/SlidePicture.h"

#include "engine/anim/Tween.h"
#include "engine/draw/Image.h"

FIELDS(SlidePicture)

namespace {

constexpr float crossing = 0.5f, driftTime = 8;  // Seconds.
constexpr float leastDrift = 6, mostDrift = 20;  // Units of the canvas.

// Goes to the graphics side as soon as it is read: all layers in the frame that first shows them would hold it up.
class SlideLayer final : public Image {
 public:
  DESCRIBED(SlideLayer, Image)

  void preload() const override {
    Image::preload();
    if (picture.ready()) picture.area();
  }
};
FIELDS(SlideLayer)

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

// A slide that nobody sees yet. Where it stands, the painter has its layers read.
Object& SlidePicture::build(const Picture& picture) {
  Vec2 room = object().size(), size = picture.size();
  Object& made = object().addChild(picture.name());
  made.add<DrawGroup>().color.a = 0;
  made.pivot({0.5f, 0});
  made.anchors({{0.5f, 0}, {0.5f, 0}});
  made.size(size);
  auto layers = layersOf(picture);
  // Layers that drift need something beyond the edges.
  float spare = layers.size() > 1 ? mostDrift : 0;
  float scale = std::max({1.f, (room.x + spare) / size.x, room.y / size.y});
  made.scale({scale, scale});
  for (auto& drawn : layers) {
    Object& layer = made.addChild("layer");
    // Each is only as large as what it shows.
    layer.pivot({0, 0});
    layer.anchors({{0, 0}, {0, 0}});
    layer.size(drawn.size());
    layer.at(picture.pivot() - drawn.pivot());
    layer.add<SlideLayer>().picture = drawn;
  }
  return made;
}

void SlidePicture::Prepare(const Picture& picture) {
  if (leaving || (coming && coming->name == picture.name())) return;  // Three at once would fill a small memory.
  if (coming) coming->destroy();
  coming = picture ? &build(picture) : nullptr;
}

void SlidePicture::Show(const Picture& picture) {
  if (!picture || picture == shown) return;
  shown = picture;
  if (coming && coming->name != picture.name()) coming->destroy();
  Object& next = coming ? *coming : build(picture);
  coming = nullptr;
  auto layers = next.children();
  for (std::size_t place = 0; layers.size() > 1 && place < layers.size(); ++place) {
    float share = static_cast<float>(place) / static_cast<float>(layers.size() - 1);
    Vec2 way((leastDrift + (mostDrift - leastDrift) * share) / 2, 0), middle = layers[place]->at();
    layers[place]->at(middle + way);
    moveTo(*layers[place], middle - way, driftTime).realTime();
  }
  if (!slide) {
    next.get<DrawGroup>()->color.a = 1;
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
  fadeTo(next, 1, crossing).realTime().then([this] {
    if (leaving) leaving->destroy();
  });
}
