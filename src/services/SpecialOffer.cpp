#include "services/SpecialOffer.h"

#include "core/Features.h"
#include "core/GameManager_Save.h"
#include "core/QTrad_Manager.h"
#include "core/records/QAdsSystem_ManagerDataSave_Data.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/object/World.h"
#include "liveops/QLootingSystem_RewardManager.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "services/QAdsSystem_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"

namespace QAdsSystem_Manager {

namespace {

constexpr std::int64_t minuteOfTicks = 600000000;

int dream;  // Each row of adverts has a number; one that isn't the last any more was given up.
bool dreaming;

// Both or nothing: the numbers of the offer, and what the save knows of it.
struct Offer {
  Ptr<QAdsSystem_DataContent_Asset> content = GetDataContent();
  Ptr<QAdsSystem_ManagerDataSave_Data> saved = content ? GetSaveData() : nullptr;

  explicit operator bool() const { return saved != nullptr; }

  void InitBigRewardEvent() const {
    saved->bigRewardEventStartDate = theClock().local().ticks;
    saved->bigRewardEventCoolDownStartDate = 0;
    saved->bigRewardEventCount = 0;
    saved->bigRewardEventDurationLeft = content->bigRewardEventDuration_() * minuteOfTicks;
    GameManager::SavePartie();
  }
  void EndBigRewardEvent() const {
    saved->bigRewardEventCount = content->maxBigRewardEventCount_();
    saved->bigRewardEventStartDate = saved->bigRewardEventDurationLeft = 0;
    saved->bigRewardEventCoolDownStartDate = theClock().local().ticks;
  }
  // Packs follow each other, and the list may have become shorter.
  Ptr<QVectorN> pack() const {
    auto packs = content->bigRewardPackList_();
    if (packs.empty()) return nullptr;
    if (!packs.has(saved->packIndexNow)) saved->packIndexNow = 0;
    return packs[saved->packIndexNow];
  }
  void givePack() const {
    using namespace QLootingSystem_RewardManager;
    using QData_Enum::CurrencyTypes;
    auto one = pack();
    if (!one) return;
    constexpr int ofBolts = 1;  // Here these codes are not those of currencies.
    auto currency = one->code == ofBolts ? CurrencyTypes::Energie : CurrencyTypes::AP;
    AddReward(MakeCurrencyReward(RewardSource::SuccesInGame, currency, toInt(one->x)));
    saved->packIndexNow = (saved->packIndexNow + 1) % content->bigRewardPackList_().size();
  }
};

Task<> watchInARow(Action onFailed, Action onClose) {
  const int mine = ++dream;
  dreaming = true;
  bool goesOn = true;
  while (goesOn && mine == dream && IsBigRewardEventActive()) {
    // The advert may outlive this task.
    auto watched = std::make_shared<std::optional<bool>>();
    LookAds(
        eventType::bigRewardEvent, -1, [watched] { *watched = true; }, 0, [watched] { *watched = false; });
    co_await until([&] { return watched->has_value() || mine != dream; });
    goesOn = watched->value_or(false);
    if (goesOn && onClose) onClose();
    if (goesOn && IsBigRewardEventActive()) co_await realSeconds(1);  // To see who woke up, and to stop here.
  }
  if (mine != dream) co_return;
  dreaming = false;
  if (goesOn) co_return;
  // Who found no advert gets some more time.
  if (auto content = GetDataContent(); content && !WasLeft())
    AddTimeToSpecialOffer(content->bigRewardAddDuration_() * minuteOfTicks);
  if (onFailed) onFailed();
}

}  // namespace

bool IsBigRewardEventActive() { return GetFromDataBigRewardEventDurationLeft() > 0; }
std::int64_t GetFromDataBigRewardEventDurationLeft() {
  Offer offer;
  return offer ? offer.saved->bigRewardEventDurationLeft : -1;
}
int GetFromDataBigRewardEventCount() {
  Offer offer;
  return offer ? offer.saved->bigRewardEventCount : -1;
}
bool GetFromDataSaveBigRewardEventIsActive(std::int64_t minutes) {
  Offer offer;
  return offer && theClock().local().ticks - offer.saved->bigRewardEventStartDate < minutes * minuteOfTicks;
}
Ptr<QVectorN> bigRewardPack() {
  Offer offer;
  return offer ? offer.pack() : nullptr;
}
void AddTimeToSpecialOffer(std::int64_t ticks) {
  Offer offer;
  if (offer && ticks > 0 && offer.saved->bigRewardEventDurationLeft > 0)
    offer.saved->bigRewardEventDurationLeft += ticks;
}

void LoadSondageOrMultiPleAds(Action actionAfter, Action onFailed, Action onClose) {
  if (!IsBigRewardEventActive()) {
    QCore_UIManager::OpenModal<QNotification_ModalWin>(
        {QData_Enum::TypeIconNotif::Infos, vocab("pub_msgtxt_2"), vocab("UI_hudNotification_15_titre"), {}, {}, 3.f},
        true);
    return;
  }
  watchInARow(std::move(onFailed), std::move(onClose));
  if (actionAfter) actionAfter();
}
bool isDreaming() { return dreaming; }
void stopDreaming() {
  ++dream;
  dreaming = false;
}

void evaluateSpecialOffer() {
  Offer offer;
  if (!offer || dreaming) return;
  auto& saved = *offer.saved;
  std::int64_t now = theClock().local().ticks;
  if (saved.bigRewardEventDurationLeft > 0) return;
  if (saved.bigRewardEventStartDate > 0) return offer.EndBigRewardEvent();
  // Where the clock was set back since, nobody waits for a day that was once set by mistake.
  std::int64_t& rest = saved.bigRewardEventCoolDownStartDate;
  rest = std::min(rest, now);
  if (rest <= 0 || now - rest >= offer.content->bigRewardEventCoolDownDuration_() * minuteOfTicks)
    offer.InitBigRewardEvent();
}

void countSpecialOffer() {
  Offer offer;
  if (!offer || offer.saved->bigRewardEventDurationLeft < 1) return;
  if (++offer.saved->bigRewardEventCount < offer.content->maxBigRewardEventCount_()) return;
  offer.givePack();
  offer.EndBigRewardEvent();
  QLootingSystem_RewardManager::ShowRewards();
}

static void letTimePass(float seconds) {
  Offer offer;
  if (dreaming || !offer || offer.saved->bigRewardEventDurationLeft < 1) return;
  std::int64_t& left = offer.saved->bigRewardEventDurationLeft;
  left = std::max<std::int64_t>(0, left - static_cast<std::int64_t>(seconds * 1e7));
  if (left > 0) return;
  offer.EndBigRewardEvent();
  GameManager::SavePartie();
}

}  // namespace QAdsSystem_Manager

// Its time runs while the game does, but not while the player watches.
class SpecialOfferClock final : public Component {
 public:
  DESCRIBED(SpecialOfferClock, Component)

  void onCreated() override {
    listener = LoadingManager::OnLoadScene.add([](QData_Enum::SceneLoad scene) {
      if (scene == QData_Enum::SceneLoad::Continent) QAdsSystem_Manager::evaluateSpecialOffer();
    });
  }
  void onDestroyed() override { LoadingManager::OnLoadScene.remove(listener); }
  void onFrame() override { QAdsSystem_Manager::letTimePass(theClock().realDelta()); }

 private:
  int listener = 0;
};
FIELDS(SpecialOfferClock)

AT_START = Features::service([] {
  QAdsSystem_Manager::stopDreaming();
  theWorld().lasting().addChild("special offer").add<SpecialOfferClock>();
});
