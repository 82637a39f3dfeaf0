#include "core/DiveZiz.h"

#include "core/data/DiveZiz_Assets.h"
#include "core/data/DiveZiz_Data.h"
#include "engine/file/Settings.h"

namespace DiveZiz {

std::string LienStoreJeu() { return Settings::text("links.store"); }
std::string serverRootUrl() { return Settings::text("servers.partner"); }
std::string pingInternet() { return Settings::text("servers.probe"); }

void Reset() {
  SwitchDebugs(false);
  ShowProblems = Settings::flag("developer.showProblems");
  GodMode = debugMode = false;
  sauvegardeAuto = OnlineSaveSystemEnabled = true;
  _assetCache = std::make_unique<AssetCache>();
  bdSFX.clear();
  slotSauvegardeActu = 0;
  loadingDataOK = loadedSave = migratedFromOldSave = false;
}

}  // namespace DiveZiz
