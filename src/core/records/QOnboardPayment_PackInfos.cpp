#include "core/records/QOnboardPayment_PackInfos.h"

FIELDS(QOnboardPayment_PackInfos, IdPack, RemainingTime)
FIELDS(QConfig_OnboardPayment, must_soft_reset, promo_global_cooldown_duration)
