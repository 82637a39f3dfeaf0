// Heroes who are out exploring, and the bags they bring home.
#pragma once

#include "core/records/Int4.h"

struct QExploration_HeroExplorationData {
  DESCRIBED(QExploration_HeroExplorationData)
  std::int64_t dateDeDebutExploration = 0;
  float dureeDexplorationEnSec = 0;
  int IdHero = -1, IdContinent = -1;
};

// At most one find: a glyph, or a stage.
struct QExploration_SacVoyageData {
  DESCRIBED(QExploration_SacVoyageData)
  List<int> glyphesTrouvees;
  List<Int4> etapesTrouvees;  // continent, stage
  int IdHero = -1, IdContinent = -1;

  bool operator==(const QExploration_SacVoyageData& other) const {
    return IdHero == other.IdHero && IdContinent == other.IdContinent;
  }
};
