#include "liveops/QDailyRewards_UIWin.h"

#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "liveops/QDailyRewards_Manager.h"
#include "liveops/QDailyRewards_Reward_UIComp.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"

FIELDS(QDailyRewards_UIWin, txt_Title, txt_TitleDailyReward, txtRewardAlradyTake, txtCompensation, btnClose,
       btnRecuperer, RewardPrefab, rewardsParents, compensation)

namespace {

std::string nameOfMonth(int month) {
  static constexpr const char* french[] = {"Janvier", "Février", "Mars",      "Avril",   "Mai",      "Juin",
                                           "Juillet", "Août",    "Septembre", "Octobre", "Novembre", "Décembre"};
  static constexpr const char* english[] = {"January", "February", "March",     "April",   "May",      "June",
                                            "July",    "August",   "September", "October", "November", "December"};
  if (month < 1 || month > 12) return "";
  bool isFrench = GameManager::data && GameManager::data->langue() == +QData_Enum::Langue::Francais;
  return (isFrench ? french : english)[month - 1];
}

}  // namespace

bool QDailyRewards_UIWin::OpenWindow(const Args&) {
  using QData_Enum::AnalyticEvent;
  QDailyRewards_Manager::InitDayliReward();  // A day may have begun meanwhile.
  auto calendar = QDailyRewards_Manager::calendar();
  if (!calendar || !calendar->currentMonth || calendar->currentMonth->rewardByDay.empty()) {
    DiveZiz::Log("[dailyReward]  le calendrier a afficher est null ");
    QCore_UIManager::OpenModal<QNotification_ModalWin>({QData_Enum::TypeNotif::Dr_InitFailed});
    return false;
  }
  setText(txt_Title, replaced(vocab("DR_Title"), "#X", nameOfMonth(+calendar->currentMonth->mois)));
  setText(txt_TitleDailyReward, vocab("DR_everyDay"));
  onClick(btnClose, [] { QCore_UIManager::CloseWindow<QDailyRewards_UIWin>(); });

  bool wrongClock = QDailyRewards_Manager::IsHeavyFraudDetected();
  if (wrongClock) QCore_UIManager::OpenModal<QNotification_ModalWin>({QData_Enum::TypeNotif::Dr_InitFailed});
  bool waits = !wrongClock && calendar->HasRewardAvailable();
  show(btnRecuperer, waits);
  setText(btnRecuperer, vocab("WinKdo_BtnRecuperer"));
  onClick(btnRecuperer, [] {
    QAnalytic_Manager::SendEvent(AnalyticEvent::DailyReward04_TakeBtnClick, true);
    QDailyRewards_Manager::GetAllReward();
    QCore_UIManager::CloseWindow<QDailyRewards_UIWin>();
  });
  show(txtRewardAlradyTake, !calendar->HasRewardAvailable());
  setText(txtRewardAlradyTake, vocab("DR_rewardAlradyTake"));
  showDays();
  showWhatIsOwed();
  QAnalytic_Manager::SendEvent(AnalyticEvent::DailyReward03_Open, true);
  return true;
}

void QDailyRewards_UIWin::showDays() {
  auto month = QDailyRewards_Manager::calendar()->currentMonth;
  for (auto* old : std::vector(rewardsParents->children())) old->destroy();
  bool begun = false;  // Nobody is told of the days before his first one.
  for (int id = 1; id <= month->GetDaysInMonth(); ++id)
    if (auto day = month->day(id)) {
      begun |= day->stateReward != QData_Enum::DailyRewardState::JOURRate;
      RewardPrefab.copy(*rewardsParents).get<QDailyRewards_Reward_UIComp>()->SetupComp(*day, month->indexActuel, begun);
    }
}

void QDailyRewards_UIWin::showWhatIsOwed() {
  auto owed = QDailyRewards_Manager::calendar()->GetCompensation();
  show(compensation, owed != nullptr);
  if (!owed) return;
  std::string all;
  for (auto& one : owed->rewardsFreemium)
    all += std::string(all.empty() ? "" : "  ") +
           (one->code == +QData_Enum::CurrencyTypes::AP ? "<icon=icons/ap> " : "<icon=icons/bolt> ") +
           GameManager::SpokenNumber(toInt(one->x));
  setText(txtCompensation, all);
}
