#include "engine/Numbers.h"

#include <charconv>
#include <limits>

namespace {

template <class Whole>
Whole truncated(double value) {
  constexpr double edge = -static_cast<double>(std::numeric_limits<Whole>::min());
  return value >= -edge && value < edge ? static_cast<Whole>(value) : std::numeric_limits<Whole>::min();
}

template <class Real>
std::string shortest(Real value) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
  char text[64];
  // People read them: plain digits, as long as there are few enough.
  bool plain = std::abs(value) < 1e16 && (value == 0 || std::abs(value) >= 1e-5);
  auto form = plain ? std::chars_format::fixed : std::chars_format::general;
  return {text, std::to_chars(text, text + sizeof text, value == 0 ? 0 : value, form).ptr};
}

}  // namespace

int toInt(double value) { return truncated<int>(value); }
std::int64_t toLong(double value) { return truncated<std::int64_t>(value); }
double roundEven(double value) { return std::nearbyint(value); }

int divide(int value, int by) {
  if (by == 0) throw std::domain_error("division by zero");
  return by == -1 ? static_cast<int>(0u - static_cast<unsigned>(value)) : value / by;
}

int remainder(int value, int by) {
  if (by == 0) throw std::domain_error("division by zero");
  return by == -1 ? 0 : value % by;
}

std::string textOf(float value) { return shortest(value); }
std::string textOf(double value) { return shortest(value); }

std::string textOf(double value, int decimals) {
  char text[400];
  return {text, std::to_chars(text, text + sizeof text, value, std::chars_format::fixed, decimals).ptr};
}
