#include "workshop/UI_WinDebugInCombat.h"

#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QCombat_Manager_Waves.h"
#include "combat_screens/QCombatSystem_Defaite_UIWin.h"
#include "combat_screens/older/UI_WinDefaiteContinuer.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "engine/Text.h"
#include "engine/object/Call.h"
#include "shell/QCore_UIManager.h"

FIELDS(DebugRow, txt_Fighter, txt_Skill)
FIELDS(UI_CompDebugHeroInCombat)
FIELDS(UI_CompDebugEnemyInCombat)
FIELDS(UI_WinDebugInCombat, panel, compHero, compEnemies, btnDefeat, btnOutOfTurns)
ACTIONS(UI_WinDebugInCombat, Open)

using QData_Enum::StatsValName;

namespace {

int statOf(const QData_StatsGame& record, StatsValName stat) {
  return record.statsval.has(+stat) ? record.statsval[+stat] : 0;
}

}  // namespace

// --- Rows ---

void DebugRow::fill(const std::string& title, const Ptr<QData_Warrior>& record) {
  shown = record;
  setText(txt_Fighter, filled("{0}\nId: {1}\nNom: {2}\nLvl: {3}\nForc: {4}\nDef: {5}", title, record->id,
                              record->textData->nameTitle, record->level, statOf(*record, StatsValName::Force),
                              statOf(*record, StatsValName::Defense)));
  RefreshSkillVal();
}

void DebugRow::RefreshSkillVal() {
  if (!shown || !shown->skillEnCours) return;
  auto& skill = *shown->skillEnCours;
  setText(txt_Skill, filled(skillTitle, skill.id) +
                         filled("\nNomSkl: {0}\nLvlSkl: {1}\nForcSkl: {2}\nDefSkl: {3}", skill.textData->nameTitle,
                                skill.level, statOf(skill, StatsValName::Force), statOf(skill, StatsValName::Defense)));
}

void UI_CompDebugHeroInCombat::SetupComp(const Ptr<Data_Heros>& hero) { fill(filled("Hero {0}", hero->id), hero); }

void UI_CompDebugEnemyInCombat::SetUpComp(const Ref<Comp_Warrior>& enemy, const Ptr<Data_Warrior>& record) {
  if (!enemy || !record) return;
  fill(filled("Enemi {0}", enemy->currentWaypoint ? enemy->currentWaypoint->index : -1), record);
  object().active(true);
}

// --- Window ---

void UI_WinDebugInCombat::Open() {
  if (isOpen()) return CloseUI();
  if (!compHero || !GameManager::data || !GameManager::data->heroActuelData) return;
  compHero->SetupComp(GameManager::data->heroActuelData);
  show(panel, true);
}

void UI_WinDebugInCombat::onStart() {
  onClick(btnDefeat, [this] { LoseAsBefore(false); });
  onClick(btnOutOfTurns, [this] { LoseAsBefore(true); });
}

Task<> UI_WinDebugInCombat::LoseAsBefore(bool outOfTurns) {
  CloseUI();
  GameManager::data->heroActuelData->statsval[+StatsValName::HP] = 0;
  co_await until([] { return !!QCore_UIManager::GetOpenedWindowOfType<QCombatSystem_Defaite_UIWin>(); });
  QCore_UIManager::CloseWindow<QCombatSystem_Defaite_UIWin>();
  if (!olderDefeat) olderDefeat = Template("fight/older/defeat").copy(object()).get<UI_WinDefaiteContinuer>();
  olderDefeat->object().active(true);
  olderDefeat->OpenWin(outOfTurns);
}

void UI_WinDebugInCombat::CloseUI() { show(panel, false); }

void UI_WinDebugInCombat::DeactivateCompDebugEnemyInCombat() {
  for (auto& row : compEnemies) show(row, false);
}

void UI_WinDebugInCombat::RefreshEnemyDebugSectionView() {
  auto& line = QCombat_Manager::wpList;
  if (!isOpen() || line.empty() || !line[0] || !line[0]->occupant || !line[0]->occupied() ||
      line[0]->occupant == EnemyPos1)
    return;
  EnemyPos1 = line[0]->occupant;
  DeactivateCompDebugEnemyInCombat();
  for (int place = 0; place < static_cast<int>(line.size()) && compEnemies.has(place); ++place) {
    if (!line[place] || !line[place]->occupied()) continue;
    for (auto& known : QCombat_Manager::WarriorCache)
      if (known.body && known.body == line[place]->occupant) {
        compEnemies[place]->SetUpComp(known.body, known.data);
        break;
      }
  }
}
