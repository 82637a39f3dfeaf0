// Who fights, how strong, and with what: a developers' window over the fight. The screenshot button opens it while the
// log is on.
#pragma once

#include "combat/Comp_Warrior.h"
#include "engine/task/Task.h"
#include "engine/ui/Parts.h"

class UI_WinDefaiteContinuer;
struct Data_Heros;
struct QData_Warrior;
struct Data_Warrior;

// One fighter.
class DebugRow : public Component {
 public:
  DESCRIBED(DebugRow, Component)
  Ref<Label> txt_Fighter, txt_Skill;

  // The lines on the skill that is used now; without one the last ones stay.
  void RefreshSkillVal();
  void onFrame() override { RefreshSkillVal(); }

 protected:
  explicit DebugRow(const char* skillTitle = "Skill {0}") : skillTitle(skillTitle) {}
  void fill(const std::string& title, const Ptr<QData_Warrior>& record);

 private:
  const char* skillTitle;
  Ptr<QData_Warrior> shown;  // Its own: two rows never show the same one.
};

class UI_CompDebugHeroInCombat final : public DebugRow {
 public:
  DESCRIBED(UI_CompDebugHeroInCombat, DebugRow)
  void SetupComp(const Ptr<Data_Heros>& hero);
};

class UI_CompDebugEnemyInCombat final : public DebugRow {
 public:
  DESCRIBED(UI_CompDebugEnemyInCombat, DebugRow)
  UI_CompDebugEnemyInCombat() : DebugRow("Skl {0}") {}
  void SetUpComp(const Ref<Comp_Warrior>& enemy, const Ptr<Data_Warrior>& record);
};

class UI_WinDebugInCombat final : public Component {
 public:
  DESCRIBED(UI_WinDebugInCombat, Component)

  Ref<Object> panel;
  Ref<UI_CompDebugHeroInCombat> compHero;
  List<Ref<UI_CompDebugEnemyInCombat>> compEnemies;  // by place in the line
  Ref<Button> btnDefeat, btnOutOfTurns;

  // Opens and closes it.
  void Open();
  void CloseUI();
  bool isOpen() const { return panel && panel->active(); }

  // The hero falls asleep, and the older window stands where today's would.
  Task<> LoseAsBefore(bool outOfTurns);

  void onCreated() override { CloseUI(); }
  void onStart() override;
  void onFrame() override { RefreshEnemyDebugSectionView(); }

 private:
  // When somebody else stands in front.
  void RefreshEnemyDebugSectionView();
  void DeactivateCompDebugEnemyInCombat();

  Ref<Comp_Warrior> EnemyPos1;
  Ref<UI_WinDefaiteContinuer> olderDefeat;
};
