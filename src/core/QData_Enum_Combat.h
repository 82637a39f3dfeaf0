// The fights: stats, skills, hits, enemy brains and what a stage asks for.
#pragma once

#include "engine/type/Enum.h"

namespace QData_Enum {

// Place of each stat in every list of stats.
ENUM(StatsValName, HP, HPMax, MP, MPMax, Stamina, StaminaMax, Force, Defense, Magie, Resistance, Vitesse)

ENUM(Elemental, Aucun, Feu, Eau, Air, Terre, Glace, Foudre, Lumiere, Obscur, MystiquePsy, Spiritisme)

ENUM(SkillIntensity, Attaquenormale, AttaqueCharge, Technique_Simple, Technique_Medium, Technique_Ultra)

ENUM(EtatIASkill, Aucun, Prelaunched, Launched)

ENUM(IACondition, PercentHPHero, PercentHPWarrior, RemainingTime, ComboDispo, NumberOfTypeOfWarrior, NumberOfWarrior,
     SkillXPresent, GlyphXPresent, TimePassSinceStartSession, ApresXDecision, ApresChaqueXDecision, SkillPresent,
     GlyphPresent, SkillXPrecedementLance, AvantXDecision, HeroXEnCombat, BurstHerosFull, PercentHPWarriorAPositionX,
     GemmeMaladeSurGrille, ObjectifScenarioAtteint, HerosResurrectXfois, Ultrasurlagrille)

ENUM(IAAction, WaitXTime, MoveToWaypoint, LaunchSkill, InvokerEnnemi)

ENUM(StateWaypoint, Free, Reserved, Occupied)

ENUM(CollisionType, HitBox, HurtBox, MagicBox, DefenseBox)

ENUM(CollisionSide, Hero, Warrior)

ENUM(CollisionMaterial, Chair, Lame, Lance, Baton, Gourdin, Legendaire, LameLourde, Griffe, Morsure)

ENUM(ShootMagicTarget, Aucun, Hero, Position0, Position1, Position2, EnemyPlusADroite)

ENUM(TipeCombat, Simple, Hardcore, Boss)

ENUM(TypeEtatStaticCombat, NoCollision_Enemy_Player_Melee, NoCollision_Enemy_Player_Magic,
     NoCollision_Player_Enemy_Melee, NoCollision_Player_Enemy_Magic, Enemy_No_Attack, Player_No_Attack,
     Enemy_Pos1_Immortel, Enemy_Pos2_Immortel, Enemy_Pos3_Immortel, Enemies_Immortel, Player_immortel, No_NextWave,
     No_EndGame, Max_OnlyToAttack, NoComboContinuation, NoActivePhase, Enemy_No_Attack_onlyPlayerBlock, NoBurstStart)

// What a stage can ask for to give a star.
ENUM(ObjectifsCombat, Aucun, Battre_tous_les_Ennemis, Battre_tous_ennemis_avant_X_temps, Battre_X_Ennemis_avant_Y_temps,
     Atteindre_X_Score, Atteindre_X_Score_avant_Y_secondes, Atteindre_X_Hit_combo_max,
     Atteindre_X_Hit_combo_max_avant_Y_secondes, Briser_X_nbre_de_Gemme, Briser_X_nombre_de_Gemmes_avant_Y_temps,
     Briser_X_gemmes_de_couleurs_Y, Briser_X_Gemmes_de_couleurs_Y_avant_Z_secondes, Gagner_sans_subir_de_degâts,
     Gagner_sans_subir_plus_de__X_degâts, Gagner_avec_le_heros_X, Lancer_X_attaques_de_Gemmes_4,
     Lancer_X_Attaques_de_Gemmes_4_avant_Y_seconde, Lancer_X_Attaques_de_Gemmes_5,
     Lancer_X_Attaques_de_Gemmes_5_avant_Y_secondes, Gagner_avec_moins_de_X_attaques_de_Gem4,
     Gagner_avec_moins_de_X_attaques_de_Gem5, Lancer_X_Attaques_Speciales, Lancer_X_Attaques_Speciales_avant_Y_secondes,
     Gagner_sans_attaques_speciale, Gagner_avec_moins_de_X_attaques_speciales, Gagner_en_ayant_brise_X_glyphes,
     Gagner_sans_avoir_brise_de_glyphes, Lancer_X_Attaque_Ultime_dans_le_combat,
     Lancer_X_Attaques_Ultimes_avant_Y_secondes, Gagner_sans_Attaques_Ultimes, Survie_X_temps,
     Gagner_en_moins_de_X_tours)

// Animation states, played by name.
ENUM(AnimatorStatesName, Stance, Atck_01, Atck_02, Atck_03, Atck_04, Atck_05, Atck_06, Atck_07, Atck_08, Atck_09,
     Atck_10, Atck_11, Atck_12, ULTR_01_A, ULTR_02_A, ULTR_02_C, ULTR_02_E, SKILL_GEM4_V2, SKILL_GEM5, SKILL_01_A,
     SKILL_02_A, SKILL_03_Deb, SKILL_04_A, SKILL_05_A, SKILL_01_B, SKILL_02_B, SKILL_04_B, SKILL_05_B, SKILL_01_C,
     SKILL_02_C, SKILL_04_C, SKILL_05_C, SKILL_01_D, SKILL_02_D, SKILL_04_D, SKILL_05_D, SKILL_01_E, SKILL_02_E,
     SKILL_04_E, SKILL_05_E, SKILL_GEM4)

}  // namespace QData_Enum
