#include "combat_screens/UI_hudHitCombo.h"

#include "combat/QCombat_Manager.h"
#include "core/QTrad_Manager.h"
#include "engine/anim/Tween.h"
#include "engine/ui/Parts.h"

FIELDS(UI_hudHitCombo, textHitCombo)

namespace {

// Cream, gold, sunrise.
Color warmth(int hits) {
  const Color cream = colorOf("#FFF4DC"), gold = colorOf("#FFCF3D"), sunrise = colorOf("#FF7F32");
  float share = std::clamp((hits - 1) / 20.f, 0.f, 2.f);
  return share < 1 ? lerp(cream, gold, share) : lerp(gold, sunrise, share - 1);
}

}  // namespace

void UI_hudHitCombo::onFrame() {
  int hits = std::max(0, QCombat_Manager::hitComboNumber);
  if (hits == shown || !textHitCombo) return;
  bool grows = hits > std::exchange(shown, hits);
  setText(textHitCombo,
          hits < 1 ? "" : std::to_string(hits) + " " + Data_GameVocab::GetTexte(hits < 2 ? "Fight_Hit" : "Fight_Hits"));
  if (!grows) return;
  textHitCombo->color = warmth(hits);
  Object& text = textHitCombo->object();
  float size = std::min(1.25f, 1 + 0.02f * hits);
  cancelTweens(text);
  text.scale({size * 1.25f, size * 1.25f});
  scaleTo(text, {size, size}, 0.2f).ease(Ease::Back);
}
