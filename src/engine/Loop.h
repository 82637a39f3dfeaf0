// Shows the game in its window until that is closed: what the player does goes in, frames come out.
#pragma once

void runLoop();

// Ends it, as if the player had closed the window.
void endLoop();
