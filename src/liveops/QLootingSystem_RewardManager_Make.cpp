#include "liveops/QLootingSystem_RewardManager_Make.h"

#include <map>
#include <set>

#include "core/DiveZiz_Log.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/file/Cipher.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "shell/QCoreUIPromise.h"
#include "shell/QCore_UIManager.h"

namespace QLootingSystem_RewardManager {

namespace {

using QData_Enum::RewardType;

// `named`: all that makes it this reward and no other.
Ptr<QVectorN> MakeReward(RewardSource source, RewardType type, std::array<int, 3> ids, int quantity,
                         const std::string& named) {
  if (source == RewardSource::AucuneSource) return nullptr;
  auto reward = make<QVectorN>(static_cast<int>(type), static_cast<float>(ids[0]), static_cast<float>(ids[1]));
  reward->z = static_cast<float>(ids[2]);
  reward->t = static_cast<float>(quantity);
  reward->k = static_cast<float>(source);
  if (!named.empty()) reward->Libelle = Cipher::md5(named);
  return reward;
}

int number(RewardSource source) { return static_cast<int>(source); }

}  // namespace

Ptr<QData_SavedPayment> payments() {
  auto& game = GameManager::data;
  return game && game->GameSavedEvo ? game->GameSavedEvo->payments : nullptr;
}

namespace {

// Skills and stages have but their window to tell of them. Until the player has closed it, `w` says so in the save.
constexpr float unseen = 1;
bool needsWindow(const QVectorN& reward) {
  return reward.code == static_cast<int>(RewardType::Legacy) || reward.code == static_cast<int>(RewardType::Stage);
}

std::set<std::string> announced;  // In this run of the game.

// One window tells of all that is new of a kind: it shows the newest, and says how many came with it.
struct News {
  std::weak_ptr<QCoreUIPromise> window;  // Gone once the player has seen it.
  List<Ptr<QVectorN>> rewards;
};
std::map<int, News> latest;  // By kind of reward.
AT_START = Features::reset([] { announced.clear(), latest.clear(); });

void markAsSeen(const List<Ptr<QVectorN>>& rewards) {
  for (auto& reward : rewards)
    if (reward->w == unseen) reward->w = 0;
  GameManager::SavePartie();
}

void announce(const Ptr<QVectorN>& reward) {
  constexpr auto section = QData_Enum::UIAutoShowSequenceType::SpecialAchievement;
  auto window = GetSingleRewardNotificationWindow(reward);
  if (!window || !needsWindow(*reward)) return void(QCore_UIManager::RegisterWinForAutoShowSequence(section, window));
  announced.insert(reward->Libelle);
  auto& news = latest[reward->code];
  Ptr<QCoreUIPromise> waiting = news.window.lock();
  if (!waiting) {
    waiting = window;
    news = {window.shared(), {}};
    QCore_UIManager::RegisterWinForAutoShowSequence(section, window);
  }
  news.rewards.add(reward);
  constexpr std::size_t whenClosed = 10;
  window->Parameters.resize(whenClosed);
  window->Parameters.push_back(Action([rewards = news.rewards] { markAsSeen(rewards); }));
  window->Parameters.push_back(news.rewards.size() - 1);
  waiting->Parameters = window->Parameters;
}

}  // namespace

Ptr<QVectorN> MakeCurrencyReward(RewardSource source, QData_Enum::CurrencyTypes currency, int amount) {
  int kind = static_cast<int>(currency);
  return MakeReward(source, RewardType::Currency, {kind}, amount,
                    filled("currency_{0}_{1}_{2}", number(source), kind, amount < 0));
}
Ptr<QVectorN> MakeConsummableReward(RewardSource source, int glyphe, int quantity) {
  return MakeReward(source, RewardType::Consumable, {glyphe}, quantity,
                    filled("consumable_{0}_{1}", number(source), glyphe));
}
Ptr<QVectorN> MakeCollectableReward(RewardSource source, int id, int quantity) {
  return MakeReward(source, RewardType::Collectable, {id}, quantity, filled("collectable_{0}_{1}", number(source), id));
}
Ptr<QVectorN> MakeEnnemyCardReward(RewardSource source, int warrior, int level, int quantity) {
  return MakeReward(source, RewardType::EnnemyCard, {warrior, level}, quantity,
                    filled("EnemyCard_{0}_{1}_{2}", number(source), warrior, level));
}
Ptr<QVectorN> MakeSelvaneiteReward(RewardSource source, int hero, int item, int variant, int quantity) {
  return MakeReward(source, RewardType::Selvaneite, {hero, item, variant}, quantity, "");
}
Ptr<QVectorN> MakeLegacyReward(RewardSource source, int hero, int skill, int quantity) {
  return MakeReward(source, RewardType::Legacy, {hero, skill}, quantity, filled("legacy_{0}_{1}", hero, skill));
}
Ptr<QVectorN> MakeStageReward(RewardSource source, int continent, int stage) {
  return MakeReward(source, RewardType::Stage, {continent, stage}, 1, filled("epicStage_{0}_{1}", continent, stage));
}

void AddReward(const Ptr<QVectorN>& reward, bool forceSpecialRewardWin, const std::function<void(bool)>& onRewardGaven,
               int dialogID) {
  auto& game = GameManager::data;
  int missing = !reward ? 1 : !reward->code ? 2 : !game ? 3 : !game->GameSavedEvo ? 4 : !payments() ? 5 : 0;
  if (missing) {
    DiveZiz::LogWarning("null now {0}", missing);
    if (onRewardGaven) onRewardGaven(false);
    return;
  }
  auto& pending = payments()->recompense_pending;
  if (pending == nullptr) pending = {};
  reward->val = theClock().local().packed();
  if (dialogID >= 0) reward->special = std::to_string(dialogID);
  if (forceSpecialRewardWin && needsWindow(*reward)) reward->w = unseen;
  pending.add(reward);
  if (onRewardGaven) onRewardGaven(true);
  if (forceSpecialRewardWin) announce(reward);
  GameManager::SavePartie();
}

void AnnounceAgain() {
  auto save = payments();
  if (!save || save->recompense_pending == nullptr) return;
  for (auto& reward : save->recompense_pending)
    if (reward && needsWindow(*reward) && reward->w == unseen && !announced.count(reward->Libelle)) announce(reward);
}

bool IsRewardAlreadyGiven(const std::string& uid) {
  auto save = payments();
  if (!save) return false;
  auto has = [&](const List<Ptr<QVectorN>>& list) {
    return list != nullptr && list.find([&](auto& one) { return one && one->Libelle == uid; });
  };
  return has(save->recompense_pending) || has(save->recompense_log);
}

}  // namespace QLootingSystem_RewardManager
