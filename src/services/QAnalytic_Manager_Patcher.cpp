// Games that began before there were events for their milestones tell them now, once for each version of the game.
#include "core/DiveZiz_Device.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "core/records/QAnalyticData.h"
#include "core/records/QData_Continent.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "services/Consent.h"
#include "services/QAnalytic_Manager.h"

namespace {

using Milestone = QData_Enum::AnalyticEvent;

// What the story has passed, the latest first.
constexpr struct {
  int storyVar;
  Milestone event;
} storyPassed[] = {{156, Milestone::Story_023_Battu_BossNama2},
                   {156, Milestone::Story_023_StartCombat_BossNama2},
                   {145, Milestone::Story_022_Battu_BossNama1},
                   {145, Milestone::Story_022_StartCombat_BossNama1},
                   {130, Milestone::Story_021_Battu_ReineManyang},
                   {130, Milestone::Story_021_StartCombat_ReineManyang},
                   {125, Milestone::Story_020_FinEtape125},
                   {122, Milestone::Story_019_FinEtape122},
                   {115, Milestone::Story_018_FinEtape115},
                   {110, Milestone::Story_017_StartCombat_MatronneTraka},
                   {110, Milestone::Story_017_Battu_MatronneTraka},
                   {101, Milestone::Story_016_FinEtape101},
                   {95, Milestone::Story_015_FinEtape95},
                   {85, Milestone::Story_014_StartCombat_NeyOgum},
                   {85, Milestone::Story_014_Battu_BossNeyOgum},
                   {74, Milestone::Story_013_DebutGrotteBoake},
                   {65, Milestone::Story_012_Start_BossGeneralTribeless},
                   {65, Milestone::Story_012_Battu_BossGeneralTribeless},
                   {54, Milestone::Story_011_FinEtape54},
                   {45, Milestone::Story_010_StartCombat_BossDresseurTraka},
                   {45, Milestone::Story_010_Battu_BossDresseurTraka},
                   {35, Milestone::Story_009_DansBodiop},
                   {31, Milestone::Story_008_Fin1erCombat_Isao},
                   {30, Milestone::Story_007_StartCombat_Ngarba},
                   {30, Milestone::Story_007_battu_Ngarba},
                   {24, Milestone::Story_006_finEtape_25},
                   {20, Milestone::Story_005_battu_Horde_Mercenaire},
                   {20, Milestone::Story_005_StartCombat_Horde_Mercenaire},
                   {15, Milestone::Story_004_FinEtape15},
                   {10, Milestone::Story_003_battu_Boss_Ratiate},
                   {10, Milestone::Story_003_StartCombat_BossRatiate},
                   {9, Milestone::Story_002_FinEtape9},
                   {8, Milestone::Story_002_FinEtape8},
                   {7, Milestone::Story_002_FinEtape7},
                   {6, Milestone::Story_002_FinEtape6},
                   {5, Milestone::Story_002_FinEtape5},
                   {4, Milestone::Story_002_FinEtape4},
                   {3, Milestone::Story_002_FinEtape3},
                   {2, Milestone::Story_001_FinTuto2emeCombat},
                   {2, Milestone::Story_000_FinTuto1erCombat}};

}  // namespace

namespace QAnalytic_Manager {

void PatchCombatCles(int storyVar) {
  for (auto& step : storyPassed)
    if (storyVar >= step.storyVar) SendEvent(step.event, false);
}

void AnalyticEvent_Patcher_EventAsync() {
  auto& game = GameManager::data;
  if (!game || !game->GameSavedEvo || !game->GameSavedEvo->zorariVoroz) return;
  auto remembers = game->GameSavedEvo->zorariVoroz->analyticData;
  if (!remembers || !Files::exists(Folders::data() + "/save_zorarivoroz")) return;
  float version = DiveZiz::GetAppVersionInFloat();
  // Another version, not a higher one: 2.0 comes after 1.10, though 20 is less than 110.
  if (remembers->patchedAlreadyDo && remembers->analytic_LastPatchedVersion == version) return;
  auto& summary = *game->dataProgressionJoueur->summary;
  if (!summary.nbre_parties_win) return;

  PatchCombatTotal(summary.nbre_de_parties);
  PatchCombatCles(game->storyVar);
  remembers->LastPachNbreCombatJouer = summary.nbre_de_parties;
  if (game->etoiles > 10) {
    PatchNbreVostra(game->etoiles);
    CheckVostraForContinent(game->continentActu);
  }
  PatchCombatEpiqueFinish(EpicStagesWon());
  PatchCombatEpiqueUnlock(game->storyBoolContinent.size());
  auto lands = DiveZiz::GetAllContinent(true).result();
  for (int i = 1; lands != nullptr && i < lands.size(); ++i)
    if (lands[i]) EventCombatEpiqueDebloqueContinent(lands[i]->id);
  if (!sharesData()) return;  // He may say no, and yes on another day.
  remembers->analytic_LastPatchedVersion = version;
  remembers->patchedAlreadyDo = true;
}

}  // namespace QAnalytic_Manager
