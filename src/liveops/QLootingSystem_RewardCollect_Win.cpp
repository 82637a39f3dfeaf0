#include "liveops/QLootingSystem_RewardCollect_Win.h"

#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/QData_Enum_Services.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/ui/Parts.h"
#include "liveops/QLootingSystem_RewardItem_Widget.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_VedovHud.h"
#include "shell/QCore_UIManager.h"
#include "shell/SoundManager.h"
#include "shop_screens/QCurrencies_WalletMain_Hud.h"

FIELDS(QLootingSystem_RewardCollect_Win, _rewardWidgetSample, _rewardWidgetHolder, (_leanVFX, optional),
       (mouth, optional), (mascot, optional))

namespace {

// Seconds. The purses need a moment to be seen.
constexpr float apart = 0.12f, flight = 0.45f, countingUp = 0.8f;

bool isCurrency(const Ptr<QVectorN>& reward) { return reward && reward->code == +QData_Enum::RewardType::Currency; }

// One card for all bolts, and one for all AP. They come first: many new treats reach beyond the edge.
List<Ptr<QVectorN>> together(const List<Ptr<QVectorN>>& rewards) {
  List<Ptr<QVectorN>> cards;
  int currencies = 0;
  for (auto& reward : rewards) {
    auto* same = cards.find([&](auto& one) {
      return isCurrency(reward) && isCurrency(one) && one->x == reward->x && one->t > 0 && reward->t > 0;
    });
    if (same)
      (*same)->t += reward->t;
    else
      cards.insert(isCurrency(reward) ? currencies++ : cards.size(), reward ? make<QVectorN>(*reward) : nullptr);
  }
  return cards;
}

void play(const std::string& sound) {
  if (SoundManager::instance) SoundManager::instance->PlayCombatSFX(Clip(sound));
}

}  // namespace

bool QLootingSystem_RewardCollect_Win::OpenWindow(const Args& parameters) {
  DiveZiz::Log("open reward view");
  return DisplayRewards(Extensions::CastParameterAs<List<Ptr<QVectorN>>>(parameters, 0, nullptr));
}

bool QLootingSystem_RewardCollect_Win::RefreshWindow(const Args& parameters) {
  if (taken) {
    show.cancel();
    taken = false;
    if (mascot) mascot->play("Open", 0);
  }
  return DisplayRewards(Extensions::CastParameterAs<List<Ptr<QVectorN>>>(parameters, 0, nullptr));
}

void QLootingSystem_RewardCollect_Win::onStart() {
  List<Ref<Button>> buttons;
  if (TryGetUIComponents(btn_Collect_ID, buttons))
    for (auto& button : buttons) {
      onClick(button, [this] { Collect(); });
      setText(button, Data_GameVocab::GetTexte("UI_Reward_2"));
    }
  List<Ref<Label>> titles;
  if (TryGetUIComponents(txt_title_ID, titles))
    for (auto& title : titles) setText(title, Data_GameVocab::GetTexte("UI_Reward_1"));
}

bool QLootingSystem_RewardCollect_Win::DisplayRewards(List<Ptr<QVectorN>> rewards) {
  for (auto card = _rewardWidgets.rbegin(); card != _rewardWidgets.rend(); ++card)
    if (*card) (*card)->object().destroy();
  _rewardWidgets.clear();

  auto& game = GameManager::data;
  if (rewards == nullptr && game && game->GameSavedEvo && game->GameSavedEvo->payments)
    rewards = game->GameSavedEvo->payments->recompense_pending;
  if (rewards == nullptr || rewards.empty() || !_rewardWidgetSample || !_rewardWidgetHolder) return false;

  for (auto& reward : together(rewards)) {
    Object& made = _rewardWidgetSample.copy(*_rewardWidgetHolder);
    auto* card = made.get<QLootingSystem_RewardItem_Widget>();
    if (card && card->Init(reward))
      _rewardWidgets.push_back(card);
    else
      made.destroy();
  }
  _rewardList = rewards;
  return !_rewardWidgets.empty();
}

// They are the player's at once; all else is show, and a second tap passes over it.
void QLootingSystem_RewardCollect_Win::Collect() {
  if (std::exchange(taken, true)) return close();
  QCurrencies_WalletMain_Hud::Await(flight + apart * static_cast<float>(_rewardWidgets.size() - 1));
  QLootingSystem_RewardManager::CollectAllPendingRewards(_rewardList);
  if (!_leanVFX || !mouth || !mascot) return close();
  show = {};
  FlyToMascot(show);
}

// One after the other, each a note higher; then the lid falls shut, and the purses count up.
Task<> QLootingSystem_RewardCollect_Win::FlyToMascot(Cancel ct) {
  Box seen = _rewardWidgetHolder->parent()->worldBox();
  int note = 0;
  for (auto& card : std::vector(_rewardWidgets)) {
    if (!card || ct.cancelled()) continue;
    ++note;
    play(note < 2 ? "gems/combo" : "gems/combo-" + std::to_string(std::min(note, 6)));
    Vec3 from = card->iconPlace();
    from.x = std::clamp(from.x, seen.min.x, seen.max.x);  // Others may have scrolled away.
    QLootingSystem_VedovHud::Fly(_leanVFX, object(), from, mouth->worldPosition(), card->_icon, flight);
    card->leave();
    co_await realSeconds(apart);
  }
  co_await realSeconds(flight - apart);
  if (ct.cancelled()) co_return;
  mascot->play("Shut");
  play("ui/laugh");
  co_await realSeconds(countingUp);
  if (!ct.cancelled()) close();
}

bool QLootingSystem_RewardCollect_Win::AllowSystemNavigationBack() const {
  auto& self = const_cast<QLootingSystem_RewardCollect_Win&>(*this);
  if (!taken) self.Collect();
  return false;
}

void QLootingSystem_RewardCollect_Win::close() { QCore_UIManager::CloseWindow<QLootingSystem_RewardCollect_Win>(); }
