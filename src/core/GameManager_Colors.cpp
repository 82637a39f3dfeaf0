#include "core/GameManager_Colors.h"

#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"

using QData_Enum::GemColor;

namespace {

// In the order of the enumeration.
Color pick(const std::array<Color, 7>& colors, GemColor color) {
  auto place = static_cast<std::size_t>(color);
  return colors[place < colors.size() ? place : 0];
}

}  // namespace

Color GameManager::GetGemColorFromEnum(GemColor color) {
  return pick({{{0, 0, 0, 0},
                {0.412f, 0.827f, 0.325f},
                {0.922f, 0.098f, 0.102f},
                {0.937f, 0.588f, 0.227f},
                {0.247f, 0.82f, 1.0f},
                {0.749f, 0.282f, 0.945f},
                {0.89f, 0.89f, 0.89f}}},
              color);
}

Color GameManager::GetColorFromEnum(GemColor color) {
  return pick({{{0, 0, 0}, {0, 1, 0}, {1, 0, 0}, {1, 235 / 255.0f, 4 / 255.0f}, {0, 0, 1}, {1, 0, 1}, {1, 1, 1}}},
              color);
}

List<GemColor> GameManager::GetStageColors(const Ptr<Data_ScenarioCombat>& stage, const Ptr<Data_Heros>& hero,
                                           const Ptr<Data_RegionCombat>& region) {
  List<GemColor> colors;
  auto add = [&](int color) {
    if (color) Extensions::AddUnique(colors, static_cast<GemColor>(color));
  };
  auto fillUp = [&](const auto& more) {
    for (int color : more)
      if (colors.size() < 4) add(color);
  };
  if (hero) {
    for (int color : hero->skillSlotColor) add(color);
    List<int> skills;
    for (auto& skill : hero->skillEquipe)
      if (data && skill) skills.add(skill->chargeGemColor);
    fillUp(skills);
  }
  if (stage) fillUp(stage->coleurScenario);
  if (region) fillUp(region->coleurRegion);
  return colors;
}
