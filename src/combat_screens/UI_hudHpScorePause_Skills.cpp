#include "combat/Comp_Systems.h"
#include "combat/QCombat_Manager.h"
#include "combat_screens/UI_hudHpScorePause.h"
#include "core/DiveZiz_Number.h"
#include "core/GameManager.h"
#include "core/GameManager_Colors.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/anim/Tween.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Trail.h"

using QData_Enum::GemColor;

namespace {

constexpr int effectsAtOnce = 100;

Ptr<Data_Heros> heroWithSkills() { return GameManager::data ? GameManager::data->heroActuelData : nullptr; }

Color tintOf(int gemColor) { return GameManager::GetGemColorFromEnum(static_cast<GemColor>(gemColor)); }

template <class T>
T at(const List<T>& list, int place) {
  return DiveZiz::IsInRange(list, place) ? list[place] : T();
}
Ptr<Data_Skill> skillIn(const Data_Heros& hero, int slot) { return at(hero.skillEquipe, slot); }

// A skill's icon, or nothing.
void showIcon(const Ref<Image>& image, const Ptr<Data_Skill>& skill) {
  show(image, skill && skill->iconFace);
  if (skill) setPicture(image, skill->iconFace);
}

// Where a point of the board lies on the canvas of the HUD.
std::optional<Vec3> fromBoard(Vec3 place) {
  auto& system = QCombat_Manager::compSystem;
  if (!system || !system->puzzleCamera) return std::nullopt;
  Vec2 pixel = system->puzzleCamera->toScreen(place);
  return system->hudsCamera ? system->hudsCamera->toWorld(pixel) : pixel;
}

// All of it takes the colour, but for what says in its name that it keeps its own.
void tintEffect(Object& effect, Color color) {
  auto keeps = [](const Component& part) { return part.object().name.find("_ignore") != std::string::npos; };
  effect.eachInChildren<Trail>([&](Trail& trail) {
    if (!keeps(trail)) trail.startColor = color, trail.endColor = color.withAlpha(0);
  });
  effect.eachInChildren<Particles>(
      [&](Particles& sparks) {
        if (!keeps(sparks)) sparks.startColor = color, sparks.endColor = color.withAlpha(0);
      },
      false);
}

// It arrives after half of the time; what it leaves behind has the other half to fade.
void fly(Object& effect, Vec3 from, Vec3 to, float time) {
  effect.worldPosition(from);
  effect.eachInChildren<Trail>([](Trail& trail) { trail.clear(); });
  tween(effect, 0, 1, time, [&effect, from, to](float share) {
    effect.worldPosition(lerp(from, to, std::min(1.f, 2 * share)));
  }).then([&effect] { effect.active(false); });
}

}  // namespace

// --- Icons ---

Ref<Image> UI_hudHpScorePause::GetSkillSlotImage(int slotIndex) const {
  switch (slotIndex) {
    case 1: return SkillSlot_1;
    case 2: return SkillSlot_2;
    case 3: return SkillSlot_3;
    case 4: return SkillSlot_Ultra;
    default: return Skill_Hud;
  }
}

void UI_hudHpScorePause::RefreshSkillsIcons() {
  auto hero = heroWithSkills();
  if (!hero || !QCombat_Manager::compSystem) return;
  for (int i = 0; i < heroColors.size(); ++i) {
    auto skill = skillIn(*hero, i);
    showIcon(heroColors[i], skill && skill->level > 0 ? skill : nullptr);
  }
  for (int i = 0; i < heroGaugesSkill_BG.size(); ++i)
    if (auto skill = skillIn(*hero, i); skill && heroGaugesSkill_BG[i])
      heroGaugesSkill_BG[i]->overridePicture = at(SkillBG_sprites, skill->chargeGemColor - 1);
  for (int i = 0; i < Skill_BG.size(); ++i) showIcon(Skill_BG[i], skillIn(*hero, i));
  if (hero->id >= 0 && hero->id <= 3)
    for (int i = 0; i < herosColorsGems.size() && i < static_cast<int>(hero->skillSlotColor.size()); ++i) {
      if (!herosColorsGems[i]) continue;
      herosColorsGems[i]->color = tintOf(hero->skillSlotColor[i]);
      herosColorsGems[i]->overridePicture = at(SkillBgGems_sprites, hero->skillSlotColor[i] - 1);
    }
  for (int i = 0; i < skillFullFX_Sprites.size(); ++i)
    if (auto skill = skillIn(*hero, i)) setPicture(skillFullFX_Sprites[i], skill->iconFace);
}

// --- Gauges ---

void UI_hudHpScorePause::UpdateSkillGauges(const Data_Heros& hero) {
  constexpr float nearlyFull = 0.125f;
  for (int i = 0; i < heroGaugesSkill.size(); ++i) {
    auto& gauge = heroGaugesSkill[i];
    if (!gauge) continue;
    auto skill = skillIn(hero, i);
    show(gauge, skill != nullptr);
    if (Ref<Image> icon = at(heroColors, i); !skill || (icon && isTweened(icon->object()))) continue;
    float share = static_cast<float>(skill->chargedGem) / std::max(1, skill->chargedGemPallier[0]);
    if (share > gauge->fill) StartEffect(i, static_cast<GemColor>(skill->chargeGemColor));
    if (!skill->IsUltra()) gauge->color = tintOf(skill->chargeGemColor);
    gauge->fill = share;
    if (i >= static_cast<int>(fxFullIsStart.size())) continue;
    bool full = share + nearlyFull >= 1;
    if (full && !fxFullIsStart[i]) StartFxSKillFull(at(skillFullFX, i));
    fxFullIsStart[i] = full;
  }
}

// A gauge rises. Its effect lasts as long as it has clips, and that is one.
Task<> UI_hudHpScorePause::StartEffect(int slot, GemColor color) {
  Ref<Object> rising = at(skillEffects, slot), whole = at(skillFullFX, slot);
  if (QCombat_Manager::combatEnd || !rising || !whole || rising->active()) co_return;
  Ref<Animator> animator = whole->get<Animator>();
  if (animator) animator->trigger("Growing");
  rising->active(true);
  if (auto* first = rising->children().empty() ? nullptr : rising->children().front();
      first && color != GemColor::NoColor)
    if (auto* image = first->get<Drawable>()) image->color = GameManager::GetGemColorFromEnum(color);
  co_await seconds(animator ? 1 : 0);
  if (animator) animator->trigger("Idle");
  show(rising, false);
  if (auto* image = whole ? whole->get<Image>() : nullptr) image->color = {1, 1, 1, 0};
}

Task<> UI_hudHpScorePause::StartFxSKillFull(Ref<Object> effect) {
  if (!effect || QCombat_Manager::combatEnd) co_return;
  Ref<Animator> animator = effect->get<Animator>();
  if (animator) animator->trigger("Full");
  co_await seconds(animator ? 1 : 0);
  if (animator) animator->trigger("Idle");
  if (auto* image = effect ? effect->get<Image>() : nullptr) image->color = {1, 1, 1, 0};
}

// --- What flies ---

void UI_hudHpScorePause::makePool(Effects& pool, const Ref<Object>& sample) {
  if (!gridVfxParent || !sample) return;
  pool.InitPool(
      sample, [parent = gridVfxParent](const Ref<Object>& original) { return Ref<Object>(copy(*original, *parent)); },
      [](const Ref<Object>& effect) { effect->active(false); }, [](const Ref<Object>& effect) { effect->active(true); },
      [](const Ref<Object>& effect) { return !effect->active(); }, effectsAtOnce,
      [](const Ref<Object>& effect) { effect->destroy(); });
}

// From a broken gem to the skill that it charges.
void UI_hudHpScorePause::OnGemBreakVFX(Vec3 place, GemColor color) {
  auto hero = heroWithSkills();
  auto from = fromBoard(place);
  if (!hero || !from) return;
  Ref<Image> target;
  for (int i = 0; i < hero->skillEquipe.size(); ++i) {
    if (auto& skill = hero->skillEquipe[i]; !skill || skill->chargeGemColor != +color) continue;
    if (!(target = at(heroColors, i))) return;
  }
  Ref<Object> effect = target ? _simpleMacthPool.GetPoolItem() : nullptr;
  if (!effect) return;
  auto* trail = effect->get<Trail>();
  tintEffect(*effect, GameManager::GetGemColorFromEnum(color));
  fly(*effect, *from, target->object().worldPosition(), trail ? trail->time : 0.5f);
}

// From a skill to the gem that wears its emblem.
void UI_hudHpScorePause::SkillAppearGridVFX(const Ptr<Data_Skill>& skill, Vec3 place) {
  auto hero = heroWithSkills();
  auto to = fromBoard(place);
  if (!hero || !skill || !to) return;
  Ref<Image> source;
  for (int i = 0; i < hero->skillEquipe.size(); ++i) {
    if (auto& equipped = hero->skillEquipe[i]; !equipped || equipped->id != skill->id) continue;
    if (!(source = at(heroColors, i)) || isTweened(source->object())) return;
  }
  Ref<Object> effect = source ? _skillAppearsPool.GetPoolItem() : nullptr;
  if (!effect) return;
  tintEffect(*effect, tintOf(skill->chargeGemColor));
  fly(*effect, source->object().worldPosition(), *to, 0.7f);
}
