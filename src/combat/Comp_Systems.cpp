#include "combat/Comp_Systems.h"

#include "core/Data_RegionCombat.h"
#include "shell/UI_CutOutComp.h"

FIELDS(Comp_Systems, combatCamera, puzzleCamera, hudsCamera, cutsceneCamera, canvasHud, canvasCombat, menuVictory,
       menuScoreVostra, readyGo, loaderImage, decorRoot, ennemiRoot, spawnPt, CombatLayer, prefabWarrior,
       prefabShadow, prefabStat, gemColors, btnZonePuzzleMax, btnZoneAttackMax, ZoneCombat_Mask, ZonePuzzle_Mask,
       handPointer, speedTerrainMove, TextAttack, TextComboDispo, ptTextAttack, goAttackMax, NombreTours,
       Tours_AbsoluteMode)
