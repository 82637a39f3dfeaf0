#include "combat_screens/QCombatSystem_Record_UIWidget.h"

#include "combat/QCombat_Manager.h"
#include "combat_screens/QCombatSystem_RecordItem.h"
#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_EvoMission.h"
#include "engine/Numbers.h"

FIELDS(QCombatSystem_Record_UIWidget, recordItemList)

void QCombatSystem_Record_UIWidget::Init() {
  auto mission = GameManager::missionActuelle;
  if (!mission) return;
  auto text = Data_GameVocab::GetTexte;
  auto row = [&](int place, const char* title, const std::string& value, auto isRecord) {
    if (!recordItemList.has(place) || !recordItemList[place]) return;
    recordItemList[place]->SetAllText(text(title) + " :  " + value, text("victorycontent_5"));
    recordItemList[place]->ActiveSecondText(isRecord() && mission->nb_win > 1);  // The first time nothing was beaten.
  };
  auto& stats = QCombat_Manager::statsCombat;
  row(0, "victorycontent_0", GameManager::SpokenTime(toInt(QCombat_Manager::timeSession)),
      [&] { return mission->IsDureeRecord(); });
  row(1, "victorycontent_6", GameManager::SpokenNumber(GameManager::data->scoreCombat),
      [&] { return mission->IsScoreRecord(); });
  row(2, "victorycontent_2", std::to_string(stats ? stats->hitComboMax : 0),
      [&] { return stats && mission->IsHitComboMaxRecord(); });
}
