// What the player allows the game to do on the device: to show notifications, to write to the storage.
// The local phone asks with a plain sheet of its own, and remembers what was allowed. The sheet's text stands under the
// permission's name.
#pragma once

#include "platform/Behaviour.h"

namespace Permissions {

inline Behaviour behaviour = Behaviour::Works;

// By the system's own name: "android.permission.POST_NOTIFICATIONS".
bool granted(const std::string& name);

// Asks the player, unless it is granted already. Gives the answer. Who has refused twice isn't asked any more.
Answer<bool> ask(const std::string& name);
bool asksNoMore(const std::string& name);
// The phone's own page about it, where the player can still change his mind.
Answer<bool> openSettings(const std::string& name);

}  // namespace Permissions
