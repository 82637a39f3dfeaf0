#include <SDL.h>

#include "engine/draw/Screen.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"

namespace {

// Fingers carry any number; here they count from 1, and the mouse is 0.
int fingerOf(SDL_FingerID id, bool leaves) {
  static std::vector<std::optional<SDL_FingerID>> known;
  auto found = std::find(known.begin(), known.end(), id);
  if (found == known.end()) found = std::find(known.begin(), known.end(), std::nullopt);
  if (found == known.end()) found = known.insert(known.end(), id);
  *found = leaves ? std::nullopt : std::optional(id);
  return static_cast<int>(found - known.begin()) + 1;
}

// A window may count in larger units than pixels.
Vec2 pixelOf(Uint32 window, int x, int y) {
  int width = 0, height = 0;
  if (auto* shown = SDL_GetWindowFromID(window)) SDL_GetWindowSize(shown, &width, &height);
  Vec2 screen = Screen::size();
  if (width <= 0 || height <= 0) return {};
  return {static_cast<float>(x) * screen.x / static_cast<float>(width),
          screen.y - static_cast<float>(y) * screen.y / static_cast<float>(height)};
}

std::optional<Key> keyOf(const SDL_Keysym& key) {
  switch (key.sym) {
    case SDLK_ESCAPE:
    case SDLK_AC_BACK: return Key::Back;
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return Key::Enter;
    case SDLK_BACKSPACE: return Key::Erase;
    case SDLK_DELETE: return Key::Delete;
    case SDLK_LEFT: return Key::Left;
    case SDLK_RIGHT: return Key::Right;
    case SDLK_HOME: return Key::Home;
    case SDLK_END: return Key::End;
    default: return std::nullopt;
  }
}

}  // namespace

void Input::keyboard(bool open) {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  open ? SDL_StartTextInput() : SDL_StopTextInput();
}

bool Input::handle(const SDL_Event& event) {
  Vec2 screen = Screen::size();
  auto& finger = event.tfinger;
  Vec2 point{finger.x * screen.x, (1 - finger.y) * screen.y};
  switch (event.type) {
    case SDL_FINGERDOWN: return press(point, fingerOf(finger.fingerId, false)), true;
    case SDL_FINGERMOTION: return move(point, fingerOf(finger.fingerId, false)), true;
    case SDL_FINGERUP: return release(fingerOf(finger.fingerId, true)), true;
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
        press(pixelOf(event.button.windowID, event.button.x, event.button.y));
      return true;
    case SDL_MOUSEMOTION:
      if (event.motion.which != SDL_TOUCH_MOUSEID) move(pixelOf(event.motion.windowID, event.motion.x, event.motion.y));
      return true;
    case SDL_MOUSEBUTTONUP:
      if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT) release();
      return true;
    case SDL_MOUSEWHEEL: return turnWheel(event.wheel.preciseY), true;
    case SDL_KEYDOWN:
      if (event.key.keysym.sym == SDLK_v && event.key.keysym.mod & KMOD_CTRL) return type(Clipboard::read()), true;
      // Who rests on the back key closes one window, not all.
      if (auto key = keyOf(event.key.keysym); key && !(*key == Key::Back && event.key.repeat)) press(*key);
      return true;
    case SDL_TEXTINPUT: return type(event.text.text), true;
    default: return false;
  }
}
