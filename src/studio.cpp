// The studio's servers alone, as the game otherwise runs them itself. `studio PORT` takes another port than the
// settings, `studio PORT FOLDER` another place for what it knows. Games that start now use them. They end with Ctrl-C.
//
// They answer this machine alone. On the open internet a proxy stands in front, and does what they can't:
// - It encrypts. Passwords and tokens come here as they are.
// - It names the caller, as the last one in X-Forwarded-For. The setting "studio.proxy" is the address from which the
//   proxy itself asks; without it all players are one caller, and share what one may do in an hour.
// - It stands where the setting "studio.address" says: the shop's pictures and the letters name that address.
// - It hands on whole questions: who pauses for five seconds has to leave here, and phones on bad lines do.
// - It limits how often a caller asks in a second.
// - It lets nobody reach /studio, /operator and /letters, but for /letters/password. They stand in for phone companies
//   and mail: who reaches them pays with nothing, and reads what opens accounts.
// Two things no proxy mends. Sign-ins by other networks are proven by "networks.seal", which every game holds: those
// networks have to be asked themselves before strangers may play. And all players are in France: "servers.country" has
// to lead to somebody who knows better, or they see its prices and can't pay by mobile money.
#include <malloc.h>
#include <sys/stat.h>

#include <csignal>
#include <cstdio>
#include <nlohmann/json.hpp>

#include "engine/Log.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "studio/Database.h"
#include "studio/Studio.h"

int main(int count, char** words) {
  sigset_t ends;
  sigemptyset(&ends);
  sigaddset(&ends, SIGINT);
  sigaddset(&ends, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // Before the servers' threads begin: they take it over.

  // Each thread that hashes a password would keep the 16 MB for the next one: 150 sign-ups at once took 1.2 GB.
  mallopt(M_ARENA_MAX, 4);

  int port = 0;
  if (!guarded("the settings", [&] { port = Settings::whole("studio.port"); })) return 1;
  if (count > 1) port = std::atoi(words[1]);
  if (port < 1 || port > 65535 || count > 3)
    return std::fprintf(stderr, "studio [PORT [FOLDER]]: the studio's servers. Ports go from 1 to 65535.\n"), 2;
  std::string folder = count > 2 ? words[2] : Folders::studio();
  if (Studio::runsAt(port, folder)) return std::puts("It runs already."), 0;
  // What it knows of players is nobody else's on this machine.
  umask(077);
  Studio studio(port, folder);
  if (!studio.address().ends_with(":" + std::to_string(port)))
    return std::fprintf(stderr, "Port %d is taken, or not for this user.\n", port), 1;
  // What is wrong with its folder is told now, and not in the answer to each player.
  if (!guarded(("the studio's folder " + folder).c_str(), [&] { studio.inOneGo([] {}); })) return 1;
  std::printf("The studio answers at %s, its letter box is %s/letters\n", studio.address().c_str(),
              studio.address().c_str());
  std::fflush(stdout);
  // What was written lately lies in a file beside the database. Each minute it moves there, while nobody waits for it.
  timespec minute{60, 0};
  while (sigtimedwait(&ends, nullptr, &minute) < 0)
    guarded("the studio's writing", [&] { Database(folder + "/studio.db").rows("pragma wal_checkpoint"); });
  // Who is still waiting then, for his password to be hashed, asks again. What players were told is on the disk.
  std::thread([] {
    std::this_thread::sleep_for(std::chrono::seconds(3));
    std::_Exit(0);
  }).detach();
}
