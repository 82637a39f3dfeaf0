#include "shell/SoundManager.h"

#include "account/Zorarivoroz_AccountManager.h"
#include "core/DiveZiz_Log.h"
#include "core/Extensions.h"
#include "core/GameManager.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/QIdle_Manager.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Clock.h"
#include "engine/object/World.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "services/NotificationManager.h"
#include "worldmap/QExploration_Manager.h"

FIELDS(SoundManager)
FIELDS(Comp_AudioFade, audioClip, tempsFadein, tempsFadeout)

void SoundManager::AutoCreation() { theWorld().lasting().addChild("SoundManager").add<SoundManager>(); }

void SoundManager::onCreated() {
  if (instance) return object().destroy();
  instance = this;
  for (Voice& voice : voices) voice.group = "Music", voice.loop = true, voice.volume = 0;
  voices[top].volume = 1;
  nonConvSound.group = "NonConvSFX";
}

// --- Music ---

void SoundManager::FadeInFadeOut(int transitionType, const Clip& overrideSound, bool force) {
  const Clip* tunes[] = {&BGMIntro,      &BGMCombat,      &BGMAcceuil, &BGMAcceuil, &BGMCombat,
                         &BGMCombatBoss, &BGMCombatBonus, &BGMAcceuil, &BGMTitle};
  static_assert(std::size(tunes) == +QData_Enum::TransitionType::logoTitle + 1);
  if (transitionType < 0 || transitionType >= static_cast<int>(std::size(tunes))) return;
  const Clip& clip = overrideSound ? overrideSound : *tunes[transitionType];
  later = nullptr;
  if (fadeDelay > 0) {  // A story may be tapped away sooner than that.
    if (clip != transitionningSong) later = [=, this] { FadeInFadeOut(transitionType, overrideSound, force); };
    return;
  }
  fadeDelay = 1;
  bool toFight = transitionType >= +QData_Enum::TransitionType::ContinentCombat &&
                 transitionType <= +QData_Enum::TransitionType::ContinentCombatBonus;
  if (!clip || (clip == transitionningSong && !force && !overrideSound && !toFight)) return;
  auto& stage = GameManager::scenCombatActuel;
  auto none = [](const List<int>& slideshows) { return slideshows == nullptr || slideshows.empty(); };
  bool quick = stage && (none(stage->diapoDebut) || none(stage->diapoFin));
  progressVolStep = quick ? volStep * 1.5f : volStep;
  Voice& next = voices[1 - top];
  next.clip = transitionningSong = clip;
  next.play();
  isSceneTransition = true;
}

void SoundManager::onFrame() {
  float delta = theClock().realDelta();
  if (fadeDelay > 0) fadeDelay -= delta;
  if (later && fadeDelay <= 0 && !isSceneTransition) std::exchange(later, nullptr)();
  if (isPitchVariation && (delayPitch -= delta) <= 0) {
    isPitchVariation = false;
    currentPitch = 1;
    delayPitch = durationPitch;
  }
  if (!isSceneTransition) return;
  Voice &heard = voices[top], &next = voices[1 - top];
  for (delayTransition -= delta; delayTransition <= 0; delayTransition += durationOfChange) {
    heard.volume = heard.volume - progressVolStep;
    next.volume = next.volume + progressVolStep;
  }
  if (heard.volume > 0 || next.volume < 1) return;
  heard.stop();
  top = 1 - top;
  isSceneTransition = false;
}

void SoundManager::SetMusicVolume(float volume, bool bruteValues) {
  theMixer().set("MusicVolume", bruteValues ? volume : GameManager::minVolValue * (1 - std::clamp(volume, 0.f, 1.f)));
}

void SoundManager::SetMusicHighPassFrequency(float frequencyScale) {
  theMixer().set("HPMusicFrequency", 10 + std::clamp(frequencyScale, 0.f, 1.f) * 3990);
}

// --- Sounds ---

void SoundManager::PlayRandomSFX(Object& object, const List<Clip>& clips, bool randomPitch) {
  auto* source = object.get<AudioSource>();
  if (!source) return;
  if (randomPitch) source->pitch = theRandom().real(minPitch, maxPitch);
  source->playOnce(Extensions::RandomItem(clips));
}

void SoundManager::PlaySFXRandomPitch(Object& object, const Clip& clip) {
  auto* source = object.get<AudioSource>();
  if (!source) return;
  isPitchVariation = true;
  delayPitch = std::min(delayPitch + 0.1f, durationPitch);
  source->pitch = currentPitch;
  source->clip = clip;
  source->play();
  if (++cadence <= 5) return;
  cadence = 0;
  currentPitch = std::min(currentPitch + 0.1f, maxPitch);
}

void SoundManager::MuteSound() { theMixer().volume((isMute = !isMute) ? 0 : 1); }
void SoundManager::PauseSound() { theMixer().pause(isSoundPaused = !isSoundPaused); }

void SoundManager::PlayCombatSFX(const Clip& clip, float volume, float pitch) {
  theMixer().playOnce(clip, {.volume = volume, .pitch = pitch, .group = "SFX"});
}

void SoundManager::PlayMusic(const Clip& clip, float volume, float pitch) {
  general.stop();
  general.pitch = pitch;
  general.playOnce(clip, volume);
}

Task<> SoundManager::FadeComp(bool fadeIn, float timeToFade, Clip playSound) {
  if (!instance) co_return;
  Ref<SoundManager> self = instance;
  Voice& voice = self->nonConvSound;
  if (!fadeIn && playSound && voice.clip != playSound) co_return;
  int fade = ++self->ambienceFades;
  if (GameManager::data) theMixer().set("NonConvSFXVolume", GameManager::data->SFXVolume);
  bool comes = fadeIn && playSound, goesOn = comes && voice.playing() && voice.clip == playSound;
  float from = comes && !goesOn ? 0 : static_cast<float>(voice.volume);
  if (comes && !goesOn) {
    voice.clip = playSound;
    voice.loop = true;
    voice.volume = 0;
    voice.play();
  }
  for (float passed = 0; passed < timeToFade;) {
    co_await nextFrame();
    if (!self || self->ambienceFades != fade) co_return;  // Another place has brought its own meanwhile.
    passed += theClock().realDelta();
    float share = std::clamp(passed / timeToFade, 0.f, 1.f);
    voice.volume = comes ? std::max(from, share) : from * (1 - share);
  }
  if (comes)
    voice.volume = 1;
  else
    voice.stop();
}

void Comp_AudioFade::onEnabled() {
  if (!audioClip) return;
  shown.push_back(this);
  SoundManager::FadeComp(true, tempsFadein, audioClip);
}

// A window may have shown another place, or the same one once more: then the one below is heard again.
void Comp_AudioFade::onDisabled() {
  if (!audioClip) return;
  std::erase_if(shown, [this](auto& place) { return !place || place.get() == this; });
  if (shown.empty())
    SoundManager::FadeComp(false, tempsFadeout, audioClip);
  else
    SoundManager::FadeComp(true, shown.back()->tempsFadein, shown.back()->audioClip);
}

// --- Volumes ---

void SoundManager::InitBGM() {
  if (!GameManager::data) return;
  for (float* volume : {&GameManager::data->SFXVolume, &GameManager::data->MusicVolume})
    *volume = std::max(*volume, GameManager::minVolValue);
  UpdateSoundVol();
}

void SoundManager::UpdateSoundVol() {
  if (!GameManager::data) return;
  for (auto group : {"SFXVolume", "NonConvSFXVolume"}) theMixer().set(group, GameManager::data->SFXVolume);
  theMixer().set("MusicVolume", GameManager::data->MusicVolume);
}

// --- To the background and back ---

void SoundManager::onPaused() {
  DiveZiz::Log("Partir en Pause");
  // Until the title, neither his bolts nor his language are known: what was promised the last time still holds.
  if (GameManager::data && !NotificationManager::notifChannel.id.empty()) {
    NotificationManager::AlertXDayWithoutPlay();
    NotificationManager::AlertFullBolts();
    QExploration_Manager::RemindOfReturn();  // A fight has silenced it.
  }
  Zorarivoroz_AccountManager::compteSynchroniser = Zorarivoroz_AccountManager::progressionSynchroniser = false;
}

void SoundManager::onResumed() {
  if (GameManager::data) GameManager::tempsAbsence = DiveZiz::GetTempsAbsence();
}
