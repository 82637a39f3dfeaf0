#include "combat_screens/QCombatSystem_ObjectifList_UIWidget.h"

#include "combat_screens/QCombatSystem_ObjectifItem.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager_Goals.h"
#include "core/QTrad_Manager.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_ScenarioCombat.h"

FIELDS(QCombatSystem_ObjectifList_UIWidget, Objectifs, textObjectifTitle)

void QCombatSystem_ObjectifList_UIWidget::InitObjectifWidget(const Ptr<Data_ScenarioCombat>& stage, int continent) {
  if (!stage || Objectifs.empty()) return;
  setText(textObjectifTitle, Data_GameVocab::GetTexte("UI_WinChoosePerso_1"));
  auto progress = stage->GetEvoMission(continent);
  for (int i = 0; i < Objectifs.size() && i < stage->objectifs.size(); ++i) {
    if (!Objectifs[i] || !stage->objectifs[i]) continue;
    Objectifs[i]->SetLibelle(GameManager::GoalText(*stage->objectifs[i]));
    bool met = progress && progress->objectifsOK.at(i);
    Objectifs[i]->CheckObjectifFull(met);
    DiveZiz::Log(met ? "Dans if Objectfif i = {0} est check : {1}" : "Dans Else Objectfif i = {0} est check : {1}", i,
                 progress ? filled("{0}", met) : "");
  }
}
