// Whether the studio may keep data about the player.
#pragma once

#include "engine/type/Value.h"

bool sharesData();
// Asks for it. One of the two actions follows, also when the question is closed without an answer; they need no window.
// False when it can't be asked now.
bool askForConsent(Action accepted, Action refused = nullptr);
