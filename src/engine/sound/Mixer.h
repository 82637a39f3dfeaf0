// Brings all sounds together: groups with a volume and a filter each, the listener, and the clock by which sounds end.
#pragma once

#include <future>

#include "engine/sound/Speaker.h"
#include "engine/sound/Voice.h"

class Mixer {
 public:
  // Until this is called, and where there is no sound device, all is silent, yet sounds last as long as they would.
  void open();
  // Silence, and all settings as at the start.
  void reset();
  // Once a frame, with the real seconds since the last one.
  void update(double seconds);

  // Plays a sound that needs no source of its own. What strikes three at once is heard once: the same sound on top of
  // itself would only be louder.
  void playOnce(const Clip& clip, const Tone& tone = {});

  // A group's volume in decibels ("MusicVolume", "SFXVolume", "NonConvSFXVolume", "MasterVolume"; from -50 down it is
  // off), or the hertz below which its notes fade ("HPMusicFrequency"; 0 clears). False when there is no such thing.
  bool set(const std::string& parameter, float value);

  // The listener: how well it hears, and whether all sounds are held where they are.
  void volume(Volume value);
  void pause(bool on);

 private:
  friend class Voice;

  struct Group {
    std::string name;
    float decibels = 0, highPass = 0;
  };
  struct Playing {
    const Voice* voice = nullptr;  // none for a sound without a source
    bool once = true;              // false for the voice's own clip
    Clip clip;
    Tone tone;
    double time = 0;
    bool paused = false;
    Speaker::Sound sound = 0;
    Speaker::Settings sent;
  };

  void start(Playing playing);
  void replaceLostSpeaker(double seconds);
  void askForSpeaker();
  void takeSpeaker();
  // What plays the voice's own clip, if it plays.
  Playing* own(const Voice& voice);
  void pause(Playing& playing, bool on);
  // Ends what the voice plays: its own clip, and also the short sounds beside it.
  void stop(const Voice& voice, bool shortOnes);
  const Group* find(const std::string& group) const;
  Speaker::Settings settings(const Tone& tone) const;
  void hear();

  std::vector<Group> groups = {{"Master"}, {"Music"}, {"SFX"}, {"NonConvSFX"}};
  std::vector<Playing> all;
  std::unique_ptr<Speaker> speaker;
  std::future<std::unique_ptr<Speaker>> asked;  // None when nobody has been asked.
  double untilNextSpeaker = 0;                  // Seconds, where there is none.
  float hearing = 1;
  bool held = false;
};

Mixer& theMixer();
