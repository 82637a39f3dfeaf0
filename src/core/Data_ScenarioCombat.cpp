#include "core/Data_ScenarioCombat.h"

#include "storyboard/QStoryboarding_RolePage.h"

FIELDS(Data_ScenarioCombat, id, numeroEtape, textData, tipe, regionId, combatAvecDelai, delai, objectifs,
       objectifsFreemium, objectifsPremium, diapoDebut, diapoFin, boucleEnnemi, ennemisData, ennemisIA,
       parametresVagues, indexVague, storyVar, storyVarVisible, idStoryBool, image, glypheCombat, terrainsCombat,
       coleurScenario, coleurExcluScenario, illustrationForcer, illustrationForcerPerso, packAchat, successDebloque,
       continentDebloque, persoDebloque, vostraUnlock, lvHerosMin, toleranceStatHero, role_Page_DebutCombat,
       role_Page_FinCombat, role_Page_Fuite, role_Page_Defeat, role_ListePageScenario, leaderBoard_AssociatedID,
       nombreDeTourOverride, skyMaterial, skyRotation, LoadingDiapoID_Debut, LoadingDiapoID_Fin)
