// Keeps a copy of the player's game in the cloud, and decides with him when the two differ. Outlives scenes.
//
// The rule: a copy in the cloud is only replaced by a game that comes from it, or by the player's word. The save
// remembers the copies that it comes from (QData_SaveEvo::cloudCopies). When another one stands there, the player sees
// both games and chooses; when the cloud doesn't answer, nothing is written, and he plays on.
#pragma once

#include "core/QWorld_Enum_Loading.h"
#include "engine/object/Component.h"
#include "engine/type/Value.h"
#include "save/IOnlineSaveProvider.h"

ENUM(OnlineSaveSystemState, inactive, problemFound, active)
ENUM(OnlineRecuperationSaveState, inprogress, completed)

class OnlineSaveManager final : public Component {
 public:
  DESCRIBED(OnlineSaveManager, Component)
  using State = QWorld_Enum::CloudSaveSynchro_State;

  inline static Ref<OnlineSaveManager> Instance;
  inline static ::OnlineSaveSystemState OnlineSaveSystemState{};
  inline static OnlineRecuperationSaveState _recuperationState = OnlineRecuperationSaveState::completed;
  inline static bool OnlineSaveDiff, OnlineSaveUserChooseLocal;
  inline static bool DebugModule = true;  // tells the log what it does

  State myState{};
  bool cloudSaveSTartByLoading = false;  // The start of the game waits for it.
  bool cloudHoldsThisGame = false;       // As it was when the last copy was asked for.

  static IOnlineSaveProvider* CurrentSaveProvider();
  // The first that fits this phone stays.
  static void CurrentSaveProvider(IOnlineSaveProvider* provider);
  static void Forget(const IOnlineSaveProvider* provider);  // It goes away.

  // Signs in, looks at the cloud and brings both together. Guests have no cloud. After a sign-in `forceWinChoose` makes
  // the player choose, unless this game comes from the copy there, or none has begun here.
  Task<> Initialize(Cancel ct, bool forceWinChoose);
  // For the full synchronisation.
  Task<> StartOnlineSave();
  // What the window of the two games answers. Each ends once it is done, or has failed.
  Task<bool> KeepCloudGame();
  Task<bool> KeepLocalGame();
  void KeepNone();
  // Whether the account may have another game than this phone: the cloud hasn't said yet, or the player hasn't chosen.
  bool isUndecided() const { return myState != State::s0_desable || later == question(shown) || !isAccounts(); }
  // Whether this game was here before the account, which he leaves without having chosen: both stay as they are.
  bool staysAfterLogOut() const;
  // Whose game this is, whoever plays it now: none for a guest's, or before its first copy.
  std::string gamesAccount() const;
  // Whether this phone's game is that of another account than the one that plays.
  bool isAnotherAccounts() const;
  // The studio has forgotten this account: if its game is here, it is a guest's again, and may go into a new one.
  void accountIsGone(const std::string& account);
  // Then he plays one of his own, if he likes: this one waits here for whose it is.
  void OfferOwnGame(Action later);

  // Writes this phone's game in place of one of these copies. One that isn't `forced` waits a minute after the last
  // try.
  Task<CloudWrite> SaveGame(std::vector<std::string> replaces, bool forced = true);
  void ResetSaveIntervalLock() { lastSaveDate = {}; }

  void onCreated() override;
  void onFrame() override;

 private:
  static void Set_OnlineRecuperationSaveState(OnlineRecuperationSaveState state);
  Task<bool> open();
  Task<CloudCopy> playersGame();
  Task<> Synchronisation(bool forceWinChoose);
  // What he chose, until it is done or he has heard that it can't be.
  using Choice = Task<CloudWrite> (OnlineSaveManager::*)();
  Task<bool> carryOut(Choice choice);
  void tellOfFailure(Choice choice);
  Task<CloudWrite> SaveDatasOnlineToLocale();
  Task<CloudWrite> replaceCloudGame();
  Task<> SaveData(std::string replaces);  // as a step of a run
  Task<> install(CloudCopy copy);
  bool comesFrom(const std::string& copy) const;
  void leaveGameToItsPlayer();
  std::string lastKnownCopy() const;
  std::string question(const CloudCopy& copy) const;
  // Whether this phone's game is known to be the account's. A guest's is neither that nor another one's.
  bool isAccounts() const;
  void ShowConflictResolutionPopup(const CloudCopy& copy, const Ptr<QData_SaveInfos>& local, bool signedIn = false);
  void ShowErrorConnexion(bool forceWinChoose);
  // To who came to the title to get his game back.
  void tellWhyNot(bool found);
  void end();
  void letGameStart();
  void endStep();

  IOnlineSaveProvider* _currentSaveProvider = nullptr;
  CloudCopy shown;    // in the window of the two games. What was paid in it, and its gifts, the player keeps anyway.
  std::string later;  // The question that he wants to think about: he isn't asked it twice in one run.
  bool busy = false;
  float startChrono = 0;  // seconds for which the start of the game has waited
  DateTime lastSaveDate;  // of the last try to write
  int unasked = 0;        // frames without the window that the player should answer
};
