#include "shell/QComp_PlaySFX.h"

#include "core/DiveZiz_Number.h"
#include "core/data/DiveZiz_Data.h"
#include "engine/object/Call.h"
#include "engine/sound/Mixer.h"
#include "engine/ui/Button.h"

FIELDS(QComp_PlaySFX, isButton, isPersistentSound, soundTipe, idSFX, idSecondSFX, canIdChange, volume, pitch, stereoPan,
       playChance, isLoop, canPlay)
ACTIONS(QComp_PlaySFX, PlaySound, ChangeId)

void QComp_PlaySFX::onStart() {
  if (isButton) {
    // Code that replaces the button's clicks leaves this one.
    if (auto* button = object().get<Button>()) button->clicked.add({.target = this, .action = "PlaySound"});
    return;
  }
  audioSource = object().get<AudioSource>();
  if (!audioSource) audioSource = object().add<AudioSource>();
  audioSource->playOnCreate = false;
}

void QComp_PlaySFX::onFrame() {
  if (!isButton && canPlay && !std::exchange(alreadyPlay, true)) PlaySound();
}

void QComp_PlaySFX::PlaySound() {
  if (!canPlay || !DiveZiz::Probabilite(playChance)) return;
  auto family = DiveZiz::bdSFX.find(soundTipe);
  if (family == DiveZiz::bdSFX.end() || !DiveZiz::IsInRange(family->second, idSFX)) return;
  const Clip& clip =
      family->second[canIdChange && DiveZiz::IsInRange(family->second, idSecondSFX) ? idSecondSFX : idSFX];
  Tone tone{.volume = volume, .pitch = pitch, .pan = stereoPan, .loop = isLoop};
  if (!audioSource || isPersistentSound) {
    tone.loop = false;  // Nobody would be left to end it.
    return theMixer().playOnce(clip, tone);
  }
  static_cast<Tone&>(*audioSource) = tone;
  audioSource->clip = clip;
  audioSource->play();
}
