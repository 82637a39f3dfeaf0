#include "liveops/QLootingSystem_VedovHud.h"

#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "shell/QCoreBaseUI.h"
#include "shell/QCore_UIManager.h"
#include "shell/SoundManager.h"

FIELDS(QLootingSystem_VedovHud, _leanVFX, _trail_Destination, inStateLenght)

void QLootingSystem_VedovHud::onStart() {
  _animator = object().get<Animator>();
  QCore_UIManager::RegisterHUD(&object());
}

bool QLootingSystem_VedovHud::HideHUD(const Args&) {
  if (_animator) _animator->play(entryStateName);
  return true;
}

void QLootingSystem_VedovHud::PlayVedovAnimation(const Ref<Object>& from, const Picture& customImage,
                                                 const Action& onAnimationEnds) {
  PlayVedovAnimation(from ? Vec2(from->worldPosition()) : Screen::size() * 0.5f, customImage, onAnimationEnds);
}

void QLootingSystem_VedovHud::PlayVedovAnimation(Vec2 from, const Picture& customImage, const Action& onAnimationEnds) {
  if (_isPlayingAnimation || !_trail_Destination) return;
  constexpr float pace = 1.35f;
  float seconds = 0;
  if (_animator) {
    _animator->set("Speed", pace);
    _animator->play(inStateName, 0);
    seconds = inStateLenght / pace;
  }
  _isPlayingAnimation = catching = true;
  if (_leanVFX) Fly(_leanVFX, object(), from, _trail_Destination->worldPosition(), customImage, seconds);
  after(*this, seconds, [] {
    if (SoundManager::instance) SoundManager::instance->PlayCombatSFX(Clip("ui/gulp"));
  }).realTime();
  constexpr float gulp = 1.4f;  // Of his way to the thing: the lid is shut, and he has hopped.
  after(*this, gulp * seconds, [this] { catching = false; }).realTime();
  // As long again, for him to be glad and go.
  after(*this, 2 * seconds, [this, onAnimationEnds] {
    _isPlayingAnimation = false;
    if (onAnimationEnds) onAnimationEnds();
  }).realTime();
}

bool QLootingSystem_VedovHud::IsCatching() {
  auto mascot = QCore_UIManager::GetOnScreenHud<QLootingSystem_VedovHud>();
  return mascot && mascot->catching;
}

Tween QLootingSystem_VedovHud::Fly(const Template& lean, Object& parent, Vec3 from, Vec3 to, const Picture& customImage,
                                   float seconds) {
  Object& trail = lean.copy(parent);
  List<Ref<Image>> images;
  if (auto* ui = trail.get<QCoreBaseUI>(); ui && customImage && ui->TryGetUIComponents("Img", images))
    for (auto& image : images) image->overridePicture = customImage;
  return tween(trail, 0, 1, seconds,
               [&trail, from, to](float share) {
                 trail.worldPosition(from + (to - from) * share);
                 float scale = 1 - 0.67f * share;
                 trail.scale({scale, scale});
               })
      .ease(Ease::InBack)
      .realTime()
      .then([&trail] { trail.destroy(); });
}
