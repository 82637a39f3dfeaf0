#include "core/SuperRandom.h"

#include <limits>

int SuperRandom::Next() { return Next(0, std::numeric_limits<int>::max()); }

int SuperRandom::Next(int maxValue) { return Next(0, maxValue); }

int SuperRandom::Next(int minValue, int maxValue) {
  if (minValue > maxValue) throw std::invalid_argument("no number lies between these bounds");
  return theRandom().whole(minValue, maxValue);
}

double SuperRandom::NextDouble() { return theRandom().next() / 4294967296.0; }

void SuperRandom::NextBytes(std::string& buffer) {
  for (char& byte : buffer) byte = static_cast<char>(Next(256));
}
