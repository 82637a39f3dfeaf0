// A save in the two parts that travel: what the player has reached, and what he has paid. Both share their records with
// the save that they are made from.
#pragma once

#include "core/records/QData_SaveEvo.h"

struct QDailyRewards_JourDatas;

struct CoreGameSavedata {
  DESCRIBED(CoreGameSavedata)
  Ptr<QData_SaveGameEvo> gameEvo = make<QData_SaveGameEvo>();
  Ptr<QData_SaveSystem> system = make<QData_SaveSystem>();
  List<Ptr<QData_StatsEvo>> StatsEvoHeros, StatsEvoSkills;

  static Ptr<CoreGameSavedata> FromSaveEvo(const Ptr<QData_SaveEvo>& source);
  void ToSaveEvo(const Ptr<QData_SaveEvo>& source) const;
};

struct MiscSavedata {
  DESCRIBED(MiscSavedata)
  Ptr<QData_SavedPayment> payments = make<QData_SavedPayment>();
  List<int> calendarDays;                     // whose gifts were taken: another phone doesn't give them again
  Ptr<QDailyRewards_JourDatas> calendarOwed;  // What waits for the player: a log-out leaves it nowhere else.
  Ptr<ConnectionGift_Data> connectionGift;
  List<Ptr<Zorarivoroz_PaiementManager::PaymentData>> ongoingPayments;
  // The shop's promotion: a log-out doesn't begin it anew.
  float promoDemo_timerChrono = 0, PromoDemo_Version = -1;
  std::int64_t promoDemo_seen = 0;
  bool PromoDemo_isStart = false;
  std::string ofLaterVersions;
  template <class From, class To>
  static void copyPromotion(const From& from, To& to) {
    to.promoDemo_timerChrono = from.promoDemo_timerChrono;
    to.promoDemo_seen = from.promoDemo_seen;
    to.PromoDemo_Version = from.PromoDemo_Version;
    to.PromoDemo_isStart = from.PromoDemo_isStart;
  }

  static Ptr<MiscSavedata> FromSaveEvo(const Ptr<QData_SaveEvo>& source);
  void ToSaveEvo(const Ptr<QData_SaveEvo>& source) const;
};
