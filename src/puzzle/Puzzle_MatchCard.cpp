#include "puzzle/Puzzle_MatchCard.h"

#include <numeric>

#include "core/records/Data_Skill.h"

int Puzzle_MatchCard::TotalGem() const { return std::accumulate(gemCardColor.begin(), gemCardColor.end(), 0); }

void Puzzle_MatchCard::AddGemByColor(QData_Enum::GemColor color, int specialGem, const Ptr<Data_Skill>& skill,
                                     bool ultra, int nbreGlyphe) {
  solos += ultra;
  this->nbreGlyphe += nbreGlyphe;
  int index = static_cast<int>(color);
  if (index >= 0 && index < static_cast<int>(gemCardColor.size())) ++gemCardColor[index];
  if (skill && !skill->IsUltra()) skillsList.add(skill);
  if (specialGem == 2) ++totalG5;
  if (specialGem == 1) ++totalG4;
}

void Puzzle_MatchCard::ResetGemCard() {
  skillsList.clear();
  totalG4 = totalG5 = nbreGlyphe = solos = 0;
  fromUserSwap = false;
  gemCardColor = {};
}
