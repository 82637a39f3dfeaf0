// Where a feature joins the game, from its own source; nobody edits a common list.
//
//   AT_START = Features::reset([] { UI_WinBread::eaten = 0; });
//   AT_START = Features::service([] { theWorld().lasting().addChild("~Bakery").add<Bakery>(); });
#pragma once

#include "engine/AtStart.h"

namespace Features {

// Puts what a feature keeps in static variables into its first state: at each start, and when a player logs out.
bool reset(void (*reset)());
// Makes what outlives scenes, at each start, after the services that boot() names.
bool service(void (*create)());

void resetAll();
void startServices();

}  // namespace Features
