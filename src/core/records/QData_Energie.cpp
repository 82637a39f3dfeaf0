#include "core/records/QData_Energie.h"

#include "core/DiveZiz_Log.h"
#include "core/Economy_Manager.h"
#include "core/GameManager.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"

FIELDS(QData_Energie, vodavazNormaux, vodavazBonusJournalier, vodavazBonusKdo, vodavazMaxShop, pubRechargePossible,
       pubDateLastReboot, chronoIdle)

namespace {

float refillSeconds() {
  auto& economy = Economy_Manager::EconomyConfig;
  return 60 * (economy ? economy->energy_DureeRemplissage : GameManager::energy_DureeRemplissage);
}

}  // namespace

QData_Energie::QData_Energie()
    : chronoIdle(refillSeconds(), 1, [this] { return vodavazTotale() >= vodavazMaxTotal(); }) {
  chronoIdle.OnCycleCompleted.add([this](QCore_TimeChronoIdle& chrono, int) { OnRefillCycleCompletes(chrono); });
}

int QData_Energie::vodavazMaxTotal() const {
  return GameManager::energy_VodavazMaxNormaux + GameManager::energy_VodavazMaxBonusJournalier + vodavazMaxShop;
}

void QData_Energie::OnRefillCycleCompletes(QCore_TimeChronoIdle& chrono) {
  chrono.SetCycleTime(refillSeconds());
  UpgradeElairType(0, chrono.ConsumeCycleCount());
}

void QData_Energie::UpgradeElairType(int type, int value) {
  if (value == 0) return;
  const int before = vodavazNormaux;
  switch (type) {
    case 0:
      vodavazNormaux = std::clamp(vodavazNormaux + value, 0, std::max(0, vodavazMaxTotal()));
      if (vodavazNormaux == before) return;  // After weeks away a thousand come, and find no room.
      break;
    case 1: vodavazBonusJournalier = GameManager::energy_VodavazBJToGive; break;
    case 2: vodavazBonusKdo += value; break;
    default: return;
  }
  // Copies in saves refill too, but only the player's own are worth a save.
  bool live = GameManager::data && GameManager::data->data_Energie.get() == this;
  if (live && GameManager::CurrentScene() == QData_Enum::SceneLoad::Continent) GameManager::SavePartie();
}

void QData_Energie::UpgradeElairType(int quantity) {
  if (quantity < 1) return;
  // What a kind can't hold goes on to the next one.
  auto fill = [&](int& bolts, int room) {
    bolts += quantity;
    quantity = std::max(0, bolts - room);
    bolts -= quantity;
  };
  fill(vodavazNormaux, GameManager::energy_VodavazMaxNormaux);
  fill(vodavazBonusJournalier, GameManager::energy_VodavazMaxBonusJournalier);
  vodavazBonusKdo += quantity;
}

void QData_Energie::UpgradeElairMaxType(int type, int value) {
  switch (type) {
    case 0:
      GameManager::energy_VodavazMaxNormaux += value;
      vodavazNormaux = std::clamp(vodavazNormaux, 0, std::max(0, vodavazMaxTotal()));
      break;
    case 1: GameManager::energy_VodavazMaxBonusJournalier += value; break;
    case 2: vodavazMaxShop += value; break;
  }
}

void QData_Energie::RemoveVodavaz(int value) {
  if (DiveZiz::GodMode || vodavazTotale() <= 0) return;
  for (int* bolts : {&vodavazBonusJournalier, &vodavazBonusKdo, &vodavazNormaux}) {
    int taken = std::clamp(*bolts, 0, value);
    *bolts -= taken;
    value -= taken;
  }
}

int QData_Energie::EclairRechargeParNextPub() const {
  return pubRechargePossible < 1 ? 0 : GameManager::energy_EclairEarnWith_Pub;
}
