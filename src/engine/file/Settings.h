// What is decided outside the code: addresses of servers, pass phrases, keys, developer codes. They stand in
// assets/settings.json, each under a name with dots: "servers.geolocation". A file settings.json in the run's home
// folder may change some of them on this machine alone. Their values never belong in a log.
#pragma once

#include "engine/Standard.h"

namespace Settings {

// Each throws with one line that names the file and the setting when it is missing or of another kind.
// A text may hold other settings in braces: "{studio.address}/ip".
std::string text(const std::string& name);
int whole(const std::string& name);
float number(const std::string& name);
bool flag(const std::string& name);

// Changes a text for this run, over what the files say.
void change(const std::string& name, const std::string& text);
// The same for all that a file of settings says.
void readFile(const std::string& file);

}  // namespace Settings
