// What the game keeps of the player's dealings with the studio's servers. It has a file of its own beside the saves.
#pragma once

#include "core/records/QAnalyticData.h"
#include "core/records/QOnboardPayment_PackInfos.h"
#include "core/records/QSuggestion_Data.h"

struct PackPaiementV2;
struct QData_Annonce;
struct QData_Country;
struct QData_GameManager;
struct QData_GroupeTarifaire;
struct QData_Mission;
struct Zorarivoroz_ShopData;
namespace Zorarivoroz_PaiementManager {
struct PaymentData;
}

struct QData_SaveZorariVoroz {
  DESCRIBED(QData_SaveZorariVoroz)

  bool ghostSend = false, confirmedAccount = false;  // the servers know the guest; the account is confirmed
  std::string phoneFacture, emailFacture, accountNumber;
  int consecutiveGiftDays = 0;

  List<Ptr<QData_Annonce>> new_annonces, other_annonces, deleted_annonces;
  List<Ptr<QData_Mission>> new_missions, other_missions, deleted_missions;
  std::int64_t default_annonce_delay = 604800;

  Ptr<Zorarivoroz_ShopData> shopData;
  List<Ptr<Zorarivoroz_PaiementManager::PaymentData>> ongoingPayments;

  // Markets, countries and packs, each with the time of its last download; -1: never.
  List<Ptr<QData_GroupeTarifaire>> groupe_tarifaires;
  std::int64_t gp_lastsync_time = -1;
  Ptr<QData_Country> country;
  List<Ptr<QData_Country>> countries;
  std::int64_t country_lastsync_time = -1;
  List<Ptr<PackPaiementV2>> packs, pack_xm;
  std::int64_t packs_lastsync_time = -1;
  bool convert_accepted = false, has_cross_media = false;

  Ptr<QAnalyticData> analyticData = make<QAnalyticData>();
  Ptr<QSuggestion_Data> notificationData = make<QSuggestion_Data>();

  // Offers for new players; dates are packed ones.
  Ptr<QConfig_OnboardPayment> promo_configs = make<QConfig_OnboardPayment>();
  std::int64_t promo_startDate = 0, promo_endDate = 0;
  List<Ptr<QOnboardPayment_PackInfos>> packs_promo_vus, packs_promo_expires, packs_promo_buy, packs_promo_paused;

  // What the live state has in common with it, for who puts an account together by hand. Saves don't ask for it: the
  // shop came to them another way.
  void FillStats(const QData_GameManager& data);
  void RestoreStats(QData_GameManager& data) const;

  // The file of its own is newer than the copy in a save. It is written only once the game has tried to read it.
  inline static bool AlreadyLoaded;
  static constexpr char fileName[] = "save_zorarivoroz";

  // Both work on the live state: what is in the file takes the place of its part. A file that can't be read at this
  // moment throws DiveZiz::Unreadable, and is not written either.
  static void SaveInCache();
  static void LoadFromCache();

 private:
  static void readCache();
};
