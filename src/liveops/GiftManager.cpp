#include "liveops/GiftManager.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/task/Task.h"
#include "liveops/ConnectionGift_Data.h"

FIELDS(ConnectionGift_Data, waits, days)

namespace GiftManager {

namespace {

constexpr std::int64_t ticksOfDay = 864000000000;

bool activated;

AT_START = Features::service([] { activated = false; });

Ptr<ConnectionGift_Data> keptGift() {
  auto& game = GameManager::data;
  if (!game || !game->GameSavedEvo) return nullptr;
  auto& gift = game->GameSavedEvo->connectionGift;
  if (!gift) gift = make<ConnectionGift_Data>();
  return gift;
}

std::int64_t dayOf(DateTime moment) { return moment.ticks / ticksOfDay; }

void PushDayGift() {
  auto gift = keptGift();
  if (!gift) return DiveZiz::LogWarning("Could'nt Push day gift; Null Game manager's datas");
  int today = static_cast<int>(dayOf(theClock().local()));
  if (gift->days.contains(today)) return;
  gift->days.add(today);
  while (gift->days.size() > 40) gift->days.removeAt(0);
  gift->waits = ++GameManager::data->consecutiveGiftDays();
}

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

bool CheckUser(const std::string& msgComplement) {
  auto& account = Zorarivoroz_AccountManager::userAccount;
  bool suits = account && (!account->ghost.empty() || (account->id != 0 && !account->email.empty()));
  if (!suits) DiveZiz::Log("Not suitable User {0}", msgComplement);
  return suits;
}

void Inits() {
  if (std::exchange(activated, true) || !CheckUser("for the connection gift") || !GameManager::data) return;
  if (GameManager::EX_sessionDateLastEnd > 0)
    comeBack(dayOf(DateTime::ofUnix(GameManager::EX_sessionDateLastEnd).toLocal()));
  watchTheClock();
}

std::pair<int, int> CheckDailyGift() {
  auto gift = keptGift();
  int day = gift ? std::exchange(gift->waits, 0) : 0;
  return {day, std::clamp(day * DayGiftApMultiplier, 0, MaxDayGiftAP)};
}
bool giftWaits() {
  auto gift = keptGift();
  return gift && gift->waits > 0;
}

}  // namespace GiftManager
