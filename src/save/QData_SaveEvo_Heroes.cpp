// The progress of heroes and skills. What they are comes from the game's data at each load, so that changes there reach
// old saves too.
#include "core/DiveZiz_Number.h"
#include "core/Extensions.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/QData_SaveEvo.h"

namespace {

// What the live state keeps of each hero in lists of its own, by the heroes' places.
template <class Live, class Each>
void eachList(const Live& data, Each each) {
  each(data.listHeroEnMission, &QData_StatsEvo::enMission);
  each(data.listHeroReturnDate, &QData_StatsEvo::returnMissionDate);
  each(data.heroEnRegeneration, &QData_StatsEvo::enRegen);
  each(data.timeToRegenerateAll, &QData_StatsEvo::regenTime);
  each(data.hpToRegenerate, &QData_StatsEvo::hpRegen);
}

Ptr<Data_Skill> withId(const List<Ptr<Data_Skill>>& skills, int id) {
  return Extensions::Find(skills, [&](auto& skill) { return skill.id == id; });
}

// A save may be older than some of the stats: the game's data has those.
void addNewStats(QData_StatsEvo& record, const Data_Heros& hero) {
  auto complete = [](auto& saved, auto& known) {
    if (saved == nullptr) saved = {};
    for (int stat = saved.size(); stat < known.size(); ++stat) saved.add(known[stat]);
  };
  complete(record.statsval, hero.statsval);
  complete(record.statsPercent, hero.statsPercent);
  complete(record.statsExp, hero.statsExp);
  complete(record.statsLevel, hero.statsLevel);
  record.levelUnlock = hero.levelUnlock;
}

// What he has reached, on a hero as the game's data has him.
void AdjustHero(Data_Heros& hero, QData_StatsEvo& record) {
  addNewStats(record, hero);
  record.RestoreStats(hero);
  hero.comboLv = record.comboLv;
  hero.CreateStatsEvo();
  hero.CreateStatsExpNext();
  hero.fitArmour();
  hero.pubResurrectJour = record.pubResurrectJour;
  hero.pubExploAccelJour = record.pubExploAccelJour;
}

void AdjustSkill(Data_Skill& skill, const QData_StatsEvo& record) {
  skill.level = record.level;
  skill.exp = record.exp;
  skill.isUnlock = skill.isUnlock || record.isUnlock;  // It may have been bought.
  skill.StatsEvoSaved->isSkillAlreadySee = record.isSkillAlreadySee;
}

// What a later version of the game has saved of heroes and skills, also of those that this one doesn't know.
void keepUnknown(List<Ptr<QData_StatsEvo>>& records, const List<Ptr<QData_StatsEvo>>& before) {
  if (before == nullptr) return;
  for (auto& record : before) {
    if (!record) continue;
    auto same = [&](auto& one) { return one.id == record->id && one.parentID == record->parentID; };
    if (auto now = Extensions::Find(records, same))
      now->ofLaterVersions = record->ofLaterVersions;
    else
      records.add(record);
  }
}

}  // namespace

void QData_SaveEvo::ExtractHeroesAndSkills(const QData_GameManager& data) {
  auto heroesBefore = std::exchange(StatsEvoHeros, {}), skillsBefore = std::exchange(StatsEvoSkills, {});
  for (int i = 0; i < data.heroesData.size(); ++i) {
    auto hero = data.heroesData[i];
    if (!hero) continue;
    eachList(data, [&](auto& list, auto member) {
      if (list.has(i)) (*hero->StatsEvoSaved).*member = list[i];
    });
    SaveHeroEvo(hero);
  }
  keepUnknown(StatsEvoHeros, heroesBefore);
  keepUnknown(StatsEvoSkills, skillsBefore);
}

void QData_SaveEvo::SaveHeroEvo(const Ptr<Data_Heros>& hero) {
  auto record = hero->StatsEvoSaved;
  record->FillStats(*hero);
  record->comboLv = hero->comboLv;
  record->pubResurrectJour = hero->pubResurrectJour;
  record->pubExploAccelJour = hero->pubExploAccelJour;
  record->objectsEquipes = {};
  for (auto& skill : hero->skillEquipe) record->objectsEquipes.add(skill ? skill->id : -1);
  SaveHeroSkills(hero);
  StatsEvoHeros.add(record);
}

void QData_SaveEvo::SaveHeroSkills(const Ptr<Data_Heros>& hero) {
  auto save = [&](const Ptr<Data_Skill>& skill) {
    if (!skill) return;
    skill->StatsEvoSaved->FillStats(*skill);
    skill->StatsEvoSaved->parentID = hero->id;
    StatsEvoSkills.add(skill->StatsEvoSaved);
  };
  for (auto& skill : hero->skillEvo) {
    if (skill) skill->StatsEvoSaved->isSkillAlreadySee = withId(hero->skillEvoAlreadySee, skill->id) != nullptr;
    save(skill);
  }
  save(hero->skillAttak);
  save(hero->SkillGem4);
  save(hero->SkillGem5);
}

Task<> QData_SaveEvo::RestoreHeroesAndSkills(Ptr<QData_GameManager> data) {
  auto heroes = co_await DiveZiz::GetAllHeroes(false);
  eachList(*data, [&](auto& list, auto) {
    list.clear();
    list.resize(heroes.size());
  });
  data->heroesData = {};
  if (StatsEvoHeros == nullptr || StatsEvoHeros.empty()) co_return;
  if (StatsEvoSkills == nullptr) StatsEvoSkills = {};

  for (int i = 0; i < heroes.size(); ++i) {
    auto hero = heroes[i];
    hero->skillEquipe = List<Ptr<Data_Skill>>(4);
    data->heroesData.add(hero);
    auto* found = StatsEvoHeros.find([&](auto& one) { return one && one->id == hero->id; });
    // One that is new in the game, or was saved without its stats, starts as the data has it.
    if (!found || (*found)->statsval == nullptr || (*found)->statsval.empty()) continue;
    auto record = *found;
    co_await LoadHeroEvo(*hero, *record);
    eachList(*data, [&](auto& list, auto member) { list[i] = (*record).*member; });
  }
}

Task<> QData_SaveEvo::LoadHeroEvo(Data_Heros& hero, QData_StatsEvo& record) {
  AdjustHero(hero, record);
  co_await LoadHeroSkills(hero);
  if (record.objectsEquipes == nullptr) record.objectsEquipes = {};
  for (int id : record.objectsEquipes)
    if (id >= 0) hero.EquipSkill(withId(hero.skillEvo, id), true);
}

Task<> QData_SaveEvo::LoadHeroSkills(Data_Heros& hero) {
  hero.skillAttak = co_await LoadSkill(hero.id, hero.skillAttakID);
  hero.SkillGem4 = co_await LoadSkill(hero.id, hero.SkillGem4ID);
  hero.SkillGem5 = co_await LoadSkill(hero.id, hero.SkillGem5ID);
  hero.skillEvo = {};
  hero.skillEvoAlreadySee = {};
  for (int id : hero.skillEvoParam) {
    Ptr<Data_Skill> skill;
    if (!withId(hero.skillEvo, id)) skill = co_await LoadSkill(hero.id, id);
    hero.skillEvo.add(skill);
    if (skill && skill->StatsEvoSaved->isSkillAlreadySee) hero.skillEvoAlreadySee.add(skill);
  }
}

Task<Ptr<Data_Skill>> QData_SaveEvo::LoadSkill(int idHero, int id) {
  auto skill = co_await DiveZiz::GetSkill(id, false);
  if (!skill) co_return nullptr;
  auto* found = StatsEvoSkills.find([&](auto& one) { return one && one->parentID == idHero && one->id == id; });
  if (found) AdjustSkill(*skill, **found);
  skill->PatchDataAvecStatsEvo(false);
  co_return skill;
}
