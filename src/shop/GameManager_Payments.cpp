#include "shop/GameManager_Payments.h"

#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Time.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/records/PackPaiement.h"
#include "core/records/PaymentData.h"
#include "engine/Clock.h"

namespace GameManager {

void ArchiverPaiement(const Ptr<Zorarivoroz_PaiementManager::PaymentData>& paiementVerif, Archive option) {
  if (!paiementVerif || !data) return;
  QData_GameManager::Payments* archives[] = {&data->paimentArchiveReussi, &data->paiementArchiveEchec,
                                             &data->paiementArchiveOkDoute};
  auto& archive = *archives[static_cast<int>(option)];
  if (archive == nullptr) archive = {};

  paiementVerif->dateArchivage = theClock().unixSeconds();
  archive.insert(0, paiementVerif);
  if (archive.size() >= tailleArchivagePaiement) archive.removeAt(archive.size() - 1);
  if (option != Archive::WithoutProof) return;
  data->paiementDouteLastDate = paiementVerif->dateArchivage;
  ++data->paiementDouteNbreJour, ++data->paiementDouteNbreWeek, ++data->paiementDouteNbreMois;
}

bool PaiementAccordeBeneficeDuDoute(const Ptr<Zorarivoroz_PaiementManager::PaymentData>&) { return false; }

void PaiementDouteUpdateDateLimite() {
  if (!data) return;
  std::int64_t now = theClock().unixSeconds();
  auto roll = [now](std::int64_t& end, int& count, int length) {
    if (now < end) return;
    end = now + length;
    count = 0;
  };
  roll(data->paiementDouteDateLimiteJour, data->paiementDouteNbreJour, 86400);
  roll(data->paiementDouteDateLimiteWeek, data->paiementDouteNbreWeek, 604800);
  roll(data->paiementDouteDateLimiteTrimestre, data->paiementDouteNbreMois, 7776000);
}

void StatutPaiementDoute(const std::string& titre) {
  if (!data) return;
  std::string text = titre + " \n";
  auto count = [&](const char* window, int done, int most) {
    text += filled("NbrePaiement Doute {0} :: {1}/{2}\n", window, done, most);
  };
  auto date = [&](const char* what, std::int64_t stamp) {
    text += filled("{0} ::{1}\n", what, DiveZiz::TimestampToDateTime(stamp, false).iso());
  };
  count("Jour", data->paiementDouteNbreJour, paiementDouteMaxJour);
  count("Week", data->paiementDouteNbreWeek, paiementDouteMaxWeek);
  count("Trimestre", data->paiementDouteNbreMois, PaiementDouteMaxTrimestre);
  date("Dernière Date PABD acceptée", data->paiementDouteLastDate);
  date("Date limite Journée", data->paiementDouteDateLimiteJour);
  date("Date limite Semaine", data->paiementDouteDateLimiteWeek);
  date("Date limite Trimestre", data->paiementDouteDateLimiteTrimestre);
  DiveZiz::Log(text);
}

int GetNbPaymentsDone(const PackPaiement& pack) {
  if (!data) return 0;
  auto found = data->paymentsDone.find(pack.tag);
  return found == data->paymentsDone.end() ? 0 : found->second;
}

void IncrementPaymentsDone(const PackPaiement& pack) {
  if (!data) return;
  int count = ++data->paymentsDone[pack.tag];
  DiveZiz::Log("Payment done for pack '{0}' = {1}...", pack.tag, count);
  SavePartie();
}

}  // namespace GameManager
