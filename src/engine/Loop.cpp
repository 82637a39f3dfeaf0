#include "engine/Loop.h"

#include <SDL.h>

#include <chrono>

#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"

namespace {

// A frame never counts for more than this, so that nothing leaps after a long wait.
constexpr double longestFrame = 0.1;

// Rests until the next frame is due.
void rest(std::chrono::steady_clock::time_point frame) {
  if (targetFrameRate <= 0) return;
  // Not to the last moment: the screen waits for its own beat.
  auto due = frame + std::chrono::milliseconds(1000 / targetFrameRate - 3);
  if (auto left = std::chrono::duration_cast<std::chrono::milliseconds>(due - std::chrono::steady_clock::now()).count();
      left > 0)
    SDL_Delay(static_cast<Uint32>(left));
}

// False when the game is to end.
bool takeEvent(const SDL_Event& event) {
  if (event.type == SDL_QUIT) return false;
  if (event.type == SDL_USEREVENT) {
    SDL_Window* window = SDL_RenderGetWindow(Screen::renderer());
    SDL_RestoreWindow(window);
    SDL_RaiseWindow(window);
  }
  if (event.type == SDL_APP_WILLENTERBACKGROUND || event.type == SDL_APP_DIDENTERFOREGROUND)
    event.type == SDL_APP_WILLENTERBACKGROUND ? theWorld().pause() : theWorld().resume();
  if (event.type == SDL_RENDER_DEVICE_RESET) theRenderer().renew();
  if (event.type == SDL_WINDOWEVENT) switch (event.window.event) {
      case SDL_WINDOWEVENT_MINIMIZED:
      case SDL_WINDOWEVENT_FOCUS_LOST: theWorld().pause(); break;
      case SDL_WINDOWEVENT_RESTORED:
      case SDL_WINDOWEVENT_FOCUS_GAINED: theWorld().resume(); break;
      // No frame repairs what another window has covered while the game rests.
      case SDL_WINDOWEVENT_EXPOSED:
        if (theWorld().paused()) theWorld().draw(), Screen::present();
        break;
    }
  theInput().handle(event);
  // Nobody tells of fingers that are lifted meanwhile.
  if (theWorld().paused())
    for (const Touch& touch : theInput().touches()) theInput().cancel(touch.finger);
  return true;
}

}  // namespace

void runLoop() {
  theWorld().draw = [] { theRenderer().draw(); };
  Screen::renderer();
  SDL_StopTextInput();
  auto last = std::chrono::steady_clock::now();
  for (bool goesOn = true; goesOn;) {
    for (SDL_Event event; SDL_PollEvent(&event);) goesOn &= takeEvent(event);
    auto now = std::chrono::steady_clock::now();
    std::chrono::duration<double> passed = now - std::exchange(last, now);
    if (theWorld().paused()) {
      if (whileAway) whileAway();
      SDL_Delay(50);
      continue;
    }
    theWorld().frame(std::min(passed.count(), longestFrame));
    Screen::present();  // Not sooner: what waits for the end of the frame may still read the picture.
    rest(now);
  }
  theWorld().pause();  // Phones put away what they end.
}

void showWindow() {
  SDL_Event event{.type = SDL_USEREVENT};
  SDL_PushEvent(&event);
}

void endLoop() {
  SDL_Event event{.type = SDL_QUIT};
  SDL_PushEvent(&event);
}
