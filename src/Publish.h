// What the studio publishes, made from the files that people write and checked with the records that the game reads.
#pragma once

// Reads assets/studio/published and writes the one file that the studio hands out and the game ships with, and the shop
// beside it. Tells what is wrong, and then writes nothing. The build calls it: `selvane --publish`.
bool publish();
