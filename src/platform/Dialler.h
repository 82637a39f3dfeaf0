// Codes that the player dials to reach his operator, who then asks whether to pay: "tel:*144*82%23". The operator's
// sheet belongs to the phone; the game hears nothing of what is said there, and asks the studio.
#pragma once

#include "engine/task/Task.h"

namespace Dialler {

// Opens the operator's sheet. Over when the player has left it; false when this is nothing that can be dialled.
// `number`: the player's own, since this phone has no card that knows it. Others are asked on their phones.
Task<bool> dial(std::string address, std::string number);

}  // namespace Dialler
