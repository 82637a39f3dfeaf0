#include "liveops/QDailyRewards_Button_UIComp.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "liveops/QDailyRewards_Manager.h"
#include "liveops/QDailyRewards_UIWin.h"
#include "services/QAnalytic_Manager.h"
#include "shell/QCore_UIManager.h"

FIELDS(QDailyRewards_Button_UIComp, MyButton, txt_Desc, txt_nbreReward, nbreRewardObject)

// Steps of the story; each is a won fight.
static constexpr int calendarShowsItselfAfter = 3;

void QDailyRewards_Button_UIComp::onStart() {
  // A day may have begun since the game started.
  QDailyRewards_Manager::InitDayliReward();
  onClick(MyButton, [] {
    QAnalytic_Manager::SendEvent(QData_Enum::AnalyticEvent::DailyReward02_Click, true);
    QCore_UIManager::OpenWindow<QDailyRewards_UIWin>({}, {"QCurrencies_WalletMain_Hud"});
  });
  RefreshIcon();
  auto& game = GameManager::data;
  if (game && game->storyVar >= calendarShowsItselfAfter && QDailyRewards_Manager::HasRewardAvailable()) AutoShowWin();
}

void QDailyRewards_Button_UIComp::AutoShowWin() {
  if (!QCore_UIManager::GetOpenedWindowOfType<QDailyRewards_UIWin>())
    QCore_UIManager::RegisterWinForAutoShowSequence<QDailyRewards_UIWin>(
        QData_Enum::UIAutoShowSequenceType::UserCollectWin, {}, {"QCurrencies_WalletMain_Hud"});
}

void QDailyRewards_Button_UIComp::onFrame() {
  setText(txt_Desc, vocab("DR_Button"));  // The player may change the language at any time.
  RefreshIcon();
}

void QDailyRewards_Button_UIComp::onResumed() { QDailyRewards_Manager::InitDayliReward(); }

void QDailyRewards_Button_UIComp::RefreshIcon() {
  auto calendar = QDailyRewards_Manager::calendar();
  int waiting = calendar ? calendar->GetAvailableRewardCount() : 0;
  show(MyButton, calendar && calendar->currentMonth);
  show(nbreRewardObject, waiting > 0);
  if (waiting > 0) setText(txt_nbreReward, std::to_string(waiting));
}
