// selvane                  the game
// selvane --scenes         the developers' scenes, with a line each
// selvane --scene NAME ... one of them, or of assets/scenes, with a copy of the player's game; see workshop/Workshop.h
// selvane --render ...     a picture of a scene or template; see engine/Preview.h
// selvane --phone NAME ... one more phone on this machine, with a game of its own and the same studio
// selvane --hands ...      any of these, played by written commands; see tools/hands
// selvane --publish        checks and writes what the studio publishes; see assets/studio/published
// selvane --gift WHO ...   a gift of the studio; see liveops/StudioGift.h
// selvane LINK             as if that link had opened the game
#include <fcntl.h>
#include <malloc.h>
#include <sys/file.h>
#include <unistd.h>

#include <random>

#include "Boot.h"
#include "Hands.h"
#include "Look.h"
#include "Opening.h"
#include "core/DataCheck.h"
#include "core/DiveZiz.h"
#include "core/GameManager_Save.h"
#include "engine/Background.h"
#include "engine/Loop.h"
#include "engine/Random.h"
#include "engine/draw/Screen.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/object/World.h"
#include "engine/sound/Mixer.h"
#include "engine/web/WebRequest.h"
#include "liveops/StudioGift.h"
#include "platform/Device.h"
#include "platform/Links.h"
#include "save/PlayerRun_Manager.h"
#include "services/PublishedSet.h"
#include "studio/Studio.h"
#include "workshop/Workshop.h"

namespace {

void save() {
  if (!DiveZiz::loadingDataOK) return;
  GameManager::SavePartie();
  for (int frame = 0; frame < 3; ++frame) {
    theWorld().frame(0);
    Background::wait();
  }
}

// Two phones on one machine meet at one studio.
void findStudio(std::optional<Studio>& own, const std::string& folder) {
  int port = Settings::whole("studio.port");
  if (Studio::runsAt(port, folder))
    Settings::change("studio.address", "http://127.0.0.1:" + std::to_string(port));
  else
    own.emplace(port, folder);
}

// Two games on one folder would write over each other. The lock ends with the program, however it ends.
bool isFirstHere() {
  Files::makeFolder(Folders::home());
  int lock = open((Folders::home() + "/running").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
  return lock < 0 || flock(lock, LOCK_EX | LOCK_NB) == 0;
}

}  // namespace

int main(int count, char** words) {
  mallopt(M_MMAP_THRESHOLD, 256 << 10);  // What a large picture took goes back to the device when it goes.
  std::vector<std::string> all(words + 1, words + count);
  if (all.size() > 1 && all[0] == "--phone") {
    std::string name = all[1];
    std::erase_if(name, [](unsigned char c) { return !std::isalnum(c); });
    Folders::home(Folders::home() + "-" + name);
    all.erase(all.begin(), all.begin() + 2);
  }
  auto given = [&](const char* option) { return !all.empty() && all[0] == option; };
  bool hands = given("--hands");
  if (hands) all.erase(all.begin());
  if (!all.empty() && all[0] == "--publish") return PublishedSet::publish() ? 0 : 1;
  if (!all.empty() && all[0] == "--gift")
    return sendStudioGift({all.begin() + 1, all.end()}, Folders::studio()) ? 0 : 1;
  bool workshop = given("--scene") || given("--scenes");
  std::string player = Folders::home(), studioFolder = Folders::studio();
  if (workshop) {
    auto answer = Workshop::answerTo(all.size() > 1 ? all[1] : "");
    if (!answer.empty()) return std::printf("%s", answer.c_str()), given("--scenes") ? 0 : 1;
    Folders::home(player + "-workshop");
    studioFolder = Folders::home() + "/studio";
  }
  device() = Device::ofThisMachine();
  if (!all.empty() && !all[0].starts_with("--")) appLinks().first = all[0];
  if (given("--render")) {
    Folders::home("/tmp/selvane-render-" + std::to_string(getpid()));  // A new player each time, and the same picture.
  } else {
    std::random_device chance;
    theRandom().seed(std::uint64_t{chance()} << 32 | chance());
  }
  if (!isFirstHere()) return std::puts("This game runs already. `./play --phone NAME` is one more phone."), 0;
  if (workshop) Workshop::copyGame(player, Folders::studio());
  if (hands) Screen::hide();
  boot();
  if (given("--render")) {
    startWithoutLogos();
    int result = look({all.begin() + 1, all.end()});
    while (Background::busy()) Background::wait();  // One file leads to the next.
    Files::remove(Folders::home());
    return result;
  }

  if (Settings::flag("developer.checkData"))
    guarded("The check of the data", [] {
      for (auto& complaint : checkData()) logError(complaint);
    });
  std::optional<Studio> studio;
  if (Settings::flag("studio.runsHere")) findStudio(studio, studioFolder);
  if (workshop) {
    startWithoutLogos();
    Workshop::open(all[1], {all.begin() + 2, all.end()});
  } else {
    theWorld().load("Scene_Logo");
  }
  if (hands) {
    playByHand();
  } else if (Screen::isVisible()) {
    theMixer().open();
    runLoop();
  } else if (workshop) {
    showUnseen(all[1]);
  } else {
    playUnseen();
  }
  WebRequest::cancelAll();  // Else a slow server would hold up the end.
  save();
  WebRequest::cancelAll();
  while (Background::busy()) Background::wait();
  theMixer().reset();
  studio.reset();
  if (beginAgain) execv("/proc/self/exe", words);
}
