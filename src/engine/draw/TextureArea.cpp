#include "engine/draw/TextureArea.h"

#include <SDL.h>

#include "engine/draw/PictureMemory.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/Screen.h"

namespace {

constexpr int pageSize = 2048;
constexpr int largest = 320;  // A larger picture has a texture of its own.

std::size_t taken = 0;  // bytes

void freeTexture(SDL_Texture* texture) {
  int width, height;
  SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
  SDL_DestroyTexture(texture);
  taken -= std::size_t(4) * width * height;
}

SDL_Texture* makeTexture(int width, int height) {
  SDL_Texture* texture =
      SDL_CreateTexture(Screen::renderer(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
  if (!texture) throw std::runtime_error(std::string("no texture: ") + SDL_GetError());
  SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  taken += std::size_t(4) * width * height;
  return texture;
}

// A page is cut into shelves, a shelf into spans; neighbouring free spans are one.
struct Span {
  int x, width;
  bool taken;
};

struct Shelf {
  int y, height;
  std::vector<Span> spans;

  bool empty() const { return spans.size() == 1 && !spans[0].taken; }

  std::optional<int> take(int width) {
    for (std::size_t i = 0; i < spans.size(); i++) {
      Span& span = spans[i];
      if (span.taken || span.width < width) continue;
      int x = span.x;
      Span rest{x + width, span.width - width, false};
      span = {x, width, true};
      if (rest.width) spans.insert(spans.begin() + i + 1, rest);
      return x;
    }
    return std::nullopt;
  }

  void release(int x) {
    auto span = std::find_if(spans.begin(), spans.end(), [&](const Span& s) { return s.x == x; });
    span->taken = false;
    if (auto next = span + 1; next != spans.end() && !next->taken) {
      span->width += next->width;
      spans.erase(next);
    }
    if (span != spans.begin() && !(span - 1)->taken) {
      (span - 1)->width += span->width;
      spans.erase(span);
    }
  }
};

struct Page {
  SDL_Texture* texture = makeTexture(pageSize, pageSize);
  std::vector<Shelf> shelves;

  Page() {
    std::array<std::uint32_t, 16> white;
    white.fill(0xffffffff);
    SDL_Rect spot{0, 0, 4, 4};
    SDL_UpdateTexture(texture, &spot, white.data(), 16);
    shelves.push_back({0, 4, {{0, 4, true}, {4, pageSize - 4, false}}});
  }

  ~Page() { freeTexture(texture); }

  // Only the white spot is left.
  bool empty() const { return shelves.size() == 1 && shelves[0].spans.size() == 2 && !shelves[0].spans[1].taken; }

  std::optional<SDL_Point> take(int width, int height) {
    if (auto place = takeFrom(height, height + height / 4 + 4, width)) return place;
    int y = shelves.back().y + shelves.back().height;
    if (y + height > pageSize) return takeFrom(height, pageSize, width);  // Better than another page.
    shelves.push_back({y, height, {{0, pageSize, false}}});
    return SDL_Point{*shelves.back().take(width), y};
  }

  // On a shelf that is neither lower nor much higher.
  std::optional<SDL_Point> takeFrom(int least, int most, int width) {
    for (Shelf& shelf : shelves)
      if (shelf.height >= least && (shelf.height <= most || shelf.empty()))
        if (auto x = shelf.take(width)) return SDL_Point{*x, shelf.y};
    return std::nullopt;
  }

  void release(SDL_Point place) {
    auto shelf = std::find_if(shelves.begin(), shelves.end(), [&](const Shelf& s) { return s.y == place.y; });
    shelf->release(place.x);
    while (shelves.back().empty()) shelves.pop_back();
  }
};

// Never destroyed: pictures in static places may go after it.
std::vector<std::unique_ptr<Page>>& pages() {
  static auto& pages = *new std::vector<std::unique_ptr<Page>>;
  return pages;
}

// What went while a frame was being drawn, which may still show it.
struct Released {
  SDL_Texture* texture;
  std::optional<SDL_Point> place;  // On a page; none for a texture of its own.
};
std::vector<Released>& released() {
  static auto& released = *new std::vector<Released>;
  return released;
}

// The picture with its outermost pixels doubled, so that nothing of its neighbours shows at its edges.
Pixels edgesRepeated(SDL_Surface* pixels) {
  int width = pixels->w, height = pixels->h;
  Pixels wide = blankPixels(width + 2, height + 2);
  for (int y = 0; y < height + 2; y++) {
    auto* to = reinterpret_cast<std::uint32_t*>(static_cast<char*>(wide->pixels) + y * wide->pitch);
    auto* from = reinterpret_cast<const std::uint32_t*>(static_cast<char*>(pixels->pixels) +
                                                        std::clamp(y - 1, 0, height - 1) * pixels->pitch);
    std::copy(from, from + width, to + 1);
    to[0] = from[0];
    to[width + 1] = from[width - 1];
  }
  return wide;
}

}  // namespace

TextureArea::TextureArea(SDL_Surface* pixels) : pixelHeight(pixels->h), lowerLeft{0, 1}, upperRight{1, 0} {
  if (pixels->w > largest || pixels->h > largest) {
    held = makeTexture(pixels->w, pixels->h);
    SDL_UpdateTexture(held, nullptr, pixels->pixels, pixels->pitch);
    return;
  }
  Pixels wide = edgesRepeated(pixels);
  std::optional<SDL_Point> place;
  for (std::size_t i = 0; !place; i++) {
    if (i == pages().size()) pages().push_back(std::make_unique<Page>());
    place = pages()[i]->take(wide->w, wide->h);
    held = pages()[i]->texture;
  }
  SDL_Rect area{place->x, place->y, wide->w, wide->h};
  SDL_UpdateTexture(held, &area, wide->pixels, wide->pitch);
  shared = true;
  auto at = [](int x, int y) { return Vec2{static_cast<float>(x), static_cast<float>(y)} * (1.f / pageSize); };
  lowerLeft = at(area.x + 1, area.y + 1 + pixels->h);
  upperRight = at(area.x + 1 + pixels->w, area.y + 1);
}

TextureArea::~TextureArea() {
  if (!*this) return;
  SDL_Point place{static_cast<int>(std::lround(lowerLeft.x * pageSize)) - 1,
                  static_cast<int>(std::lround(upperRight.y * pageSize)) - 1};
  released().push_back({held, shared ? std::optional(place) : std::nullopt});
}

void TextureArea::freeReleased() {
  for (const Released& one : released()) {
    if (!one.place) freeTexture(one.texture);
    for (auto& page : pages())
      if (page->texture == one.texture) page->release(*one.place);
  }
  released().clear();
  // What a large window needed once isn't held for the rest of the evening.
  std::erase_if(pages(), [](auto& page) { return page != pages().front() && page->empty(); });
}

void TextureArea::forgetAll() {
  ++renewals;
  released().clear();
  pages().clear();
  taken = 0;
}

SDL_Texture* TextureArea::anyShared() {
  if (pages().empty()) pages().push_back(std::make_unique<Page>());
  return pages().front()->texture;
}

std::size_t pictureMemory() { return taken; }

void TextureArea::swap(TextureArea& other) noexcept {
  std::swap(held, other.held);
  std::swap(made, other.made);
  std::swap(shared, other.shared);
  std::swap(pixelHeight, other.pixelHeight);
  std::swap(lowerLeft, other.lowerLeft);
  std::swap(upperRight, other.upperRight);
}
