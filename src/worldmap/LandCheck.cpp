// Looks over the lands: whether the story goes on from each to the next, and whether their maps show their stages.
#include <map>
#include <set>

#include "core/data/DataCheck.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Continent.h"
#include "engine/Text.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "worldmap/Comp_Etape.h"
#include "worldmap/Comp_Sleeper.h"

namespace {

struct LandCheck {
  std::vector<std::string> complaints;
  std::string file;
  int nextStep = 0;  // The story goes on here.

  template <class... Values>
  void expect(bool holds, std::string_view text, const Values&... values) {
    if (!holds) complaints.push_back(file + ": " + filled(text, values...));
  }

  void look(const QData_Continent& land, const List<Ptr<Data_ScenarioCombat>>& stages) {
    std::set<int> ids;
    std::map<int, Ptr<Data_ScenarioCombat>> steps;
    file = "stages-" + std::to_string(land.id) + ".json";
    for (auto& stage : stages) {
      if (stage->numeroEtape < 1) continue;  // for developers
      ids.insert(stage->id);
      if (stage->tipe == QData_Enum::TipeCombat::Hardcore) continue;
      expect(steps.emplace(stage->storyVar, stage).second, "{0}: two stages are step {1} of the story", stage->id,
             stage->storyVar);
    }
    for (std::size_t i = 0; i < steps.size(); ++i, ++nextStep)
      expect(steps.count(nextStep), "the story has no step {0}", nextStep);
    int level = 0;
    for (auto& [step, stage] : steps) {
      int asks = stage->GetMinLvRequired(DiveZiz::GetRegionCombat(stage->regionId, true).result());
      expect(asks >= level, "{0}: level {1} is enough, after a stage that asked for {2}", stage->id, asks, level);
      level = asks;
    }
    lookAtMap(land, ids);
  }

  // A stage without a marker would end the story there.
  void lookAtMap(const QData_Continent& land, std::set<int> stages) {
    file = "templates/" + land.goContinent.name + ".json";
    bool there = Files::exists(assetFile(file));
    expect(there, "there is no such map");
    if (!there) return;
    auto& map = land.goContinent.source();
    map.eachInChildren<Comp_Sleeper>([&](Comp_Sleeper& sleeper) {
      expect(stages.count(sleeper.stage), "somebody sleeps until stage {0} is won, which isn't there", sleeper.stage);
    });
    map.eachInChildren<Comp_Etape>([&](Comp_Etape& marker) {
      expect(stages.erase(marker.IdScenarioCombat), "stage {0} isn't there, or has two markers",
             marker.IdScenarioCombat);
    });
    for (int id : stages) expect(false, "stage {0} has no marker", id);
  }
};

std::vector<std::string> checkLands() {
  LandCheck check;
  for (auto& land : DiveZiz::GetAllContinent(true).result()) {
    auto stages = land && land->id ? DiveZiz::GetScenarioCombats(land->id, true).result() : nullptr;
    if (stages != nullptr) check.look(*land, stages);
  }
  return check.complaints;
}

}  // namespace

AT_START = DataCheck::add(checkLands);
