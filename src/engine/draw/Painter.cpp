#include "engine/draw/Painter.h"

#include <SDL.h>

#include "engine/draw/Pixels.h"
#include "engine/draw/Screen.h"

namespace {

Box cutBy(Box box, Box by) {
  return {{std::max(box.min.x, by.min.x), std::max(box.min.y, by.min.y)},
          {std::min(box.max.x, by.max.x), std::min(box.max.y, by.max.y)}};
}

// The part of a box that a fill leaves.
Box filled(Box box, FillFrom from, float fill) {
  Vec2 room = box.size() * fill;
  if (from == FillFrom::Left) box.max.x = box.min.x + room.x;
  if (from == FillFrom::Right) box.min.x = box.max.x - room.x;
  if (from == FillFrom::Bottom) box.max.y = box.min.y + room.y;
  if (from == FillFrom::Top) box.min.y = box.max.y - room.y;
  return box;
}

// The box of a picture with its margin, from that of the thing it shows.
Box withMargin(const Picture& picture, Box box, bool stretched) {
  Edges margin = picture.margin();
  Vec2 own = picture.size(), scale{1, 1};
  if (stretched && own.x > 0 && own.y > 0) scale = {box.width() / own.x, box.height() / own.y};
  return {box.min - Vec2{margin.left, margin.bottom} * scale, box.max + Vec2{margin.right, margin.top} * scale};
}

// Where the three parts of a sliced picture begin and end along one side.
struct Cuts {
  std::array<float, 4> places, parts;

  Cuts(float from, float to, float first, float last, float whole) {
    float shrink = std::min(1.f, (to - from) / std::max(first + last, 1e-6f));
    places = {from, from + first * shrink, to - last * shrink, to};
    parts = {0, first / whole, 1 - last / whole, 1};
  }
};

}  // namespace

void Painter::begin(Color background) {
  SDL_Renderer* renderer = Screen::renderer();
  size = Screen::size();
  view = {};
  clips.clear();
  openLayers = 0;
  texture = nullptr, isShared = false;  // The last frame's may be gone.
  drawOn(Screen::frame());
  Tone fill = toneOf(background.withAlpha(1));
  SDL_SetRenderDrawColor(renderer, fill.r, fill.g, fill.b, fill.a);
  SDL_RenderClear(renderer);
}

void Painter::end() {
  flush();
  TextureArea::freeReleased();
}

void Painter::picture(const Picture& picture, const Matrix& place, Box box, const Brush& brush) {
  Matrix m = pixels(place);
  box = withMargin(picture, box, brush.spread == Spread::Stretched);
  if (!picture || brush.color.a <= 0 || brush.fill <= 0 || !isSeen(m, box)) return;
  Color color = brush.color;
  float brightest = std::max({color.r, color.g, color.b});
  float light = std::clamp(brightest - 1, 0.f, 1.f), grey = std::clamp(brush.grey, 0.f, 1.f);

  // Each version adds its share of the colour; the first one covers what lies below.
  bool covers = true;
  auto draw = [&](Picture::Version version, Color color, float share) {
    if (share <= 0) return;
    const TextureArea& area = picture.area(version);
    if (!area) return;
    use(area.texture(), area.isShared());
    spread(picture, m, area, box, brush, toneOf(color, share, covers));
    covers = false;
  };
  // So small that each pixel would skip some of the picture's.
  float height = m.direction({0, brush.spread == Spread::Stretched ? box.height() : picture.size().y}).length();
  bool isTiny = height < 0.8f * static_cast<float>(picture.area(Picture::Version::Half).height());
  draw(isTiny ? Picture::Version::Half : Picture::Version::Plain, color, (1 - light) * (1 - grey));
  draw(Picture::Version::Grey, color, (1 - light) * grey);
  if (light > 0)
    draw(Picture::Version::White, {color.r / brightest, color.g / brightest, color.b / brightest, color.a}, light);
}

// Lays one version of a picture out over its box.
void Painter::spread(const Picture& picture, const Matrix& m, const TextureArea& area, Box box, const Brush& brush,
                     Tone tone) {
  if (brush.fillFrom == FillFrom::Round && brush.fill < 1) return slice(m, area, box, brush.fill, tone);
  Box seen = filled(box, brush.fillFrom, std::min(brush.fill, 1.f));
  auto draw = [&](Box box, Vec2 low, Vec2 high) {
    Box cut = cutBy(box, seen);
    if (cut.width() <= 0 || cut.height() <= 0) return;
    Vec2 scale{(high.x - low.x) / box.width(), (high.y - low.y) / box.height()};
    quad(m, cut, area.spot(low + (cut.min - box.min) * scale), area.spot(high - (box.max - cut.max) * scale), tone,
         tone);
  };

  Vec2 whole = withMargin(picture, {{}, picture.size()}, false).size();
  if (brush.spread == Spread::Sliced) {
    Edges slices = picture.slices();
    Cuts x(box.min.x, box.max.x, slices.left, slices.right, whole.x),
        y(box.min.y, box.max.y, slices.bottom, slices.top, whole.y);
    for (int row = 0; row < 3; row++)
      for (int column = 0; column < 3; column++)
        draw({{x.places[column], y.places[row]}, {x.places[column + 1], y.places[row + 1]}},
             {x.parts[column], y.parts[row]}, {x.parts[column + 1], y.parts[row + 1]});
  } else if (brush.spread == Spread::Tiled && whole.x > 0 && whole.y > 0) {
    for (float y = box.min.y; y < seen.max.y; y += whole.y)
      for (float x = box.min.x; x < seen.max.x; x += whole.x)
        draw({{x, y}, {x + whole.x, y + whole.y}}, {0, 0}, {1, 1});
  } else {
    draw(box, {0, 0}, {1, 1});
  }
}

// A slice of a picture as if it were a pie, clockwise from the top.
void Painter::slice(const Matrix& m, const TextureArea& area, Box box, float fill, Tone tone) {
  int first = static_cast<int>(vertices.size());
  auto put = [&](Vec2 point) {  // From -1 to 1, from the middle.
    Vec2 part = point * 0.5f + Vec2{0.5f, 0.5f};
    vertices.push_back({m.point(box.min + part * box.size()), tone, area.spot(part)});
  };
  static constexpr std::array<Vec2, 4> edges = {{{1, 1}, {1, -1}, {-1, -1}, {-1, 1}}};
  put({0, 0});
  put({0, 1});
  for (int i = 0; i < 4 && fill > (static_cast<float>(i) + 0.5f) / 4; i++) put(edges[static_cast<std::size_t>(i)]);
  float angle = fill * 6.2831853f;
  Vec2 end{std::sin(angle), std::cos(angle)};
  put(end * (1 / std::max(std::abs(end.x), std::abs(end.y))));
  for (int i = first + 2; i < static_cast<int>(vertices.size()); i++) order.insert(order.end(), {first, i - 1, i});
}

void Painter::box(const Matrix& place, Box box, Color color) {
  Matrix m = pixels(place);
  if (color.a <= 0 || !isSeen(m, box)) return;
  useWhite();
  quad(m, box, TextureArea::whiteSpot, TextureArea::whiteSpot, toneOf(color), toneOf(color));
}

void Painter::band(const Matrix& place, const std::vector<Corner>& corners) {
  Matrix m = pixels(place);
  useWhite();
  int first = static_cast<int>(vertices.size());
  for (const Corner& one : corners) vertices.push_back({m.point(one.point), toneOf(one.color), TextureArea::whiteSpot});
  for (int i = first + 2; i < static_cast<int>(vertices.size()); i++) order.insert(order.end(), {i - 2, i - 1, i});
}

void Painter::clip(const Matrix& place, Box box) {
  flush();
  Box area = pixels(place).around(box);
  clips.push_back(clips.empty() ? area : cutBy(area, clips.back()));
  applyClip();
}

void Painter::unclip() {
  flush();
  clips.pop_back();
  applyClip();
}

void Painter::openLayer() {
  flush();
  if (openLayers == layers.size()) layers.push_back(nullptr);
  SDL_Texture*& layer = layers[openLayers++];
  int width = 0, height = 0;
  if (layer) SDL_QueryTexture(layer, nullptr, nullptr, &width, &height);
  if (Vec2{static_cast<float>(width), static_cast<float>(height)} != size) {
    if (layer) SDL_DestroyTexture(layer);
    layer = SDL_CreateTexture(Screen::renderer(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET,
                              static_cast<int>(size.x), static_cast<int>(size.y));
    if (!layer) throw std::runtime_error(std::string("no layer to draw on: ") + SDL_GetError());
  }
  drawOn(layer);
  SDL_SetRenderDrawColor(Screen::renderer(), 0, 0, 0, 0);
  SDL_RenderClear(Screen::renderer());
}

void Painter::closeLayer(float alpha) {
  flush();
  SDL_Texture* layer = layers[--openLayers];
  drawOn(openLayers ? layers[openLayers - 1] : Screen::frame());
  use(layer, false);
  Tone tone = toneOf({1, 1, 1, alpha});
  quad({}, {{}, size}, {0, 0}, {1, 1}, tone, tone);
}

void Painter::erase(const Picture& picture, const Matrix& place, Box box) {
  Tone whole = toneOf({});
  if (!picture) {
    useWhite(true);
    return quad(pixels(place), box, TextureArea::whiteSpot, TextureArea::whiteSpot, whole, whole);
  }
  const TextureArea& area = picture.area();
  if (!area) return;
  use(area.texture(), area.isShared(), true);
  Brush brush{.spread = picture.slices() == Edges() ? Spread::Stretched : Spread::Sliced};
  spread(picture, pixels(place), area, withMargin(picture, box, brush.spread == Spread::Stretched), brush, whole);
}

// A colour as the graphics side wants it. One that doesn't cover only adds its light.
Painter::Tone Painter::toneOf(Color color, float share, bool covers) {
  float alpha = std::clamp(color.a, 0.f, 1.f);
  auto part = [&](float value) {
    return static_cast<std::uint8_t>(std::clamp(value, 0.f, 1.f) * alpha * share * 255 + 0.5f);
  };
  return {part(color.r), part(color.g), part(color.b),
          covers ? static_cast<std::uint8_t>(alpha * 255 + 0.5f) : std::uint8_t{0}};
}

// To pixels as the graphics side counts them: from the upper left corner.
Matrix Painter::pixels(const Matrix& place) const { return Matrix{1, 0, 0, -1, 0, size.y} * view * place; }

bool Painter::isSeen(const Matrix& m, Box box) const {
  Box open = clips.empty() ? Box{{}, size} : clips.back();
  // Clips that don't meet leave nothing, turned inside out.
  return open.width() > 0 && open.height() > 0 && m.around(box).overlaps(open);
}

void Painter::use(SDL_Texture* wanted, bool shared, bool erasing) {
  if (texture != wanted || isErasing != erasing) flush();
  texture = wanted;
  isShared = shared;
  isErasing = erasing;
}

// Shapes without a picture go along with the pictures before them.
void Painter::useWhite(bool erasing) {
  if (!isShared || isErasing != erasing) use(TextureArea::anyShared(), true, erasing);
}

void Painter::quad(const Matrix& m, Box box, Vec2 low, Vec2 high, Tone lower, Tone upper) {
  // Without a graphics card, one that is turned and larger would be drawn with whatever lies in memory, if at all.
  constexpr float largestTurned = 500;  // pixels
  bool turned = (m.b != 0 || m.c != 0) && (m.a != 0 || m.d != 0);
  if (turned &&
      m.direction(box.size()).length() + m.direction({box.width(), -box.height()}).length() > 2 * largestTurned) {
    if (!isSeen(m, box)) return;
    Box one = box, other = box;
    Vec2 middle = box.centre(), spot = (low + high) * 0.5f, oneEnds = high, otherBegins = low;
    if (m.direction({box.width(), 0}).length() > m.direction({0, box.height()}).length())
      one.max.x = other.min.x = middle.x, oneEnds.x = otherBegins.x = spot.x;
    else
      one.max.y = other.min.y = middle.y, oneEnds.y = otherBegins.y = spot.y;
    quad(m, one, low, oneEnds, lower, upper);
    return quad(m, other, otherBegins, high, lower, upper);
  }
  int first = static_cast<int>(vertices.size());
  vertices.push_back({m.point(box.min), lower, low});
  vertices.push_back({m.point({box.max.x, box.min.y}), lower, {high.x, low.y}});
  vertices.push_back({m.point(box.max), upper, high});
  vertices.push_back({m.point({box.min.x, box.max.y}), upper, {low.x, high.y}});
  order.insert(order.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

// Hands what was gathered to the graphics side. Colours are multiplied by their alpha, so covering adds them as they
// are.
void Painter::flush() {
  if (order.empty()) return;
  auto blend = [](SDL_BlendFactor source) {
    constexpr auto below = SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA;
    return SDL_ComposeCustomBlendMode(source, below, SDL_BLENDOPERATION_ADD, source, below, SDL_BLENDOPERATION_ADD);
  };
  // A display without graphics knows only the usual way: soft edges get a little darker.
  if (SDL_SetTextureBlendMode(texture, blend(isErasing ? SDL_BLENDFACTOR_ZERO : SDL_BLENDFACTOR_ONE)) != 0)
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
  const Vertex& first = vertices[0];
  SDL_RenderGeometryRaw(Screen::renderer(), texture, &first.point.x, sizeof first,
                        reinterpret_cast<const SDL_Color*>(&first.tone), sizeof first, &first.spot.x, sizeof first,
                        static_cast<int>(vertices.size()), order.data(), static_cast<int>(order.size()),
                        sizeof order[0]);
  vertices.clear();
  order.clear();
}

void Painter::drawOn(SDL_Texture* target) {
  SDL_SetRenderTarget(Screen::renderer(), target);
  applyClip();
}

void Painter::applyClip() {
  if (clips.empty()) {
    SDL_RenderSetClipRect(Screen::renderer(), nullptr);
    return;
  }
  const Box& box = clips.back();
  auto whole = [](float at) { return static_cast<int>(std::lround(at)); };
  SDL_Rect area{whole(box.min.x), whole(box.min.y), whole(box.max.x) - whole(box.min.x),
                whole(box.max.y) - whole(box.min.y)};
  SDL_RenderSetClipRect(Screen::renderer(), &area);
}
