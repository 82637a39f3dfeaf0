// The player's account on the studio's servers, and where these servers are.
#pragma once

#include "engine/type/Record.h"
#include "engine/type/Value.h"

struct Zorarivoroz_Account {
  DESCRIBED(Zorarivoroz_Account)
  int id = 0;  // on the servers; 0 until they know the player
  std::string email, device_id;
  std::string ghost;  // who the player is without an account: the device

  static constexpr char nomSave[] = "session_zorarivoroz";
  // What the session file holds, without passwords and keys, for the studio's support; none when it can't be read.
  static std::optional<std::string> GetSessionForReportPb();
};

namespace Zorarivoroz_AccountManager {

inline Ptr<Zorarivoroz_Account> userAccount;
inline bool DebugModule;
// Known to the servers as they are here, since the game came to the front.
inline bool compteSynchroniser, progressionSynchroniser;

// Runs the command once the session is up to date, or the other one when it can't be. There is none to check yet.
inline void CheckSessionState_executeCommand(const Action& command, const Action&) { command(); }
// The player of this device is another one from now on: his session file goes too.
void forget();
void LogOut(const Action& _onDeconnectionSuccesEvent);

std::string serverRoot();
std::string serverGatewayRoot();

}  // namespace Zorarivoroz_AccountManager
