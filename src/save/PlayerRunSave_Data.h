// What belongs to the player rather than to one game: avatars, gifts, the payment under way, consent.
#pragma once

#include "core/QWorldLiveOps_Base_Data.h"
#include "core/records/QSuggestion_Data.h"
#include "liveops/Qworld_Kdo_Data.h"
#include "shop/QWPayTransaction_Data.h"

struct PlayerRun_SelvaneZVX_Data : QWorldLiveOps_Base_Data {
  DESCRIBED(PlayerRun_SelvaneZVX_Data, QWorldLiveOps_Base_Data)
};

struct PlayerRunSave_Data : QWorldLiveOps_Base_Data {
  DESCRIBED(PlayerRunSave_Data, QWorldLiveOps_Base_Data)

  int runCurrentID = 0, runNbreStarted = 0, runNbreFini = 0;
  float duviva = 0;
  std::string tagPackTampoUpay;  // pack being paid
  Ptr<QWPayTransaction_Data> transactionEncoursCache;
  List<int> avatar_id_List;  // bought
  bool devModIsActive = false;
  bool promoDemo_isPaye = false;  // the shop's first offer is over
  Ptr<PlayerRun_SelvaneZVX_Data> dataProfilJeu = make<PlayerRun_SelvaneZVX_Data>();
  float playerGameTimeTotal = 0;
  List<Ptr<Qworld_Kdo_Data>> KdoARecuperer;        // gifts to collect
  List<Ptr<Qworld_KdoMeta_Data>> kdoDejaRecupere;  // and those of which the servers must still hear
  bool userAcceptedShareDatas = false;
  Ptr<QSuggestion_Data> notificationData = make<QSuggestion_Data>();
  std::string ofLaterVersions;

  PlayerRunSave_Data() { PlayerRunSave_Data::ConfigSaveTambour(); }
  void ConfigSaveTambour() override { configure("selvaneZVXPlayerRunSave_", 6, 3); }
};

// The player on the servers that keep copies of saves. In memory only.
struct PlayerRun3rdPartyInfos_Data : QWorldLiveOps_Base_Data {
  DESCRIBED(PlayerRun3rdPartyInfos_Data, QWorldLiveOps_Base_Data)
  std::string unityPlayerID;
};
