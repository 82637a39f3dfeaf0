#include "save/SavePayloads.h"

#include "core/DiveZiz_Json.h"
#include "core/records/PaymentData.h"
#include "core/records/QData_StatsEvo.h"
#include "liveops/ConnectionGift_Data.h"
#include "liveops/QDailyRewards_Datas.h"

FIELDS(CoreGameSavedata, gameEvo, system, StatsEvoHeros, StatsEvoSkills)
FIELDS(MiscSavedata, payments, calendarDays, calendarOwed, connectionGift, ongoingPayments, promoDemo_timerChrono,
       PromoDemo_Version, promoDemo_seen, PromoDemo_isStart, (ofLaterVersions, unknownKeys))

Ptr<CoreGameSavedata> CoreGameSavedata::FromSaveEvo(const Ptr<QData_SaveEvo>& source) {
  if (!source) return nullptr;
  auto part = make<CoreGameSavedata>();
  part->gameEvo = source->gameEvo;
  part->system = source->system;
  part->StatsEvoHeros = source->StatsEvoHeros;
  part->StatsEvoSkills = source->StatsEvoSkills;
  return part;
}

void CoreGameSavedata::ToSaveEvo(const Ptr<QData_SaveEvo>& source) const {
  if (!source) return;
  source->gameEvo = gameEvo;
  source->system = system;
  source->StatsEvoHeros = StatsEvoHeros;
  source->StatsEvoSkills = StatsEvoSkills;
}

Ptr<MiscSavedata> MiscSavedata::FromSaveEvo(const Ptr<QData_SaveEvo>& source) {
  if (!source) return nullptr;
  auto part = make<MiscSavedata>();
  part->payments = source->payments;
  if (auto calendar = DiveZiz::Clone(source->_calendarPartie)) {
    calendar->settle();
    part->calendarDays = calendar->takenDays;
    part->calendarOwed = calendar->GetCompensation();
  }
  part->connectionGift = source->connectionGift;
  part->ofLaterVersions = source->ofLaterVersions;
  copyPromotion(*source, *part);
  if (source->zorariVoroz) part->ongoingPayments = source->zorariVoroz->ongoingPayments;
  return part;
}

void MiscSavedata::ToSaveEvo(const Ptr<QData_SaveEvo>& source) const {
  if (!source) return;
  source->payments = payments;
  source->connectionGift = connectionGift;
  source->ofLaterVersions = ofLaterVersions;
  copyPromotion(*this, *source);
  if (source->zorariVoroz) source->zorariVoroz->ongoingPayments = ongoingPayments;
  bool noDays = calendarDays == nullptr || calendarDays.empty();
  if (noDays && !calendarOwed) return;
  if (!source->_calendarPartie) source->_calendarPartie = make<QDailyRewards_CalendarDatas>();
  if (!noDays) source->_calendarPartie->takenDays = calendarDays;
  source->_calendarPartie->Compensation = calendarOwed;
}
