#include "services/QAnalytic_Manager.h"

#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"

using QData_Enum::AnalyticEvent;
using QWorld_Enum::LoadingScreenPhase;

void QAnalytic_Manager::SendEvent(AnalyticEvent event, bool) { DiveZiz::Log("[Analytics] - {0}", event); }

void QAnalytic_Manager::SendAnalyticRepeatEvent(AnalyticEvent event, const std::string& Params,
                                               const std::string& details) {
  DiveZiz::Log("[Analytics] - {0}: {1} {2}", event, Params, details);
}

void QAnalytic_Manager::SendLoadingStateEvent(LoadingScreenPhase phase) {
  static const std::map<LoadingScreenPhase, AnalyticEvent> events = {
      {LoadingScreenPhase::ls0_Start, AnalyticEvent::GameLoading_00_Start},
      {LoadingScreenPhase::ls1_LoadBD_Start, AnalyticEvent::GameLoading_01_LoadingBD},
      {LoadingScreenPhase::ls3_LoadLocalSave_Start, AnalyticEvent::GameLoading_02_LoadingLocalSave},
      {LoadingScreenPhase::ls5_CreateNewPartie_Start, AnalyticEvent::GameLoading_03_CreateNewPartie},
      {LoadingScreenPhase::ls8_RemoteConfig_Start, AnalyticEvent::GameLoading_04_LoadingRemoteConfig},
      {LoadingScreenPhase::ls10_InitPub_Start, AnalyticEvent::GameLoading_05_InitPub},
      {LoadingScreenPhase::ls12_SyncQw_Start, AnalyticEvent::GameLoading_06_SyncQw},
      {LoadingScreenPhase::ls14_SyncCDNAbsolu_Start, AnalyticEvent::GameLoading_07_LoadingAbsoluteCDN},
      {LoadingScreenPhase::ls16_OnlineSave_Start, AnalyticEvent::GameLoading_08_LoadingOnlineSave},
      {LoadingScreenPhase::ls18_SyncCDRelatif_Start, AnalyticEvent::GameLoading_10_LoadingRelativeCDN},
      {LoadingScreenPhase::ls20_InitBoutique_Start, AnalyticEvent::GameLoading_11_InitBoutik},
      {LoadingScreenPhase::ls22_SyncEconomy_Start, AnalyticEvent::GameLoading_12_SyncEconomy},
      {LoadingScreenPhase::ls24_SyncPaiement_Start, AnalyticEvent::GameLoading_13_SyncPaiement},
      {LoadingScreenPhase::ls26_SyncMsgQw_Start, AnalyticEvent::GameLoading_14_SyncMessageQW},
      {LoadingScreenPhase::ls28_InitOtherModule_Start, AnalyticEvent::GameLoading_15_InitOtherModules},
      {LoadingScreenPhase::ls30_LoadingComplete, AnalyticEvent::GameLoading_16_LoadingComplete}};
  auto event = events.find(phase);
  if (event != events.end()) SendEvent(event->second, true);
}

void QAnalytic_Manager::EventDureeSession() {
  constexpr std::pair<int, AnalyticEvent> lengths[] = {
      {3, AnalyticEvent::SessionDuree_3min},   {5, AnalyticEvent::SessionDuree_5min},
      {10, AnalyticEvent::SessionDuree_10min}, {15, AnalyticEvent::SessionDuree_15min},
      {20, AnalyticEvent::SessionDuree_20min}, {30, AnalyticEvent::SessionDuree_30min},
      {60, AnalyticEvent::SessionDuree_60min}};
  int minutes = GameManager::data->GameSavedEvo->zorariVoroz->analyticData->dureeSession;
  for (auto [length, event] : lengths)
    if (minutes == length && Extensions::AddUnique(analyticEventsDuree, event)) SendEvent(event, true);
}
