// Two rules by the day: adverts for bolts, and payments that are granted without proof.
#include "core/DiveZiz_Time.h"
#include "core/GameManager.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/records/PaymentData.h"
#include "engine/Clock.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAdsSystem_WinSpecialOffer_Win.h"
#include "services/SpecialOffer.h"
#include "shop/GameManager_Payments.h"
#include "workshop/Bench.h"

class TestQuenbyPaiementDoute final : public Bench {
 public:
  DESCRIBED(TestQuenbyPaiementDoute, Bench)

  void TestCompteurPublicite();
  Task<> TestPaiementDoute();

 protected:
  void build() override;

 private:
  void LogTestCompteurPub(const std::string& title);
  void StatutTest(const std::string& title);
  void verdict(const char* prefix);
  static std::string date(std::int64_t seconds) { return DiveZiz::TimestampToDateTime(seconds, false).iso(); }

  bool running = false;
};
FIELDS(TestQuenbyPaiementDoute)

void TestQuenbyPaiementDoute::build() {
  heading("Limits of a day");
  button("Adverts for bolts", half, [this] { TestCompteurPublicite(); });
  button("Payments in doubt", half, [this] { TestPaiementDoute(); });
  button("The older offer's window", half, [this] {
    if (!QAdsSystem_Manager::GetDataContent()) QAdsSystem_Manager::Initialisation();
    QAdsSystem_Manager::evaluateSpecialOffer();
    Template("dreams/QAdsSystem_WinSpecialOffer_Win")
        .copy(panel())
        .get<QAdsSystem_WinSpecialOffer_Win>()
        ->OpenWindows();
  });
  reading([this] { return lastWords(); });
  TestCompteurPublicite();
}

void TestQuenbyPaiementDoute::LogTestCompteurPub(const std::string& title) {
  auto& energy = *GameManager::data->data_Energie;
  tell(filled("{0} \nPub Restantes pour Energie :: {1}/{2}\nDernière Date Reboot Pub ::{3}\n", title,
              energy.pubRechargePossible, GameManager::energy_RecharchePubMax, date(energy.pubDateLastReboot)));
}

void TestQuenbyPaiementDoute::TestCompteurPublicite() {
  forgetWords();
  auto& energy = *GameManager::data->data_Energie;
  LogTestCompteurPub("Etat Pub Initial");
  tell(GameManager::PubRebootCompteur() ? "Reboot 1 Réussi" : "Echec Reboot");
  LogTestCompteurPub("EFFET APRES 1er REBOOT");
  tell(GameManager::PubRebootCompteur() ? "Reboot 2 Réussi" : "Echec Reboot 2 ::  On a déjà fait aujourd'hui");
  energy.pubDateLastReboot = theClock().unixSeconds() - 72000;
  energy.pubRechargePossible = 1;
  LogTestCompteurPub("Etat Avant Test 3");
  tell(GameManager::PubRebootCompteur() ? "Reboot 3 Réussi :: La journée est passée" : "Echec Reboot 3 ::  erreur");
  LogTestCompteurPub("Etat Après Test 3");
}

void TestQuenbyPaiementDoute::StatutTest(const std::string& title) {
  using namespace GameManager;
  tell(filled("{0} \nNbrePaiement Doute Jour :: {1}/{2}\nNbrePaiement Doute Week :: {3}/{4}\nNbrePaiement Doute "
              "Trimestre :: {5}/{6}\n",
              title, data->paiementDouteNbreJour, paiementDouteMaxJour, data->paiementDouteNbreWeek,
              paiementDouteMaxWeek, data->paiementDouteNbreMois, PaiementDouteMaxTrimestre) +
       filled("Dernière Date PABD acceptée ::{0}\nDate limite Journée ::{1}\nDate limite Semaine ::{2}\nDate limite "
              "Trimestre ::{3}\n",
              date(data->paiementDouteLastDate), date(data->paiementDouteDateLimiteJour),
              date(data->paiementDouteDateLimiteWeek), date(data->paiementDouteDateLimiteTrimestre)));
}

void TestQuenbyPaiementDoute::verdict(const char* prefix) {
  auto payment = make<Zorarivoroz_PaiementManager::PaymentData>();
  tell(prefix + filled("{0}", GameManager::PaiementAccordeBeneficeDuDoute(payment)));
}

Task<> TestQuenbyPaiementDoute::TestPaiementDoute() {
  if (std::exchange(running, true)) co_return;
  forgetWords();
  constexpr int hour = 3600, day = 24 * hour;
  auto archive = [] {
    GameManager::ArchiverPaiement(make<Zorarivoroz_PaiementManager::PaymentData>(), GameManager::Archive::WithoutProof);
  };
  auto longAgo = [] { GameManager::data->paiementDouteLastDate = theClock().unixSeconds() - 28 * hour; };
  StatutTest("Statut Test Initiale");
  verdict("***** Accord paiement dans le doute 0: ");
  StatutTest(">>>>Statut AVANt Test 1");
  co_await realSeconds(3);
  archive();
  verdict("****** ACCORD PABD TEST 1: ");
  StatutTest(">>>> STatut APrès Test 1");
  longAgo();
  StatutTest(">>> STatut Avant Test 2");
  verdict("****** ACCORD PABD TEST 2: ");
  StatutTest(">>>> STatut APrès Test 2");
  longAgo();
  archive();
  verdict("****** ACCORD PABD TEST 3: ");
  StatutTest(">>>> STatut APrès Test 3");
  longAgo();
  GameManager::data->paiementDouteDateLimiteWeek = theClock().unixSeconds() - 3 * day;
  StatutTest(">>> STatut Avant Test 4");
  verdict("****** ACCORD PABD TEST 4: ");
  StatutTest(">>>> STatut APrès Test 4");
  running = false;
}
