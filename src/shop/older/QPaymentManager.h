// Sells packs of the older gateway through brokers. Nobody registers one today, so each purchase ends as Invalid.
#pragma once

#include "core/QData_Enum_Services.h"
#include "shop/older/IPaymentBroker.h"

namespace QPaymentManager {

// A purchase that nobody waited for any more has ended; whether it was paid.
inline Event<Ptr<PackPaiementV2>, bool> OnBackgroundPaymentFinnished;

// For tests: purchases begin, and nobody waits for them. They end as those of another run do.
inline bool _simulateBackgroundPayment;

bool RegisterBroker(const Ptr<IPaymentBroker>& broker, const Args& initializationParameters = {});
bool PackCanBeBought(const Ptr<PackPaiementV2>& pack, const std::string& paySystemTag);
// One at a time. Both actions run whatever happens. The broker gets the additional parameters.
Task<PaymentStatus> ProcessPayment(Ptr<PackPaiementV2> pack, std::string paySystemTag, QData_Enum::RewardSource source,
                                   Action onPaymentBegin, std::function<void(PaymentStatus)> onPaymentEnds,
                                   Args additionnalParameters = {});
// The player stops waiting. What is paid all the same comes to him.
bool CancelCurrentPayment();

}  // namespace QPaymentManager
