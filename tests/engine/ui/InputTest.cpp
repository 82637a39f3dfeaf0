#include <SDL.h>

#include "Screens.h"

TEST_F(Screens, EventsOfTheWindowBecomeTouches) {
  SDL_Window* window = SDL_RenderGetWindow(Screen::renderer());
  int width = 0, height = 0;
  SDL_GetWindowSize(window, &width, &height);
  auto mouse = [&](Uint32 type, int x, int y, Uint32 which = 0) {
    SDL_Event event{};
    event.type = type;
    if (type == SDL_MOUSEMOTION)
      event.motion = {type, 0, SDL_GetWindowID(window), which, 0, x, y, 0, 0};
    else
      event.button = {type, 0, SDL_GetWindowID(window), which, SDL_BUTTON_LEFT, 0, 1, 0, x, y};
    EXPECT_TRUE(theInput().handle(event));
  };
  auto finger = [&](Uint32 type, SDL_FingerID id, float x, float y) {
    SDL_Event event{};
    event.tfinger = {type, 0, 0, id, x, y, 0, 0, 1, 0};
    EXPECT_TRUE(theInput().handle(event));
  };

  mouse(SDL_MOUSEBUTTONDOWN, width / 4, height / 4);
  mouse(SDL_MOUSEBUTTONDOWN, 5, 5, SDL_TOUCH_MOUSEID);  // SDL's own echo of a finger.
  frames(1);
  ASSERT_EQ(theInput().touches().size(), 1u);
  EXPECT_EQ(theInput().pointer(), Vec2(180, 960)) << "y grows upwards";
  mouse(SDL_MOUSEBUTTONUP, 0, 0);
  frames(2);

  finger(SDL_FINGERDOWN, 900, 0.5f, 0.25f), finger(SDL_FINGERDOWN, 700, 0.25f, 0.5f);
  frames(1);
  finger(SDL_FINGERUP, 900, 0.5f, 0.25f), finger(SDL_FINGERMOTION, 700, 0.5f, 0.5f);
  frames(1);
  ASSERT_EQ(theInput().touches().size(), 2u);
  EXPECT_EQ(theInput().touches()[0].phase, TouchPhase::Ended);
  EXPECT_EQ(theInput().touches()[0].point, Vec2(360, 960));
  EXPECT_EQ(theInput().touches()[1].movement, Vec2(180, 0));

  SDL_Event key{};
  key.type = SDL_KEYDOWN, key.key.keysym.sym = SDLK_ESCAPE;
  theInput().handle(key);
  frames(1);
  EXPECT_TRUE(theInput().pressed(Key::Back));
  frames(1);
  EXPECT_FALSE(theInput().pressed(Key::Back));
}
