#include "workshop/WorkshopButtons.h"

#include "account/QworldServer_Manager.h"
#include "services/RemoteConfigSystem_Manager.h"

void WorkshopButtons::newGuest() {
  auto& client = QworldServer_Manager::instance;
  if (!client) return;
  client->qwUserInfos = nullptr;
  client->syncSessionPhase = QWorld_Enum::syncSessionPhase::f1_CreerQwUserGhost_Start;
}

void WorkshopButtons::openAccount() {
  auto& client = QworldServer_Manager::instance;
  if (!client) return;
  if (client->isIdentified())
    QworldServer_Manager::OpenWinPassport();
  else
    QworldServer_Manager::OpenWinZorariVoroz(true);
}

std::string WorkshopButtons::configurationState(const std::string& before, const char* ready, const char* loading,
                                                const char* none) {
  using namespace RemoteConfigSystem_Manager;
  return before + (isRemoteConfigReady() ? ready : IsRunning() ? loading : none);
}
