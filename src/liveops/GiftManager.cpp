#include "liveops/GiftManager.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/task/Task.h"

namespace GiftManager {

namespace {

constexpr std::int64_t ticksOfDay = 864000000000;

std::pair<int, int> dayGift;
bool activated;

AT_START = Features::service([] {
  dayGift = {};
  activated = false;
});

bool CheckUser() {
  auto& account = Zorarivoroz_AccountManager::userAccount;
  return account && (!account->ghost.empty() || (account->id != 0 && !account->email.empty()));
}

void PushDayGift() {
  if (!GameManager::data) return DiveZiz::LogWarning("Could'nt Push day gift; Null Game manager's datas");
  int day = ++GameManager::data->consecutiveGiftDays();
  dayGift = {day, std::clamp(day * DayGiftApMultiplier, 0, MaxDayGiftAP)};
}

std::int64_t dayOf(DateTime moment) { return moment.ticks / ticksOfDay; }

// Another date is another day, however few hours lie between: who plays each morning comes each day.
void comeBack(std::int64_t before) {
  std::int64_t days = dayOf(theClock().local()) - before;
  if (days == 1) PushDayGift();
  if (days > 1 && GameManager::data) GameManager::data->consecutiveGiftDays() = 0;
}

// Who plays past midnight has come back too.
Task<> watchTheClock() {
  std::int64_t today = dayOf(theClock().local());
  while (true) {
    co_await realSeconds(50);
    std::int64_t now = dayOf(theClock().local());
    if (now == today + 1) PushDayGift();
    today = now;
  }
}

}  // namespace

void Inits() {
  if (std::exchange(activated, true) || !CheckUser() || !GameManager::data) return;
  if (GameManager::EX_sessionDateLastEnd > 0)
    comeBack(dayOf(DateTime::ofUnix(GameManager::EX_sessionDateLastEnd).toLocal()));
  watchTheClock();
}

std::pair<int, int> CheckDailyGift() { return std::exchange(dayGift, {}); }
bool giftWaits() { return dayGift.first > 0; }

}  // namespace GiftManager
