// Slow motion, shakes, tints, animations over the whole board, and its sounds.
#include "core/SuperRandom.h"
#include "engine/anim/Tween.h"
#include "engine/ui/Parts.h"
#include "puzzle/Puzzle_Grid.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/SoundManager.h"

Task<> Puzzle_Grid::SlowMotionGems(Vec4 parameters) {
  auto [hold, speed, down, up] = parameters;
  if (!SlowMoSwitch || isInSlowMO || hold <= 0) co_return;
  isInSlowMO = true;
  // A pause meanwhile keeps both aside.
  auto pace = [this]() -> float& { return GridPaused ? lastMoveSpeed : moveSpeed; };
  auto automatic = [this]() -> bool& { return GridPaused ? LastAutoMoveState : autoMoveSpeed; };
  bool wasAutomatic = std::exchange(automatic(), false);
  float before = pace();
  auto follow = [pace](float value) { pace() = value; };
  co_await tween(*this, before, speed, down, follow);
  co_await seconds(hold);
  co_await tween(*this, speed, before, up, follow);
  automatic() = wasAutomatic;
  isInSlowMO = false;
}

// Only ever to the left and down.
Task<> Puzzle_Grid::ShakeCamera(Vec4 parameters) {
  auto [width, height, length, unused] = parameters;
  if (!ShakeCameraSwitch || CamIsShaking || !puzzleCamera) co_return;
  CamIsShaking = true;
  if (length <= 0) length = 1;
  if (width < 0) width = 1;
  if (height < 0) height = 1;
  Object& camera = puzzleCamera->object();
  Vec3 rest = camera.worldPosition();
  for (float passed = 0; passed < length && puzzleCamera; passed += localDeltaTime) {
    Vec2 shift;  // None in a pause, whose time hardly passes.
    if (!GridPaused) shift = {width * SuperRandom::Next(-1, 1), height * SuperRandom::Next(-1, 1)};
    camera.worldPosition(rest + Vec3(shift));
    co_await endOfFrame();
  }
  if (puzzleCamera) camera.worldPosition(rest);
  CamIsShaking = false;
}

void Puzzle_Grid::SetGridSpaceColor(Color color) {
  if (grid_Renderer) grid_Renderer->color = color;
}
void Puzzle_Grid::SetGridCellTint(Color color) {
  if (grid_cellRenderer) grid_cellRenderer->color = color;
}
// The fight asks for a light or a dark grey, frame by frame: the board wakes up, or falls asleep.
void Puzzle_Grid::SetGemTint(Color color) {
  constexpr float bright = 0.9f, dark = 0.1f;
  fightSleep = std::clamp((bright - std::max({color.r, color.g, color.b})) / (bright - dark), 0.f, 1.f);
  doze();
}

void Puzzle_Grid::doze() {
  float sleep = std::max(fightSleep, solos > 0 ? 0.8f : 0.f);
  if (sleep == wantedSleep) return;
  wantedSleep = sleep;
  dozing.cancel();
  dozing = tween(*this, asleep, sleep, 0.15f, [this](float share) {
    asleep = share;
    for (Puzzle_Gem* gem : AllGems) gem->Doze(gem->isBusy() && gem->isSolo() ? 0 : share);
  });
}

// A solo stops everybody for a moment.
Task<> Puzzle_Grid::holdBreath(float time) {
  ++solos;
  doze();
  co_await seconds(time);
  --solos;
  doze();
}

Task<> Puzzle_Grid::PlayGridCustomAnimation(Template animation, float delay) {
  if (!animation || !CustomGridVfxParent) co_return;
  // Words of the combo would show through.
  std::vector<Ref<Label>> hidden;
  if (comboMaxRef && comboMaxRef->active())
    comboMaxRef->eachInChildren<Label>([&](Label& label) {
      label.enabled(false);
      hidden.push_back(&label);
    });
  co_await seconds(delay);
  Ref<Object> shown = animation.copy(*CustomGridVfxParent);
  Ref<Animator> animator = shown->inChildren<Animator>();
  if (animator) {
    co_await endOfFrame();
    float length = animator ? animator->length() : 0;
    if (length >= 0.02f && length < 5)
      co_await seconds((std::trunc(animator->progress()) - animator->progress() + 1) * length);
  } else
    co_await seconds(2);
  if (shown) shown->destroy();
  for (auto& label : hidden)
    if (label) label->enabled(true);
}

void Puzzle_Grid::UpdategridVfx() {
  if (!GridVfxAnimator) return;
  GridVfxAnimator->set("Speed", GridPaused ? 0 : std::clamp(moveSpeed / SlowMotionTrigger, 0.f, 1.f));
  GridVfxAnimator->set("Max", Puzzle_Manager::CombosMax);
  if (!GridBonusVfxAnimator) return;
  bool bonus = !BonusGrille.empty();
  if (bonus && !BonusGridJustActivated) PlaySFX(gridFxStartSfx, 4, 1);
  BonusGridJustActivated = bonus;
  int ending = GridState == 1 && !endGameAllowed ? 3 : 0;
  // assets/animations/board-glow.json has a colour for each, by its number.
  GridBonusVfxAnimator->set("fx", bonus ? static_cast<float>(BonusGrille[0].BonusType) : ending);
}

// Many gems break at once: the same sound is heard once in a tenth of a second.
Task<> Puzzle_Grid::PlaySFX(Clip clip, int, float pitch) {
  if (!SoundManager::instance || !clip || std::find(sfxBuffer.begin(), sfxBuffer.end(), clip.name()) != sfxBuffer.end())
    co_return;
  sfxBuffer.push_back(clip.name());
  SoundManager::instance->PlayCombatSFX(clip, 1, pitch);
  co_await seconds(0.1f);
  sfxBuffer.clear();
}
