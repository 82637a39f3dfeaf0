// What a gem does over several frames. Without an animator each of these takes half a second.
#include "core/QStoryboarding_RoleTrigger.h"
#include "engine/ui/Parts.h"
#include "puzzle/Puzzle_Gem.h"
#include "puzzle/Puzzle_Manager.h"

using enum QData_Enum::GemStates;
using QData_Enum::MaladieGemmeGuerisonType;
using QData_Enum::TipePageDeclencheur;

namespace {

constexpr float still = 0.5f;

// Until the round that is playing has ended; no wait for states that are very short or longer than `bound`.
float restOfRound(const Animator& animator, float bound) {
  float length = animator.length(), progress = animator.progress();
  return length >= 0.02f && length < bound ? (1 - (progress - std::floor(progress))) * length : 0;
}

}  // namespace

Task<> Puzzle_Gem::Appear(Vec2 position) {
  GemState = busy;
  place(position);
  if (canAnimate(GemAppearStateName)) {
    selfAnimator->play(GemAppearStateName, 0);
    co_await nextFrame();
    co_await seconds(selfAnimator->progress() + selfAnimator->length());
  } else
    co_await seconds(still);
  GemState = idle;
}

Task<> Puzzle_Gem::ChangeColor(const Puzzle_ColorMapper* color, int level) {
  GemState = busy;
  PlaySfx(swapColorSfx);
  bool masked = CurrentMaladie && CurrentMaladie->MaskGemmeOnLifeTime;
  if (!masked && selfAnimator) {
    selfAnimator->play(GemAppearStateName, 0);
    co_await nextFrame();
  }
  Picture shape = masked && body() ? body()->picture : Picture();
  ChangeColorForced(*color, level);
  if (shape) body()->picture = shape;
  if (!masked && selfAnimator) co_await seconds(restOfRound(*selfAnimator, 1));
  // An ailment that is made of the gem's own parts follows its new colour.
  if (CurrentMaladie && CurrentMaladie->UseGemParts && maladieInstance)
    maladieInstance->eachInChildren<SpriteRenderer>([&](SpriteRenderer& part) {
      auto& names = CurrentMaladie->gemPartsNames;
      for (auto& own : mainRenderers)
        if (own && own->object().name == part.object().name &&
            std::find(names.begin(), names.end(), part.object().name) != names.end())
          part.picture = own->picture;
    });
  GemState = idle;
}

Task<> Puzzle_Gem::ChangeGemLevel(int level, const Puzzle_ColorMapper* color, bool force) {
  if (isBusy() && !force) co_return;
  level = std::max(1, std::min(std::abs(level), 5));
  if (!force) {
    if (Level >= level || CurrentMaladie) co_return;
    GemState = busy;
    drawn(3);
    PlaySfx(lvUpSfx, 1, 3);
    const std::string& name = level < 5 ? GemLvUp4StateName : GemLvUp5StateName;
    if (selfAnimator && !name.empty()) {
      selfAnimator->play(name, 0);
      co_await nextFrame();
    }
    co_await seconds(0.25f);
    if (Level < level) QStoryboarding_RoleTrigger::TriggerEvent(TipePageDeclencheur::OnSpecialGemFormation);
  }
  Level = level;
  if (color) ChangeColorForced(*color, level);
  show(fxParentObject, level > 3);
  GemState = idle;
}

void Puzzle_Gem::SetBlason(const Ptr<Data_Skill>& skill) {
  if (isBusy() || glypheId() >= 0 || CurrentMaladie || !GlypheLayer || !skill) return;
  wear(skill->effectPuzzle);
  Currentblason = skill;
  showBlason(true);
  PlaySfx(blasonSfx);
  QStoryboarding_RoleTrigger::TriggerEvent(TipePageDeclencheur::OnGridSkillAppear);
}

void Puzzle_Gem::SetGlypghe(const Ptr<Data_Glyphe>& glyphe) {
  if (isBusy() || CurrentMaladie || !glyphe || !glyphe->icon || !GlypheLayer) return;
  wear(glyphe->effectPattern);
  CurrentGlyphe = glyphe;
  if (!glypheRenderer) return;
  glypheRenderer->picture = glyphe->icon;
  show(GlypheLayer, true);
}

Task<> Puzzle_Gem::SetMaladie(Ptr<Data_MaladieGem> disease, float delay, Action end) {
  if (isBusy() || !disease || !disease->Visual || !MaladieLayer || CurrentPendingState != GemPendingState::idle)
    co_return;
  CurrentPendingState = GemPendingState::delayedDesease;
  if (delay > 0) co_await seconds(delay);
  if (CurrentPendingState != GemPendingState::delayedDesease) co_return;
  CurrentPendingState = GemPendingState::idle;
  if (isBusy()) co_return;  // It breaks just now, or rises.

  ResetGem();
  if (looks) ChangeColorForced(*looks, 1);  // A special gem is a plain one from now on, and looks it.
  maladieInstance = disease->Visual.copy(*MaladieLayer);
  CurrentMaladie = disease;
  maladieHealChrono = disease->autoHealDelay;
  PlaySfx(disease->appearSfx);
  CurrentPattern = disease->EffectPattern;
  if (disease->MaskGemmeOnLifeTime) mask(true);
  // The ailment's own shape for this colour shows even then.
  if (auto& shapes = disease->GemOverrideShape; disease->UseGemParts && shapes != nullptr && shapes.has(+GemColor))
    if (Picture shape = shapes[+GemColor]; shape && body()) {
      body()->picture = shape;
      body()->enabled(true);
    }
  maladieAnimator = maladieInstance->get<Animator>();
  if (maladieAnimator) {
    GemState = busy;
    maladieAnimator->set(MaladieEtatIdleInteger, disease->ActionCountToHeal);
    co_await nextFrame();
    if (maladieAnimator) co_await seconds(restOfRound(*maladieAnimator, 5));
    GemState = idle;
  }
  if (end) end();
}

Task<> Puzzle_Gem::RefuseSwap() {
  if (isBusy()) co_return;
  GemState = busy;
  if (canAnimate(GemUnSwapStateName)) {
    selfAnimator->play(GemUnSwapStateName, 0);
    co_await nextFrame();
    PlaySfx(refuseSwapSfx);
    co_await seconds(selfAnimator->progress() + selfAnimator->length());
  } else
    co_await seconds(still);
  GemState = idle;
}

Task<> Puzzle_Gem::TryHeal(Action onDestroy, bool immediate) {
  if (isBusy() || !CurrentMaladie) co_return;
  GemState = busy;
  Ptr<Data_MaladieGem> disease = CurrentMaladie;
  auto playCure = [&] { return selfAnimator && !MaladieHealState.empty() && selfAnimator->play(MaladieHealState, 0); };
  // Who tapped it may already be moving it, and then it may match.
  auto rest = [&] {
    if (isBusy() && !isBreaking()) GemState = idle;
  };
  if (!immediate) {
    if (disease->HealAction == MaladieGemmeGuerisonType::none) {
      GemState = idle;
      co_return;
    }
    if (maladieAnimator) {
      const std::string* triggers[] = {nullptr, &MaladieMatchTrigger, &MaladieSelectTrigger, &MaladieLandTrigger};
      maladieAnimator->trigger(*triggers[static_cast<int>(disease->HealAction)]);
      maladieAnimator->set(MaladieEtatIdleInteger, disease->ActionCountToHeal - healTries);
      co_await nextFrame();
      if (maladieAnimator) co_await seconds(restOfRound(*maladieAnimator, 5));
    }
    if (++healTries < disease->ActionCountToHeal) {
      PlaySfx(disease->tryDestroySfx);
      rest();
      co_return;
    }
    PlaySfx(disease->disappearSfx);
  }
  if (playCure()) co_await seconds(0.16f);
  healTries = 0;
  endDisease();
  mask(false);
  if (looks && body()) body()->picture = looks->parts(Level)[Puzzle_ColorMapper::body];
  if (!immediate) {
    if (disease->destroyOnHeal) {
      if (onDestroy) onDestroy();
      DestroyImmediate(true);
      co_return;
    }
    CurrentPattern = nullptr;
  }
  co_await seconds(still);
  rest();
}

// Three in a row snap, a gem 4 rings, a gem 5 shakes the room, a solo stops it.
const std::string& Puzzle_Gem::breakState(bool loud) const {
  if (isSolo() && !GemSoloStateName.empty()) return GemSoloStateName;
  if (Level > 4 && !GemGongStateName.empty()) return GemGongStateName;
  if (joins) return GemJoinStateName;
  return loud ? GemExplosionStateName : GemDestroyStateName;
}

void Puzzle_Gem::playBreakSound(bool loud) {
  if (isSolo() && UltraFx) return PlaySfx(ultraSlowmoSfx);
  float pitch = currentGridComboCount < 5 ? 1 : std::min<float>(currentGridComboCount / 5, 1.1f);
  // Each step of a cascade is a step up the scale.
  int step = std::min(currentGridComboCount, static_cast<int>(cascadeSfx.size()));
  if (loud)
    PlaySfx(Level > 4 && gongSfx ? gongSfx : explodeSfx, pitch, 2);
  else
    PlaySfx(step > 0 ? cascadeSfx[step - 1] : destroySfx, pitch);
}

Task<> Puzzle_Gem::TryDestroy(Action onDestroy, bool fromPattern, int comboLevel) {
  if (isBusy()) co_return;
  currentGridComboCount = comboLevel;
  if (CurrentMaladie) {
    if (CurrentMaladie->HealAction == MaladieGemmeGuerisonType::onMatch) TryHeal(std::move(onDestroy), false);
    co_return;
  }
  if (--lifeSpan > 0) {
    GemState = idle;
    co_return;
  }
  GemState = busy;
  openEyes(true);
  drawn(isSolo() ? 4 : 1);
  co_await nextFrame();
  if (GlypheLayer && CurrentGlyphe) GlypheLayer->play("GlyphOff");
  if (Currentblason) {
    if (Currentblason->IsUltra()) show(UltraFx, true);
    if (BlasonLayer) BlasonLayer->play("BlasonOff");
  }
  if (selfAnimator && selfAnimator->enabled()) {
    bool loud = fromPattern || Level > 3;
    playBreakSound(loud);
    const std::string& name = breakState(loud);
    selfAnimator->set("Speed", 1);
    if (!name.empty()) {
      selfAnimator->play(name, 0);
      co_await nextFrame();
    }
    co_await seconds(name.empty() ? still : 0.45f);
  } else
    co_await seconds(still);
  if (onDestroy) onDestroy();
  Recycle();
}
