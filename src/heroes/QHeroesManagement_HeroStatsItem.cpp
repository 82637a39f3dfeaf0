#include "heroes/QHeroesManagement_HeroStatsItem.h"

#include "engine/Text.h"
#include "engine/anim/Tween.h"

FIELDS(QHeroesManagement_HeroStatsItem, statLevelCount, statSliderCount, statIcon, statSlider, OKColor, NotOKColor)

void QHeroesManagement_HeroStatsItem::SetStatsValues(int statValue, int minStatValue, int, int maxStatValue,
                                                     int hpStatValue) {
  if (statLevelCount) {
    setText(statLevelCount, std::to_string(statValue));
    statLevelCount->color = statValue < minStatValue ? NotOKColor : OKColor;
  }
  if (!statSlider || maxStatValue < 1) return;
  cancelTweens(object());
  float share = static_cast<float>(std::max(0, hpStatValue)) / static_cast<float>(maxStatValue);
  tween(*this, 0, share, 0.5f, [this](float value) {
    if (statSlider) statSlider->value(value);
  }).realTime();
  setText(statSliderCount, filled("{0} / {1}", std::max(0, hpStatValue), maxStatValue));
}
