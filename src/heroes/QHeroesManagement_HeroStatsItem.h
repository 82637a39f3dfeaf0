// A stat of the combat stat block: its level, and a bar for health.
#pragma once

#include "engine/ui/Parts.h"
#include "engine/ui/Slider.h"

class QHeroesManagement_HeroStatsItem final : public Component {
 public:
  DESCRIBED(QHeroesManagement_HeroStatsItem, Component)

  Ref<Label> statLevelCount, statSliderCount;
  Ref<Image> statIcon;
  Ref<Slider> statSlider;
  Color OKColor = colorOf("#FFD86B"), NotOKColor = colorOf("#FF9D8A");

  void SetStatsValues(int statValue, int minStatValue, int typeStat, int maxStatValue = 0, int hpStatValue = 0);
};
