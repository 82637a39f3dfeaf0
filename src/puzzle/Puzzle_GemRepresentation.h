// A gem as plain values: other threads look at these and change them, while the gem itself stays with the board. See
// Puzzle_Grid_Jobs.cpp.
#pragma once

#include <limits>

#include "core/records/Data_MaladieGem.h"
#include "puzzle/Puzzle_Gem.h"

struct Puzzle_GemRepresentation {
  using Place = Puzzle_Gem::GemLifeTimePlace;

  // What is to be done to the gem afterwards.
  struct Attributes {
    bool guerrirGem = false, detruireGem = false;
    std::optional<int> rendreMalade, changerLevel;  // an ailment's id
    std::optional<QData_Enum::GemColor> changerCouleur;
    std::optional<QData_Enum::GemStates> changerEtat;
  };

  Int2 gridPosition{-1, -1};
  std::array<float, 4> newGridPosition{-1, -1, -1, -1};  // as Puzzle_Grid::GetGridPosition gives it
  Vec2 position{-std::numeric_limits<float>::infinity(), -std::numeric_limits<float>::infinity()};
  QData_Enum::GemStates state = QData_Enum::GemStates::inactive;
  QData_Enum::GemColor color = QData_Enum::GemColor::NoColor;
  int level = 1, skillID = -1, glypheID = -1, maladieID = -1;
  // Of its ailment: how it heals, what it does to the gem below, and which colour or ailment that one gets.
  QData_Enum::MaladieGemmeGuerisonType gemmeGuerisonType = QData_Enum::MaladieGemmeGuerisonType::onMatch;
  QData_Enum::EffetsMaladie effetsMaladie = QData_Enum::EffetsMaladie::none;
  QData_Enum::GemColor maladieContagionColor = QData_Enum::GemColor::NoColor;
  int maladieContagionID = -1;
  bool fallFrozen = false;
  Place livePlace = Place::inGrid;
  Attributes attributes;

  Puzzle_GemRepresentation() = default;
  explicit Puzzle_GemRepresentation(const Puzzle_Gem& gem);

  bool isFalling() const {
    return state == QData_Enum::GemStates::falling1 || state == QData_Enum::GemStates::falling2;
  }
};
