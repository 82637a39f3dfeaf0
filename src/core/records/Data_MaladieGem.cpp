#include "core/records/Data_MaladieGem.h"

FIELDS(Data_MaladieGem, id, ColorCible, ContagionID, EffectColorId, OnFallOnGemEffectType, HealAction,
       ActionCountToHeal, MaskGemmeOnLifeTime, FreezeFall, FreezeSwap, disturbSpecialGemFormation, FreezeSelection,
       destroyOnHeal, EffectPattern, Visual, textData, UseGemParts, gemPartsNames, appearSfx, disappearSfx,
       tryDestroySfx, SpawnGridEffect, autoHealDelay, useAutoHeal, GemOverrideShape)
