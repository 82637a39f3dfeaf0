// An ailment of gems: what the sick gem can't do, what it does to others, and how it is cured.
#pragma once

#include "core/records/Data_PatternPuzzle.h"
#include "core/records/QData_TextGame.h"
#include "engine/draw/Picture.h"
#include "engine/object/Template.h"
#include "engine/sound/Clip.h"

struct Data_MaladieGem {
  DESCRIBED(Data_MaladieGem)

  int id = 0;
  int ColorCible = -1;
  int ContagionID = -1;                                                               // below 0: itself
  int EffectColorId = -1;                                                             // below 1: the sick gem's colour
  QData_Enum::EffetsMaladie OnFallOnGemEffectType = QData_Enum::EffetsMaladie::none;  // to the gem it lands on
  QData_Enum::MaladieGemmeGuerisonType HealAction = QData_Enum::MaladieGemmeGuerisonType::none;
  int ActionCountToHeal = 0;
  bool MaskGemmeOnLifeTime = false, FreezeFall = false, FreezeSwap = false;
  bool disturbSpecialGemFormation = false;  // it doesn't count for a gem 4 or 5
  bool FreezeSelection = false, destroyOnHeal = false;
  Ptr<Data_PatternPuzzle> EffectPattern = make<Data_PatternPuzzle>();
  Template Visual;
  Ptr<QData_TextGame> textData = make<QData_TextGame>();
  bool UseGemParts = false;  // shown by parts of the gem's own look
  std::array<std::string, 6> gemPartsNames;
  Clip appearSfx, disappearSfx, tryDestroySfx;  // the last when the player can't break the gem
  Template SpawnGridEffect;
  float autoHealDelay = 60;
  bool useAutoHeal = false;
  List<Picture> GemOverrideShape = nullptr;  // by colour, with `UseGemParts`
};
