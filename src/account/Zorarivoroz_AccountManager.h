// The player's account on the studio's servers, and where these servers are.
#pragma once

#include "engine/type/Record.h"

struct Zorarivoroz_Account {
  DESCRIBED(Zorarivoroz_Account)
  int id = 0;  // on the servers; 0 until they know the player
  std::string email, device_id;
  std::string ghost;  // who the player is without an account: the device
};

namespace Zorarivoroz_AccountManager {

inline Ptr<Zorarivoroz_Account> userAccount;
inline bool DebugModule;

std::string serverRoot();
std::string serverGatewayRoot();

}  // namespace Zorarivoroz_AccountManager
