// The adverts service of the phone: its start, the player's consent to adverts that know them, and adverts that bring
// the player something. The local one asks with a plain sheet of the phone, and remembers the answer.
#pragma once

#include "engine/type/Value.h"
#include "platform/Behaviour.h"

ENUM(AdvertEnd, Watched, Left, Failed)

namespace Adverts {

inline Behaviour behaviour = Behaviour::Works;

// Gives whether the service is ready.
Answer<bool> start();

bool hasConsent();
// The player has answered the form, whatever he said.
bool consentObtained();
// Shows the service's own form, unless he has answered it. Gives whether there is consent now. Some countries want
// another form for who is under the age of consent.
Answer<bool> askConsent(bool underAge = false);
// Shows it in any case. Who leaves it keeps his answer.
Answer<bool> changeConsent();
// Somebody else plays now, and answers for himself.
void forgetConsent();

// --- Adverts with a reward, by the place in the game where they are shown ---

// Looks for one, unless one is ready. Gives nothing then, else why there is none. A service with many adverts chooses
// by the keyword.
Answer<std::string> load(const std::string& unit, const std::string& keyword = "");
bool isReady(const std::string& unit);
// Shows the one that is ready. `opened` runs when the player sees it. It ends when the player is back in the game.
Answer<AdvertEnd> show(const std::string& unit, Action opened);

// Who plays the one local clip; the game gives it a window. It tells once whether the clip was watched to its end;
// false when it can't be shown now. Tests answer themselves.
using Player = std::function<bool(std::function<void(bool watched)> ended)>;
void setPlayer(Player player);

}  // namespace Adverts
