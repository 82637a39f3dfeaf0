// The mascot, who comes to the map to catch what the player has just won.
#pragma once

#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"
#include "engine/draw/Picture.h"
#include "engine/object/Template.h"
#include "shell/ICoreBaseHUD.h"

class QLootingSystem_VedovHud final : public Component, public ICoreBaseHUD {
 public:
  DESCRIBED(QLootingSystem_VedovHud, Component)

  // States of its animator: nowhere to be seen, and coming to catch something.
  static constexpr char entryStateName[] = "Entry State", inStateName[] = "Vedov_In";

  Template _leanVFX;               // What flies: a QCoreBaseUI with its pictures under the key "Img".
  Ref<Object> _trail_Destination;  // Where it flies to.
  float inStateLenght = 0;         // Seconds until he has caught it.

  // The picture flies to him from a point of the screen, in pixels, or from where a thing stands; from the middle
  // without one. He catches one thing at a time: what comes meanwhile is passed over, and so is what follows it.
  void PlayVedovAnimation(Vec2 from, const Picture& customImage, const Action& onAnimationEnds = nullptr);
  void PlayVedovAnimation(const Ref<Object>& from, const Picture& customImage, const Action& onAnimationEnds = nullptr);

  // Something is on its way to him, or in his mouth.
  static bool IsCatching();

  // A copy of the template flies from one place to another and gets smaller; it is gone when it arrives.
  static Tween Fly(const Template& lean, Object& parent, Vec3 from, Vec3 to, const Picture& customImage, float seconds);

  bool ShowHUD(const Args&) override { return true; }
  bool HideHUD(const Args&) override;
  bool RefreshHUD(const Args&) override { return true; }

  void onStart() override;

 private:
  Ref<Animator> _animator;
  bool _isPlayingAnimation = false, catching = false;
};
