// The one surface that the game is drawn on: its window or, without a display, a frame in memory. Both are drawn by
// the same code, the phone's own. It opens when something is drawn for the first time; sizes are known before.
#pragma once

#include "engine/Geometry.h"

struct SDL_Renderer;
struct SDL_Texture;

namespace Screen {

// Draw in memory even where there is a display. To be said before anything is drawn; the tests do.
void hide();
// Whether there is a window for the player to see. Opens it.
bool isVisible();

// In pixels.
Vec2 size();
void resize(int width, int height);
// The part that no notch, rounded corner or system bar covers, in pixels. The whole screen unless the phone says
// otherwise.
Box safeArea();
void setSafeArea(Box area);

// Shows the frame that was drawn.
void present();
// The frame as it stands, to be read after drawing and before it is presented.
void savePicture(const std::string& path);
std::string png();
Color pixel(int x, int y);  // y up, like everything.

// Begins anew on the same window, with none of the textures there were: Renderer::renew() brings them back.
void renew();

// For the other files of this folder. The frame is the texture to draw on; it is none when that is the window itself.
SDL_Renderer* renderer();
SDL_Texture* frame();

}  // namespace Screen
