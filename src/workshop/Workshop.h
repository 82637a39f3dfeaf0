// Scenes for those who build the game. `./play --scenes` lists them, `./play --scene NAME` opens one, in a folder of
// its own with a copy of the player's game. To add one, see README.md beside this.
#pragma once

#include "engine/task/Task.h"

namespace Workshop {

// The setting developer.doors: what players get says no, src/workshop/settings.json says yes. Behind it lie these
// scenes, the save editor in the options, and the debug window of the fights.
bool isOpen();

struct Scene {
  const char *name, *line;
  const char* ground;  // the scene file on which it stands
  const char* driver;  // the component that makes the rest
};
const std::vector<Scene>& scenes();

// Takes in the workshop's own settings. False where there are none: players don't get them.
bool findSettings();
// What to tell who asks for this scene at the command line; nothing when it can be opened.
std::string answerTo(const std::string& scene);
// Fills this run's home folder with what a player has in his, and what the studio knows. Gives the studio's new folder.
std::string copyGame(const std::string& player, const std::string& studio);

// One of the list, or any file of assets/scenes. The words set fields of its driver: "heros=1", "listeDataWarrior=5,7".
void open(const std::string& name, const std::vector<std::string>& words = {});
// Opens one behind a screen that says how far it is. Without a name it is the last one, with the same words.
Task<> LoadLevelAsync(std::string levelName = "");

}  // namespace Workshop
