// Who the studio's players are, and what proves it. All its servers ask here.
#pragma once

#include "studio/Answer.h"

namespace Players {

// The user's row, once the question's "authTokenQW" has proved that it comes from the one whom "uuidQWUser" names. Else
// a refusal that says which of the two is wrong: the game then drops just that.
nlohmann::json asking(Studio& studio, const nlohmann::json& question);
[[noreturn]] void refuse(const char* name);

// Each phone has a token of its own, and a new one leaves the others valid. With `welcomes`, its first use tells that
// the player has heard of the sign-up gift.
std::string newTokenFor(Studio& studio, const std::string& uuid, bool welcomes);

// What the game may know of a player: always whole, since a missing key would empty the player's field.
nlohmann::json described(Studio& studio, const nlohmann::json& user, const std::string& token);

// The player's profile in the game; made when there is none yet.
nlohmann::json profileOf(Studio& studio, const std::string& uuid);
// An empty name is nobody's.
bool nameIsTaken(Studio& studio, const std::string& pseudo, const std::string& exceptFor);
void rename(Studio& studio, const std::string& uuid, const std::string& pseudo);

// Passwords are kept as salted, slow hashes. Call both outside Studio::inOneGo. A caller who has many looked at waits
// for himself, and others come in between.
std::string hashed(const std::string& password, const std::string& caller);
bool fits(const std::string& password, const std::string& hash, const std::string& caller);

// --- How they sign in ---

// Their rows; null when nobody has this address, or is known by that network.
nlohmann::json withAddress(Studio& studio, const std::string& address);
nlohmann::json withNetwork(Studio& studio, const nlohmann::json& network);
// From now on the player can come by that network, too.
void link(Studio& studio, const std::string& uuid, const nlohmann::json& network);
// Refuses what isn't another company's word that this is one of its own: sealed by that company for this game.
void checkNetwork(const nlohmann::json& network);
// Only wrong passwords are slowed down, each a little more than the one before. Outside Studio::inOneGo, too.
bool knowsPassword(const nlohmann::json& user, const std::string& password, const std::string& caller);
// With a link to choose a new one; nobody gets more than three.
void writeAboutPassword(Studio& studio, const std::string& address, bool french);

}  // namespace Players
