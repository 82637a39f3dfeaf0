#include "account/Zorarivoroz_AccountManager.h"

#include "engine/file/Settings.h"

FIELDS(Zorarivoroz_Account, id, email, device_id, ghost)

std::string Zorarivoroz_AccountManager::serverRoot() { return Settings::text("servers.account"); }
std::string Zorarivoroz_AccountManager::serverGatewayRoot() { return Settings::text("servers.gateway"); }

void Zorarivoroz_AccountManager::LogOut(const Action& _onDeconnectionSuccesEvent) {
  userAccount = make<Zorarivoroz_Account>();
  if (_onDeconnectionSuccesEvent) _onDeconnectionSuccesEvent();
}
