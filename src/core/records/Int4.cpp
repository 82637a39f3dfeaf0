#include "core/records/Int4.h"

FIELDS(Int2, x, y)
FIELDS(Int3, x, y, z)
FIELDS(Int4, x, y, z, w)

constinit const Int4 Int4::one(1, 1, 1, 1), Int4::zero;

std::string Int4::ToString() const {
  return "X:" + std::to_string(x) + " Y:" + std::to_string(y) + " Z:" + std::to_string(z) + " W:" + std::to_string(w);
}
