// How often statistics of the player's progress may go out: at every fifth occasion. Nothing asks for them yet.
#pragma once

#include "engine/Standard.h"

namespace Zorarivoroz_MetricsManager {

inline int compteur_Synchro = 0, frequence_Synchro = 5;

inline bool CanSendStatsGame() {
  return frequence_Synchro ? compteur_Synchro % frequence_Synchro == 0 : compteur_Synchro == 0;
}
inline void InitSynchroProgression_co() { compteur_Synchro += CanSendStatsGame(); }

}  // namespace Zorarivoroz_MetricsManager
