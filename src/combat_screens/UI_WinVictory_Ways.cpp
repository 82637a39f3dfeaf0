// The victory window's buttons: boosts, and the ways on.
#include "combat_screens/AskForEnergy.h"
#include "combat_screens/QCombatSystem_ChooseEtape_UiWin.h"
#include "combat_screens/UI_WinVictory.h"
#include "core/DiveZiz.h"
#include "core/Economy_Manager.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Numbers.h"
#include "services/QAdsSystem_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/PayOnce.h"
#include "shell/QCore_UIManager.h"

using GameManager::data;
using QAdsSystem_Manager::boostActivation_;
using QData_Enum::AnalyticEvent;
using StageWindow = QCombatSystem_ChooseEtape_UiWin;

namespace {

EconomyConfig_Data economy() {
  auto& config = Economy_Manager::EconomyConfig;
  return config ? *config : EconomyConfig_Data();
}

bool hasEnergy() { return data->data_Energie && data->data_Energie->CanLunchCombat(); }

void face(const Ref<Button>& button, const Picture& picture) {
  if (auto* image = button && picture ? button->object().get<Image>() : nullptr) image->picture = picture;
}

struct AdvertBoost {
  int percent = -1, seen = -1;
};
AdvertBoost advertBoost() {
  AdvertBoost boost;
  std::int64_t start = 0;
  boost.percent = QAdsSystem_Manager::GetFromDataBootEventCount(boost.seen, start, economy().minBoostPercent);
  return boost;
}

}  // namespace

// --- Boosts ---

void UI_WinVictory::RefreshBtnPubBoostScore() {
  auto [percent, seen] = advertBoost();
  setText(textBoostPubScore, "X " + std::to_string(percent) + "%");
  auto content = QAdsSystem_Manager::GetDataContent();
  int most = content ? content->maxBoostEventCount_() : 0;
  if (content) setText(textCountPub, std::to_string(most - seen) + "/" + std::to_string(most));
  show(btnBoostPubScore, content && seen < most && !boostActivation_ && !boostedInAWay);
}

void UI_WinVictory::RefreshBtnBoostWithEnergy() {
  if (btnBoostWithEnergy) btnBoostWithEnergy->interactable = !boostActivation_ && !boostedInAWay;
  setText(txtBoostWithEnergy, "X " + std::to_string(economy().pourcentageBoostEnergy) + "%");
  setText(txtEnergyRequire, "-" + std::to_string(economy().depenseEnergy));
}

void UI_WinVictory::RegarderPubBosstScrore() {
  if (boostedInAWay || boostActivation_) return;
  QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByPub_BoostScore_Click, true);
  QAdsSystem_Manager::LookAds(
      eventType::boostEvent, -1,
      [self = Ref<UI_WinVictory>(this), base = toInt(scoreValue)] {
        // Meanwhile a bolt may have done it.
        if (boostActivation_ || (self && self->boostedInAWay)) return;
        boostActivation_ = true;
        boost(self, base, advertBoost().percent);
        show(self ? self->textAnimated : nullptr, true);
        QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByPub_BoostScore, true);
      },
      50);
}

void UI_WinVictory::BoostWithEnergy() {
  PayOnce turn;
  if (!turn || boostedInAWay || boostActivation_) return;
  QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByEclair_BoostScore_Click, true);
  int price = economy().depenseEnergy;
  if (data->data_Energie->vodavazTotale() < price) return void(askForEnergy());
  data->data_Energie->RemoveVodavaz(price);
  boost(this, toInt(scoreValue), economy().pourcentageBoostEnergy);
  QAnalytic_Manager::SendEvent(AnalyticEvent::RewardedByEclair_BoostScore, true);
}

void UI_WinVictory::boost(Ref<UI_WinVictory> self, int base, int percent) {
  int more = toInt(static_cast<double>(base) * percent / 100);
  GameManager::ScoreUpdate(std::max(0, more - base), true);
  if (DiveZiz::sauvegardeAuto) GameManager::SavePartie(DiveZiz::slotSauvegardeActu);
  if (!self) return;
  self->boostedInAWay = true;
  self->scoreValue = static_cast<float>(std::max(base, more));
  self->RefreshScore();
  self->RefreshAllButton();
}

// --- The next stage ---

Task<> UI_WinVictory::findNextStage() {
  auto mission = GameManager::missionActuelle;
  Task<bool> search = NextCombatAvailable(mission ? mission->GetEtoiles() : 0);
  boolDispo = co_await search;
  // Players are to see the map once before they go on.
  if (data->storyVar == 2 && data->nbTimeWorldMap < 1) boolDispo = false;
  // The largest key always leads on: to the map, where no fight follows.
  if (!boolDispo) {
    setText(txt_btn_nextCombat, vocab("victorycontent_7"));
    onClick(btn_nextCombat, [this] { OnNext(); });
  }
  show(btnGoWorldMap, boolDispo && data->storyVar > 1);
  if (btn_nextCombat) btn_nextCombat->interactable = true;
  RefreshAllButton();
}

Task<bool> UI_WinVictory::NextCombatAvailable(int) {
  using QData_Enum::TipeCombat;
  auto stage = GameManager::scenCombatActuel;
  if (!stage || stage->tipe == TipeCombat::Hardcore) co_return false;
  auto stages = co_await DiveZiz::GetScenarioCombats(data->continentActu, false);
  auto* next = stages.find([&](auto& one) { return one && one->numeroEtape == stage->numeroEtape + 1; });
  if (!next) co_return false;
  scenario_next = *next;
  auto isOpen = [](const Ptr<Data_ScenarioCombat>& one) {
    return one->tipe != TipeCombat::Hardcore && one->vostraUnlock <= data->etoiles;
  };
  std::function<bool(const Ptr<Data_ScenarioCombat>&)> condition = isOpen;
  Task<bool> allowed =
      GameManager::CanLauchThisCombat(data->heroActuelID, scenario_next->id, data->continentActu,
                                      scenario_next->regionId, nullptr, condition, nullptr, nullptr, true);
  co_return co_await allowed;
}

// --- Ways on ---

void UI_WinVictory::RefreshAllButton() {
  // Without bolts they still react: they tell how to get some.
  face(btnReplay, imgRejouerEnergie);
  face(btn_nextCombat, btn_nextCombat && btn_nextCombat->interactable ? imgEnergie : imgPasEnergie);
  show(price, StageWindow::LessonIsNext());
  show(btnReplay, data->storyVar > 2 || (data->storyVar == 2 && data->nbTimeWorldMap > 0));
  RefreshBtnBoostWithEnergy();
  RefreshBtnPubBoostScore();
}

void UI_WinVictory::OnNext() {
  if (StageWindow::LaunchLesson()) return;
  data->scoreCombat = 0;
  LoadingManager::leave(QData_Enum::ModeGameplay::Combat);
}

void UI_WinVictory::OnNextCombat() {
  QAnalytic_Manager::SendEvent(AnalyticEvent::Game_Combat_BtnNextCombat_Click, true);
  if (StageWindow::LaunchLesson()) return;
  if (!hasEnergy())
    askForEnergy(whenPaid(scenario_next));
  else if (scenario_next)
    openStage(scenario_next);
}

void UI_WinVictory::OnReplay() {
  if (!hasEnergy()) return void(askForEnergy(whenPaid(GameManager::scenCombatActuel)));
  if (!GameManager::scenCombatActuel) return;
  QAnalytic_Manager::SendEvent(AnalyticEvent::Game_Combat_BtnRessayer_Click, true);
  openStage(GameManager::scenCombatActuel);
}

// Goes there, if there are bolts now.
Action UI_WinVictory::whenPaid(const Ptr<Data_ScenarioCombat>& stage) {
  return weak(this, [this, stage] {
    if (stage && hasEnergy()) openStage(stage);
  });
}

void UI_WinVictory::openStage(const Ptr<Data_ScenarioCombat>& stage) {
  StopVostraAnimation();
  // The story that closes the stage before is told on the way to the next one.
  auto& fought = GameManager::scenCombatActuel;
  int before = fought && fought->id != stage->id ? fought->id : -1;
  QCore_UIManager::OpenWindow<StageWindow>({stage, data->heroActuelID, data->continentActu, before},
                                           {"QCurrencies_WalletMain_Hud"});
}

void UI_WinVictory::OnDropdown() {
  if (animator) animator->set("ShowOjectives", !animator->value("ShowOjectives"));
}
