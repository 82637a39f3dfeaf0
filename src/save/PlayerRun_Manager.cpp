#include "save/PlayerRun_Manager.h"

#include "engine/object/World.h"
#include "save/QMgr_SaveManager.h"

FIELDS(PlayerRun_Manager)

void PlayerRun_Manager::Initialisation() {
  theWorld().lasting().addChild("~~ SERVICEPROFILE_MANAGER ~~").add<PlayerRun_Manager>();
}

void PlayerRun_Manager::onCreated() {
  if (instance) return object().destroy();
  instance = this;
}

void PlayerRun_Manager::SauvegardeLocaleTambour() {
  if (QMgr_SaveManager::savesWereRead && instance && instance->dataPlayerRun)
    instance->dataPlayerRun->SauvegardeLocaleTambour();
}
