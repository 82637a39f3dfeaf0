// What the whole game counts and names: scenes, modes, languages, lands, heroes, prices, texts and conditions.
// Values stand in saves and data files; names are used as texts.
#pragma once

#include "engine/type/Enum.h"

namespace QData_Enum {

ENUM(SceneLoad, Logo, Titre, Continent, Nowloading, Diapositive, PuzzleCombat)

ENUM(ModeGameplay, TitreLogo, Exploration, Combat, Continent, WorldMap, MenuOption, MenuGestion, Nowloading,
     Diapositive, Logo)

ENUM(PhaseSceneLogo, _00_FinSplashScreen, _01_RechercheMAJ, _02_MAJ_DLC, _03_MAJ_DLCFacultative,
     _04_MAJ_ConnexionInstableDLC, _05_MAJ_ConnexionInstableDLcFacultatif, _06_MAJ_Reussie,
     _07_NoInternetPremierDLCObligatoire, _08_, _09_, _10_ChargementSauvegarde, _11_LogoTavrinAnim, _12_FastLoading)

ENUM(Langue, Francais, Anglais, Espagnol, Allemand, Mandarin, Japonais)

ENUM(LanguageTag, fr, en, es, de, zh, ja, pt)

ENUM(ContinentSelvane, NoClassified, Kah_Odane, Kah_Isao, Kah_Wangaa, Kah_Wasao, Kah_Bawanga, Kah_Vovad)

ENUM(HeroIndex, Aucun = -1, Enkwo, Ewineh, Ngarba, Nama)

ENUM(CurrencyTypes, Aucune, Vostra, Energie, AP, Duviva, Vuvod, Essence_VuzivAzuzi)

// The kinds of texts: each has one file for each language, named after it.
ENUM(TypeQData, items, skills, quete, diapo, dialog, warrior, heros, aptitudes, glyphes, ia, scenarioCombat,
     regionCombat, gameVocab, maladieGemme, pack, pubMissionTavrin, mission, notification)

ENUM(SoundTipe, Combat, Puzzle, BattleCry, Menu)

ENUM(TransitionType, AcceuilIntro, IntroCombat, CombatContinent, CombatBossContinent, ContinentCombat,
     ContinentCombatBoss, ContinentCombatBonus, CombatBonusContinent, logoTitle)

ENUM(ComparaisonOperator, Equal, GreaterThan, LessThan, GreaterOrEqual, LessOrEqual)

ENUM(OptionDeComparaison, ValeurDirect, Gamevar_GameSwitch, EnergiePleine)

ENUM(EtatDuHero, Aucun, Possede, Jouable, Exploration, NonPossede)

ENUM(EtatGlyphe, NonDecouvert, Bloquee, Utilisable, PasUtilisable)

ENUM(EtatSkill, Bloquee, Disponible, Equipee)

ENUM(TipeConditionSpecialStore, Aucun, AuMoinsUnGlypheSoinNonUtilisable, AuMoinsUnGlypheAttaqueNonUtilisable,
     AuMoinsUnGlypheDefenseNonUtilisable, AuMoinsUnGlypheAPNonUtilisable)

// The tests that a condition can make.
ENUM(TipeCondition, Aucune, ValeurGameVarY, ValeurGameSwitchY, ValeurVostra, ValeurScenarioPrincipal,
     NbrePartieDuJoueur, NombreEtapePrincipaleReuissie, NombreEtapeVisible, EtatContinent, NombreApActuelDuJoueur,
     NombreApRecordDuJoueur, NombreApCumuleDuJoueur, EnergieActuelleDuJoueur, EnergieDuJoueurSansBonus,
     EnergieBonusDuJoueur, EnergieBonusConnexion, EnergieMaxDujoueur, EnergieMaxSansBonusConnexion,
     EnergieMaxBonusConnexion, EtatDuHeroX, NiveauDuHeroX, ValeurStatDuHeroX, LevelDeLaSkillX, EtatSuccess, EtatGlyphe,
     EtatPackBoutique, EtatSkill, LevelXBoutique, EtatDiapositive, ConditionSpecialStoreXResultatY, VersionApplication,
     LenombreDeRepetitionDuTutoDynamique, DesHerosPeuventUpgrade, MoyenneDesLevelsDesHerosDebloques,
     XminutesDepuisDerniereLectureDuTutoDynamique, XcombatsDepuisDernierTutoDynamique, LeTutoYdeLaSceneZaEteLuWfois,
     LeHeroLeplusUtilisePeutEquiperDesSkills, LeDernierHeroUtilisePeutEquiperDesSkills, LeHeroXPeutEquiperDesSkills,
     AuncunMenuNestAffiche, AnnoncesNonLues, MissionNonLues, LeMenuHeroOuvertDureeYsecondes, LeMenuHeroOuvertYfois,
     LeHeroActuelUpgradable, LeLevelDuHeroActuel, ComparerWaLaStatYduHeroZ, LaStatxduHeroYestUpgradable,
     LeNbrATKduHeroYupgradedZfois, UneSkillGemDuHeroXestUpgradable, InterrupteurTutoLocalX,
     LeNombreDattaquesDispoEnCombat, LIDduHeroActuel, LeHeroActuelEstLeHeroTuto, IDScenarioCombatActuel,
     X_PacksPromo_OntEteAcheteOuOntExpire, X_PacksPromo_OntEteAchete, X_PackPromo_OntExpire,
     LeMenuSelectionEtapeOuvertDureeYsec, LeMenuSelectionEtapeOuvertYfois, LeMenuSelectionGlypheOuvertDureeYsec,
     LeMenuSelectionGlypheOuvertYfois, NombreDeGlyphesEquipees, LeMenuHeroOuvertSurStatsDureeYsecondes,
     LeMenuHeroOuvertSurSkillsDureeYsecondes, LeMenuHeroOuvertSurSkillsDetailsDureeYsecondes)

}  // namespace QData_Enum
