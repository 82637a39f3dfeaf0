// A voice that belongs to a scene object.
#pragma once

#include "engine/object/Component.h"
#include "engine/sound/Voice.h"

class AudioSource : public Component, public Voice {
 public:
  DESCRIBED(AudioSource, Component)
  bool playOnCreate = false;  // and whenever it is shown again

  void onEnabled() override;
  void onDisabled() override;
};
