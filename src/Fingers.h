// A player's fingers, for games that are played without one: they touch what a screen shows, and time passes meanwhile.
#pragma once

#include "engine/input/Touchable.h"

namespace Fingers {

// So many seconds of the game, as fast as the machine can. Disk and servers always answer in time.
void wait(double seconds);

// Places are in pixels from the lower left corner.
void tap(Vec2 place);
void drag(Vec2 from, Vec2 to, double seconds);
// Two fingers, from one pair of places to the other.
void pinch(std::array<Vec2, 2> from, std::array<Vec2, 2> to, double seconds);

// What can be tapped now, and where. Its name says what stands on it.
std::vector<std::pair<Touchable*, Vec2>> reachable();
std::string nameOf(const Touchable& part);

// One swap of gems that makes three in a row, as a careless player would. False when there is none now.
bool swapGems();

}  // namespace Fingers
