#include "worldmap/Comp_HoldsMap.h"

#include "shell/LoadingManager.h"
#include "worldmap/UI_WinContinent.h"

FIELDS(Comp_HoldsMap)

// In each frame: another window that closes lets it go.
void Comp_HoldsMap::onFrame() { hold(true); }
void Comp_HoldsMap::onDisabled() { hold(false); }

void Comp_HoldsMap::hold(bool on) {
  if (LoadingManager::CurrentScene == QData_Enum::SceneLoad::Continent) UI_WinContinent::FreezeCamera(on);
}
