#include "engine/sound/Mixer.h"

Voice::~Voice() {
  stop(false);
  for (auto& playing : theMixer().all)
    if (playing.voice == this) playing.voice = nullptr;
}

void Voice::play() {
  Mixer& mixer = theMixer();
  if (auto* own = mixer.own(*this); own && own->paused && own->clip == clip) return mixer.pause(*own, false);
  mixer.stop(*this, false);
  mixer.start({.voice = this, .once = false, .clip = clip, .tone = *this});
}

void Voice::playOnce(const Clip& sound, Volume scale) {
  Tone tone = *this;
  tone.volume = volume * scale;
  tone.loop = false;
  theMixer().start({.voice = this, .clip = sound, .tone = tone});
}

void Voice::pause() {
  if (auto* own = theMixer().own(*this)) theMixer().pause(*own, true);
}

void Voice::stop(bool shortOnesToo) { theMixer().stop(*this, shortOnesToo); }

bool Voice::playing() const {
  auto& all = theMixer().all;
  return std::any_of(all.begin(), all.end(),
                     [this](auto& playing) { return playing.voice == this && !playing.paused; });
}

double Voice::time() const {
  auto* own = theMixer().own(*this);
  return own ? own->time : 0;
}
