// The games service that some phones have: players sign in to it, and games keep saves there. The local phone has none,
// and says so.
#pragma once

#include "platform/Behaviour.h"

namespace GameServices {

inline bool isSupported = false, isSignedIn = false;
inline Behaviour behaviour = Behaviour::Refuses;

// Whether the player may be disturbed for it.
ENUM(Prompt, Never, Once, Always)

inline Answer<bool> signIn(Prompt) {
  if (behaviour == Behaviour::Works) isSignedIn = true;
  return answerLater(behaviour, isSignedIn);
}

}  // namespace GameServices
