// Small groups of whole numbers, as saves keep them: a stage is Int4(continent, stage).
#pragma once

#include "engine/type/Record.h"

struct Int2 {
  DESCRIBED(Int2)
  int x = 0, y = 0;

  Int2() = default;
  Int2(int x, int y) : x(x), y(y) {}
  auto operator<=>(const Int2&) const = default;
};

struct Int3 {
  DESCRIBED(Int3)
  int x = 0, y = 0, z = 0;

  Int3() = default;
  Int3(int x, int y, int z) : x(x), y(y), z(z) {}
};

struct Int4 {
  DESCRIBED(Int4)
  int x = 0, y = 0, z = 0, w = 0;
  static const Int4 one, zero;

  constexpr Int4() = default;
  constexpr Int4(int x, int y, int z = 0, int w = 0) : x(x), y(y), z(z), w(w) {}
  bool operator==(const Int4&) const = default;
  Int4 operator*(const Int4& by) const { return {x * by.x, y * by.y, z * by.z, w * by.w}; }
  Int4 operator*(int by) const { return {x * by, y * by, z * by, w * by}; }
  std::string ToString() const;
};
