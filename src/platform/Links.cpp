#include "platform/Links.h"

#include <SDL_misc.h>

#include "engine/Log.h"

namespace {

bool openOnDevice(const std::string& address) { return SDL_OpenURL(address.c_str()) == 0; }

std::function<bool(const std::string&)> opener = openOnDevice;

}  // namespace

bool openLink(const std::string& address) {
  std::string scheme = address.substr(0, address.find(':'));
  for (char& c : scheme) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  if (scheme == "http" || scheme == "https" || scheme == "mailto") return opener(address);
  logWarning("this link is not opened, its kind is not allowed: " + address);
  return false;
}

void setLinkOpener(std::function<bool(const std::string&)> to) { opener = to ? std::move(to) : openOnDevice; }

AppLinks& appLinks() {
  static AppLinks links;
  return links;
}
