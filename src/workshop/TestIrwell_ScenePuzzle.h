// Small things to try: a slideshow by its number, the language; and where a point lies on a board.
#pragma once

#include "core/records/Int4.h"
#include "workshop/Bench.h"

class TestIrwell_ScenePuzzle final : public Bench {
 public:
  DESCRIBED(TestIrwell_ScenePuzzle, Bench)

  int IdDiapoALire = -1;  // the first one

  // The next slide of the chosen one, as a picture. After the last one comes a fight.
  void changeDiapo();

  // So far to the left and below, the edge out; so far to the right and above, the edge in.
  static bool InSquare(Vec2 pos, Vec2 fixedPos, float sizeX, float sizeY);
  // The cell between two corners; -1, -1 outside.
  static Int2 InSquareIndex(Vec2 pos, Vec2 startPoint, Vec2 endPoint, Int2 gridSize);

 protected:
  void build() override;

 private:
  static void playThenLeave(int id);

  Ref<Image> diapoImage;
  Ref<Button> step;
  int indexDiapo = 0;
};
