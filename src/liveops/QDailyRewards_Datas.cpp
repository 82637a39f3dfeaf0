#include "liveops/QDailyRewards_Datas.h"

#include "core/DiveZiz_Json.h"
#include "core/Extensions.h"
#include "core/QData_Enum_Game.h"
#include "core/records/PublishedEntry.h"
#include "engine/Numbers.h"

using State = QData_Enum::DailyRewardState;

FIELDS(QDailyRewards_JourDatas, Id, rewardsFreemium, rewardsPremium, stateReward)
FIELDS(QDailyRewards_BigRewardDatas, id, bigRewards, condition, stateReward)
FIELDS(QDailyRewards_MoisDatas, Version, indexActuel, maxDayInMonth, slotMois, mois, rewardByDay, bigReward,
       iscurrentMonth, year)
FIELDS(QDailyRewards_CalendarDatas, version, mois, currentMonth, Compensation, takenDays)
FIELDS(QDailyRewards_DataAssets, date, CalendarDataBase)

// --- A month ---

bool QDailyRewards_MoisDatas::isOf(const DateTime& day) const {
  auto date = day.fields();
  return +mois == date.month && year == date.year;
}

int QDailyRewards_MoisDatas::GetDaysInMonth() const {
  if (+mois == 2) return year % 4 == 0 && (year % 100 != 0 || year % 400 == 0) ? 29 : 28;
  return +mois == 4 || +mois == 6 || +mois == 9 || +mois == 11 ? 30 : 31;
}

Ptr<QDailyRewards_JourDatas> QDailyRewards_MoisDatas::day(int id) const {
  return Extensions::Find(rewardByDay, [id](auto& one) { return one.Id == id; });
}

void QDailyRewards_MoisDatas::UpdateRewardStatesBasedOnUtcDay(int today) {
  for (auto& day : rewardByDay) {
    if (!day || day->stateReward == State::None || day->stateReward == State::JourPrisOK) continue;
    // Where a clock was wrong, days have passed that are still to come.
    if (day->Id > today)
      day->stateReward = State::JourLambda;
    else if (day->Id == today)
      day->stateReward = State::JourRewardDispo;
    else if (day->stateReward == State::JourLambda)
      day->stateReward = State::JOURRate;
  }
  indexActuel = today;
}

// --- The player's calendar ---

using Calendar = QDailyRewards_CalendarDatas;

QData_Enum::SlotMois Calendar::GetGoodSlot(int month) {
  return month % 2 == 1 ? QData_Enum::SlotMois::A : QData_Enum::SlotMois::B;
}

Ptr<QDailyRewards_MoisDatas> Calendar::GetMonthBySlot(QData_Enum::SlotMois slot) const {
  return Extensions::Find(mois, [slot](auto& one) { return one.slotMois == slot; });
}

void Calendar::moveTo(const DateTime& today, const Ptr<QDailyRewards_CalendarDatas>& published) {
  auto slot = GetGoodSlot(today.fields().month);
  auto month = GetMonthBySlot(slot), source = published ? published->GetMonthBySlot(slot) : nullptr;
  if (source && source->rewardByDay.empty()) source = nullptr;
  auto date = today.fields();
  for (auto& other : mois)
    if (other && other->year * 12 + +other->mois < date.year * 12 + date.month) bringAlong(*other);
  if (!month || !month->isOf(today))
    SetCurrentMonth(today, source);
  else if (source && source->Version > month->Version)
    CopyMonthElementsAndGroupRewards(*source);
  currentMonth = GetMonthBySlot(slot);
  if (currentMonth) currentMonth->UpdateRewardStatesBasedOnUtcDay(today.fields().day);
}

static int numberOfDay(const QDailyRewards_MoisDatas& month, int day) {
  return month.year * 10000 + +month.mois * 100 + day;
}

void Calendar::SetCurrentMonth(const DateTime& today, const Ptr<QDailyRewards_MoisDatas>& published) {
  auto date = today.fields();
  auto slot = GetGoodSlot(date.month);
  auto old = GetMonthBySlot(slot);
  auto month = DiveZiz::Clone(published ? published : old);
  if (!month) return;
  month->slotMois = slot;
  month->mois = static_cast<QData_Enum::DailyRewardMois>(date.month);
  month->year = date.year;
  month->maxDayInMonth = month->GetDaysInMonth();
  for (auto& day : month->rewardByDay)
    if (day)
      day->stateReward = takenDays.contains(numberOfDay(*month, day->Id)) ? State::JourPrisOK : State::JourLambda;
  if (old) {
    bringAlong(*old);
    mois.remove(old);
  }
  mois.add(month);
}

void Calendar::bringAlong(QDailyRewards_MoisDatas& month) {
  for (auto& day : month.rewardByDay) {
    if (!day || day->stateReward != State::JourRewardDispo) continue;
    for (auto& reward : day->rewardsFreemium)
      if (reward) FillCompensation(reward->code, reward->x);
    take(month, *day);
  }
}

void Calendar::settle() {
  for (auto& month : mois)
    if (month) bringAlong(*month);
}

void Calendar::take(const QDailyRewards_MoisDatas& month, QDailyRewards_JourDatas& day) {
  day.stateReward = State::JourPrisOK;
  takenDays.add(numberOfDay(month, day.Id));
  while (takenDays.size() > 400) takenDays.removeAt(0);
}

static std::map<int, float> amountsOf(const QDailyRewards_JourDatas& day) {
  std::map<int, float> amounts;
  for (auto& reward : day.rewardsFreemium)
    if (reward) amounts[reward->code] += reward->x;
  return amounts;
}

// The studio has changed this month. Who had taken a day gets what it gives more, and owes nothing for less.
void Calendar::CopyMonthElementsAndGroupRewards(const QDailyRewards_MoisDatas& published) {
  auto month = GetMonthBySlot(published.slotMois);
  std::map<int, float> more;
  for (auto& changed : published.rewardByDay) {
    auto day = changed ? month->day(changed->Id) : nullptr;
    if (!day) continue;
    if (day->stateReward == State::JourPrisOK) {
      for (auto& [code, amount] : amountsOf(*changed)) more[code] += amount;
      for (auto& [code, amount] : amountsOf(*day)) more[code] -= amount;
    }
    auto copy = DiveZiz::Clone(changed);
    day->rewardsFreemium = copy->rewardsFreemium;
    day->rewardsPremium = copy->rewardsPremium;
  }
  month->Version = published.Version;
  for (auto& [code, amount] : more)
    if (amount > 0) FillCompensation(code, amount);
}

void Calendar::FillCompensation(int code, float amount) {
  if (!Compensation) Compensation = make<QDailyRewards_JourDatas>();
  auto& owed = Compensation->rewardsFreemium;
  if (owed == nullptr) owed = {};
  Compensation->stateReward = State::JourRewardDispo;
  if (auto* known = owed.find([code](auto& one) { return one && one->code == code; }))
    (*known)->x += amount;
  else
    owed.add(make<QVectorN>(code, amount, 0));
}

Ptr<QDailyRewards_JourDatas> Calendar::GetCompensation() const {
  bool waits =
      Compensation && Compensation->stateReward == State::JourRewardDispo && !Compensation->rewardsFreemium.empty();
  return waits ? Compensation : nullptr;
}

int Calendar::GetAvailableRewardCount() const {
  int count = GetCompensation() ? Compensation->rewardsFreemium.size() : 0;
  if (currentMonth)
    for (auto& day : currentMonth->rewardByDay)
      if (day && day->stateReward == State::JourRewardDispo) count += day->rewardsFreemium.size();
  return count;
}

List<Ptr<QVectorN>> Calendar::GetAllRewardDispo() {
  std::map<int, float> all;
  auto gather = [&](const QDailyRewards_JourDatas& day) {
    for (auto& [code, amount] : amountsOf(day)) all[code] += amount;
  };
  if (currentMonth)
    for (auto& day : currentMonth->rewardByDay)
      if (day && day->stateReward == State::JourRewardDispo) gather(*day), take(*currentMonth, *day);
  if (auto owed = GetCompensation()) gather(*owed);
  Compensation = nullptr;
  List<Ptr<QVectorN>> rewards;
  // Nobody could collect any other.
  for (auto currency : {QData_Enum::CurrencyTypes::Energie, QData_Enum::CurrencyTypes::AP})
    if (float amount = all[+currency]; amount > 0) rewards.add(make<QVectorN>(+currency, amount, 0));
  return rewards;
}

// --- As the studio publishes it ---

// One month for odd ones and one for even ones, each with all days that a month can have.
static void checkCalendar(const QDailyRewards_DataAssets& published) {
  auto& calendar = published.CalendarDataBase;
  if (!calendar || calendar->mois.size() != 2) throw std::runtime_error("the calendar has one odd and one even month");
  for (int place = 0; place < 2; ++place) {
    auto& month = calendar->mois[place];
    std::string name = place == 0 ? "the odd month" : "the even month";
    if (!month || +month->slotMois != place + 1 || +month->mois % 2 != 1 - place || month->Version < 1)
      throw std::runtime_error(name + " needs slotMois " + std::to_string(place + 1) + ", a month and a Version");
    if (month->rewardByDay.size() != 31) throw std::runtime_error(name + " needs 31 days");
    for (int day = 1; day <= 31; ++day) {
      auto& one = month->rewardByDay[day - 1];
      std::string of = name + ", day " + std::to_string(day);
      if (!one || one->Id != day || one->stateReward != QData_Enum::DailyRewardState::JourLambda)
        throw std::runtime_error(of + ": Id is the day, stateReward is JourLambda");
      if (one->rewardsFreemium.empty()) throw std::runtime_error(of + " gives nothing");
      for (auto& reward : one->rewardsFreemium) PublishedEntry::checkReward(reward, of);
      for (auto& reward : one->rewardsPremium) PublishedEntry::checkReward(reward, of);
    }
  }
}
AT_START =
    PublishedEntry::add<QDailyRewards_DataAssets>(QData_Enum::TypeRemote::DailyRewards, "calendar", checkCalendar);
