// What makes a sound: a source that plays one clip, again and again if asked, and short sounds on top of it.
#pragma once

#include "engine/sound/Clip.h"

// A loudness from 0 to 1; what is above or below is cut.
class Volume {
 public:
  Volume(float value = 1) : held(std::clamp(value, 0.f, 1.f)) {}
  operator float() const { return held; }

 private:
  float held;
};
template <>
struct TypeOf<Volume> {
  using Is = types::Real<Volume>;
};

// How a clip sounds.
struct Tone {
  Volume volume;
  float pitch = 1;
  float pan = 0;  // -1 left, 1 right
  bool loop = false;
  std::string group = "SFX";  // of the mixer
};

// Its fields may change at any time; the clip under way follows within a frame.
class Voice : public Tone {
 public:
  Clip clip;

  Voice() = default;
  Voice(const Voice&) = delete;
  // The clip ends with its voice; short sounds ring out.
  ~Voice();

  // Plays the clip from its start, or goes on after a pause.
  void play();
  // Plays a sound beside whatever plays. It keeps the pitch and volume of this moment, and never loops.
  void playOnce(const Clip& sound, Volume scale = 1);
  void pause();
  void stop(bool shortOnesToo = true);
  // Also while a short sound rings out.
  bool playing() const;
  // Seconds of the clip played so far.
  double time() const;
};
