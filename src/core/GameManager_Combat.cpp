#include "core/GameManager_Combat.h"

#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Number.h"
#include "core/Extensions.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "engine/object/World.h"

namespace GameManager {

namespace {

AT_START = Features::reset([] { regenHerosEnCombat = {}; });

// Whether a record is there and pleases the caller.
template <class T>
bool pleases(const Ptr<T>& record, const std::function<bool(const Ptr<T>&)>& condition) {
  return record && (!condition || condition(record));
}

}  // namespace

bool SwapHeros(int idHero) {
  if (!data || data->heroesData == nullptr || data->heroesData.empty()) return false;
  auto& heroes = data->heroesData.items();
  auto found = std::find_if(heroes.begin(), heroes.end(), [&](auto& hero) { return hero && hero->id == idHero; });
  bool known = found != heroes.end();
  data->heroActuelID = known ? idHero : 0;
  data->heroActuelIndex = known ? static_cast<int>(found - heroes.begin()) : 0;
  data->heroActuelData = heroes[data->heroActuelIndex];
  return true;
}

Task<bool> CanLauchThisCombat(int idHero, int idScenario, int idContinent, int idRegion,
                              std::function<bool(const Ptr<Data_Heros>&)> heroCondition,
                              std::function<bool(const Ptr<Data_ScenarioCombat>&)> scenarioCondition,
                              std::function<bool(const Ptr<QData_Continent>&)> continentCondition,
                              std::function<bool(const Ptr<Data_RegionCombat>&)> regionCondition, bool skipEnergy) {
  if (!data || !data->data_Energie) co_return false;
  auto* hero = data->heroesData.find([&](auto& one) { return one && one->id == idHero; });
  if (!hero || !pleases(*hero, heroCondition)) co_return false;
  if (!pleases(co_await DiveZiz::GetScenarioCombat(idScenario, idContinent, true), scenarioCondition)) co_return false;
  if (!pleases(co_await DiveZiz::GetRegionCombat(idRegion, true), regionCondition)) co_return false;
  if (!pleases(co_await DiveZiz::GetContinent(idContinent, true), continentCondition)) co_return false;
  co_return skipEnergy || data->data_Energie->CanLunchCombat() || DiveZiz::GodMode;
}

void LancerLoading() {
  if (asyncScene.empty())
    asyncScene = nameSceneLoading;
  else
    theWorld().load(std::exchange(asyncScene, ""));
}
void LanceCombat(int) { LancerLoading(); }
void LanceCarteContinent(const std::string&) { LancerLoading(); }
void LanceTitreLogo(bool) { theWorld().load(nameSceneTitre); }

Task<bool> CanShowHudGlyphes() {
  if (!data || (data->GameSavedEvo && data->GameSavedEvo->gameEvo->storyVar < 2)) co_return false;
  auto glyphes = co_await DiveZiz::GetGlyphes(true);
  co_return glyphes.find(
      [](auto& one) { return one && one->visiblehudVostra > 0 && one->visiblehudVostra <= data->etoiles; }) != nullptr;
}

Ptr<Data_EvoMission> GetEvoMission(int idContinent, int idScenario) {
  return Extensions::Find(GetEvoMissionByContinent(idContinent), [&](auto& one) { return one.id == idScenario; });
}

List<Ptr<Data_EvoMission>> GetEvoMissionByContinent(int idContinent) {
  if (!data || idContinent <= 0 || !DiveZiz::IsInRange(data->evoMission, idContinent)) return {};
  return data->evoMission[idContinent]->listeDataEvoMission;
}

Ptr<Data_Skill> GetSkillEvoById(int idSkill) {
  if (data)
    for (auto& hero : data->heroesData)
      if (hero && hero->skillEvo != nullptr)
        if (auto* found = hero->skillEvo.find([&](auto& skill) { return skill && skill->id == idSkill; }))
          return *found;
  return nullptr;
}

}  // namespace GameManager
