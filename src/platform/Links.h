// Links between the game and the rest of the device, both ways.
#pragma once

#include "engine/Event.h"

// Opens a web page or a mail to write, outside the game. Addresses other than http, https and mailto are refused, and
// none ever passes through a shell. Gives whether something opened it.
bool openLink(const std::string& address);

// Who opens them in place of the device; tests look at what would have been opened.
void setLinkOpener(std::function<bool(const std::string&)> opener);

// Links that open the game: on this machine the first argument of the command line.
struct AppLinks {
  std::string first;                  // the one that started the game; may be empty
  Event<const std::string&> arrived;  // one that comes while it runs
};
AppLinks& appLinks();
