#include "core/records/Data_ScenarioCombat.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Cost.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/QStoryboarding_RolePage.h"

FIELDS(Data_ScenarioCombat, id, numeroEtape, textData, tipe, regionId, combatAvecDelai, delai, objectifs,
       objectifsFreemium, objectifsPremium, diapoDebut, diapoFin, boucleEnnemi, ennemisData, ennemisIA,
       parametresVagues, indexVague, storyVar, storyVarVisible, idStoryBool, image, glypheCombat, terrainsCombat,
       coleurScenario, coleurExcluScenario, illustrationForcer, illustrationForcerPerso, packAchat, successDebloque,
       continentDebloque, persoDebloque, vostraUnlock, lvHerosMin, toleranceStatHero, role_Page_DebutCombat,
       role_Page_FinCombat, role_Page_Fuite, role_Page_Defeat, role_ListePageScenario, leaderBoard_AssociatedID,
       nombreDeTourOverride, skyMaterial, skyRotation, LoadingDiapoID_Debut, LoadingDiapoID_Fin)

bool Data_ScenarioCombat::MissionDispo() const { return DiveZiz::debugMode; }

int Data_ScenarioCombat::GetMinLvRequired(const Ptr<Data_RegionCombat>& region) const {
  return GameManager::GetMinLvRequired(region ? region->lvHerosMin : -1, lvHerosMin,
                                       region ? region->toleranceStatHero : -1, toleranceStatHero);
}

Ptr<Data_EvoMission> Data_ScenarioCombat::GetEvoMission(int continent) const {
  return GameManager::GetEvoMission(continent, id);
}

bool Data_ScenarioCombat::CreateEvoMission(int continent, bool, bool) {
  auto& game = *GameManager::data;
  if (continent <= 0 || !game.evoMission.has(continent)) return false;
  while (game.evoMission.size() < game.unlocksContinents.size()) game.evoMission.add(make<QData_SubList>());
  auto known = GetEvoMission(continent);
  GameManager::missionActuelle = known;
  if (known) {
    known->objectifsOKDebut = known->objectifsOK;
    return true;
  }
  auto mission = GameManager::missionActuelle = make<Data_EvoMission>();
  mission->id = id;
  mission->tipe = +tipe;
  mission->objectifs = objectifs;
  game.evoMission[continent]->listeDataEvoMission.add(mission);
  return false;
}
