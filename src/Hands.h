// Plays the game by written commands, for whoever has no screen and wants to play it for real: `tools/hands`.
#pragma once

// Reads commands from the standard input, line by line, until it ends, and answers each with what there is to say and a
// point on a line of its own. `help` lists them.
void playByHand();
