// Draws screens for tools/render as the game shows them: windows opened by their manager, texts in the player's language.
#pragma once

#include <string>
#include <vector>

// Gives the process's result.
int look(std::vector<std::string> words);
