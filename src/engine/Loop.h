// Shows the game in its window until that is closed: what the player does goes in, frames come out.
#pragma once

#include <functional>

void runLoop();

// What the device goes on doing while the game is in the background.
inline std::function<void()> whileAway;

// Frames a second that it aims at. 0: as many as the screen shows.
inline int targetFrameRate = 0;

// Brings the window to the front. For any thread.
void showWindow();

// Ends it, as if the player had closed the window.
void endLoop();
// The program starts anew once it has ended.
inline bool beginAgain = false;
