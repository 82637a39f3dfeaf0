// Plays the music of each place, and sounds.
#pragma once

#include "engine/object/Component.h"
#include "engine/sound/Clip.h"

class SoundManager final : public Component {
 public:
  DESCRIBED(SoundManager, Component)

  inline static Ref<SoundManager> instance;

  // Goes over to the music of a change of scene (QData_Enum::TransitionType), or to another clip.
  void FadeInFadeOut(int, const Clip& = {}, bool = false) {}
  void SetMusicHighPassFrequency(float) {}
  void InitBGM() {}
};
