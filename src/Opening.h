// The opening of the game, for machines without a display: from the start to the title, in pictures.
#pragma once

#include "engine/Standard.h"

// Plays it in memory, as fast as it goes, and says where the pictures are.
void playUnseen();
// Any other scene: a picture of it.
void showUnseen(const std::string& scene);
