// The sound device. It plays clips; which ones, and how loud, is the mixer's affair.
#pragma once

#include "engine/sound/Clip.h"

class Speaker {
 public:
  // A clip under way; 0 is none.
  using Sound = unsigned;
  struct Settings {
    float gain = 1, pitch = 1, pan = 0;
    float bass = 1;  // what a high-pass filter leaves of the low notes
    bool loop = false;
    bool operator==(const Settings&) const = default;
  };

  // None when this machine has no sound device.
  static std::unique_ptr<Speaker> open();
  ~Speaker();

  // None when too many clips are under way.
  Sound start(const Clip& clip, const Settings& settings);
  void set(Sound sound, const Settings& settings);
  void pause(Sound sound, bool on);
  bool ended(Sound sound) const;
  void stop(Sound sound);
  // Once a frame: goes on reading long clips.
  void update();

  // The device was unplugged, or its service ended: nothing will be heard here any more.
  bool isLost() const;

  // For everything at once.
  void volume(float gain);
  void pause(bool on);

 private:
  struct State;
  explicit Speaker(std::unique_ptr<State> state);
  std::unique_ptr<State> state;
};
