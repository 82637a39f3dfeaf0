#include "engine/draw/Screen.h"

#include <SDL.h>
#include <SDL_image.h>

#include "engine/Log.h"
#include "engine/draw/Pixels.h"

namespace {

struct State {
  SDL_Window* window = nullptr;
  SDL_Renderer* renderer = nullptr;
  SDL_Texture* frame = nullptr;
  int width = 720, height = 1280;
  bool hidden = false;
  std::optional<Box> safeArea;
};

State state;

[[noreturn]] void fail(const char* what) { throw std::runtime_error(std::string(what) + ": " + SDL_GetError()); }

// A desk may be lower than a phone held upright: the window then keeps its shape and gets smaller.
void fitDesktop(int& width, int& height) {
  SDL_Rect room;
  if (state.hidden || SDL_GetDisplayUsableBounds(0, &room) != 0) return;
  float scale = std::min({1.f, room.w * 0.95f / width, room.h * 0.92f / height});
  width = static_cast<int>(width * scale);
  height = static_cast<int>(height * scale);
}

void makeFrame() {
  if (state.frame) SDL_DestroyTexture(state.frame);
  state.frame =
      SDL_CreateTexture(state.renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, state.width, state.height);
  if (!state.frame) fail("no frame to draw on");
}

void makeRenderer() {
  // Newer versions of the library take the driver that is named, or none.
  for (auto driver : {"opengles2", ""}) {
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, driver);
    state.renderer = SDL_CreateRenderer(state.window, -1, state.hidden ? 0 : SDL_RENDERER_PRESENTVSYNC);
    if (state.renderer) break;
  }
  if (!state.renderer) fail("no renderer");
  if (state.hidden) makeFrame();
}

// Without a display the library falls back on a driver that draws in memory.
void startVideo() {
  if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) state.hidden = true;
  if (state.hidden) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) fail("no screen");
  state.hidden = SDL_GetCurrentVideoDriver() == std::string_view("offscreen");
}

void openScreen() {
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  startVideo();
  int width = state.width, height = state.height;
  fitDesktop(width, height);
  state.window = SDL_CreateWindow("Selvane", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                  SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!state.window) fail("no window");
  makeRenderer();
}

// The frame's pixels, top line first.
Pixels read(SDL_Rect area) {
  SDL_Renderer* renderer = Screen::renderer();
  SDL_SetRenderTarget(renderer, state.frame);
  Pixels pixels(SDL_CreateRGBSurfaceWithFormat(0, area.w, area.h, 24, SDL_PIXELFORMAT_RGB24));
  if (!pixels || SDL_RenderReadPixels(renderer, &area, pixels->format->format, pixels->pixels, pixels->pitch) != 0)
    fail("the frame cannot be read");
  return pixels;
}

SDL_Rect all() {
  Vec2 size = Screen::size();
  return {0, 0, static_cast<int>(size.x), static_cast<int>(size.y)};
}

}  // namespace

namespace Screen {

void hide() { state.hidden = true; }
bool isVisible() { return renderer() && !state.hidden; }

Vec2 size() {
  int width = state.width, height = state.height;
  if (state.window && !state.hidden) SDL_GetRendererOutputSize(state.renderer, &width, &height);
  return {static_cast<float>(width), static_cast<float>(height)};
}

void resize(int width, int height) {
  state.width = width;
  state.height = height;
  state.safeArea.reset();  // That was another phone.
  if (state.frame) makeFrame();
  if (state.window && !state.hidden) SDL_SetWindowSize(state.window, width, height);
}

Box safeArea() { return state.safeArea.value_or(Box{{}, size()}); }
void setSafeArea(Box area) { state.safeArea = area; }

void present() {
  if (!state.renderer) return;
  SDL_SetRenderTarget(state.renderer, nullptr);
  SDL_RenderPresent(state.renderer);
}

void savePicture(const std::string& path) {
  if (IMG_SavePNG(read(all()).get(), path.c_str()) != 0)
    logError("no picture written to " + path + ": " + SDL_GetError());
}

std::string png() { return pngOf(read(all()).get()); }

Color pixel(int x, int y) {
  auto one = read({x, static_cast<int>(size().y) - 1 - y, 1, 1});
  auto* part = static_cast<const std::uint8_t*>(one->pixels);
  return {part[0] / 255.f, part[1] / 255.f, part[2] / 255.f, 1};
}

SDL_Renderer* renderer() {
  if (!state.renderer) openScreen();
  return state.renderer;
}

SDL_Texture* frame() { return state.frame; }

void renew() {
  if (!state.renderer) return;
  state.frame = nullptr;
  SDL_SetRenderTarget(state.renderer, nullptr);  // Else it leaves a little memory behind.
  SDL_DestroyRenderer(state.renderer);
  makeRenderer();
}

}  // namespace Screen
