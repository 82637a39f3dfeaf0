// The studio's servers alone, as the game otherwise runs them itself. `studio PORT` takes another port than the
// settings, `studio PORT FOLDER` another place for what it knows. Games that start now use them. They end with Ctrl-C.
//
// On the open internet they need a proxy in front, which first takes in whole requests: thousands that come letter by
// letter, or headers without end, would hold up everybody. The setting "studio.proxy" is the address from which it
// asks: who guesses passwords is told from others by what it writes into X-Forwarded-For.
#include <csignal>
#include <cstdio>

#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "studio/Studio.h"

int main(int count, char** words) {
  sigset_t ends;
  sigemptyset(&ends);
  sigaddset(&ends, SIGINT);
  sigaddset(&ends, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // Before the servers' threads begin: they take it over.

  int port = count > 1 ? std::atoi(words[1]) : Settings::whole("studio.port");
  std::string folder = count > 2 ? words[2] : Folders::studio();
  if (Studio::runsAt(port, folder)) return std::puts("It runs already."), 0;
  Studio studio(port, folder);
  std::printf("The studio answers at %s, its letter box is %s/letters\n", studio.address().c_str(),
              studio.address().c_str());
  std::fflush(stdout);
  int ended;
  sigwait(&ends, &ended);
}
