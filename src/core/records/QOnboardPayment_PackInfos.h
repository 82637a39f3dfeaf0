// Offers for new players: what is on offer, and how they are paced.
#pragma once

#include "engine/type/Record.h"

struct QOnboardPayment_PackInfos {
  DESCRIBED(QOnboardPayment_PackInfos)
  std::string IdPack;       // the pack's tag
  float RemainingTime = 0;  // seconds, while it is on offer

  // One offer is the same as another of that pack.
  bool operator==(const QOnboardPayment_PackInfos& other) const { return IdPack == other.IdPack; }
};

struct QConfig_OnboardPayment {
  DESCRIBED(QConfig_OnboardPayment)
  bool must_soft_reset = false;                   // the player's offers begin anew
  float promo_global_cooldown_duration = 846000;  // seconds until they do so by themselves; below 0: never
};
