#include "liveops/QDailyRewards_Reward_UIComp.h"

#include "core/GameManager_Spoken.h"
#include "core/QData_Enum_Game.h"
#include "core/QTrad_Manager.h"
#include "engine/Numbers.h"
#include "liveops/QLootingSystem_RewardManager.h"

FIELDS(QDailyRewards_Reward_UIComp, whole, ground, rewardIcon, txt_Jour, txt_QTEReward1, txt_QTEReward2,
       rewardJourTaken, rewardJourRate, rewardJourDispo)

static std::string amountOf(const QVectorN& reward) {
  bool bolts = reward.code == +QData_Enum::CurrencyTypes::Energie;
  return (bolts ? "<icon=icons/bolt> " : "<icon=icons/ap> ") + GameManager::SpokenNumber(toInt(reward.x));
}

void QDailyRewards_Reward_UIComp::SetupComp(const QDailyRewards_JourDatas& data, int today, bool begun) {
  using State = QData_Enum::DailyRewardState;
  bool taken = data.stateReward == State::JourPrisOK, missed = data.stateReward == State::JOURRate;
  bool awake = data.stateReward == State::JourRewardDispo;
  // Several things at once are a surprise, until the day itself.
  bool both = data.rewardsFreemium.size() > 1 && (taken || awake);
  bool surprise = data.rewardsFreemium.size() > 1 && !both;
  auto* first = data.rewardsFreemium.empty() ? nullptr : data.rewardsFreemium[0].get();
  auto currency = static_cast<QData_Enum::CurrencyTypes>(first ? first->code : 0);
  std::string kind = surprise ? "surprise" : currency == QData_Enum::CurrencyTypes::Energie ? "bolt" : "ap";

  setText(txt_Jour, std::to_string(data.Id));
  setText(txt_QTEReward1, !begun     ? ""
                          : missed   ? vocab("DR_Asleep")
                          : surprise ? vocab("DR_Surprise")
                          : both     ? amountOf(*first)
                                     : GameManager::SpokenNumber(first ? toInt(first->x) : 0));
  setText(txt_QTEReward2, both ? amountOf(*data.rewardsFreemium[1]) : "");
  Picture icon = surprise ? Picture() : QLootingSystem_RewardManager::GetCurrencyIcon(currency, false);
  setPicture(rewardIcon, icon ? icon : Picture("icons/gift"));
  setPicture(ground, Picture("gifts/day-" + (taken ? "taken" : missed ? "asleep" : awake ? "today" : kind)));
  show(rewardIcon, !missed && !both);
  show(rewardJourRate, missed && begun);
  show(rewardJourTaken, taken);
  show(rewardJourDispo, awake && data.Id == today);
  show(txt_Jour, !awake || data.Id != today);
  if (taken) rewardIcon->color = Color{1, 1, 1, 0.42f};
  constexpr Color bright{1, 0.96f, 0.86f};
  if (surprise) txt_Jour->color = bright;  // Its ground is of gold.
  if (taken || missed) txt_Jour->color = txt_QTEReward1->color = txt_QTEReward2->color = Color{0.6f, 0.53f, 0.82f};
  if (awake) txt_Jour->color = bright, whole->scale({1.06f, 1.06f});
}
