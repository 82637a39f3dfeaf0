// Begins the game, before its first scene. Tests begin it anew each time.
#pragma once

// Puts everything that is not part of a scene into its first state, and makes the services that outlive scenes.
void boot();
// Then what the first scene does bit by bit, for those who begin with another one: the player's game is there.
void startWithoutLogos();
