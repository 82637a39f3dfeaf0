// The opening of the game, for machines without a display: from the start to the title, in pictures.
#pragma once

// Plays it in memory, as fast as it goes, and says where the pictures are.
void playUnseen();
