// What happens while the game starts, and how it keeps in step with the servers afterwards.
#pragma once

#include "engine/type/Enum.h"

namespace QWorld_Enum {

ENUM(LoadingScreenPhase, ls00_Disable, ls0_Start, ls1_LoadBD_Start, ls2_LoadBD_Waiting, ls3_LoadLocalSave_Start,
     ls4_LoadLocalSave_Waiting, ls5_CreateNewPartie_Start, ls6_CreateNewPartie_Waiting, ls8_RemoteConfig_Start,
     ls9_RemoteConfig_Waiting, ls10_InitPub_Start, ls11_InitPub_Waiting, ls12_SyncQw_Start, ls13_SyncQw_Waiting,
     ls14_SyncCDNAbsolu_Start, ls15_SyncCDNAbsolu_Waiting, ls16_OnlineSave_Start, ls17_OnlineSave_Waiting,
     ls18_SyncCDRelatif_Start, ls19_SyncCDNRelatif_Waiting, ls20_InitBoutique_Start, ls21_InitBoutique_Waiting,
     ls22_SyncEconomy_Start, ls23_SyncEconomy_Waiting, ls24_SyncPaiement_Start, ls25_SyncPaiement_Waiting,
     ls26_SyncMsgQw_Start, ls27_SyncMsgQw_Waiting, ls28_InitOtherModule_Start, ls29_InitOtherModule_Waiting,
     ls30_LoadingComplete)

ENUM(FlorPhase, f0_Disabled, f1_WaitingNextFullSyncOnRun, f2_Paused, f3_DebutFullSync, f4_SaveLocale,
     f5_SyncZorariVoroz_Start, f6_SyncZorariVoroz_Run, f7_3rdPartySync_Start, f8_3rdPartySync_Run,
     f9_BoutiqueEconomySync_Start, f10_BoutiqueEconomySync_Run, f11_QWPaiementSync_Start, f12_QWPaiementSync_Run,
     f13_QWMessageSync_Start, f14_QWMessageSync_Run, f15_CloudSave_Start, f16_CloudSave_Run,
     f17_SuccessFullLivesOpsSyncOnRun)

ENUM(CloudSaveSynchro_State, s0_desable, s1_Start, s2_Synchronisation_start, s3_WaitingSynchroResult,
     s4_WaitingPlayerChoose, s5_runSave, s6_Ending)

}  // namespace QWorld_Enum
