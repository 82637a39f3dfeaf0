// The device's photo gallery. The local one is a folder of albums.
#pragma once

#include "platform/Behaviour.h"

namespace Gallery {

inline Behaviour behaviour = Behaviour::Works;

// Adds a picture file to an album. Gives the path where it stands now, or an empty text when it was not added.
Answer<std::string> add(const std::string& album, const std::string& name, const std::string& picture);

}  // namespace Gallery
