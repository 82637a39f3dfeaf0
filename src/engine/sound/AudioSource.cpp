#include "engine/sound/AudioSource.h"

FIELDS(AudioSource, clip, volume, pitch, pan, loop, group, playOnCreate)

void AudioSource::onEnabled() {
  if (playOnCreate) play();
}

// Short sounds ring out: a window that closes is still heard.
void AudioSource::onDisabled() { stop(false); }
