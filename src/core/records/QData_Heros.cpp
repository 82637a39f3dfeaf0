#include "core/records/QData_Heros.h"

#include "core/DiveZiz_Log.h"
#include "core/records/Data_Skill.h"
#include "engine/Numbers.h"

FIELDS(QData_Heros, skillEvoParam, skillEvo, skillEvoAlreadySee, nbrSkillEvoDebloquer, skillEquipe, skillSlotLocked,
       skillSlotPrix, skillSlotParalysed, skillSlotParalysedChrono, comboLv, comboLvMax, comboExp, comboExpNext,
       comboDispo, comboPts, comboPallier, pubResurrectJour, pubExploAccelJour)

int QData_Heros::pallierActuel(const char* who) const {
  int points = comboPallier.has(comboLv - 1) ? comboPallier[comboLv - 1] : 0;
  if (!points) DiveZiz::Log("Erreur Kdata_Heros.{0}, pas de combopallier au niveau actuel ", who);
  return points;
}

int QData_Heros::ChargeCombo(int nbrePts) {
  int pallier = pallierActuel("ChargeCombo");
  if (!pallier || atbPauseChrono > 0) return -1;
  if (nbrePts < 0 || ComboisMax()) return 0;
  int before = comboDispo;
  comboPts += divide(nbrePts, 3);
  comboDispo = std::clamp(divide(comboPts, pallier), 0, comboLv);
  comboPts = std::clamp(comboPts, 0, comboLv * pallier);
  if (ComboisMax()) return 2;
  return comboDispo > before ? 1 : 0;
}

float QData_Heros::TailleJaugeCombo() const {
  int pallier = pallierActuel("TailleJauge");
  if (!pallier) return 0;
  if (ComboisMax()) return 100;
  int points = comboDispo > 0 ? remainder(comboPts, comboDispo * pallier) : comboPts;
  return static_cast<float>(points) * 100 / static_cast<float>(pallier);
}

bool QData_Heros::AddExpCombo(int expToAdd, float totalExpMultiplier) {
  if (comboLv == comboLvMax) return false;
  comboExp += toInt(static_cast<float>(std::abs(expToAdd)) * totalExpMultiplier);
  if (comboExpNext == nullptr || comboExpNext.size() < comboLv) return false;
  int next = reached(comboExpNext, comboExp);
  if (next <= comboLv) return false;
  comboLv = next;
  return true;
}

float QData_Heros::ScoreMultiplierTotal() const {
  float total = scoreMultiplier;
  for (auto& aptitude : aptitudes)
    if (aptitude) total += aptitude->scoreMultiplier;
  return total;
}
