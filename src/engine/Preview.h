// Draws any scene or template to a PNG file, for whoever makes one:
//
//   tools/render ui/button-go button.png
//   tools/render scenes/Scene_Titre title.png --size 1080x2400 --after 2 --tap 360,400 --after 1
//   tools/render windows/UI_WinOption options.png --language en --with 3 --with "a text"
//
// It waits and touches in the order in which it is told: --tap X,Y in pixels from the lower left corner; --touch leaves
// the finger there, --drag moves it on and lifts it.
//
// --strip 24 draws so many pictures, 30 a second, side by side and at half the size: how a thing moves.
//
// A template smaller than the screen gets a picture of its own size. Errors come as lines, and make it fail.
#pragma once

#include "engine/type/Value.h"

// `show` may show a thing in its own way, with what was said behind --with, and then gives true.
// Gives the process's result.
int preview(const std::vector<std::string>& words,
            const std::function<bool(const std::string& name, const Args& with)>& show = nullptr);

// The next pictures, 30 a second, side by side and at half the size. The screen's upper part, as wide as it is high, is
// what moves in a fight; a smaller picture is shown whole. Whoever calls has `theWorld().draw` set.
void saveStrip(const std::string& file, int count);
