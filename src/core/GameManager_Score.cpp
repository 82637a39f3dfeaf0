#include "core/GameManager_Score.h"

#include "core/DiveZiz_Log.h"
#include "core/Economy_Manager.h"
#include "core/GameManager.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "engine/Numbers.h"

namespace GameManager {

namespace {

bool combatIsFull() { return data && data->scoreCombat >= maxApParCombat; }

// The sum, kept from 0 to the limit.
int added(int score, std::int64_t value, int limit) {
  return static_cast<int>(std::clamp<std::int64_t>(score + value, 0, limit));
}

}  // namespace

void ScoreGet(int gemLevel, const Ptr<Data_Glyphe>& glyphe, const Ptr<Data_Skill>& skill, int comboMultiplier,
              float scoreMultiplier) {
  if (combatIsFull()) return;
  int points = std::clamp(comboMultiplier, 0, 10) + toInt(scoreMultiplier * 10);
  if (gemLevel == 5) points += 40;
  if (gemLevel == 4) points += 30;
  if (glyphe) points += glyphe->level + 5;
  if (skill) points += skill->intensity + 5;
  ScoreUpdate(toInt(apScoreMultiplierGem * static_cast<float>(points)), false);
}

void ScoreGet(int degatAttaque) {
  if (combatIsFull()) return;
  auto& economy = Economy_Manager::EconomyConfig;
  float factor = economy ? economy->apScoreMultiplierCombat : EconomyConfig_Data().apScoreMultiplierCombat;
  ScoreUpdate(toInt(std::abs(factor * static_cast<float>(degatAttaque))), false);
}

void ScoreUpdate(int value, bool global, bool replace) {
  if (value < 1 || !data) return;
  auto& summary = *data->dataProgressionJoueur->summary;
  if (global) {
    data->score = added(replace ? 0 : data->score, value, apCap);
    summary.ap_cumule = added(summary.ap_cumule, value, std::numeric_limits<int>::max());
  } else {
    if (!data->heroActuelData) return;
    double earned = std::ceil(data->heroActuelData->ScoreMultiplierTotal() * static_cast<float>(value));
    data->scoreCombat = added(data->scoreCombat, toLong(earned), maxApParCombat);
  }
  data->score = std::clamp(data->score, 0, apCap);
  summary.ap_maxAtteint = std::max(summary.ap_maxAtteint, data->score);
}

void ScoreUpdateFromGift(int value) {
  if (value >= 1 && data) data->score = added(data->score, value, apCap);
}

void AddApBuy(int value) {
  if (value < 1 || !data) return;
  DiveZiz::Log("Add ap");
  data->apCompte = added(data->apCompte, value, apCap);  // Both purses together still fit in an int.
}

void EtoileUpdate(int value) {
  if (value < 1 || !data || !data->heroActuelData) return;
  data->etoiles += value;
  data->dataProgressionJoueur->summary->nbre_vostraStar = data->etoiles;
  if (data->etoileVostra.has(data->continentActu)) data->etoileVostra[data->continentActu] += value;
}

int GetFullAp() { return data ? data->score + data->apCompte : 0; }

void RetirerScore(int value) {
  if (!data) return;
  int price = std::abs(value), &earned = data->score, &bought = data->apCompte;
  if (earned >= price)
    earned -= price;
  else if (bought >= price)
    bought -= price;
  else if (earned + bought >= price) {
    bought += earned - price;
    earned = 0;
  }
}

}  // namespace GameManager
