#include "liveops/QLootingSystem_RewardManager.h"

#include "core/DiveZiz_Thread.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/QData_Enum_Screens.h"
#include "core/QData_Enum_Services.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "heroes/Data_Heros.h"
#include "shell/QCore_UIManager.h"

namespace QLootingSystem_RewardManager {

namespace {

using QData_Enum::CurrencyTypes;
using QData_Enum::RewardSource;
using QData_Enum::RewardType;

constexpr char collectWindow[] = "QLootingSystem_RewardCollect_Win";

bool giveCurrency(CurrencyTypes currency, int amount, RewardSource source) {
  auto& game = *GameManager::data;
  if (currency == CurrencyTypes::AP) {
    if (source == RewardSource::AchatBoutique || source == RewardSource::AchatPromoPopUp)
      GameManager::AddApBuy(std::abs(amount));
    else
      GameManager::ScoreUpdate(std::abs(amount), true);
    return true;
  }
  if (currency != CurrencyTypes::Energie || !game.data_Energie) return false;
  // A negative one makes room for more.
  if (amount < 0)
    game.data_Energie->UpgradeElairMaxType(2, -amount);
  else
    game.data_Energie->UpgradeElairType(2, amount);
  return true;
}

bool giveSkill(int idHero, int idSkill) {
  auto hasId = [](int id) { return [id](auto& one) { return one && one->id == id; }; };
  auto* hero = GameManager::data->heroesData.find(hasId(idHero));
  auto* skill = hero && (*hero)->skillEvo != nullptr ? (*hero)->skillEvo.find(hasId(idSkill)) : nullptr;
  if (!skill) return false;
  (*skill)->isUnlock = true;
  (*hero)->skillEvoAlreadySee.add(*skill);
  return true;
}

bool give(const QVectorN& reward) {
  auto& game = *GameManager::data;
  int id = toInt(reward.x);
  switch (static_cast<RewardType>(reward.code)) {
    case RewardType::Currency:
      return giveCurrency(static_cast<CurrencyTypes>(id), toInt(reward.t), static_cast<RewardSource>(toInt(reward.k)));
    case RewardType::Consumable:
      game.glyphesUnlock.add(id);
      game.glyphesUnlockNew.add(id);
      return true;
    case RewardType::Legacy:
      return giveSkill(id, toInt(reward.y));
    case RewardType::Stage:
      return true;  // The map opens it by itself.
    default:
      return false;
  }
}

}  // namespace

Task<bool> ShowRewards(std::function<bool(const Ptr<QVectorN>&)> filter, Cancel ct) {
  auto& game = GameManager::data;
  List<Ptr<QVectorN>> rewards = nullptr;
  if (game && game->GameSavedEvo && game->GameSavedEvo->payments)
    rewards = game->GameSavedEvo->payments->recompense_pending;
  if (filter && rewards != nullptr) {
    rewards = rewards.copy();
    rewards.removeIf([&](auto& reward) { return !filter(reward); });
  }
  if (rewards == nullptr || rewards.empty()) co_return false;

  if (!QCore_UIManager::IsWindowRegistered(collectWindow)) {
    // Without a window to collect them in they arrive at once.
    if (CollectAllPendingRewards(rewards))
      QCore_UIManager::OpenModal("QNotification_ModalWin",
                                 {QData_Enum::TypeIconNotif::Succes, Data_GameVocab::GetTexte("Rewards_Arrived")},
                                 true);
    co_return true;
  }

  auto window = std::make_shared<Ref<Object>>();
  Task<> opened = DiveZiz::RunOnTheMainThreadAsync([=] {
    if (QCore_UIManager::OpenWindow(collectWindow, {rewards}, {"QCurrencies_WalletMain_Hud"}, true))
      *window = QCore_UIManager::GetOpenedWindowOfType(collectWindow)->object();
  });
  co_await opened;
  Task<> closed = DiveZiz::WaitCondition([=] { return !*window || ct.cancelled(); });
  co_await closed;
  co_return !ct.cancelled();
}

int CollectAllPendingRewards(const List<Ptr<QVectorN>>& selection) {
  auto& game = GameManager::data;
  auto save = game && game->GameSavedEvo ? game->GameSavedEvo->payments : nullptr;
  if (!save || save->recompense_pending == nullptr) return 0;
  // The selection may be the very list that changes here.
  List<std::string> names;
  if (selection != nullptr)
    for (auto& one : selection) names.add(one ? one->Libelle : "");
  auto &pending = save->recompense_pending, &log = save->recompense_log;
  if (log == nullptr) log = {};
  int before = pending.size();
  for (int i = before; i-- > 0;) {
    auto reward = pending[i];
    if (!reward || (selection != nullptr && !names.contains(reward->Libelle)) || !give(*reward)) continue;
    reward->w = static_cast<float>(theClock().local().packed());
    log.add(reward);
    pending.removeAt(i);
  }
  GameManager::SavePartie();
  return before - pending.size();
}

}  // namespace QLootingSystem_RewardManager
