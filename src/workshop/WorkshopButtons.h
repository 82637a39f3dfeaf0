// What several benches do alike.
#pragma once

#include "workshop/Bench.h"

namespace WorkshopButtons {

// The account's client forgets who the player is, and makes a new guest.
void newGuest();
// The profile of who is known to the servers, else the account's presentation.
void openAccount();
// "Etat des remote : REMOTE DISPO"
std::string configurationState(const std::string& before, const char* ready, const char* loading, const char* none);

}  // namespace WorkshopButtons
