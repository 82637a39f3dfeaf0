// Tutorials, scripted fights and slideshows.
#pragma once

#include "engine/type/Enum.h"

namespace QData_Enum {

// What sets a page of a script off.
ENUM(TipePageDeclencheur, automatique, aucun, OnGetNewAttack, OnNewWaveCame, OnEnterBurstMode, OnExitBurstMode,
     OnGemDestroy, OnSpecialGemDestroy, OnSpecialGemFormation, OnGridSkillAppear, OnSkillLaunch, OnSkillMatchedLaunch,
     OnEndWave, OnGetNewGreatAttack, OnPlayerGotHit, OnBurstReady)

// What a command of a script does.
ENUM(TipeCommande, aucune = 0, Btn_HUD_energiePlus = 1, Btn_HUD_ApsPlus = 2, Btn_HUD_Profil = 3, Btn_HUD_Annonces = 4,
     Btn_HUD_Missions = 5, Btn_HUD_Heros_DernierUtilise = 6, Btn_HUD_Heros_IDX = 7, Btn_HUD_Option = 10,
     Btn_HUD_boutique = 11, Btn_HUD_Wiki = 12, Btn_HUD_Voyage = 13, Btn_HUD_Attack = 14, Btn_HUD_Bouffe_SlotW = 15,
     Btn_HUD_BurstBtn = 16, Btn_Menu_Hero_stats_Force = 25, Btn_Menu_Hero_stats_Defence = 26,
     Btn_Menu_Hero_stats_Sante = 27, Btn_Menu_Hero_stats_Attaques = 28, Btn_Menu_Hero_skillGem4 = 29,
     Btn_Menu_Hero_skillGem5 = 30, Btn_Menu_Hero_EquipSkill = 31, Btn_Menu_Hero_AllerEnMission = 32,
     Btn_Menu_Hero_Soigner = 33, AttendreXsecondes = 101, InterrupteurLocalX = 121, Scope_masque_toutECran = 150,
     Scope_Enemi_Position_1 = 151, Scope_Enemi_Position_2 = 152, Scope_Enemi_Position_3 = 153,
     Scope_HUD_SanteHero = 154, Scope_HUD_ScoreCombat = 155, Scope_HUD_ScoreTotal = 156, Scope_HUD_EnemisRestants = 157,
     Scope_MasquerCombat = 158, Scope_MasquerPuzzle = 159, Scope_GemSpeciale = 160, Scope_GemSkill = 161,
     Scope_GemSkillUltra = 162, Scope_Slot_glypheW = 163, Scope_Slot_SkillEquip = 164, AfficherMessage = 200,
     EffetStatiqueCombatX = 210, EffetStatiquePuzzleX = 211, StartHeroBurstMode = 220, SkillTutoOffensive = 221,
     SkillTutoDefensive = 222, SwapVersHeroIdX = 223, SwapVersHeroTuto = 224, SpawnEnemyXwithIaY = 225,
     AttenteFinVague = 226, EquiperSkill = 227, WaitPlayerGetHitXTimes = 228, EquipGlyphIdY = 229, PauseCombat = 230,
     LaunchEnemyPositionXNextAiAction = 231, AttentePlayerLaunchXSkill = 232, EnemyPosXLaunchSkillIDYLvZ = 233,
     SetCharacterInPowerStance = 234, AttenteFormationGemSpeciale = 250, AttenteDestructionXGemSpeciale = 251,
     AttenteFormationSkill = 252, AttenteOnAttackUp = 253, WaitBurstReady = 254, DetruireAllGemSpeciales = 255,
     DetruireAllGemSkill = 256, ZoomToStageXDuringYTime = 300, OrderedAutoWindowsShow = 301, GiveReward = 302,
     MenuSelectEtape_ObjectifZone = 320, MenuSelectEtape_HeroSelectZone = 321, MenuSelectEtape_BtnGlypheIDX = 322,
     MenuSelectEtape_ScopeGlypheEquipedSlot = 323, MenuSelectEtape_ScopeGlypheCost = 324,
     MenuSelectEtape_ScopeGlypheFreePanel = 325, MenuHero_Scope_SelectHeroPanel = 326, MenuHero_Scope_StatsPanel = 327,
     MenuHero_Scope_BurstPanel = 328, MenuHero_Scope_SkillPanel = 329, MenuHero_Scope_UltraSkillPanel = 330,
     MenuHero_Scope_GemSkillPanel = 331, MenuHero_Scope_SkillDetailsInfosPanel = 332,
     MenuHero_Scope_SkillDetailsPreviewPanel = 333, MenuHero_Scope_SkillDetailsUpgradePanel = 334,
     MenuHero_BtnTabSkills = 335)

ENUM(TipeDiapo, Histoire, Tutoriel)

ENUM(ModeLecture, semi, auto_, manuel)

ENUM(DiapoTutoType, aucun, combat, puzzle, gestion_Heros)

}  // namespace QData_Enum
