// Calendars of daily rewards that nobody published, to see what the rules make of them.
#pragma once

#include "liveops/QDailyRewards_Datas.h"

namespace TestCalendars {

// What the studio publishes, and what the player has. A case without the first one leaves the published one as it is.
struct Case {
  const char* name;
  Ptr<QDailyRewards_CalendarDatas> (*published)();
  Ptr<QDailyRewards_CalendarDatas> (*player)();
};
extern const std::array<Case, 4> cases;

}  // namespace TestCalendars
