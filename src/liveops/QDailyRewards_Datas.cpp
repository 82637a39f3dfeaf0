#include "liveops/QDailyRewards_Datas.h"

#include "core/DiveZiz_Json.h"
#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/QData_Enum_Game.h"
#include "core/records/PublishedEntry.h"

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
  if (+mois < 1 || +mois > 12) return DiveZiz::LogError("Mois inconnu: {0}", mois), 0;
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

Ptr<QDailyRewards_MoisDatas> Calendar::GetMonthFor(int month) const {
  Ptr<QDailyRewards_MoisDatas> own;  // The last: the first two are named after a month, too, and serve many.
  for (auto& one : mois)
    if (one && +one->mois == month) own = one;
  return own ? own : GetMonthBySlot(GetGoodSlot(month));
}

Ptr<QDailyRewards_MoisDatas> Calendar::GetAndTransformMonthDispo() const {
  return Extensions::Find(mois, [](auto& one) { return one.CheckIntegrity(); });
}

void Calendar::ValidateAndAssignSlotForCurrentMonth(const DateTime& today) {
  int number = today.fields().month;
  auto month = Extensions::Find(mois, [number](auto& one) { return +one.mois == number; });
  if (month)
    month->slotMois = GetGoodSlot(number);
  else
    DiveZiz::LogError("Le mois {0} n'est pas présent dans le calendrier.",
                      static_cast<QData_Enum::DailyRewardMois>(number));
}

void Calendar::moveTo(const DateTime& today, const Ptr<QDailyRewards_CalendarDatas>& published) {
  auto date = today.fields();
  auto slot = GetGoodSlot(date.month);
  auto month = GetMonthBySlot(slot), source = published ? published->GetMonthFor(date.month) : nullptr;
  if (source && source->rewardByDay.empty()) source = nullptr;
  for (auto& other : mois)
    if (other && other->year * 12 + +other->mois < date.year * 12 + date.month) bringAlong(*other);
  if (!month || !month->isOf(today))
    SetCurrentMonth(today, source);
  else if (source && source->Version > month->Version)
    CopyMonthElementsAndGroupRewards(*source, *month);
  currentMonth = GetMonthBySlot(slot);
  if (currentMonth) currentMonth->UpdateRewardStatesBasedOnUtcDay(today.fields().day);
}

static std::map<int, float> amountsOf(const QDailyRewards_JourDatas& day, bool premium) {
  std::map<int, float> amounts;
  for (auto& reward : premium ? day.rewardsPremium : day.rewardsFreemium)
    if (reward) amounts[reward->code] += reward->x;
  return amounts;
}

static int numberOfDay(const QDailyRewards_MoisDatas& month, int day) {
  return month.year * 10000 + +month.mois * 100 + day;
}

void Calendar::SetCurrentMonth(const DateTime& today, const Ptr<QDailyRewards_MoisDatas>& published) {
  auto date = today.fields();
  auto slot = GetGoodSlot(date.month);
  auto old = GetMonthBySlot(slot);
  auto month = DiveZiz::Clone(published ? published : old);
  if (!month) return DiveZiz::Log("Aucun mois correspondant trouvé dans le calendrier.");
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
    for (bool premium : {false, true})
      for (auto& [code, amount] : amountsOf(*day, premium)) FillCompensation(premium, code, amount);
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

// The studio has changed this month. Who had taken a day gets what it gives more, and owes nothing for less.
void Calendar::CopyMonthElementsAndGroupRewards(const QDailyRewards_MoisDatas& published,
                                                QDailyRewards_MoisDatas& own) {
  if (own.rewardByDay == nullptr) return DiveZiz::Log("La liste rewardByDay est null dans l'un des mois.");
  std::array<std::map<int, float>, 2> more;  // of what all get, and of premium
  for (auto& changed : published.rewardByDay) {
    auto day = changed ? own.day(changed->Id) : nullptr;
    if (!day) continue;
    for (bool premium : {false, true}) {
      if (day->stateReward != State::JourPrisOK) break;
      for (auto& [code, amount] : amountsOf(*changed, premium)) more[premium][code] += amount;
      for (auto& [code, amount] : amountsOf(*day, premium)) more[premium][code] -= amount;
    }
    auto copy = DiveZiz::Clone(changed);
    day->rewardsFreemium = copy->rewardsFreemium;
    day->rewardsPremium = copy->rewardsPremium;
  }
  own.Version = published.Version;
  for (bool premium : {false, true})
    for (auto& [code, amount] : more[premium])
      if (amount > 0) FillCompensation(premium, code, amount);
}

void Calendar::FillCompensation(bool isPremium, int code, float amount) {
  if (!Compensation) Compensation = make<QDailyRewards_JourDatas>();
  auto& owed = isPremium ? Compensation->rewardsPremium : Compensation->rewardsFreemium;
  if (owed == nullptr) owed = {};
  if (!isPremium) Compensation->stateReward = State::JourRewardDispo;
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

QDailyRewards_JourDatas Calendar::GetAllRewardDispo() {
  std::array<std::map<int, float>, 2> all;
  auto gather = [&](const QDailyRewards_JourDatas& day) {
    for (bool premium : {false, true})
      for (auto& [code, amount] : amountsOf(day, premium)) all[premium][code] += amount;
  };
  if (currentMonth)
    for (auto& day : currentMonth->rewardByDay)
      if (day && day->stateReward == State::JourRewardDispo) gather(*day), take(*currentMonth, *day);
  if (Compensation) gather(*Compensation);
  Compensation = nullptr;
  QDailyRewards_JourDatas rewards;
  // Nobody could collect any other.
  for (auto currency : {QData_Enum::CurrencyTypes::Energie, QData_Enum::CurrencyTypes::AP})
    for (bool premium : {false, true})
      if (float amount = all[premium][+currency]; amount > 0)
        (premium ? rewards.rewardsPremium : rewards.rewardsFreemium).add(make<QVectorN>(+currency, amount, 0));
  return rewards;
}

// --- As the studio publishes it ---

// One month for odd ones and one for even ones, then those that have a month of their own; each with all days that a
// month can have.
static void checkCalendar(const QDailyRewards_DataAssets& published) {
  auto& calendar = published.CalendarDataBase;
  if (!calendar || calendar->mois.size() < 2)
    throw std::runtime_error("the calendar begins with one odd and one even month");
  for (int place = 0; place < calendar->mois.size(); ++place) {
    auto& month = calendar->mois[place];
    std::string name = place == 0   ? "the odd month"
                       : place == 1 ? "the even month"
                                    : "month " + std::to_string(place + 1);
    if (!month || +month->mois < 1 || +month->mois > 12 || month->Version < 1)
      throw std::runtime_error(name + " needs a month and a Version");
    if (place < 2 && (+month->slotMois != place + 1 || +month->mois % 2 != 1 - place))
      throw std::runtime_error(name + " needs slotMois " + std::to_string(place + 1) + ", and a month of that kind");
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
