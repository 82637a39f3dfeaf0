// How the player's payments ended, and how often each pack was bought.
#pragma once

#include "engine/type/Ptr.h"

struct PackPaiement;
namespace Zorarivoroz_PaiementManager {
struct PaymentData;
}

namespace GameManager {

// What became of a payment. Without proof: granted all the same, for want of an answer.
enum class Archive { Paid, Failed, WithoutProof };

// Puts it before the others of its kind, of which the last four are kept.
void ArchiverPaiement(const Ptr<Zorarivoroz_PaiementManager::PaymentData>& paiementVerif, Archive option);
// Whether to grant a payment without proof. The studio grants none.
bool PaiementAccordeBeneficeDuDoute(const Ptr<Zorarivoroz_PaiementManager::PaymentData>& paiementVerif);
// Begins a new day, week and quarter of counting them when the old ones are over.
void PaiementDouteUpdateDateLimite();
void StatutPaiementDoute(const std::string& titre);

int GetNbPaymentsDone(const PackPaiement& pack);
void IncrementPaymentsDone(const PackPaiement& pack);

}  // namespace GameManager
