// How far players get in the story: told once for each save.
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "services/QAnalytic_Manager.h"

using Told = QData_Enum::AnalyticEvent;

namespace {

struct Step {
  int stage, until;  // the story's step up to which it counts
  Told event;
  int continent = 0;  // 0: any
};

constexpr Step steps[] = {
    {10, 0, Told::Story_000_FinTuto1erCombat},
    {10, 30, Told::Story_008_Fin1erCombat_Isao, 2},
    {11, 1, Told::Story_001_FinTuto2emeCombat},
    {12, 2, Told::Story_002_FinEtape3},
    {13, 3, Told::Story_002_FinEtape4},
    {14, 4, Told::Story_002_FinEtape5},
    {14, 34, Told::Story_009_DansBodiop, 2},
    {15, 5, Told::Story_002_FinEtape6},
    {16, 6, Told::Story_002_FinEtape7},
    {17, 7, Told::Story_002_FinEtape8},
    {18, 8, Told::Story_002_FinEtape9},
    {19, 9, Told::Story_003_battu_Boss_Ratiate},
    {24, 44, Told::Story_010_Battu_BossDresseurTraka, 2},
    {24, 14, Told::Story_004_FinEtape15},
    {29, 19, Told::Story_005_battu_Horde_Mercenaire},
    {33, 53, Told::Story_011_FinEtape54, 2},
    {34, 24, Told::Story_006_finEtape_25},
    {39, 29, Told::Story_007_battu_Ngarba},
    {39, 29, Told::Game_UnlockContinent2},
    {44, 64, Told::Story_012_Battu_BossGeneralTribeless, 2},
    {53, 73, Told::Story_013_DebutGrotteBoake},
    {64, 84, Told::Story_014_Battu_BossNeyOgum},
    {88, 84, Told::Story_015_FinEtape95},  // The story is past that by then: the game's next version tells it.
    {94, 100, Told::Story_016_FinEtape101},
    {103, 109, Told::Story_017_Battu_MatronneTraka},
    {108, 114, Told::Story_018_FinEtape115},
    {115, 121, Told::Story_019_FinEtape122},
    {118, 124, Told::Story_020_FinEtape125},
    {123, 129, Told::Story_021_Battu_ReineManyang},
    {138, 144, Told::Story_022_Battu_BossNama1},
    {149, 155, Told::Story_023_Battu_BossNama2},
};

}  // namespace

namespace QCombat_Manager {

void SendStoryEvents(int stage) {
  auto& game = *GameManager::data;
  for (auto& step : steps)
    if (step.stage == stage && game.storyVar <= step.until && (!step.continent || step.continent == game.continentActu))
      QAnalytic_Manager::SendEvent(step.event, false);
}

}  // namespace QCombat_Manager
