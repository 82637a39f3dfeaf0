#include "combat/Comp_Systems.h"
#include "combat/QCombat_Manager.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "engine/Numbers.h"
#include "engine/Text.h"

namespace {

enum class Test { Never, AllFoes, Reach, Without, AtMost, Fewer, WithHero };
enum class Limit { None, X, Y, Z };  // the field that holds the seconds it must be done in

struct WishRule {
  Test test = Test::Never;
  int Data_StatsCombat::*counter = nullptr;
  Limit limit = Limit::None;
  bool atEnd = false;  // only the whole fight can tell
};

// By QData_Enum::ObjectifsCombat. Those without a counter look elsewhere: see countOf.
const WishRule& wishOf(int code) {
  using Stats = Data_StatsCombat;
  using enum Test;
  static const WishRule wishes[] = {
      {},
      {AllFoes, &Stats::totalEnnemiVaincus},
      {AllFoes, &Stats::totalEnnemiVaincus, Limit::X},
      {Reach, &Stats::totalEnnemiVaincus, Limit::Y},
      {Reach},
      {Reach, nullptr, Limit::Y},
      {Reach, &Stats::hitComboMax},
      {Reach, &Stats::hitComboMax, Limit::Y},
      {Reach, &Stats::totalGemBreak},
      {Reach, &Stats::totalGemBreak, Limit::Y},
      {Reach},
      {Reach, nullptr, Limit::Z},
      {Without, &Stats::totalDegatRecu, Limit::None, true},
      {AtMost, &Stats::totalDegatRecu, Limit::None, true},
      {WithHero, nullptr, Limit::None, true},
      {Reach, &Stats::totalGem4, Limit::None, true},
      {Reach, &Stats::totalGem4, Limit::Y},
      {Reach, &Stats::totalGem5},
      {Reach, &Stats::totalGem5, Limit::Y},
      {Fewer, &Stats::totalGem4, Limit::None, true},
      {Fewer, &Stats::totalGem5, Limit::None, true},
      {Reach, &Stats::totalSkillUsed},
      {Reach, &Stats::totalSkillUsed, Limit::Y},
      {Without, &Stats::totalSkillUsed, Limit::None, true},
      {Fewer, &Stats::totalSkillUsed, Limit::None, true},
      {Reach, &Stats::totalGlyphe, Limit::None, true},
      {Without, &Stats::totalGlyphe, Limit::None, true},
      {Reach, &Stats::totalUltraUsed},
      {Reach, &Stats::totalUltraUsed, Limit::Y},
      {Without, &Stats::totalUltraUsed, Limit::None, true},
      {Reach},
      {Fewer, nullptr, Limit::None, true},
  };
  static_assert(std::size(wishes) == +QData_Enum::ObjectifsCombat::Gagner_en_moins_de_X_tours + 1);
  return wishes[code > 0 && code < static_cast<int>(std::size(wishes)) ? code : 0];
}

// How far the player is; none when there is nothing to look at.
std::optional<float> countOf(const QVectorN& mission) {
  using enum QData_Enum::ObjectifsCombat;
  static const Data_StatsCombat nothing;
  const Data_StatsCombat& stats = QCombat_Manager::statsCombat ? *QCombat_Manager::statsCombat : nothing;
  if (auto counter = wishOf(mission.code).counter) return static_cast<float>(stats.*counter);
  auto& game = *GameManager::data;
  switch (static_cast<QData_Enum::ObjectifsCombat>(mission.code)) {
    case Atteindre_X_Score:
    case Atteindre_X_Score_avant_Y_secondes: return static_cast<float>(game.scoreCombat);
    case Briser_X_gemmes_de_couleurs_Y:
    case Briser_X_Gemmes_de_couleurs_Y_avant_Z_secondes:
      if (mission.y < 0 || mission.y >= static_cast<float>(stats.totalGemColorBreak.size())) return std::nullopt;
      return static_cast<float>(stats.totalGemColorBreak[static_cast<std::size_t>(mission.y)]);
    case Gagner_avec_le_heros_X: return static_cast<float>(game.heroActuelID);
    case Survie_X_temps:
      if (!game.heroActuelData || game.heroActuelData->mort) return std::nullopt;
      return QCombat_Manager::timeSession;
    case Gagner_en_moins_de_X_tours:
      if (!QCombat_Manager::compSystem) return std::nullopt;
      return static_cast<float>(QCombat_Manager::compSystem->NombreTours);
    default: return std::nullopt;
  }
}

// With those who were called meanwhile.
int allFoes() { return QCombat_Manager::listeDataWarrior.size(); }

std::string remaining(float seconds) {
  return GameManager::SpokenTime(
      toInt(std::clamp(seconds - QCombat_Manager::timeSession, 0.f, std::max(seconds, 0.f))));
}

}  // namespace

float Data_EvoMission::SecondsOf(const QVectorN& mission) {
  switch (wishOf(mission.code).limit) {
    case Limit::X: return mission.x;
    case Limit::Y: return mission.y;
    case Limit::Z: return mission.z;
    default: return std::numeric_limits<float>::infinity();
  }
}

bool Data_EvoMission::EvalObjectif(const Ptr<QVectorN>& mission, bool finCombat) const {
  if (!mission) return false;
  auto& wish = wishOf(mission->code);
  auto count = countOf(*mission);
  if (!count || (wish.atEnd && !finCombat) || QCombat_Manager::timeSession >= SecondsOf(*mission)) return false;
  switch (wish.test) {
    case Test::AllFoes: return allFoes() > 0 && *count >= static_cast<float>(allFoes());
    case Test::Reach: return mission->x <= *count;
    case Test::Without: return *count < 1;
    case Test::AtMost: return mission->x >= *count;
    case Test::Fewer: return *count < mission->x;
    // Old saves know two heroes by ids below 0.
    case Test::WithHero: return mission->x == (*count < 0 ? -1 - *count : *count);
    default: return false;
  }
}

// Each gives its star at once: it stays the player's, however the fight ends.
bool Data_EvoMission::EvalAllObjectives(bool finCombat) {
  bool changed = false;
  for (int i = 0; i < objectifs.size(); ++i) {
    if (objectifsOK.at(i) || !EvalObjectif(objectifs[i], finCombat)) continue;
    changed = objectifsOK[i] = true;
    GameManager::EtoileUpdate(1);
  }
  return changed;
}

int Data_EvoMission::GetEtoiles() const {
  return static_cast<int>(std::count(objectifsOK.begin(), objectifsOK.end(), true));
}

std::string Data_EvoMission::GetTextCompletion(const Ptr<QVectorN>& mission) const {
  if (!mission) return "";
  auto& wish = wishOf(mission->code);
  auto count = countOf(*mission);
  if (!count) return "";
  auto code = static_cast<QData_Enum::ObjectifsCombat>(mission->code);
  if (wish.test == Test::AllFoes)
    return wish.limit == Limit::X ? remaining(mission->x) : filled("{0}/{1}", *count, allFoes());
  if (code == QData_Enum::ObjectifsCombat::Survie_X_temps) return remaining(mission->x);
  if (code == QData_Enum::ObjectifsCombat::Gagner_en_moins_de_X_tours) return filled("{0}/{1}", *count, mission->x);
  if (wish.test == Test::Without) return *count < 1 ? "O" : "X";
  if (wish.test == Test::WithHero) return *count == mission->x ? "O" : "X";
  if (wish.limit == Limit::None) return filled("{0}/{1}", *count, mission->x);
  // Too late: what was counted since then would look like a wish come true.
  if (QCombat_Manager::timeSession >= SecondsOf(*mission)) return remaining(0);
  return filled("{0}/{1}, {2}", *count, mission->x, remaining(SecondsOf(*mission)));
}

std::array<float, 4> Data_EvoMission::CheckObjectifCompletion(const Ptr<QVectorN>& mission) const {
  auto count = mission ? countOf(*mission) : std::nullopt;
  bool asksToStayUp = mission && mission->code == +QData_Enum::ObjectifsCombat::Survie_X_temps;
  if (!count) return {0, 0, asksToStayUp ? -1.f : 0.f, 0};
  auto& wish = wishOf(mission->code);
  float time = QCombat_Manager::timeSession, wanted = mission->x;
  if (wish.test == Test::Without || wish.test == Test::WithHero) return {EvalObjectif(mission, true) ? 1.f : 0.f};
  if (wish.limit == Limit::X) return {time / wanted, time, wanted};
  if (wish.limit != Limit::None) return {*count, wanted, time, SecondsOf(*mission)};
  if (wish.test != Test::AllFoes) return {*count / wanted, *count, wanted};
  auto foes = static_cast<float>(allFoes());
  return {foes > 0 && *count >= foes ? 1.f : 0.f, *count, foes};
}

// --- Records ---

bool Data_EvoMission::IsDureeRecord() {
  if (dureeRecord > 0 && QCombat_Manager::timeSession >= dureeRecord) return false;
  dureeRecord = QCombat_Manager::timeSession;
  return true;
}

bool Data_EvoMission::IsScoreRecord() {
  int score = GameManager::data->scoreCombat;
  ap_cumule += score;
  if (score <= maxScore) return false;
  maxScore = score;
  return true;
}

bool Data_EvoMission::IsHitComboMaxRecord() {
  int combo = QCombat_Manager::statsCombat->hitComboMax;
  if (combo <= hitComboMax) return false;
  hitComboMax = combo;
  return true;
}
