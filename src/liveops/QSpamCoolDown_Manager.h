// When an offer may open by itself: on arrival on the map, one at a time, and with fights between them. Its conditions
// stand in assets/data/offers.json; what was played counts from each start of the game anew. That file may have it look
// again while the player stays on the map.
#pragma once

#include "core/records/QVectorN.h"
#include "engine/type/Enum.h"

ENUM(TypeOfWindows, none, megaOffer, rewardedDreams, promoSelvaneVerse)
ENUM(spamCDTypeCondition, none, combat, menuMetaGameplay, tempsInGame, tempsIdle, storyVar)

struct QSpamCoolDown_Data {
  DESCRIBED(QSpamCoolDown_Data)
  TypeOfWindows id = TypeOfWindows::none;
  bool param_active = false;
  int param_nbreVueMax = 0, param_cooldownMax = 0;
  List<Ptr<QVectorN>> coonditionToCheck;  // code: spamCDTypeCondition, x: so far, y: wanted
  int nbreVueRestant = 0, cooldownRestant = 0;

  void ResetAll();
  void ResetCondition();
  void UpdateCombat();  // One more was played.
  bool CheckConditions() const;
  // It would come now: whether it does. Once it has been seen often enough it stays away for some times.
  bool take();
};

struct QSpamCoolDown_Config_Asset {
  DESCRIBED(QSpamCoolDown_Config_Asset)
  List<Ptr<QSpamCoolDown_Data>> allData;
  int _nombreMaxVueSelvaneVerse = 0;  // in the whole game
  float launchEvaluationCount = 0;    // seconds from one look to the next on the map; 0: only on arrival
};

namespace QSpamCoolDown_Manager {

// The offers as they stand in this run.
QSpamCoolDown_Config_Asset& offers();
// The next look on the map comes soon, after a fifth of the time.
void ExecuteOnes();

}  // namespace QSpamCoolDown_Manager
