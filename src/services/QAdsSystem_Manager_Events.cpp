// How many adverts were watched, and when they come back.
#include "core/DiveZiz.h"
#include "core/Economy_Manager.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/QData_GameManager.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "services/SpecialOffer.h"
#include "shell/LoadingManager.h"
#include "worldmap/QExploration_Manager.h"

namespace QAdsSystem_Manager {

namespace {

using QData_Enum::AnalyticEvent;
using QData_Enum::SceneLoad;
using Heroes = List<Ptr<QVectorN>>;

Ptr<QData_SaveSystem> savedSystem() {
  auto& game = GameManager::data;
  return game && game->GameSavedEvo ? game->GameSavedEvo->system : nullptr;
}

EconomyConfig_Data economy() {
  auto& config = Economy_Manager::EconomyConfig;
  return config ? *config : EconomyConfig_Data();
}

// Whether a window of time is over that began at `start`. Where the clock was set back since, it begins anew: nobody
// waits for a day that was once set by mistake.
bool isOver(std::int64_t& start, std::int64_t minutes) {
  if (start < 1) return false;
  DateTime now = theClock().local();
  start = std::min(start, now.ticks);
  constexpr std::int64_t minute = 600000000;
  if (minutes < 1) return now.day() > DateTime{start}.day();
  return now.ticks - start > minutes * minute;
}

// The window begins with its first advert.
void countOne(int& count, std::int64_t& start) {
  if (count < 1) start = theClock().local().ticks;
  ++count;
}

// A hero gets his own count when he needs it for the first time.
QVectorN& ofHero(Heroes& heroes, int heroId) {
  if (heroes == nullptr) heroes = {};
  if (auto* known = heroes.find([&](auto& one) { return one && one->code == heroId; })) return **known;
  heroes.add(make<QVectorN>(heroId, 0, 0));
  return *heroes[heroes.size() - 1];
}
void countOne(Heroes& heroes, int heroId) {
  QVectorN& hero = ofHero(heroes, heroId);
  int count = toInt(hero.x);
  countOne(count, hero.val);
  hero.x = static_cast<float>(count);
}

void countBoost(QAdsSystem_ManagerDataSave_Data& ads, int most) {
  auto numbers = economy();
  if (ads.boostEventCount < most) countOne(ads.boostEventCount, ads.boostEventStartDate);
  int& percent = ads.boostEventPercent;
  if (percent < 1)
    percent = numbers.minBoostPercent + numbers.boostAddStep;
  else if (percent < numbers.maxBoostPercent)
    percent += numbers.boostAddStep;
}

// Of this run: returns from fights, and where the player last was of the two.
int countCombat;
SceneLoad actualscene = SceneLoad::Logo;

void EndFightAction(SceneLoad scene) {
  boostActivation_ = false;
  auto content = GetDataContent();
  if (scene == SceneLoad::Continent && actualscene == SceneLoad::PuzzleCombat && content && GameManager::data &&
      GameManager::data->storyVar > content->etapeBeguin_())
    countCombat = countCombat < content->counterBeforeLoad_() ? countCombat + 1 : 0;
  if (scene == SceneLoad::Continent || scene == SceneLoad::PuzzleCombat) actualscene = scene;
}

AT_START = Features::service([] {
  static int listener = 0;
  LoadingManager::OnLoadScene.remove(listener);
  listener = LoadingManager::OnLoadScene.add(EndFightAction);
  countCombat = 0, actualscene = SceneLoad::Logo;
});

}  // namespace

// --- Windows of time ---

Ptr<QAdsSystem_ManagerDataSave_Data> GetSaveData() {
  auto system = savedSystem();
  return system ? system->dataAds_ : nullptr;
}
void SetSaveData(const Ptr<QAdsSystem_ManagerDataSave_Data>& record) {
  if (auto ads = GetSaveData(); ads && record) ads->SaveValue(*record);
}
void SetSaveDataAbsolute(const Ptr<QAdsSystem_ManagerDataSave_Data>& record) {
  if (auto system = savedSystem(); system && record) system->dataAds_ = record;
}

void EvaluateThisEvent(eventType type, int) {
  auto content = GetDataContent();
  auto ads = GetSaveData();
  if (!content || !ads) return;
  if (type == eventType::glyphesEvent && isOver(ads->glyphesEventStartDate, content->glyphesEventDuration_()))
    ads->EndGlyphesEvent();
  if (type == eventType::enrgieChargeEvent && isOver(ads->energieEventStartDate, content->energieEventDuration_()))
    ads->EndEnergieEvent();
  if (type == eventType::boostEvent && isOver(ads->boostEventStartDate, content->boostEventDuration_()))
    ads->EndBoostEvent(economy().minBoostPercent);
}

int GetFromDataGlyphesEventCount(std::int64_t& startDate) {
  auto ads = GetDataContent() ? GetSaveData() : nullptr;
  startDate = ads ? ads->glyphesEventStartDate : -1;
  return ads ? ads->glyphesEventCount : -1;
}

int GetFromDataEnergieEventCount(std::int64_t& startDate) {
  auto ads = GetDataContent() ? GetSaveData() : nullptr;
  startDate = ads ? ads->energieEventStartDate : -1;
  return ads ? ads->energieEventCount : -1;
}

int GetFromDataBootEventCount(int& count, std::int64_t& startDate, int minBoost) {
  auto ads = GetDataContent() ? GetSaveData() : nullptr;
  if (!ads) return count = -1, startDate = -1, -1;
  count = ads->boostEventCount, startDate = ads->boostEventStartDate;
  return minBoost > 0 && ads->boostEventPercent < 1 ? minBoost : ads->boostEventPercent;
}

int HeroPubLeft(eventType type, int heroId) {
  auto content = GetDataContent();
  auto ads = GetSaveData();
  if (!content || !ads || heroId < 0) return 0;
  bool healing = type == eventType::soinEvent;
  QVectorN& hero = ofHero(healing ? ads->listDataHeroSoinPub : ads->listDataHeroPub, heroId);
  if (isOver(hero.val, healing ? content->soinEventDuration_() : content->exploEventDuration_()))
    hero.x = 0, hero.val = 0;
  return std::max(0, (healing ? content->maxSoinEventCount_() : content->maxExploEventCount_()) - toInt(hero.x));
}

// --- One was watched ---

void OnRewardedCloseAds(eventType type, int heroId, const Action& eventEnd) {
  auto content = GetDataContent();
  auto ads = GetSaveData();
  if (!content || !ads) return;
  auto countUpTo = [](int& count, std::int64_t& start, int most) {
    if (count < most) countOne(count, start);
  };
  if (type == eventType::glyphesEvent)
    countUpTo(ads->glyphesEventCount, ads->glyphesEventStartDate, content->maxGlyphesEventCount_());
  if (type == eventType::enrgieChargeEvent)
    countUpTo(ads->energieEventCount, ads->energieEventStartDate, content->maxEnergieEventCount_());
  // Who came home by himself meanwhile was not called.
  if (type == eventType::exploEvent && QExploration_Manager::IsHeroExploring(heroId))
    countOne(ads->listDataHeroPub, heroId);
  if (type == eventType::soinEvent) countOne(ads->listDataHeroSoinPub, heroId);
  if (type == eventType::bigRewardEvent) countSpecialOffer();
  if (eventEnd) eventEnd();
  // A boost is worth what the ones before it have made it.
  if (type == eventType::boostEvent) countBoost(*ads, content->maxBoostEventCount_());
  if (type == eventType::glyphesEvent) QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByPub_Glyph, true);
  if (type == eventType::soinEvent) QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByPub_SoinHeros, true);
  // Neither the gift nor the count may be lost.
  if (DiveZiz::sauvegardeAuto) GameManager::SavePartie(DiveZiz::slotSauvegardeActu);
}

bool CanSeeInterRew() {
  auto content = GetDataContent();
  return content && countCombat >= content->counterBeforeLoad_();
}

}  // namespace QAdsSystem_Manager
