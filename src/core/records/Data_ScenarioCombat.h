// A stage: its enemies, its three wishes, and what belongs to it.
#pragma once

#include "core/QData_Enum_Combat.h"
#include "core/records/QData_TextGame.h"
#include "core/records/QVectorN.h"
#include "engine/draw/Picture.h"
#include "engine/object/Template.h"

struct Data_EvoMission;
struct Data_RegionCombat;
struct QStoryboarding_RoleListePage;
struct QStoryboarding_RolePage;

struct Data_ScenarioCombat {
  DESCRIBED(Data_ScenarioCombat)

  int id = 0;           // within its continent
  int numeroEtape = 0;  // as players see it; the next stage is the one numbered one more
  Ptr<QData_TextGame> textData = make<QData_TextGame>();
  QData_Enum::TipeCombat tipe = QData_Enum::TipeCombat::Simple;
  int regionId = 0;  // below 0: none, and its enemies keep their own strength
  bool combatAvecDelai = false;
  float delai = 240;
  List<Ptr<QVectorN>> objectifs = List<Ptr<QVectorN>>(3);  // codes of QData_Enum::ObjectifsCombat
  List<Ptr<QVectorN>> objectifsFreemium = List<Ptr<QVectorN>>(3), objectifsPremium = List<Ptr<QVectorN>>(3);
  List<int> diapoDebut, diapoFin;  // slideshows before and after
  bool boucleEnnemi = false;
  List<int> ennemisData, ennemisIA;  // enemies in order of appearance, and their brains
  List<std::array<float, 4>> parametresVagues;
  List<int> indexVague;  // how many enemies have come by the end of each wave
  int storyVar = 0;      // the story's step that this stage is
  int storyVarVisible = 0, idStoryBool = 0;
  Picture image;
  List<int> glypheCombat;  // glyphs found in the bag
  Template terrainsCombat;
  List<int> coleurScenario, coleurExcluScenario;  // colours of the board
  // Shown when the fight is over, in place of the region's; the second by hero.
  Picture illustrationForcer;
  List<Picture> illustrationForcerPerso;
  int packAchat = 0, successDebloque = 0;
  int continentDebloque = 0, persoDebloque = -1;  // what a win opens
  int vostraUnlock = 0;                           // stars that open it
  int lvHerosMin = 0, toleranceStatHero = 0;
  Ptr<QStoryboarding_RolePage> role_Page_DebutCombat, role_Page_FinCombat, role_Page_Fuite, role_Page_Defeat;
  Ptr<QStoryboarding_RoleListePage> role_ListePageScenario;
  std::string leaderBoard_AssociatedID;
  int nombreDeTourOverride = -1;  // moves that the fight may take; below 1: as the region says
  Picture skyMaterial;            // in place of the land's
  float skyRotation = 0;
  int LoadingDiapoID_Debut = 0, LoadingDiapoID_Fin = 0;  // shown while it loads; 0: none

  // Whether developers may play it before its time.
  bool MissionDispo() const;
  // The hero's level below which players are warned.
  int GetMinLvRequired(const Ptr<Data_RegionCombat>& region) const;
  // The player's progress on it; none before the first try.
  Ptr<Data_EvoMission> GetEvoMission(int continent) const;
  // Makes the progress record the current one, and makes it first where there is none. True when there was one.
  bool CreateEvoMission(int continent, bool patchMission, bool retirerVostra);
};
