// Shows the game in its window until that is closed: what the player does goes in, frames come out.
#pragma once

void runLoop();

// Frames a second that it aims at. 0: as many as the screen shows.
inline int targetFrameRate = 0;

// Ends it, as if the player had closed the window.
void endLoop();
// The program starts anew once it has ended.
inline bool beginAgain = false;
