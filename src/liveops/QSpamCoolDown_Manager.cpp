#include "liveops/QSpamCoolDown_Manager.h"

#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DataFiles.h"
#include "engine/Clock.h"
#include "engine/task/Task.h"
#include "services/SpecialOffer.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shop/QWPay_Manager.h"

FIELDS(QSpamCoolDown_Data, id, param_active, param_nbreVueMax, param_cooldownMax, coonditionToCheck, nbreVueRestant,
       cooldownRestant)
FIELDS(QSpamCoolDown_Config_Asset, allData, _nombreMaxVueSelvaneVerse, launchEvaluationCount)

using QData_Enum::SceneLoad;

// --- One offer ---

void QSpamCoolDown_Data::ResetAll() {
  nbreVueRestant = param_nbreVueMax;
  cooldownRestant = param_cooldownMax;
  ResetCondition();
}

void QSpamCoolDown_Data::ResetCondition() {
  for (auto& one : coonditionToCheck)
    if (one->code != +spamCDTypeCondition::storyVar) one->x = 0;
}

void QSpamCoolDown_Data::UpdateCombat() {
  if (!param_active) return;
  for (auto& one : coonditionToCheck)
    if (one->code == +spamCDTypeCondition::combat && one->x < one->y) return void(++one->x);
}

bool QSpamCoolDown_Data::CheckConditions() const {
  auto met = [](const QVectorN& one) {
    if (one.code == +spamCDTypeCondition::storyVar)
      return GameManager::data && static_cast<float>(GameManager::data->storyVar) >= one.y;
    return (one.code == +spamCDTypeCondition::combat || one.code == +spamCDTypeCondition::menuMetaGameplay) &&
           one.x >= one.y;
  };
  return !coonditionToCheck.empty() && !coonditionToCheck.find([&](auto& one) { return !met(*one); });
}

bool QSpamCoolDown_Data::take() {
  bool comes = nbreVueRestant >= 1;
  --(comes ? nbreVueRestant : cooldownRestant);
  ResetCondition();
  if (nbreVueRestant < 1 && cooldownRestant < 1) ResetAll();
  return comes;
}

// --- All together ---

namespace {

constexpr int fightsBetweenOffers = 3;

std::optional<QSpamCoolDown_Config_Asset> config;
SceneLoad lastPlace = SceneLoad::Logo;
int fightsSinceOffer;
int arrivals;         // on the map
float untilNextLook;  // seconds

struct OfferWindow {
  const char* window;
  bool possible;
};

OfferWindow windowFor(TypeOfWindows id) {
  auto& save = *GameManager::data->GameSavedEvo;
  switch (id) {
    case TypeOfWindows::megaOffer:  // Who has never looked at a promotion isn't shown one, nor who has bought it.
      return {"QWPay_UIWin_PromoShop", !save.zorariVoroz->packs_promo_vus.empty() && QWPay_Manager::instance &&
                                           QWPay_Manager::instance->offerRuns()};
    case TypeOfWindows::rewardedDreams:
      return {"QAdsSystem_RewardedDreams_UIWin", QAdsSystem_Manager::IsBigRewardEventActive()};
    case TypeOfWindows::promoSelvaneVerse:
      return {"QPromo_SelvaneVerse_UIWin",
              save.system->dataPromoSelvaneVerse->nbrVueSelvaneVerseWindows < config->_nombreMaxVueSelvaneVerse};
    default: return {"", false};
  }
}

// One at most; the others keep their counts for the next arrival. Who has just arrived sees it at a calm moment, who
// stays at once.
void EvaluateAllCondition(bool arrives) {
  if (fightsSinceOffer < fightsBetweenOffers || !GameManager::data || !GameManager::data->GameSavedEvo) return;
  for (auto& offer : config->allData) {
    if (!offer->CheckConditions()) continue;
    auto [window, possible] = windowFor(offer->id);
    if (!possible || !QCore_UIManager::IsWindowRegistered(window)) continue;
    if (!offer->take()) continue;
    if (offer->id == TypeOfWindows::promoSelvaneVerse)
      ++GameManager::data->GameSavedEvo->system->dataPromoSelvaneVerse->nbrVueSelvaneVerseWindows;
    fightsSinceOffer = 0;
    if (!arrives) return void(QCore_UIManager::OpenWindow(window));
    auto promise = make<QCoreUIPromise>(ScreenType(window), Args(), ScreenTypes());
    // News may make it wait for the next visit: by then it may be bought, or over.
    if (offer->id != TypeOfWindows::promoSelvaneVerse)
      promise->stillWanted = [id = offer->id] { return windowFor(id).possible; };
    QCore_UIManager::RegisterWinForAutoShowSequence(QData_Enum::UIAutoShowSequenceType::Opportunities, promise);
    return;
  }
}

// For as long as he stays.
Task<> lookAgain(int arrival) {
  while (config->launchEvaluationCount > 0) {
    co_await nextFrame();
    if (arrival != arrivals || lastPlace != SceneLoad::Continent) co_return;
    if ((untilNextLook -= theClock().delta()) > 0 || QCore_UIManager::UIOpenned()) continue;
    untilNextLook = config->launchEvaluationCount;
    EvaluateAllCondition(false);
  }
}

void followScenes(SceneLoad scene) {
  // A fight is over when another scene follows it, also when that is the next fight.
  bool begins = scene == SceneLoad::PuzzleCombat && lastPlace != SceneLoad::PuzzleCombat;
  if (lastPlace == SceneLoad::PuzzleCombat) {
    // One that nobody has seen yet still waits for a calm moment: the next ones are counted from there.
    if (!QCore_UIManager::AutoShowWaits()) ++fightsSinceOffer;
    for (auto& offer : config->allData) offer->UpdateCombat();
  }
  lastPlace = scene;
  if (begins || scene != SceneLoad::Continent) return;
  untilNextLook = config->launchEvaluationCount;
  EvaluateAllCondition(true);
  lookAgain(++arrivals);
}

}  // namespace

QSpamCoolDown_Config_Asset& QSpamCoolDown_Manager::offers() { return *config; }
void QSpamCoolDown_Manager::ExecuteOnes() { untilNextLook = config->launchEvaluationCount / 5; }

AT_START = Features::service([] {
  static int listener = 0;
  config = DataFiles::read<QSpamCoolDown_Config_Asset>("offers");
  for (auto& offer : config->allData) offer->ResetAll();
  lastPlace = SceneLoad::Logo;
  fightsSinceOffer = 0;
  LoadingManager::OnLoadScene.remove(listener);
  listener = LoadingManager::OnLoadScene.add(followScenes);
});
