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

Pixels decodePixels(std::string_view bytes) {
  Pixels file(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
  if (!file) return nullptr;
  Pixels pixels(SDL_ConvertSurfaceFormat(file.get(), SDL_PIXELFORMAT_RGBA32, 0));
  if (pixels) multiplyByAlpha(*pixels);
  return pixels;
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
