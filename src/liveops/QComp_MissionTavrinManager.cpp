#include "liveops/QComp_MissionTavrinManager.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "engine/Clock.h"
#include "liveops/UI_WinPubMissionTavrin.h"

FIELDS(QComp_MissionTavrinManager, go_Vedov, btn_Vedov)

using DiveZiz::Log;
using GameManager::data;

void QComp_MissionTavrinManager::onCreated() {
  QMonoSingleton::onCreated();
  if (CanPutMissionInVedov()) data->missionTavrin_EnCoursDansVedov = make<QData_PubMissionTavrin>();
}

void QComp_MissionTavrinManager::onStart() {
  onClick(btn_Vedov, [] {
    if (auto window = UI_WinPubMissionTavrin::Instance()) window->OpenUI(data->missionTavrin_EnCoursDansVedov);
  });
  RecupererMissionsDansBD();
  FaireDisparaitreVedov();  // He may carry one from the last scene.
}

bool QComp_MissionTavrinManager::CanPutMissionInVedov() { return data && !data->mission_VedovOccuper; }

Task<> QComp_MissionTavrinManager::RecupererMissionsDansBD() {
  auto reading = DiveZiz::GetAllMissionTavrin(false);
  ListMissionsTavrin = co_await reading;
}

Task<> QComp_MissionTavrinManager::VerifierMissionsActiver() {
  if (ListMissionsTavrin == nullptr) {
    Log("Mission list null");
    co_return;
  }
  auto all = ListMissionsTavrin;
  for (auto& mission : all) {
    Task<bool> testing = mission->condition->TestAllConditions(false);
    bool holds = co_await testing;
    if (!data) co_return;
    auto& carried = data->missionTavrin_EnCoursDansVedov;
    auto& row = data->pileMissionsTavrin_activer;
    bool known = row.contains(mission) || (carried && carried->id == mission->id);
    Log("[mission] {0}: holds {1}, known {2}", mission->id, holds, known);
    if (holds && !known) row.add(mission);
  }
}

void QComp_MissionTavrinManager::PlacerMissionDansVedov() {
  Log("Vedov Placer");
  if (!data || data->pileMissionsTavrin_activer.empty()) return;
  data->missionTavrin_EnCoursDansVedov = data->pileMissionsTavrin_activer[0];
  data->pileMissionsTavrin_activer.removeAt(0);
  data->missionTavrin_DateActivationVedov = theClock().unixSeconds();
  data->mission_VedovOccuper = true;
  show(go_Vedov, true);
}

void QComp_MissionTavrinManager::FaireDisparaitreVedov() {
  if (!data || !data->mission_VedovOccuper) return;
  bool over = DateTime::ofUnix(data->missionTavrin_DateActivationVedov).toLocal().day() < theClock().local().day();
  show(go_Vedov, !over);
  if (!over) return;
  data->mission_VedovOccuper = false;
  data->pileMissionsTavrin_activer.add(std::exchange(data->missionTavrin_EnCoursDansVedov, nullptr));
}
