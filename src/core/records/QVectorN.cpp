#include "core/records/QVectorN.h"

#include "engine/Numbers.h"

FIELDS(QVectorN, Libelle, special, code, x, y, w, z, t, k, val)

void QVectorN::Fill(const QVectorN& other) {
  auto texts = std::pair(Libelle, special);
  *this = other;
  std::tie(Libelle, special) = texts;
}

void QVectorN::Reset() {
  code = 0;
  x = y = w = z = t = k = 0;
}

std::string QVectorN::ToString() const {
  return "Code = " + std::to_string(code) + " x = " + textOf(x) + " y = " + textOf(y) + " w = " + textOf(w) +
         " z = " + textOf(z) + " t = " + textOf(t) + " k = " + textOf(k);
}
