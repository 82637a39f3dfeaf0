#include "engine/sound/Speaker.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>

#include "engine/Log.h"
#include "engine/file/Assets.h"

namespace {

// Clips above this size are let go when nobody plays them any more: the tunes. Short sounds stay.
constexpr int sizeToKeep = 2 << 20;

struct Samples {
  ALuint buffer = 0;
  int players = 0;
};

struct Player {
  ALuint source = 0;
  const SoundFile* file = nullptr;
};

}  // namespace

struct Speaker::State {
  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;
  ALuint filter = 0;
  std::map<const SoundFile*, Samples> loaded;
  std::vector<Player> busy;
  std::vector<ALuint> idle;

  ALuint load(const SoundFile& file) {
    Samples& samples = loaded[&file];
    ++samples.players;
    if (!samples.buffer) {
      alGenBuffers(1, &samples.buffer);
      auto data = file.samples();
      alBufferData(samples.buffer, file.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, data.data(), file.bytes,
                   file.rate);
    }
    return samples.buffer;
  }

  void release(const SoundFile& file) {
    Samples& samples = loaded[&file];
    if (--samples.players || file.bytes < sizeToKeep) return;
    alDeleteBuffers(1, &samples.buffer);
    loaded.erase(&file);
  }
};

std::unique_ptr<Speaker> Speaker::open() {
  // Small steps, so that a tap is heard at once.
  setenv("ALSOFT_CONF", assetFile("sounds/device.conf").c_str(), 0);
  auto state = std::make_unique<State>();
  state->device = alcOpenDevice(nullptr);
  if (state->device) state->context = alcCreateContext(state->device, nullptr);
  if (!state->context) {
    logInfo("there is no sound device: the game is silent");
    if (state->device) alcCloseDevice(state->device);
    return nullptr;
  }
  alcMakeContextCurrent(state->context);
  alDistanceModel(AL_NONE);
  alGenFilters(1, &state->filter);
  alFilteri(state->filter, AL_FILTER_TYPE, AL_FILTER_HIGHPASS);
  return std::unique_ptr<Speaker>(new Speaker(std::move(state)));
}

Speaker::Speaker(std::unique_ptr<State> state) : state(std::move(state)) {}

Speaker::~Speaker() {
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(state->context);
  alcCloseDevice(state->device);
}

Speaker::Sound Speaker::start(const Clip& clip, const Settings& settings) {
  ALuint source = 0;
  if (state->idle.empty()) {
    alGetError();
    alGenSources(1, &source);
    if (alGetError()) return 0;
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
  } else {
    source = state->idle.back();
    state->idle.pop_back();
  }
  state->busy.push_back({source, &clip.file()});
  alSourcei(source, AL_BUFFER, static_cast<ALint>(state->load(clip.file())));
  set(source, settings);
  alSourcePlay(source);
  return source;
}

void Speaker::set(Sound sound, const Settings& settings) {
  alSourcef(sound, AL_GAIN, settings.gain);
  alSourcef(sound, AL_PITCH, settings.pitch);
  alSourcei(sound, AL_LOOPING, settings.loop);
  // A clip of one channel has a place in front of the listener; one of two turns both its channels to that side.
  alSource3f(sound, AL_POSITION, settings.pan, 0, -std::sqrt(1 - settings.pan * settings.pan));
  float sixth = std::numbers::pi_v<float> / 6,
        angles[] = {sixth - 2 * sixth * settings.pan, -sixth - 2 * sixth * settings.pan};
  alSourcefv(sound, AL_STEREO_ANGLES, angles);
  alFilterf(state->filter, AL_HIGHPASS_GAINLF, settings.bass);
  alSourcei(sound, AL_DIRECT_FILTER, settings.bass < 1 ? static_cast<ALint>(state->filter) : AL_FILTER_NULL);
}

void Speaker::pause(Sound sound, bool on) { on ? alSourcePause(sound) : alSourcePlay(sound); }

bool Speaker::ended(Sound sound) const {
  ALint now = 0;
  alGetSourcei(sound, AL_SOURCE_STATE, &now);
  return now == AL_STOPPED;
}

void Speaker::stop(Sound sound) {
  auto player =
      std::find_if(state->busy.begin(), state->busy.end(), [&](const Player& p) { return p.source == sound; });
  if (player == state->busy.end()) return;
  alSourceStop(sound);
  alSourcei(sound, AL_BUFFER, 0);
  state->release(*player->file);
  state->busy.erase(player);
  state->idle.push_back(sound);
}

void Speaker::volume(float gain) { alListenerf(AL_GAIN, gain); }

void Speaker::pause(bool on) { on ? alcDevicePauseSOFT(state->device) : alcDeviceResumeSOFT(state->device); }
