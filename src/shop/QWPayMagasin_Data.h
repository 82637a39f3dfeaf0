// What the player can buy, and where: in the studio's shop, or in the one that the game carries with it when the studio
// says nothing. It brings both in line with studio and store, one step a frame, and always comes to an end: who waits
// for it hears so within half a minute, whatever is silent.
#pragma once

#include <set>

#include "core/QWorld_Enum_Shop.h"
#include "engine/web/WebRequest.h"
#include "shop/QWPayBoutique_Data.h"

class StoreController;

class QWPayMagasin_Data : public std::enable_shared_from_this<QWPayMagasin_Data> {
 public:
  using Phase = QWorld_Enum::syncMagasinPhase;
  using Errors = QWorld_Enum::errorSyncMagsinPhase;
  using Shop = Ptr<QWPayBoutique_Data>;

  Shop boutiqueQW, boutiqueBackUp;
  Shop boutiqueActive;  // One of the two; none: nothing can be bought.
  Ptr<StoreController> uPayStoreController;
  bool internetPasse = true;
  Ptr<WebRequest> tempRequest;

  void LaunchSyncMagasin(bool forceSyncBoutikQW);
  void Update();
  bool running() const { return syncState != Phase::mg00_No_Operation; }
  Phase state() const { return syncState; }
  void swapSyncState(Phase phase) { syncState = phase; }  // by hand, from the workshop or a test

  // The phone's store has started, or can't.
  void storeStarted(const Ptr<StoreController>& controller);
  void storeFailed();

  // What the studio says, as its JSON object.
  static Shop PatchBoutiqueQWFromServer(const std::string& reply);
  // A copy of the studio's shop on this phone, for who wants to sell before the studio has answered. It counts once the
  // studio says that nothing has changed since.
  Task<bool> SauvegardeBoutiQWTambour();
  void LoadingBoutiqueQwJsonLocale();
  // The shop that the game carries.
  static Shop GenerateBoutiqueBackUpAPK();

  std::string GetTagGroupTarifaire() const { return boutiqueActive ? boutiqueActive->tagGrpeTarifaire : ""; }
  std::string GetCountryBoutiqueQW() const { return boutiqueQW ? boutiqueQW->countryCode : ""; }
  std::string GetLogMagasin() const;

 private:
  void UpdateErreurSync();
  void UpdateSync();
  void forgetOtherPlaces();
  bool CheckSiBoutiqueQWSyncable();
  void createController();
  void SetAutoBoutiqueActive();
  void end();
  Task<> ServerOps_GetBoutiqueQW();
  Task<> ServerOpsManageErrors();
  void askForInternet();

  Phase syncState{};
  Errors errorState{};
  int nbreErreurSyncMagasin = 0, turn = 0;
  float chronoErreurSyncRetry = 0, chronoResyncBoutikQW = 0;
  float patience = 0;  // seconds left for whoever is being waited for
  bool forceSyncBoutiqueQW = false;
  std::set<std::string> listeTagUPayController;
  int storeLanguage = -1;  // in which the phone's store has written its prices
};
