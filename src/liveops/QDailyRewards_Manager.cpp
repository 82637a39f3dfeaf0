#include "liveops/QDailyRewards_Manager.h"

#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "services/QAnalytic_Manager.h"
#include "services/RemoteConfigSystem_Manager.h"

namespace QDailyRewards_Manager {

using QData_Enum::AnalyticEvent;

AT_START = Features::service([] { _calendarSystem = nullptr; });

Ptr<QDailyRewards_CalendarDatas> calendarSystem() {
  if (_calendarSystem) return _calendarSystem;
  // Read anew: what was published is the same for the whole run.
  auto published =
      RemoteConfigSystem_Manager::GetConfig<QDailyRewards_DataAssets>(QData_Enum::TypeRemote::DailyRewards);
  return published ? published->CalendarDataBase : nullptr;
}

bool IsHeavyFraudDetected() {
  constexpr std::int64_t ticksOfHour = 36000000000;
  return std::abs(theClock().local().ticks - theClock().utc().ticks) > 24 * ticksOfHour;
}

Ptr<QDailyRewards_CalendarDatas> calendar() {
  auto& game = GameManager::data;
  return game && game->GameSavedEvo ? game->GameSavedEvo->_calendarPartie : nullptr;
}

void InitDayliReward() {
  auto& game = GameManager::data;
  if (!game || !game->GameSavedEvo) return;
  auto& own = game->GameSavedEvo->_calendarPartie;
  auto published = calendarSystem();
  if (!own || own->mois.empty()) {
    if (!published) return QAnalytic_Manager::SendEvent(AnalyticEvent::DailyReward01_CalendrierSystem_Null, true);
    QAnalytic_Manager::SendEvent(AnalyticEvent::DailyReward00_CalendrierPartie_Null, true);
    if (!own) own = make<QDailyRewards_CalendarDatas>();
  }
  if (IsHeavyFraudDetected())
    return DiveZiz::LogError("the phone's clock and the world's are more than 24 hours apart: no gift wakes");
  DateTime today = theClock().utc();
  bool isNew =
      !own->currentMonth || !own->currentMonth->isOf(today) || own->currentMonth->indexActuel != today.fields().day;
  own->moveTo(today, published);
  if (isNew) GameManager::SavePartie();
}

bool HasRewardAvailable() { return GetAvailableRewardCount() > 0; }
int GetAvailableRewardCount() {
  auto own = calendar();
  return own ? own->GetAvailableRewardCount() : 0;
}

void GetAllReward() {
  using namespace QLootingSystem_RewardManager;
  auto own = calendar();
  if (!own) return;
  // Rewards and marks reach the disk in one save, since nothing here waits.
  auto rewards = own->GetAllRewardDispo().rewardsFreemium;
  for (auto& reward : rewards) {
    AddReward(MakeCurrencyReward(RewardSource::AchatBoutique, static_cast<QData_Enum::CurrencyTypes>(reward->code),
                                 toInt(reward->x)));
    QAnalytic_Manager::SendEvent(AnalyticEvent::DailyReward05_Taken, true);
  }
  if (!rewards.empty()) ShowRewards();
}

}  // namespace QDailyRewards_Manager
