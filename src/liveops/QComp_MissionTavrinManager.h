// Missions that a partner pays for: those whose condition holds wait in a row, and the mascot carries one of them for a
// day. No scene has the board today, and nobody asks it to do so.
#pragma once

#include "core/QMonoSingleton.h"
#include "core/records/QData_PubMissionTavrin.h"
#include "engine/ui/Parts.h"

class QComp_MissionTavrinManager final : public QMonoSingleton<QComp_MissionTavrinManager> {
 public:
  DESCRIBED(QComp_MissionTavrinManager, Component)

  Ref<Object> go_Vedov;
  Ref<Button> btn_Vedov;
  inline static List<Ptr<QData_PubMissionTavrin>> ListMissionsTavrin;  // all that the game ships with

  static bool CanPutMissionInVedov();
  Task<> RecupererMissionsDansBD();
  // Those that have become possible join the row.
  Task<> VerifierMissionsActiver();
  void PlacerMissionDansVedov();
  // Its day is over: it goes to the end of the row.
  void FaireDisparaitreVedov();

  void onCreated() override;
  void onStart() override;
};
