// Errors that the game survived, for whoever tells the studio.
#pragma once

#include <functional>
#include <string>

struct Caught {
  std::string during, why, where;  // `where` is the source's line, or empty.
};

// Hears of each one, on the thread where it happened. The log has told it already.
void setCaughtListener(std::function<void(const Caught&)> listener);
