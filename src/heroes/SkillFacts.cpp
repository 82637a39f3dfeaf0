#include "heroes/SkillFacts.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"

SkillFacts SkillFacts::of(const Data_Skill& skill, int level) {
  using QData_Enum::StatsValName;
  level = std::max(level, 1);
  SkillFacts facts;
  if (skill.statsEvo != nullptr && skill.statsEvo.has(level))
    facts.force = skill.statsEvo[level]->listeInt[+StatsValName::Force];
  if (skill.hitLimitePerLv.has(level)) facts.hits = std::max(1, skill.hitLimitePerLv[level]);
  if (skill.skillParade && skill.hitCancelPerLv.has(level)) facts.guard = skill.hitCancelPerLv[level];
  facts.all = skill.reach[1];
  for (int id : skill.aptitudeGiven)
    if (auto effect = DiveZiz::GetAptitude(id, true).result())
      facts.more = std::max(effect->statsval[+StatsValName::Force], effect->statsval[+StatsValName::Defense]);
  return facts;
}

std::string SkillFacts::text() const {
  auto& game = GameManager::data;
  std::string percent = game && game->langue() == +QData_Enum::Langue::Anglais ? "%" : "\u00a0%";
  if (guard) return "<icon=icons/defense>\u00a0" + std::to_string(guard);
  if (more) return "+" + std::to_string(more) + percent;
  return (hits > 1 ? std::to_string(hits) + "\u00a0×\u00a0" : "") + std::to_string(force) + percent;
}
