#include "platform/Device.h"

#include <SDL_cpuinfo.h>
#include <SDL_locale.h>
#include <SDL_stdinc.h>
#include <sys/utsname.h>

#include <fstream>

#include "engine/file/Cipher.h"
#include "engine/file/Preferences.h"
#include "engine/file/Settings.h"

namespace {

// In the order of Language.
constexpr std::string_view codes[] = {"en", "af", "ar", "eu", "be", "bg", "ca", "zh", "zh", "zh", "cs",
                                      "da", "nl", "en", "et", "fo", "fi", "fr", "de", "el", "he", "hi",
                                      "hu", "is", "id", "it", "ja", "ko", "lv", "lt", "no", "pl", "pt",
                                      "ro", "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi"};
static_assert(std::size(codes) == static_cast<int>(Language::Vietnamese) + 1);

Language languageOf(const std::string& code, const std::string& country) {
  if (code == "zh")
    return country == "TW" || country == "HK" ? Language::ChineseTraditional : Language::ChineseSimplified;
  if (code == "nb" || code == "nn") return Language::Norwegian;
  auto found = std::find(std::begin(codes) + 1, std::end(codes), code);
  return found == std::end(codes) ? Language::Unknown : static_cast<Language>(found - std::begin(codes));
}

Language preferredLanguage() {
  // The library looks at LANG alone, but these two go before it.
  for (auto name : {"LC_ALL", "LC_MESSAGES"}) {
    std::string said = std::getenv(name) ? std::getenv(name) : "";
    Language language = languageOf(said.substr(0, said.find_first_of("_.@")), said.substr(said.find('_') + 1, 2));
    if (language != Language::Unknown) return language;
  }
  std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locale(SDL_GetPreferredLocales(), SDL_free);
  if (!locale || !locale->language) return Language::Unknown;
  return languageOf(locale->language, locale->country ? locale->country : "");
}

std::string lineOf(const char* path) {
  std::ifstream file(path);
  std::string line;
  std::getline(file, line);
  return line;
}

}  // namespace

std::string codeOf(Language language) { return std::string(codes[static_cast<int>(language)]); }

Device Device::ofThisMachine() {
  utsname machine;
  uname(&machine);
  Device found;
  found.platform = valueOf<Platform>(Settings::text("device.actsAs")).value_or(Platform::Desktop);
  found.language = preferredLanguage();
  found.name = machine.nodename;
  found.model = lineOf("/sys/devices/virtual/dmi/id/product_name");
  if (found.model.empty()) found.model = std::string(machine.sysname) + " PC";
  found.system = std::string(machine.sysname) + " " + machine.release;
  found.version = Settings::text("application.version");
  found.processor = machine.machine;
  found.processors = SDL_GetCPUCount();
  found.memory = SDL_GetSystemRAM();
  return found;
}

Device& device() {
  static Device device;
  return device;
}

std::string deviceId() {
  if (!Preferences::has("device")) Preferences::write("device", Cipher::chance(16));
  return Preferences::read("device", std::string());
}
