// Which cells of the board a special gem, a skill, a glyph or an ailment reaches.
#pragma once

#include "core/QData_Enum_Puzzle.h"
#include "core/records/Int4.h"
#include "engine/Geometry.h"

struct Data_PatternPuzzle {
  DESCRIBED(Data_PatternPuzzle)

  QData_Enum::PatternTypes patternType =
      QData_Enum::PatternTypes::relative;  // cells count from the gem, or from the board's corner
  QData_Enum::PatternDestructionType patternDestructionType = QData_Enum::PatternDestructionType::parralel;
  bool allColumn = false, allLine = false;
  bool sameColor = false;  // up to six gems of the gem's colour, anywhere
  float destructionDelay = 0.5f;
  List<Int2> affectedCases;
  bool shakeCamera = false, slowMotion = false;
  std::array<float, 4> cameraShakeParameters{}, slowMotionParameters{};

  // Same cells in the same order, reached in the same way; the looks don't count.
  bool operator==(const Data_PatternPuzzle& other) const;

  // None equals none alone.
  static bool Equals(const Ptr<Data_PatternPuzzle>& one, const Ptr<Data_PatternPuzzle>& other);

  // The built-in ones. They are shared: read only.
  static Ptr<Data_PatternPuzzle> AllAround();
  static Ptr<Data_PatternPuzzle> AllLine();
  static Ptr<Data_PatternPuzzle> AllColumn();
  static Ptr<Data_PatternPuzzle> Slash();
  static Ptr<Data_PatternPuzzle> AntiSlash();
  static Ptr<Data_PatternPuzzle> XCross();
  static Ptr<Data_PatternPuzzle> PlussCrozz();
  static Ptr<Data_PatternPuzzle> SameColor();
};
