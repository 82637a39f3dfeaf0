#include "liveops/GiftManager.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/task/Task.h"
#include "liveops/ConnectionGift_Data.h"

FIELDS(ConnectionGift_Data, lastVisit, lastZone, chain, waits, days)

namespace GiftManager {

namespace {

constexpr std::int64_t ticksOfDay = 864000000000;

bool activated, stopped;

AT_START = Features::service([] { activated = stopped = false; });

Ptr<ConnectionGift_Data> keptGift() {
  auto& game = GameManager::data;
  if (!game || !game->GameSavedEvo) return nullptr;
  auto& gift = game->GameSavedEvo->connectionGift;
  if (!gift) gift = make<ConnectionGift_Data>();
  return gift;
}

int dayOf(DateTime moment) { return static_cast<int>(moment.ticks / ticksOfDay); }

// One for each date; developers may have another.
void PushDayGift(bool another = false) {
  auto gift = keptGift();
  if (!gift) return DiveZiz::LogWarning("Could'nt Push day gift; Null Game manager's datas");
  int today = dayOf(theClock().local());
  if (gift->days.contains(today) && !another) return;
  if (!gift->days.contains(today)) gift->days.add(today);
  while (gift->days.size() > 40) gift->days.removeAt(0);
  GameManager::ScoreUpdateFromGift(apOf(gift->waits));  // Who had no moment for the one before has it all the same.
  gift->waits = GameManager::data->consecutiveGiftDays() = ++gift->chain;
}

// How many days in a row up to that one have brought a gift.
int rowUntil(const ConnectionGift_Data& gift, int day) {
  int row = 0;
  while (gift.days.contains(day - row)) ++row;
  return row;
}

// Who plays past midnight has come back too, and so has who only looks in for a moment.
Task<> watchTheClock() {
  while (activated) {
    comeBack();
    if (DiveZiz::debugMode) PushDayGift(true);
    const int today = dayOf(theClock().local());
    const double later = theClock().realNow() + 50;
    co_await until([&] { return theClock().realNow() >= later || dayOf(theClock().local()) != today; });
  }
}

}  // namespace

bool CheckUser(const std::string& msgComplement) {
  auto& account = Zorarivoroz_AccountManager::userAccount;
  bool suits =
      DiveZiz::debugMode || (account && (!account->ghost.empty() || (account->id != 0 && !account->email.empty())));
  if (!suits) DiveZiz::Log("Not suitable User {0}", msgComplement);
  return suits;
}

void Inits() {
  if (stopped || std::exchange(activated, true) || !CheckUser("for the connection gift") || !GameManager::data) return;
  auto gift = keptGift();
  if (gift && !gift->lastVisit && GameManager::EX_sessionDateLastEnd > 0) {  // A game from before this was noted.
    gift->lastVisit = dayOf(DateTime::ofUnix(GameManager::EX_sessionDateLastEnd).toLocal());
    gift->chain = GameManager::data->consecutiveGiftDays();
  }
  watchTheClock();
}

void StopManagerActivities() {
  activated = false;
  stopped = true;
}

// Another date is another day, however few hours lie between: who plays each morning comes each day.
void comeBack() {
  auto gift = activated ? keptGift() : nullptr;
  if (!gift) return;
  std::int64_t now = theClock().unixSeconds(), here = theClock().local().unixSeconds();
  int today = dayOf(DateTime::ofUnix(here)), days = today - std::exchange(gift->lastVisit, today);
  // A flight over the date line leaves out a day, which has only begun where he was last.
  if (days == 2 && dayOf(DateTime::ofUnix(now + gift->lastZone)) == today - 1) days = 1;
  gift->lastZone = static_cast<int>(here - now);
  // Where the clock was wrong meanwhile, the gifts themselves tell how long the row is.
  int row = rowUntil(*gift, gift->days.contains(today) ? today : today - 1);
  if (days > 1 || row > gift->chain) GameManager::data->consecutiveGiftDays() = gift->chain = row;
  if (days == 1 || row > 0) PushDayGift();
}

std::pair<int, int> CheckDailyGift() {
  if (!activated) return DiveZiz::Log("The Gift manager is not activated; please initialize it"), std::pair(0, 0);
  auto gift = keptGift();
  int day = gift ? std::exchange(gift->waits, 0) : 0;
  return {day, apOf(day)};
}
bool giftWaits() {
  auto gift = activated ? keptGift() : nullptr;
  return gift && gift->waits > 0;
}

}  // namespace GiftManager
