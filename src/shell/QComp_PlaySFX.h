// A sound of one of the game's families, for an object of a scene: each time it is shown, or, on a button, with each
// click.
#pragma once

#include "engine/sound/AudioSource.h"

class QComp_PlaySFX final : public Component {
 public:
  DESCRIBED(QComp_PlaySFX, Component)

  bool isButton = false;
  bool isPersistentSound = false;    // It goes on when the object is gone.
  int soundTipe = 0;                 // A QData_Enum::SoundTipe,
  int idSFX = -1, idSecondSFX = -1;  // and places in its list.
  bool canIdChange = false;          // Plays the second one.
  float volume = 1, pitch = 1, stereoPan = 0;
  float playChance = 100;  // Percent.
  bool isLoop = false;
  bool canPlay = false;  // Nothing is heard while this is off.

  void PlaySound();
  void ChangeId(bool val) { canIdChange = val; }

  void onStart() override;
  void onEnabled() override { alreadyPlay = false; }
  void onFrame() override;

 private:
  Ref<AudioSource> audioSource;
  bool alreadyPlay = false;  // Since it was shown.
};
