// The studio's older gateway, for the workshop alone: what it sells stands in older-shop.json, and the bench says what
// becomes of a payment. Pictures of its windows speak of the same packs.
#pragma once

#include <atomic>

#include "core/records/PaymentData.h"

namespace OlderShop {

using Zorarivoroz_PaiementManager::PaymentData;

// What the operator says to the next question, and to all that follow.
inline std::atomic<Zorarivoroz_PaiementManager::TransactionStatus> answer{
    Zorarivoroz_PaiementManager::TransactionStatus::Pending};

// The player's save holds its markets and packs, as after a visit, and his country.
void settleIn();
// For the pack of this price; he has said how he pays, and is not asked for money yet.
Ptr<PaymentData> payment(const std::string& article = "bolts_xaf");

}  // namespace OlderShop
