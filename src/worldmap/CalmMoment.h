// A player who looks at the map while nothing is open, told or on its way. What isn't urgent waits for that.
#pragma once

class CalmMoment {
 public:
  // To be asked in each frame: whether it has lasted that long.
  bool lasts(float seconds);

 private:
  float rest = 0;
};
