// The adverts service of the phone: so far its start, and the player's consent to adverts that know them.
// The local one shows no form: it answers as `behaviour` says, and remembers the consent.
#pragma once

#include "platform/Behaviour.h"

namespace Adverts {

inline Behaviour behaviour = Behaviour::Works;

// Gives whether the service is ready.
Answer<bool> start();

bool hasConsent();
// Shows the service's own form, unless there is consent already. Gives whether there is consent now.
Answer<bool> askConsent();
// As if the player had never been asked.
void resetConsent();

}  // namespace Adverts
