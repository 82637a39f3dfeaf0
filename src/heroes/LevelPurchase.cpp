#include "heroes/LevelPurchase.h"

#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Levels.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/QData_Enum_Screens.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/input/DoubleTap.h"
#include "engine/sound/Mixer.h"
#include "shell/QCore_UIManager.h"

namespace {

constexpr double doubleTap = 0.3;  // seconds
double lastPurchase = -1;
AT_START = Features::reset([] { lastPurchase = -1; });

bool buy(const Ptr<Data_Heros>& learner, int price, const std::function<bool()>& raise) {
  if (!GameManager::data || !learner || !learner->IsAvailable() || price < 1) return false;
  if (lastPurchase >= 0 && theClock().realNow() - lastPurchase < doubleTap) return false;
  if (GameManager::GetFullAp() < price) {
    QCore_UIManager::OpenModal("QCurrencies_NoEnergy_ModalWin",
                               {QData_Enum::ressourceFilter::AP, static_cast<float>(price)}, true);
    return false;
  }
  if (!raise()) return false;
  GameManager::RetirerScore(price);
  lastPurchase = theClock().realNow();
  theMixer().playOnce(Clip(price < 5000 ? "ui/buy-small" : price < 30000 ? "ui/buy-medium" : "ui/buy-large"));
  GameManager::SavePartie();
  return true;
}

}  // namespace

// Skills and the Round rise by points: more of them than the price says reach the next level, and none are left over.
bool LevelPurchase::buySkill(const Ptr<Data_Heros>& learner, Data_Skill& skill) {
  int price = skill.expNext[skill.level];
  return buy(learner, price, [&] {
    bool raised = skill.AddExp(price + 1, 1);
    if (raised) skill.exp = 0;
    return raised;
  });
}

bool LevelPurchase::buyRound(const Ptr<Data_Heros>& learner) {
  auto& hero = *learner;
  if (!hero.comboExpNext.has(hero.comboLv)) return false;
  int price = hero.comboExpNext[hero.comboLv];
  return buy(learner, price, [&] {
    bool raised = hero.AddExpCombo(price + 1, 1);
    if (raised) hero.comboExp = 0;
    return raised;
  });
}

bool LevelPurchase::buyStat(const Ptr<Data_Heros>& learner, QData_Enum::StatsValName stat) {
  auto& hero = *learner;
  if (!hero.statsLevel.has(+stat) || hero.statsLevel[+stat] >= GameManager::levelCapStats) return false;
  return buy(learner, hero.StatsLevelUpGetExpNextActuel(+stat), [&] {
    if (hero.StatsLevelUpAddLevel(+stat, 1) != 0) return false;
    if (stat == QData_Enum::StatsValName::HPMax) hero.SoigneTout(true);  // Who is full of life is awake.
    return true;
  });
}

void LevelPurchase::priceJumps(const Ref<Button>& key) {
  if (key) DoubleTap::windowRises(key->object());
}
