// The device, and the ways out of the game.
#pragma once

#include "engine/task/Task.h"

namespace DiveZiz {

// Opens a page outside the game, once the player agrees.
void OpenLink(const std::string& url);
// Begins a conversation in the messaging application. On Android only, like the next one.
void openWhatsApp(const std::string& numero, const std::string& message);
// Starts another application, or shows the page that offers it.
void OpenMobileApp(const std::string& packageName);

bool IsEmail(std::string_view str);

// Looks for the internet up to `frequence` + 1 times.
Task<bool> MultiPingAddress(std::string url, int frequence, int timeout);

// The first two numbers of the version, written together: 14 for "1.4.2".
float GetAppVersionInFloat();
// The device's language as servers know it: "fr".
std::string GetDeviceLang();

// Adds a line to the game's own diary, a file for each version.
void WriteLogFile(const std::string& message);

}  // namespace DiveZiz
