#include <fcntl.h>
#include <malloc.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>
#include <random>
#include <set>

#include "Boot.h"
#include "Hands.h"
#include "Look.h"
#include "Opening.h"
#include "Publish.h"
#include "account/QworldServer_Manager.h"
#include "core/DiveZiz.h"
#include "core/GameManager_Save.h"
#include "core/data/DataCheck.h"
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
#include "studio/Studio.h"
#include "workshop/Workshop.h"

namespace {

// What `selvane --help` tells. `./play --help` reads it here, before anything is built.
constexpr char usage[] = R"(
selvane                  the game
selvane --scenes         the developers' scenes, with a line each
selvane --scene NAME ... one of them, or of assets/scenes, with a copy of the player's game; see workshop/Workshop.h
selvane --render ...     a picture of a scene or template; see engine/Preview.h
selvane --phone NAME ... one more phone on this machine, with a game of its own and the same studio
selvane --hands ...      any of these, played by written commands; see tools/hands
selvane --publish        checks and writes what the studio publishes; see assets/studio/published
selvane --gift WHO ...   a gift of the studio; see liveops/StudioGift.h
selvane LINK             as if that link had opened the game
)";

// What the command line says, from front to back.
struct Words {
  std::vector<std::string> rest;

  std::string next() {
    if (rest.empty()) return "";
    std::string first = rest.front();
    rest.erase(rest.begin());
    return first;
  }
  bool take(const char* option) {
    if (rest.empty() || rest.front() != option) return false;
    next();
    return true;
  }
};

// One more phone has a home of its own, beside the first one's.
void takePhone(std::string name) {
  std::erase_if(name, [](unsigned char c) { return !std::isalnum(c); });
  Folders::home(Folders::home() + "-" + name);
}

void save() {
  if (!DiveZiz::loadingDataOK) return;
  GameManager::SavePartie();
  for (int frame = 0; frame < 3; ++frame) {
    theWorld().frame(0);
    Background::wait();
  }
}

// Two phones on one machine meet at one studio. Who plays a game that somebody else has installed has one of his own.
void findStudio(std::optional<Studio>& own, const std::string& folder) {
  int port = Settings::whole("studio.port");
  if (Studio::runsAt(port, folder))
    Settings::change("studio.address", "http://127.0.0.1:" + std::to_string(port));
  else
    own.emplace(port, Files::makeFolder(folder) && Files::canChange(folder) ? folder : "");
}

// Not so when another user has played here, such as root: his saves are closed to others.
bool mayKeepGame(const std::string& home) {
  std::error_code none;
  for (std::filesystem::recursive_directory_iterator file(home, none), end; file != end; file.increment(none))
    if (access(file->path().c_str(), R_OK) != 0 && errno == EACCES) return false;
  return Files::canChange(home);
}

// What keeps a game from beginning here, in words for the player; nothing if it can. Two games on one folder would
// write over each other. The lock ends with the program, however it ends.
std::string obstacle() {
  const std::string& home = Folders::home();
  Files::makeFolder(home);
  if (!mayKeepGame(home))
    return "Your game is kept in " + home +
           ", where not all may be read and changed by you. Make it yours with chown, or name another folder in "
           "SELVANE_HOME.";
  int lock = open((home + "/running").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
  bool isFirst = lock < 0 || flock(lock, LOCK_EX | LOCK_NB) == 0;
  return isFirst ? "" : "This game runs already. `./play --phone NAME` is one more phone.";
}

// A picture instead of a game: of a new player each time, so that it stays the same.
int render(const std::vector<std::string>& words) {
  Folders::home("/tmp/selvane-render-" + std::to_string(getpid()));
  boot();
  startWithoutLogos();
  int result = look(words);
  while (Background::busy()) Background::wait();  // One file leads to the next.
  Files::remove(Folders::home());
  return result;
}

void checkAllData() {
  for (auto& complaint : checkData()) logError(complaint);
}

void beginSession() {
  auto& client = QworldServer_Manager::instance;
  if (!client) return;
  client->kloadingScrenSyncServerQW = true;
  client->SyncSessionServer_Launch();
}

// The whole game, or one scene of the workshop with the words that follow it, until the player has enough.
void play(const std::string& scene, const std::vector<std::string>& words, bool byHand) {
  if (scene.empty()) {
    theWorld().load("Scene_Logo");
  } else {
    startWithoutLogos();
    // Where the account or the save is tried, the session's steps are taken by hand.
    if (!std::set<std::string>{"account", "older-account", "save", "shop"}.count(scene)) beginSession();
    Workshop::open(scene, words);
  }
  if (byHand) {
    playByHand();
  } else if (Screen::isVisible()) {
    theMixer().open();
    runLoop();
  } else if (scene.empty()) {
    playUnseen();
  } else {
    showUnseen(scene);
  }
}

void end() {
  WebRequest::close();
  save();
  while (Background::busy()) Background::wait();
  theMixer().reset();
}

}  // namespace

int main(int count, char** all) {
  mallopt(M_MMAP_THRESHOLD, 256 << 10);  // What a large picture took goes back to the device when it goes.
  mallopt(M_ARENA_MAX, 2);               // Else each thread keeps free memory of its own.
  Words words{{all + 1, all + count}};
  if (words.take("--phone")) takePhone(words.next());
  bool byHand = words.take("--hands");
  if (words.take("--help") || words.take("-h")) return std::printf("%s", usage + 1), 0;
  if (words.take("--publish")) return publish() ? 0 : 1;
  if (words.take("--gift")) return sendStudioGift(words.rest, Folders::studio()) ? 0 : 1;
  if (words.take("--scenes")) return std::printf("%s", Workshop::answerTo("").c_str()), 0;
  std::string scene;
  if (words.take("--scene")) {
    scene = words.next();
    auto answer = Workshop::answerTo(scene);
    if (!answer.empty()) return std::printf("%s", answer.c_str()), 1;
  }
  if (!guarded("the settings", [] { device() = Device::ofThisMachine(); })) return 1;
  if (words.take("--render")) return render(words.rest);
  if (scene.empty() && !words.rest.empty()) {
    if (words.rest[0].starts_with("-"))
      return std::fprintf(stderr, "There is no option %s; --help names them.\n", words.rest[0].c_str()), 2;
    appLinks().first = words.next();
  }

  std::string player = Folders::home(), studioFolder = Folders::studio();
  if (!scene.empty()) Folders::home(player + "-workshop");
  if (auto why = obstacle(); !why.empty()) return std::puts(why.c_str()), 1;
  if (!scene.empty()) studioFolder = Workshop::copyGame(player, studioFolder);
  std::random_device chance;
  theRandom().seed(std::uint64_t{chance()} << 32 | chance());
  if (byHand) Screen::hide();
  boot();
  // A long evening's small leftovers lie between what lives on. Their pages go back to the device as well.
  theWorld().sceneChanged.add([](const std::string&, const std::string&) { malloc_trim(0); });
  if (Settings::flag("developer.checkData")) guarded("The check of the data", checkAllData);
  std::optional<Studio> studio;
  if (Settings::flag("studio.runsHere")) findStudio(studio, studioFolder);
  play(scene, words.rest, byHand);
  end();
  studio.reset();
  if (beginAgain) execv("/proc/self/exe", all);
}
