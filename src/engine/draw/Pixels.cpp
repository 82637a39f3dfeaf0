#include "engine/draw/Pixels.h"

#include <SDL_image.h>

#include "engine/Log.h"

namespace {

void multiplyByAlpha(SDL_Surface& pixels) {
  for (int y = 0; y < pixels.h; y++) {
    auto* p = static_cast<std::uint8_t*>(pixels.pixels) + y * pixels.pitch;
    for (int x = 0; x < pixels.w; x++, p += 4)
      for (int part = 0; part < 3; part++) p[part] = static_cast<std::uint8_t>((p[part] * p[3] + 127) / 255);
  }
}

std::size_t append(SDL_RWops* out, const void* bytes, std::size_t size, std::size_t count) {
  static_cast<std::string*>(out->hidden.unknown.data1)->append(static_cast<const char*>(bytes), size * count);
  return count;
}

}  // namespace

void FreeSurface::operator()(SDL_Surface* pixels) const { SDL_FreeSurface(pixels); }

Pixels blankPixels(int width, int height) {
  Pixels pixels(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32));
  if (!pixels) throw std::runtime_error(SDL_GetError());
  return pixels;
}

std::uint64_t dotsIn(std::string_view file) {
  auto number = [&](std::initializer_list<std::size_t> places) {
    std::uint64_t sum = 0;
    for (std::size_t place : places)
      sum = sum * 256 + (place < file.size() ? static_cast<unsigned char>(file[place]) : 0);
    return sum;
  };
  if (file.starts_with("\x89PNG") && file.substr(0, 16).ends_with("IHDR"))
    return number({16, 17, 18, 19}) * number({20, 21, 22, 23});
  if (file.starts_with("RIFF") && file.substr(0, 15).ends_with("WEBPVP8")) {
    std::uint64_t packed = number({24, 23, 22, 21});
    if (number({15}) == 'X') return (number({26, 25, 24}) + 1) * (number({29, 28, 27}) + 1);
    if (number({15}) == 'L') return (packed % 0x4000 + 1) * (packed / 0x4000 % 0x4000 + 1);
    return number({27, 26}) % 0x4000 * (number({29, 28}) % 0x4000);
  }
  if (!file.starts_with("\xFF\xD8")) return 0;
  for (std::size_t at = 2; at < file.size();) {  // from one mark of a JPEG file to the next
    auto mark = number({at + 1});
    if (number({at}) != 0xFF || mark == 0xFF)
      ++at;
    else if (mark / 16 == 0xC && mark != 0xC4 && mark != 0xC8 && mark != 0xCC)
      return number({at + 5, at + 6}) * number({at + 7, at + 8});
    else
      at += 2 + (mark < 0xC0 || (mark >= 0xD0 && mark < 0xD8) ? 0 : number({at + 2, at + 3}));
  }
  return 0;
}

Pixels decodePixels(std::string_view bytes) {
  Pixels file(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
  if (!file) return nullptr;
  bool fits = file->format->format == SDL_PIXELFORMAT_RGBA32;  // Most do, and need no copy.
  Pixels pixels = fits ? std::move(file) : Pixels(SDL_ConvertSurfaceFormat(file.get(), SDL_PIXELFORMAT_RGBA32, 0));
  if (pixels) multiplyByAlpha(*pixels);
  return pixels;
}

Pixels halved(const SDL_Surface& pixels) {
  Pixels half = blankPixels(std::max(1, pixels.w / 2), std::max(1, pixels.h / 2));
  auto row = [](const SDL_Surface& of, int y) {
    return static_cast<std::uint8_t*>(of.pixels) + std::min(y, of.h - 1) * of.pitch;
  };
  for (int y = 0; y < half->h; y++) {
    const std::uint8_t *upper = row(pixels, 2 * y), *lower = row(pixels, 2 * y + 1);
    std::uint8_t* to = row(*half, y);
    for (int i = 0; i < half->w * 4; i++) {
      int left = i / 4 * 8 + i % 4, right = pixels.w > 1 ? left + 4 : left;
      to[i] = static_cast<std::uint8_t>((upper[left] + upper[right] + lower[left] + lower[right] + 2) / 4);
    }
  }
  return half;
}

std::string pngOf(SDL_Surface* pixels) {
  std::string png;
  SDL_RWops* out = SDL_AllocRW();
  out->write = append;
  out->hidden.unknown.data1 = &png;
  if (IMG_SavePNG_RW(pixels, out, 0) != 0) logError(std::string("no PNG written: ") + SDL_GetError());
  SDL_FreeRW(out);
  return png;
}
