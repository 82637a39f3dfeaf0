// What developers find in the game itself, once the doors are open.
#include "core/Features.h"
#include "core/GameManager.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "workshop/Workshop.h"

namespace {

void arrive(const std::string&, const std::string& scene) {
  if (scene == GameManager::nameScenePuzzle) Template("workshop/debug-in-fight").copy(theWorld().scene());
}

AT_START = Features::service([] {
  if (!Workshop::isOpen()) return;
  theWorld().sceneChanged.add(arrive);
});

}  // namespace
