// Offers for new players. So far it only knows which of them were bought.
#pragma once

#include "engine/Standard.h"

namespace QOnboardPayment_Manager {

// Closes the offer of this pack, by its tag. False when it is no offer that the player has seen, or was bought before.
bool BuyPackPromo(const std::string& id);

}  // namespace QOnboardPayment_Manager
