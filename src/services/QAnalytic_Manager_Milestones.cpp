// The way through the lands, as the studio hears of it: epic stages, lands without a star left, lost fights.
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QAnalyticData.h"
#include "core/records/QData_Continent.h"
#include "services/QAnalytic_Manager.h"

namespace {

using Milestone = QData_Enum::AnalyticEvent;
using QData_Enum::TipeCombat;

constexpr struct {
  int stages;
  Milestone opened;
} epicOpened[] = {{1, Milestone::CombatEpic_00_Unlocked_1},
                  {10, Milestone::CombatEpic_01_Unlocked_10},
                  {25, Milestone::CombatEpic_02_Unlocked_25},
                  {45, Milestone::CombatEpic_03_Unlocked_45}};
constexpr struct {
  int stages;
  Milestone won;
} epicWon[] = {{1, Milestone::CombatEpic_Finish_1},
               {5, Milestone::CombatEpic_Finish_5},
               {10, Milestone::CombatEpic_Finish_10},
               {25, Milestone::CombatEpic_Finish_25},
               {45, Milestone::CombatEpic_Finish_45}};

// Where a fight was lost: stages of a region. The first line that fits counts.
constexpr struct {
  int region, first, last;
  Milestone event;
} defeats[] = {{1, 10, 14, Milestone::StoryDied_001_AlentourVuve},
               {2, 15, 18, Milestone::StoryDied_002_LoinDeVuve},
               {2, 19, 19, Milestone::StoryDied_003_ChefRatiate},
               {3, 20, 28, Milestone::StoryDied_004_PlaineDeOdane},
               {3, 29, 29, Milestone::StoryDied_005_HordeMercenaire},
               {4, 30, 38, Milestone::StoryDied_006_RegionTombeau},
               {5, 39, 39, Milestone::StoryDied_007_BossNgarba},
               {6, 40, 50, Milestone::StoryDied_030_ExplorationOdane},
               {7, 51, 51, Milestone::StoryDied_031_TombeauOdane},
               {8, 10, 18, Milestone::StoryDied_008_AlentourFiguil},
               {9, 24, 24, Milestone::StoryDied_010_BossTrakka},
               {9, 19, 27, Milestone::StoryDied_009_ForetBodiop},
               {10, 28, 33, Milestone::StoryDied_011_ApresBodiop},
               {11, 44, 44, Milestone::StoryDied_013_BossGeneralTribeless},
               {11, 34, 48, Milestone::StoryDied_012_VersMineBouake},
               {12, 49, 57, Milestone::StoryDied_014_souterrainsIsao},
               {13, 58, 63, Milestone::StoryDied_016_MineBouake},
               {13, 64, 64, Milestone::StoryDied_017_BossNeyOgum},
               {14, 79, 88, Milestone::StoryDied_019_SortieBouake},
               {15, 89, 97, Milestone::StoryDied_020_PlaineKahIsao},
               {16, 103, 103, Milestone::StoryDied_022_MatronneTrakas},
               {16, 98, 108, Milestone::StoryDied_021_ForetKahIsao},
               {17, 109, 114, Milestone::StoryDied_023_MontagneIsao},
               {18, 115, 122, Milestone::StoryDied_024_CiteIsao},
               {18, 123, 123, Milestone::StoryDied_025_ReineManyang},
               {19, 124, 137, Milestone::StoryDied_026_LoinCiteIsao},
               {20, 138, 138, Milestone::StoryDied_027_BossNama1},
               {20, 139, 148, Milestone::StoryDied_028_ForetNordIsao},
               {20, 149, 149, Milestone::StoryDied_029_BossNama2},
               {21, 157, 160, Milestone::StoryDied_034_ExplorationIsaoB},
               {21, 162, 167, Milestone::StoryDied_034_ExplorationIsaoB},
               {21, 169, 169, Milestone::StoryDied_034_ExplorationIsaoB},
               {22, 65, 75, Milestone::StoryDied_032_ExplorationIsaoA},
               {23, 76, 78, Milestone::StoryDied_033_ExplorationSouterraine},
               {23, 150, 156, Milestone::StoryDied_033_ExplorationSouterraine},
               {24, 161, 161, Milestone::StoryDied_033_NiveauDefautoirIsao},
               {24, 168, 168, Milestone::StoryDied_033_NiveauDefautoirIsao},
               {24, 170, 170, Milestone::StoryDied_033_NiveauDefautoirIsao}};

bool allTrue(const std::array<bool, 3>& wishes) { return wishes[0] && wishes[1] && wishes[2]; }

// Its stages, or none.
List<Ptr<Data_ScenarioCombat>> stagesOfLand(int continentId) {
  auto stages = DiveZiz::GetScenarioCombats(continentId, true).result();
  return stages == nullptr ? List<Ptr<Data_ScenarioCombat>>{} : stages;
}

// The lands in their list; the first place belongs to none.
std::vector<int> landsInList() {
  std::vector<int> ids;
  auto lands = DiveZiz::GetAllContinent(true).result();
  for (int i = 1; lands != nullptr && i < lands.size(); ++i)
    if (lands[i]) ids.push_back(lands[i]->id);
  return ids;
}

}  // namespace

namespace QAnalytic_Manager {

void EventCombatEpiqueDebloque() {
  int opened = GameManager::data->storyBoolContinent.size();
  for (auto& step : epicOpened)
    if (step.stages == opened) SendEvent(step.opened, false);
}

void EventCombatEpiqueDebloqueContinent(int continentId) {
  auto stages = stagesOfLand(continentId);
  if (stages.empty()) return;
  int all = 0, opened = 0;
  for (int i = 1; i < stages.size(); ++i) all += stages[i] && stages[i]->tipe == TipeCombat::Hardcore;
  for (auto& one : GameManager::data->storyBoolContinent) opened += one.x == continentId;
  if (all != opened) return;
  if (continentId == 1) SendEvent(Milestone::CombatEpic_04_UnlockedFull_1Odane, false);
  if (continentId == 2) SendEvent(Milestone::CombatEpic_05_UnlockedFull_2Isao, false);
}

void PatchCombatEpiqueUnlock(int opened) {
  for (auto step = std::rbegin(epicOpened); step != std::rend(epicOpened); ++step)
    if (opened >= step->stages) SendEvent(step->opened, false);
}

void PatchCombatEpiqueFinish(int won) {
  for (auto step = std::rbegin(epicWon); step != std::rend(epicWon); ++step)
    if (won >= step->stages) SendEvent(step->won, false);
}

int EpicStagesWon() {
  int won = 0;
  auto& opened = GameManager::data->storyBoolContinent;
  for (int land : landsInList()) {
    auto progress = GameManager::GetEvoMissionByContinent(land);
    for (auto& stage : stagesOfLand(land)) {
      if (!stage || stage->tipe != TipeCombat::Hardcore || !opened.contains(Int4(land, stage->id))) continue;
      auto* mission = progress.find([&](auto& one) { return one && one->id == stage->id; });
      won += mission && (*mission)->isLevelPass;
    }
  }
  return won;
}

void EventCombatEpiqueGagne() {
  int won = EpicStagesWon();
  for (auto& step : epicWon)
    if (step.stages == won) SendEvent(step.won, false);
}

void CheckVostraForContinent(int continentId) {
  if (continentId != 1 && continentId != 2) return;
  auto [first, last] = continentId == 1 ? std::pair(10, 30) : std::pair(31, 156);
  auto stages = stagesOfLand(continentId);
  auto progress = GameManager::GetEvoMissionByContinent(continentId);
  bool any = false;
  for (int i = first; i <= last && i < stages.size(); ++i) {
    if (!stages[i] || stages[i]->tipe != TipeCombat::Simple) continue;
    any = true;
    auto* mission = progress.find([&](auto& one) { return one && one->id == stages[i]->id; });
    if (!mission || !allTrue((*mission)->objectifsOK)) return;
  }
  if (!any) return;
  continentComplete = continentId;
  continentIsComplete = true;
  SendEvent(continentId == 1 ? Milestone::Vostras_FullStory_1_Odane : Milestone::Vostras_FullStory_2_Isao, false);
  if (!record().continentComplete.contains(continentId)) record().continentComplete.add(continentId);
}

void SendAnalyticDefeat(int idRegion, int scenCombat) {
  DiveZiz::Log("[Analytics] - lost in region {0}, stage {1}", idRegion, scenCombat);
  for (auto& place : defeats)
    if (place.region == idRegion && place.first <= scenCombat && scenCombat <= place.last)
      return SendEvent(place.event, true);
}

}  // namespace QAnalytic_Manager
