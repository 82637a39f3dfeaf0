// Draws screens for tools/render as the game shows them: windows opened by their manager, texts in the player's
// language, a new player's game behind them. Beside the options of engine/Preview.h it takes, each after what it speaks
// of:
//   --language en   --stars 14   --ap 12480   --bolts 3   --gifts 2 (that wait)
//   --hero 1   --level 5 (of that hero's stats)   --health 120 (of that hero)
//   --met 9 (foes, and the first stories)   --story 12 (steps of the story)
//   --land 2   --won 20 (the story's first stages, there too)
//   --stage 17 (that is played)   --beaten 3 (foes there)   --points 1200 (there)
#pragma once

#include <string>
#include <vector>

// Gives the process's result.
int look(std::vector<std::string> words);
// Makes the game what such an option says: "stars", 14. False when there is none of that name.
bool changePlayer(const std::string& option, int value);
