// The client of the studio's older servers. Accounts moved to QworldServer_Manager: nobody answers the account routes
// any more, unless ConfigureServers names servers. Countries, gift packs and support tickets still live there.
#pragma once

#include "account/Zorarivoroz_Account.h"
#include "engine/task/Task.h"
#include "engine/type/Enum.h"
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
inline bool canDisplayLogin;  // This device knows of no account: the player may be asked for one.

// What still lives on the older servers, as the settings say until others are named.
std::string serverRoot();
std::string serverGatewayRoot();
std::string serverPaiementRoot();
// Accounts and progress. Nobody asks for them until they are named: then it is empty.
const std::string& accountServer();

// Names them all: those of the settings, or local ones at this address.
ENUM(ConfigType, Local, Online, OnlineTest)
void ConfigureServers(ConfigType type, const std::string& address = "");
void forgetServers();
inline std::int64_t lastCode;  // What the last question was answered with; 0: by nobody.

// --- The record ---

void LoadAccount();
// For who holds no record yet. Mends what the first versions wrote, and tells the servers. False without a file.
bool ChargerAccount();
// Held until the game ends, and never written.
bool ChangePassword(const std::string& newPassword);
void SaveAccount();
// A user from a reply becomes the live record; none changes nothing.
void AssignUserAfterRequest(const Ptr<Zorarivoroz_Account>& user, const std::string& token);
// The same without a token, for who stays confirmed if he was.
void ModifierUserInfoApresRequeteQW(const Ptr<Zorarivoroz_Account>& user);
// The player of this device is another one from now on: his session file goes too.
void forget();

// --- The session ---

// 200 to 202: signed in. 401: a wrong password, 404: no such account. 0: nobody answered.
Task<int> LoginZorariVoroz(std::string email, std::string mdp);
Task<bool> SignGhostIn_v2();
// As the first servers knew guests. `trySync` tells them about the account, too.
Task<> SignGhostIn(bool trySync);
// Account and progress, as far as the servers don't know them.
Task<> SyncAccount();
Task<bool> SyncZorariVorozAccount(bool trySyncProgression);
// The account as the route "/user" wants it, with this address.
std::string accountUpdate(const std::string& email);
Task<bool> CheckProfilChangedOnline(Action onEnd);
Task<Ptr<Zorarivoroz_Account>> GetZorariVorozUserOnline();
Task<bool> SynchronizeSessionFileWithZorariVoroz(Action onEnd);
// Runs the command once the session is up to date, or the other one when it can't be. Without a server there is none.
void CheckSessionState_executeCommand(Action command, Action commandError);
// Makes this phone a new player's, once his game is safe in the cloud. The older servers get a new guest.
Task<> LogOut(Ref<Object> loaderOTP, Action _onDeconnectionSuccesEvent);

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
// Counts the days on which a guest plays, and now and then offers him an account.
Task<> SuggererCreationCompte();
// A letter about a forgotten password, or to complete an account without one. Gives the server's code.
Task<int> SendEmailForResetPasswordOrCompleteData(bool forgotten, std::string email, int language);

}  // namespace Zorarivoroz_AccountManager
