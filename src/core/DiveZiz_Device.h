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
// One that letters reach: without a dot behind the "@" none ever arrives.
bool GetsLetters(std::string_view email);

// Looks for the internet up to `frequence` + 1 times.
Task<bool> MultiPingAddress(std::string url, int frequence, int timeout);
// Whether a server answers, whatever it says. Protected or down: the internet is there, but this server keeps silent.
enum class PingState { Failure = 0, Success = 1, ProtectedOrDown = -1 };
Task<PingState> Ping(std::string nameOrAddress, int timeout_ms, int trials);
// The same alone, without a look for the internet: up to `freq` + 1 questions, each within so many milliseconds.
Task<bool> Is_ZorarivorozAvailable(std::string adress, int freq, int timeOut);

// A short message of the phone's own over whatever is shown; it goes by itself. On Android only.
void NativeToast(const std::string& text);

// Ends the game and starts it again, as if the player had done so.
void RebootGame();
// Throws away what the game can make or fetch anew.
bool ClearAppCache();

// So many of these pieces, by chance.
std::string GenerateRandomOTP(int iOTPLength, const std::vector<std::string>& saAllowedCharacters);

// The first two numbers of the version, written together: 14 for "1.4.2".
float GetAppVersionInFloat();
// The device's language as servers know it: "fr".
std::string GetDeviceLang();

// Adds a line to the game's own diary, a file for each version.
void WriteLogFile(const std::string& message);

}  // namespace DiveZiz
