// The client of the studio's older servers. Accounts moved to QworldServer_Manager: nobody answers the account routes any
// more, unless ConfigureServers names a server. Countries, gift packs and support tickets still live there.
#pragma once

#include "account/Zorarivoroz_Account.h"
#include "engine/task/Task.h"
#include "engine/type/Value.h"

struct ClassRequest_Connection;
struct RequestResponse;

namespace Zorarivoroz_AccountManager {

inline Ptr<Zorarivoroz_Account> userAccount;
inline Ptr<Zorarivoroz_RsRequest> data_rs;  // of the sign-in under way
inline std::string tmpEmail, tmpMdp, tmpAvatar;
inline int tmpTypeConnexion;  // QData_Enum::TipeConnction
constexpr int nbMaxEssaieConnect = 3;
inline int nbEssaieConnect;  // Refusals in a row, over all openings of the forms.
inline bool DebugModule, userAdsConditions;
inline Ptr<RequestResponse> knownAccount;  // that a new one's address belongs to: its picture and services
// Known to the servers as they are here, since the game came to the front.
inline bool compteSynchroniser, progressionSynchroniser;

// What still lives on the older servers.
std::string serverRoot();
std::string serverGatewayRoot();

// Accounts and progress. Without an address there is no such server, and nothing is asked.
enum class ConfigType { Local, Online, OnlineTest };
void ConfigureServers(ConfigType type, const std::string& address);
const std::string& accountServer();

// --- The record ---

void LoadAccount();
void SaveAccount();
// A user from a reply becomes the live record; none changes nothing.
void AssignUserAfterRequest(const Ptr<Zorarivoroz_Account>& user, const std::string& token);
// The player of this device is another one from now on: his session file goes too.
void forget();

// --- The session ---

// 200 to 202: signed in. 401: a wrong password, 404: no such account. 0: nobody answered.
Task<int> LoginZorariVoroz(std::string email, std::string mdp);
Task<bool> SignGhostIn_v2();
Task<bool> SyncZorariVorozAccount(bool trySyncProgression);
// The account as the route "/user" wants it, with this address.
std::string accountUpdate(const std::string& email);
Task<bool> CheckProfilChangedOnline(Action onEnd);
Task<Ptr<Zorarivoroz_Account>> GetZorariVorozUserOnline();
Task<bool> SynchronizeSessionFileWithZorariVoroz(Action onEnd);
// Runs the command once the session is up to date, or the other one when it can't be. Without a server there is none.
void CheckSessionState_executeCommand(Action command, Action commandError);
// Makes this phone a new player's, once his game is safe in the cloud.
void LogOut(Action _onDeconnectionSuccesEvent);

// --- Progress, events, the address of the cloud save ---

Task<> UpdateProgressionToSync();
Task<> SyncProgression();
Task<> AnalyticToZorariVoroz(int event, int value);
Task<std::string> OnlineSave_GetEmail();
Task<bool> PostOnlineSaveEmail(std::string email);

// --- Accounts: new ones, and passwords ---

// 201: new everywhere, 202: new in this game, 200: known. 409: there is such an account. 0: nobody answered.
Task<int> CreateAccount(std::string email, int language);
// What a first sign-in is worth, once for each account; more for who knows the studio's other games.
int giftFor(bool isAncien);
void RewardOnConnection(bool isAncien);
// A letter about a forgotten password, or to complete an account without one. Gives the server's code.
Task<int> SendEmailForResetPasswordOrCompleteData(bool forgotten, std::string email, int language);

}  // namespace Zorarivoroz_AccountManager
