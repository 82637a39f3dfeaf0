// State and fixed names that the whole game shares.
#pragma once

#include "engine/Standard.h"

namespace DiveZiz {

inline bool sauvegardeAuto;  // The game saves by itself after what counts.
inline int slotSauvegardeActu;
inline bool OnlineSaveSystemEnabled;
inline bool loadingDataOK;        // The game's data and the player's save are ready.
inline bool loadedSave;           // The last start found a save...
inline bool migratedFromOldSave;  // ...of an older form.

// What the studio's servers call this game.
inline constexpr char zorariVorozServiceTag[] = "vkmjwwqvglogwwqgwqtgp";

// The game's page in the store.
std::string LienStoreJeu();
// A partner's service, which hears of purchases in the store.
std::string serverRootUrl();
// A public page that tells whether there is internet.
std::string pingInternet();

// Puts the state above, and the switches of the logs, where they are at the start.
void Reset();

}  // namespace DiveZiz
