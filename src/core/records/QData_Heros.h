// What only heroes have: their skills, and the gauge of the Round, the great attack.
#pragma once

#include "core/records/QData_Warrior.h"

struct QData_Heros : QData_Warrior {
  DESCRIBED(QData_Heros, QData_Warrior)

  List<int> skillEvoParam;  // skills that this hero can learn
  List<Ptr<Data_Skill>> skillEvo;
  List<Ptr<Data_Skill>> skillEvoAlreadySee;
  int nbrSkillEvoDebloquer = 0;
  List<Ptr<Data_Skill>> skillEquipe = List<Ptr<Data_Skill>>(4);  // three colours, then the solo; none in an empty slot
  std::array<bool, 4> skillSlotLocked{};
  std::array<int, 4> skillSlotPrix{}, skillSlotParalysed{};
  float skillSlotParalysedChrono = 0;

  int comboLv = 3, comboLvMax = 7;  // how many attacks the gauge can hold
  int comboExp = 10;
  List<int> comboExpNext;  // the price of one more, by level
  int comboDispo = 0;      // attacks ready
  int comboPts = 0;
  List<int> comboPallier;  // points for one attack, by level - 1

  int pubResurrectJour = 0, pubExploAccelJour = 0;  // adverts left today

  // -1: not now, 0: nothing new, 1: one more attack, 2: full.
  int ChargeCombo(int nbrePts);
  void ResetJaugeCombo() { comboDispo = comboPts = 0; }
  // How full the attack in progress is, in percent.
  float TailleJaugeCombo() const;
  bool ComboisMax() const { return comboDispo == comboLv; }
  bool AddExpCombo(int expToAdd, float totalExpMultiplier);
  // What this hero's AP are multiplied by, effects included.
  float ScoreMultiplierTotal() const;

 private:
  // Points for one attack now; 0, and a line in the log, when the data gives none.
  int pallierActuel(const char* who) const;
};
