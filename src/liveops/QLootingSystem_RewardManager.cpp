#include "liveops/QLootingSystem_RewardManager.h"

#include "core/DiveZiz_Thread.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "shell/QCore_UIManager.h"

namespace QLootingSystem_RewardManager {

namespace {

constexpr char collectWindow[] = "QLootingSystem_RewardCollect_Win";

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

}  // namespace QLootingSystem_RewardManager
