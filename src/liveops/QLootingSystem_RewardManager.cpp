#include "liveops/QLootingSystem_RewardManager.h"

#include "core/DiveZiz_Thread.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/QData_Enum_Services.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "liveops/QLootingSystem_RewardCollect_Win.h"
#include "liveops/QLootingSystem_RewardItem_Widget.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "liveops/QLootingSystem_VedovHud.h"
#include "liveops/QNotificationAndAlert_Manager.h"
#include "liveops/QNotificationAndAlert_UINewItem_UIWin.h"
#include "shell/QCore_UIManager.h"

namespace QLootingSystem_RewardManager {

namespace {

using QData_Enum::CurrencyTypes;
using QData_Enum::RewardSource;
using QData_Enum::RewardType;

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
  (*skill)->level = std::max((*skill)->level, 1);
  Extensions::AddUnique((*hero)->skillEvoAlreadySee, *skill);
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
    case RewardType::Legacy: return giveSkill(id, toInt(reward.y));
    case RewardType::Stage: return true;  // The map opens it by itself.
    default: return false;
  }
}

// Skills, treats and stages are looked up in the log for ever; of AP and bolts the last ones are enough.
void forgetOldCurrencies(const List<Ptr<QVectorN>>& log) {
  constexpr int enough = 100;
  int currencies = 0;
  for (int i = log.size(); i-- > 0;)
    if (log[i] && log[i]->code == +RewardType::Currency && ++currencies > enough) log.removeAt(i);
}

void moveToLog(QData_SavedPayment& save, int place) {
  auto &pending = save.recompense_pending, &log = save.recompense_log;
  if (log == nullptr) log = {};
  pending[place]->w = static_cast<float>(theClock().local().packed());
  log.add(pending[place]);
  pending.removeAt(place);
  forgetOldCurrencies(log);
}

}  // namespace

Task<bool> ShowRewards(std::function<bool(const Ptr<QVectorN>&)> filter, Cancel ct) {
  auto save = payments();
  List<Ptr<QVectorN>> rewards = save ? save->recompense_pending : nullptr;
  if (filter && rewards != nullptr) {
    rewards = rewards.copy();
    rewards.removeIf([&](auto& reward) { return !filter(reward); });
  }
  if (rewards == nullptr || rewards.empty()) co_return false;
  if (!rewards.find(QLootingSystem_RewardItem_Widget::Shows)) co_return true;  // They go with the next ones.

  // The mascot catches the last news first.
  co_await until([&] { return !QLootingSystem_VedovHud::IsCatching() || ct.cancelled(); });
  if (ct.cancelled()) co_return false;
  using Window = QLootingSystem_RewardCollect_Win;
  auto window = std::make_shared<Ref<Window>>();
  Task<> opened = DiveZiz::RunOnTheMainThreadAsync([=] {
    if (QCore_UIManager::OpenWindowAuthoring<Window>({rewards}, true, {"QCurrencies_WalletMain_Hud"}))
      *window = QCore_UIManager::GetOpenedWindowOfType<Window>();
  });
  co_await opened;
  Task<> closed = DiveZiz::WaitCondition([=] { return !*window || ct.cancelled(); });
  co_await closed;
  co_return !ct.cancelled();
}

bool CollectReward(const Ptr<QVectorN>& reward) {
  if (!reward || !GameManager::data || !give(*reward)) return false;
  auto save = payments();
  if (!save || save->recompense_pending == nullptr) return true;
  int place = Extensions::SearchIndex(save->recompense_pending,
                                      [&](auto& one) { return one && one->Libelle == reward->Libelle; });
  if (place >= 0) moveToLog(*save, place);
  return true;
}

void CollectAllPendingRewards(const List<Ptr<QVectorN>>& selection) {
  auto save = payments();
  if (!save || save->recompense_pending == nullptr) return;
  // The selection may be the very list that changes here.
  List<std::string> names;
  if (selection != nullptr)
    for (auto& one : selection) names.add(one ? one->Libelle : "");
  auto& pending = save->recompense_pending;
  for (int i = pending.size(); i-- > 0;)
    if (pending[i] && (selection == nullptr || names.contains(pending[i]->Libelle)) && give(*pending[i]))
      moveToLog(*save, i);
  GameManager::SavePartie();
}

Ptr<QCoreUIPromise> GetSingleRewardNotificationWindow(const Ptr<QVectorN>& reward) {
  if (!reward) return nullptr;
  using Alerts = QNotificationAndAlert_Manager;
  auto source = static_cast<RewardSource>(toInt(reward->k));
  int id = toInt(reward->x), second = toInt(reward->y);
  Args told;
  switch (static_cast<RewardType>(reward->code)) {
    case RewardType::Currency:
      told = Alerts::GetNotificationCurrenciesParameters(static_cast<CurrencyTypes>(id), toInt(reward->t), source,
                                                         reward->special);
      break;
    case RewardType::Consumable: told = Alerts::GetNotificationConsumableParameters(id, source); break;
    case RewardType::Legacy: told = Alerts::GetNotificationSkillParameters(id, second, source); break;
    case RewardType::Stage: told = Alerts::GetNotificationEpicBattleParameters(id, second, source); break;
    default: break;
  }
  if (told.empty()) return nullptr;
  return make<QCoreUIPromise>(ScreenType::of<QNotificationAndAlert_UINewItem_UIWin>(), told, ScreenTypes());
}

Picture GetCurrencyIcon(CurrencyTypes currency, bool isMaxCurrencyValue) {
  if (currency == CurrencyTypes::AP) return Picture("icons/ap");
  if (currency != CurrencyTypes::Energie) return {};
  return Picture(isMaxCurrencyValue ? "icons/bolt-max" : "icons/bolt");
}

}  // namespace QLootingSystem_RewardManager
