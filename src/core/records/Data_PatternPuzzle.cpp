#include "core/records/Data_PatternPuzzle.h"

FIELDS(Data_PatternPuzzle, patternType, patternDestructionType, allColumn, allLine, sameColor, destructionDelay,
       affectedCases, shakeCamera, slowMotion, cameraShakeParameters, slowMotionParameters)

bool Data_PatternPuzzle::operator==(const Data_PatternPuzzle& other) const {
  auto flags = [](auto& one) {
    return std::tuple(one.patternType, one.patternDestructionType, one.allColumn, one.allLine, one.sameColor);
  };
  return flags(*this) == flags(other) && affectedCases.items() == other.affectedCases.items();
}

bool Data_PatternPuzzle::Equals(const Ptr<Data_PatternPuzzle>& one, const Ptr<Data_PatternPuzzle>& other) {
  return one && other ? *one == *other : one == other;
}

namespace {

using Pattern = Ptr<Data_PatternPuzzle>;

Pattern builtIn(List<Int2> cells = {}) {
  auto pattern = make<Data_PatternPuzzle>();
  pattern->affectedCases = std::move(cells);
  pattern->cameraShakeParameters = {0.1f, 0.15f, 0.35f, 0};
  return pattern;
}

// The diagonal of a whole board through the gem, without the gem itself; y grows `up` times as fast as x.
List<Int2> diagonal(int up) {
  List<Int2> cells;
  for (int i = -7; i <= 7; ++i)
    if (i) cells.add({i, i * up});
  return cells;
}

Pattern lines(bool column, bool line) {
  auto pattern = builtIn();
  pattern->allColumn = column;
  pattern->allLine = line;
  return pattern;
}

}  // namespace

Pattern Data_PatternPuzzle::AllAround() {
  static const Pattern it = builtIn({{-1, -1}, {-1, 0}, {-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}});
  return it;
}
Pattern Data_PatternPuzzle::AllLine() {
  static const Pattern it = lines(false, true);
  return it;
}
Pattern Data_PatternPuzzle::AllColumn() {
  static const Pattern it = lines(true, false);
  return it;
}
Pattern Data_PatternPuzzle::Slash() {
  static const Pattern it = builtIn(diagonal(1));
  return it;
}
Pattern Data_PatternPuzzle::AntiSlash() {
  static const Pattern it = builtIn(diagonal(-1));
  return it;
}
Pattern Data_PatternPuzzle::XCross() {
  static const Pattern it = [] {
    auto cells = diagonal(1);
    cells.addAll(diagonal(-1));
    return builtIn(cells);
  }();
  return it;
}
Pattern Data_PatternPuzzle::PlussCrozz() {
  static const Pattern it = lines(true, true);
  return it;
}
Pattern Data_PatternPuzzle::SameColor() {
  static const Pattern it = [] {
    auto pattern = builtIn();
    pattern->sameColor = true;
    pattern->patternType = QData_Enum::PatternTypes::absolute;
    return pattern;
  }();
  return it;
}
