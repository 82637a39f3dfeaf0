// The game's music, which follows the situation, the sounds that belong to no object, and the ambience of a place.
// There is one, and it outlives scenes. It also sees the application go to the background and come back.
#pragma once

#include "engine/object/Component.h"
#include "engine/sound/Voice.h"
#include "engine/type/List.h"
#include "engine/type/Value.h"

class SoundManager final : public Component {
 public:
  DESCRIBED(SoundManager, Component)

  inline static Ref<SoundManager> instance;
  static void AutoCreation();

  // --- Music ---

  // Fades over to the tune of a change of scene (QData_Enum::TransitionType), or to a clip of its own. For a second
  // after each request the last other one waits. A tune that already plays goes on, unless it is a fight's or `force`
  // is set.
  void FadeInFadeOut(int transitionType, const Clip& overrideSound = {}, bool force = false);
  const Clip& tune() const { return transitionningSong; }
  void ReduceVolume(float volume) { voices[top].volume = volume; }
  // Decibels as they are, or a level from 0 to 1.
  void SetMusicVolume(float volume, bool bruteValues);
  // 0 takes nothing away, 1 all low notes.
  void SetMusicHighPassFrequency(float frequencyScale);

  // --- Sounds ---

  void PlayCombatSFX(const Clip& clip, float volume = 1, float pitch = 1);
  // A voice that speaks alone.
  void PlayMusic(const Clip& clip, float volume = 1, float pitch = 1);
  void StopSound() { general.stop(); }
  // On the object's own source: any of these; or one that rises a little in each burst of sounds.
  void PlayRandomSFX(Object& object, const List<Clip>& clips, bool randomPitch);
  void PlaySFXRandomPitch(Object& object, const Clip& clip);
  // Both ways: for all that is heard.
  void MuteSound();
  void PauseSound();
  // The ambience: a loop that comes, or the one that plays and goes; with a clip, only if it is that one.
  static Task<> FadeComp(bool fadeIn, float timeToFade, Clip playSound);

  // --- The player's volumes ---

  void InitBGM();
  void UpdateSoundVol();

  void onCreated() override;
  void onFrame() override;
  void onPaused() override;
  void onResumed() override;

  Clip BGMAcceuil{"tunes/map"}, BGMTitle{"tunes/title"}, BGMIntro{"tunes/intro"}, BGMCombat{"tunes/fight"},
      BGMCombatBoss{"tunes/boss"}, BGMCombatBonus{"tunes/epic"};
  Voice nonConvSound;  // the ambience
  Voice general;       // who speaks alone

 private:
  float durationOfChange = 0.02f, volStep = 0.02f;  // a fade takes a second

  static constexpr float minPitch = 0.9f, maxPitch = 1.5f, durationPitch = 1;  // a burst ends after a second

  float currentPitch = 1, delayPitch = durationPitch;
  bool isPitchVariation = false;
  int cadence = 0;  // sounds since the pitch rose
  bool isMute = false, isSoundPaused = false;
  int ambienceFades = 0;  // So far. Only the last one goes on.
  Voice voices[2];        // one is heard, the other comes next
  int top = 0;
  bool isSceneTransition = false;
  Clip transitionningSong;
  float fadeDelay = 0, delayTransition = 0, progressVolStep = 0;
  Action later;  // What was asked for during the second.
};

// Gives a place its ambience while it is shown. Of several the last one is heard.
class Comp_AudioFade final : public Component {
 public:
  DESCRIBED(Comp_AudioFade, Component)
  Clip audioClip;
  float tempsFadein = 1, tempsFadeout = 1;

  void onEnabled() override;
  void onDisabled() override;

 private:
  inline static std::vector<Ref<Comp_AudioFade>> shown;
};
