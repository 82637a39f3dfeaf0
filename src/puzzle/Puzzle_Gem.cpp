#include "puzzle/Puzzle_Gem.h"

#include "core/GameManager_Colors.h"
#include "engine/anim/Tween.h"
#include "engine/ui/Parts.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"

using enum QData_Enum::GemStates;

FIELDS(Puzzle_ColorMapper, Color, name)
FIELDS(Puzzle_Gem, mainRenderers, selfAnimator, GlypheLayer, BlasonLayer, UltraFx, glypheRenderer, skillRenderer,
       obj_blasonUltraVFX, fxParentObject, MaladieLayer, glowElementsList, explosionVfx_particles, GemDestroyStateName,
       GemExplosionStateName, GemAppearStateName, GemUnSwapStateName, GemLvUp4StateName, GemLvUp5StateName,
       GemLandStateName, GemSelectBool, MaladieHealState, MaladieEtatIdleInteger, MaladieLandTrigger,
       MaladieMatchTrigger, MaladieSelectTrigger, MaladieSwappingBool, MaladieFallingBool, MaladieSelectedBool,
       destroySfx, explodeSfx, refuseSwapSfx, selectSfx, lvUpSfx, swapColorSfx, ultraSlowmoSfx, landSfx, slide,
       GemJoinStateName, GemGongStateName, GemSoloStateName, gongSfx, swapSfx, blasonSfx, cascadeSfx)

const std::array<Picture, 5>& Puzzle_ColorMapper::parts(int level) const {
  int kind = level < 4 ? 0 : level == 4 ? 1 : 2;
  auto& all = made[kind];
  if (!all[0])
    for (int i = 0; i < 5; ++i)
      all[i] = Picture("gems/" + name + "-" + std::to_string(kind + 1) + "-layer-" + std::to_string(i));
  return all;
}

void Puzzle_Gem::onCreated() {
  startScale = object().scale().x;
  group = object().get<DrawGroup>();
  for (auto& part : mainRenderers)
    if (part) part->dozes = true;
}

void Puzzle_Gem::onStart() {
  if (!selfAnimator) selfAnimator = object().get<Animator>();
}

void Puzzle_Gem::ResetGem() {
  GemState = busy;
  lifeSpan = Level = 1;
  pace = 1;
  healTries = 0;
  CurrentPendingState = GemPendingState::idle;
  mask(false);
  show(fxParentObject, false);
  if (selfAnimator) selfAnimator->play("Gem_Idle");
  CurrentPattern = nullptr;
  endDisease();
  RemoveGlyphe();
  RemoveBlason();
  if (UltraFx) show(UltraFx, false);
  if (joins && slide) {
    cancelTweens(*slide);
    slide->at({});
  }
  joins = false;
  object().scale({startScale, startScale});
  drawn(0);
  GemState = idle;
  GridPosition = {-1, -1};
}

void Puzzle_Gem::endDisease() {
  CurrentMaladie = nullptr;
  if (maladieInstance) maladieInstance->destroy();
  maladieInstance = nullptr;
}

SpriteRenderer* Puzzle_Gem::body() const {
  constexpr int body = Puzzle_ColorMapper::body;
  return mainRenderers.size() > body ? mainRenderers[body].get() : nullptr;
}

void Puzzle_Gem::mask(bool on) {
  for (auto& part : mainRenderers)
    if (part) part->enabled(!on);
}

void Puzzle_Gem::ChangeColorForced(const Puzzle_ColorMapper& color, int level) {
  GemColor = color.Color;
  if (looks != &color && explosionVfx_particles)
    explosionVfx_particles->pictures = {Picture("effects/shard-" + color.name)};
  looks = &color;
  awake = false;
  auto& pictures = color.parts(level);
  for (std::size_t i = 0; i < std::min(mainRenderers.size(), pictures.size()); ++i)
    if (mainRenderers[i]) mainRenderers[i]->picture = pictures[i];
}

void Puzzle_Gem::drawn(int order) {
  if (group) group->order = order;
}

// What is touched or breaks wakes up.
void Puzzle_Gem::openEyes(bool on) {
  constexpr int face = Puzzle_ColorMapper::face;
  if (on == awake || !looks || mainRenderers.size() <= face || !mainRenderers[face]) return;
  awake = on;
  mainRenderers[face]->picture = looks->parts(on ? 5 : Level)[face];
}

void Puzzle_Gem::Initialise(const Puzzle_ColorMapper& color, Vec2 position, bool playAppear) {
  ResetGem();
  ChangeColorForced(color, 1);
  if (playAppear)
    Appear(position);
  else
    place(position);
}

void Puzzle_Gem::Recycle() {
  endTasks();
  cancelTweens(object());
  ResetGem();
  auto* board = Puzzle_Grid::Instance.get();
  if (!board) return;
  place(board->recyclePosition);
  GemState = inactive;
  board->put(*this, GemLifeTimePlace::inRecycler);
}

void Puzzle_Gem::DestroyImmediate(bool showParticles) {
  endTasks();
  lifeSpan = 0;
  GemState = busy;
  if (showParticles)
    playParticles();
  else
    Recycle();
}

Task<> Puzzle_Gem::playParticles() {
  co_await nextFrame();
  if (explosionVfx_particles) explosionVfx_particles->play();
  co_await nextFrame();
  Recycle();
}

void Puzzle_Gem::GemTap(Action onDestroy) {
  if (!CurrentMaladie)
    PlaySfx(selectSfx);
  else if (CurrentMaladie->HealAction == QData_Enum::MaladieGemmeGuerisonType::onSelect)
    TryHeal(std::move(onDestroy), false);
}

void Puzzle_Gem::PlaySfx(const Clip& clip, float pitch, int priority) {
  Puzzle_Manager::playSfxOnGrid(clip, priority, pitch);
}

void Puzzle_Gem::RemoveGlyphe() {
  CurrentGlyphe = nullptr;
  show(GlypheLayer, false);
}

void Puzzle_Gem::RemoveBlason() {
  Currentblason = nullptr;
  show(BlasonLayer, false);
  show(obj_blasonUltraVFX, false);
}

void Puzzle_Gem::wear(const Ptr<Data_PatternPuzzle>& pattern) {
  RemoveBlason();
  RemoveGlyphe();
  if (pattern) CurrentPattern = pattern;
}

void Puzzle_Gem::showBlason(bool withUltra) {
  if (!skillRenderer || !BlasonLayer) return;
  skillRenderer->picture = Currentblason->iconFace;
  if (auto* frame = BlasonLayer->object().get<SpriteRenderer>())
    frame->picture = Picture("gems/emblem-" + (Currentblason->IsUltra() || !looks ? "solo" : looks->name));
  show(BlasonLayer, true);
  if (withUltra) show(obj_blasonUltraVFX, Currentblason->IsUltra());
}

void Puzzle_Gem::ForceSkill(const Ptr<Data_Skill>& skill) {
  if (!skill || !GlypheLayer) return;
  wear(skill->effectPuzzle);
  Currentblason = skill;
  showBlason(false);
}

void Puzzle_Gem::TintGem(Color tint) {
  if (group) group->color = tint;
}

void Puzzle_Gem::Doze(float share) {
  constexpr Color night{0.55f, 0.5f, 0.74f}, moon{0.85f, 0.82f, 1}, dark{0.36f, 0.33f, 0.5f};
  TintGem(lerp(Color(), watches ? moon : night, share));
  for (std::size_t i = 0; i < mainRenderers.size(); ++i)
    if (auto& part = mainRenderers[i]) {
      part->grey = 0.55f * share;
      part->color = watches && i != Puzzle_ColorMapper::face ? lerp(Color(), dark, share) : Color();
    }
}

float Puzzle_Gem::Fall(float step, float rest, float paceBelow) {
  constexpr float weight = 1.3f;  // Five cells take a quarter of a second.
  Vec2 at = place();
  float growth = weight * step;
  at.y -= step * (pace + growth / 2);
  pace += growth;
  if (at.y <= rest) {
    at.y = std::min(place().y, rest);
    pace = std::max(paceBelow, 1.f);
  }
  place(at);
  return pace;
}

void Puzzle_Gem::SlideInto(const Puzzle_Gem& risen) {
  if (!slide || GemJoinStateName.empty()) return;
  joins = true;
  moveToPoint(*slide, risen.place(), 0.18f).ease(Ease::In);
}

void Puzzle_Gem::Land() {
  pace = 1;
  if (canAnimate(GemLandStateName)) selfAnimator->play(GemLandStateName, 0);
  PlaySfx(landSfx);
}

void Puzzle_Gem::UpdateGem(float delta, float animationSpeed) {
  if (selfAnimator) selfAnimator->set("Speed", animationSpeed);
  if (maladieAnimator) {
    maladieAnimator->set("Speed", animationSpeed);
    if (CurrentMaladie) maladieAnimator->set(MaladieEtatIdleInteger, CurrentMaladie->ActionCountToHeal - healTries);
    maladieAnimator->set(MaladieSwappingBool, GemState == swaping);
    maladieAnimator->set(MaladieFallingBool, isFalling());
    maladieAnimator->set(MaladieSelectedBool, GemState == selected);
  }
  if (selfAnimator && !GemSelectBool.empty())
    selfAnimator->set(GemSelectBool, GemState == selected);
  else
    object().scale(GemState == selected ? Vec2{startScale + 0.5f, startScale + 0.5f} : Vec2{startScale, startScale});

  if (isFalling())
    fallenChrono = 0.08f - delta;
  else if (fallenChrono > 0)
    fallenChrono -= delta;
  gemFallen = fallenChrono <= 0;

  if (CurrentMaladie && CurrentMaladie->useAutoHeal && maladieHealChrono > 0) {
    maladieHealChrono -= delta;
    if (maladieHealChrono <= 0) TryHeal(nullptr, true);
  }
  if (!isBusy()) openEyes(GemState == selected || watches);
  // The one that the player chose stays in front while it is swapped.
  if (GemState == selected)
    drawn(2);
  else if (isIdle())
    drawn(0);
  if (GemColor != fxcolor) ApplyGemsColorOnGlowEffect();
}

void Puzzle_Gem::ApplyGemsColorOnGlowEffect() {
  if (glowElementsList.empty()) return;
  Color color = GameManager::GetGemColorFromEnum(GemColor);
  for (auto& element : glowElementsList) {
    if (!element) continue;
    if (auto* sprite = element->get<SpriteRenderer>())
      sprite->color = color;
    else if (auto* particles = element->get<Particles>())
      particles->startColor = color;
  }
  fxcolor = GemColor;
}
