// Hands a text and a picture to another application. The local phone asks with a plain sheet of its own, and then
// forgets them.
#pragma once

#include "platform/Behaviour.h"

namespace ShareSheet {

inline Behaviour behaviour = Behaviour::Works;

// `picture` is a file, or empty. Gives whether something was shared.
Answer<bool> share(const std::string& subject, const std::string& text, const std::string& picture);

}  // namespace ShareSheet
