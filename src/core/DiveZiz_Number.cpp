#include "core/DiveZiz_Number.h"

#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/Numbers.h"
#include "engine/Random.h"

namespace DiveZiz {

bool Probabilite(float chance) {
  if (chance <= 0 || chance >= 100) return chance > 0;
  return theRandom().real(0, 100) <= chance;
}

std::string ConvertNumber(float num) {
  auto& game = GameManager::data;
  if (game && game->langue() == +QData_Enum::Langue::Anglais)
    for (auto [size, unit] : {std::pair(1e9, " B"), {1e6, " M"}, {1e3, " K"}})
      if (num >= size) return textOf(num / size, 2) + unit;
  return textOf(num);
}

std::string FormatNumber(float nb) {
  std::string text = textOf(std::round(static_cast<double>(nb)), 0);
  int sign = text[0] == '-';
  for (int i = static_cast<int>(text.size()) - 3; i > sign; i -= 3) text.insert(i, ",");
  return text == "0" || text == "-0" ? "" : text;
}

}  // namespace DiveZiz
