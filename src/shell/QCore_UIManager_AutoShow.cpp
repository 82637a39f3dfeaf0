// Windows that wait for a calm moment.
#include "core/DiveZiz_Thread.h"
#include "core/Features.h"
#include "liveops/GiftManager.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"

using DiveZiz::Log;
using QData_Enum::UIAutoShowSequenceType;

bool QCore_UIManager::RegisterWinForAutoShowSequence(UIAutoShowSequenceType sequencepart,
                                                     const Ptr<QCoreUIPromise>& promise) {
  if (!promise || !_instance) return false;
  auto& sections = _instance->_autoShowSequence;
  sections[sequencepart].push_back(promise);
  Log("[Core-UIManager][AutoShowSequence] - Registered {0} for {1}. Auto show sequence count is now {2}",
      promise->UiType.name(), sequencepart, sections.size());
  return true;
}

bool QCore_UIManager::AutoShowWaits() {
  if (!_instance) return false;
  auto& sections = _instance->_autoShowSequence;
  return _instance->_autoShowSequenceRunning || playerLooks ||
         std::any_of(sections.begin(), sections.end(), [](auto& section) { return !section.second.empty(); });
}

// It is one player's news, and their buttons give him what is new.
void QCore_UIManager::ForgetAutoShowSequence() {
  if (_instance) _instance->_autoShowSequence.clear(), _instance->_lookAfterwards = nullptr;
  playerLooks = false;
}
AT_START = Features::reset(QCore_UIManager::ForgetAutoShowSequence);

void QCore_UIManager::LetPlayerLook(Action show) {
  if (_instance && _instance->_autoShowSequenceRunning) return void(_instance->_lookAfterwards = std::move(show));
  playerLooks = true;
  show();
}

// What waits in a section leaves it, unless the section is skipped this time.
std::vector<Ptr<QCoreUIPromise>> QCore_UIManager::AllowAndTransformUISequencePart(
    Section sequencePart, const std::vector<Section>& sequencePartSkips) {
  auto section = _autoShowSequence.find(sequencePart);
  if (section == _autoShowSequence.end()) return {};
  if (std::find(sequencePartSkips.begin(), sequencePartSkips.end(), sequencePart) != sequencePartSkips.end()) return {};
  std::vector<Ptr<QCoreUIPromise>> taken(section->second.begin(), section->second.end());
  section->second.clear();
  return taken;
}

Task<> QCore_UIManager::RunAutoShowSequence(Cancel ct, std::vector<UIAutoShowSequenceType> skipSections) {
  if (!_instance) co_return;
  struct Running {  // However it ends, others may open windows again.
    Ref<QCore_UIManager> manager = _instance;
    Running() { manager->_autoShowSequenceRunning = true; }
    ~Running() {
      if (manager) manager->_autoShowSequenceRunning = false;
    }
  };
  Log("[Core-UIManager][AutoShowSequence] - AutoShow sequence Start");
  Running running;
  CloseAll();
  // A window may lead to another scene. What still waits is for the next calm moment.
  auto place = LoadingManager::CurrentScene;
  auto leaves = [place] { return LoadingManager::SceneLeaves() || LoadingManager::CurrentScene != place; };
  bool news = false;
  for (auto& [name, value] : valuesOf<UIAutoShowSequenceType>()) {
    auto section = static_cast<UIAutoShowSequenceType>(value);
    if (section == UIAutoShowSequenceType::Aucun || ct.cancelled() || !running.manager) continue;
    if (leaves()) break;
    // Who has just been told news isn't offered anything as well: that waits for his next visit.
    if (section == UIAutoShowSequenceType::Opportunities && news) continue;
    auto windows = running.manager->AllowAndTransformUISequencePart(section, skipSections);
    if (!windows.empty()) {
      news |= section == UIAutoShowSequenceType::SpecialAchievement;
      Log("[Core-UIManager][AutoShowSequence] - Running sequence for {0}", name);
      co_await ShowAndWaitWindows(ct, std::move(windows));
      if (section != UIAutoShowSequenceType::GameReviewAndAccount) {
        co_await realSeconds(0.1f);
        Task<> closed = DiveZiz::WaitCondition([ct] { return !IsWindowOpened() || ct.cancelled(); });
        co_await closed;
      }
    }
    if (section == UIAutoShowSequenceType::UserCollectWin) {
      Log("[Core-UIManager][AutoShowSequence] - Running reward manager ShowReward");
      co_await QLootingSystem_RewardManager::ShowRewards(nullptr, ct);
    }
  }
  Log("[Core-UIManager][AutoShowSequence] - AutoShow sequence Ends");
  if (!running.manager) co_return;
  Action look = std::exchange(running.manager->_lookAfterwards, nullptr);
  if (!look || leaves() || ct.cancelled()) co_return;
  // It would open beside the sequence, a little later.
  if (GiftManager::giftWaits()) {
    auto gift = make<QCoreUIPromise>(ScreenType("UI_WinGift"), Args(), ScreenTypes{"QCurrencies_WalletMain_Hud"});
    co_await ShowAndWaitWindows(ct, std::vector(1, gift));
  }
  if (!running.manager || leaves()) co_return;
  running.manager->_autoShowSequenceRunning = false;
  LetPlayerLook(look);
}

Task<> QCore_UIManager::ShowAndWaitWindows(Cancel ct, std::vector<Ptr<QCoreUIPromise>> winPromise) {
  if (winPromise.empty()) co_return;
  auto windows = std::make_shared<std::vector<Ref<Object>>>();
  auto allOpened = std::make_shared<bool>(false);
  DiveZiz::RunOnTheMainThreadAsync([=] {
    // The last one opened is seen first.
    for (auto next = winPromise.rbegin(); next != winPromise.rend(); ++next)
      if (auto& promise = *next; promise && (!promise->stillWanted || promise->stillWanted()) &&
                                 OpenWindow(promise->UiType, promise->Parameters, promise->HudExceptions, true))
        if (auto window = GetOpenedWindowOfType(promise->UiType)) windows->push_back(window->object());
    *allOpened = true;
  });
  Task<> opened = DiveZiz::WaitCondition([=] { return *allOpened || ct.cancelled(); });
  co_await opened;
  Task<> closed = DiveZiz::WaitCondition([=] {
    return ct.cancelled() || std::none_of(windows->begin(), windows->end(), [](auto& window) { return bool(window); });
  });
  co_await closed;
}
