#include "heroes/LevelPurchase.h"

#include "core/Features.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_Enum_Screens.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/input/DoubleTap.h"
#include "engine/sound/Mixer.h"
#include "shell/QCore_UIManager.h"

namespace {

constexpr double doubleTap = 0.3;  // seconds
double lastPurchase = -1;
AT_START = Features::reset([] { lastPurchase = -1; });

}  // namespace

std::string LevelPurchase::priceTag(int price) {
  std::string tag = "<size=130%><icon=icons/ap></size> ";
  bool tooDear = GameManager::data && GameManager::GetFullAp() < price;
  return tag + (tooDear ? "<color=#B3263A>" : "") + GameManager::SpokenNumber(price);
}

bool LevelPurchase::buy(const Ptr<Data_Heros>& learner, int price, const std::function<bool()>& raise) {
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

void LevelPurchase::priceJumps(const Ref<Button>& key) {
  if (key) DoubleTap::windowRises(key->object());
}
