// Small values that the game remembers on this device, each by its name: what a phone calls preferences. They are
// kept beside the saves and survive them. Main thread only.
#pragma once

#include "engine/Standard.h"

namespace Preferences {

bool has(const std::string& name);

// The value, or the fallback when there is none, or one of another kind.
int read(const std::string& name, int fallback);
float read(const std::string& name, float fallback);
std::string read(const std::string& name, const std::string& fallback);

// The file follows by itself, written beside the frames.
void write(const std::string& name, int value);
void write(const std::string& name, float value);
void write(const std::string& name, const std::string& value);
// For what changes all the time: the file gets it with the next write of anything. Each write wakes the phone's memory
// and wears it.
void note(const std::string& name, const std::string& value);

void remove(const std::string& name);

}  // namespace Preferences
