#include "engine/sound/Speaker.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>

#include <numbers>

#include "engine/Log.h"
#include "engine/file/Assets.h"

namespace {

// Longer clips, the tunes, are read piece by piece while they play. All pieces together outlast the loading of a scene.
constexpr int longClip = 1 << 20, piece = 1 << 16, pieces = 12;

void fill(ALuint buffer, const SoundFile& file, int from, int count) {
  auto samples = file.samples(from, count);
  alBufferData(buffer, file.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
               static_cast<ALsizei>(samples.size()), file.rate);
}

ALint ask(ALuint source, ALenum what) {
  ALint value = 0;
  alGetSourcei(source, what, &value);
  return value;
}

struct Player {
  ALuint source;
  const SoundFile* file;
  bool loop = false;
  int next = 0;  // Byte of a long clip.

  bool isLong() const { return file->bytes > longClip; }
  bool complete() const { return !isLong() || next == file->bytes; }

  // Reads the next piece of a long clip, if there is room for one.
  void feed() {
    if (loop && next == file->bytes) next = 0;
    if (complete()) return;
    ALuint buffer = 0;
    if (ask(source, AL_BUFFERS_PROCESSED))
      alSourceUnqueueBuffers(source, 1, &buffer);
    else if (ask(source, AL_BUFFERS_QUEUED) < pieces)
      alGenBuffers(1, &buffer);
    else
      return;
    fill(buffer, *file, next, piece);
    next = std::min(next + piece, file->bytes);
    alSourceQueueBuffers(source, 1, &buffer);
    if (ask(source, AL_SOURCE_STATE) == AL_STOPPED) alSourcePlay(source);  // It ran dry.
  }
};

}  // namespace

struct Speaker::State {
  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;
  ALuint filter = 0;
  std::map<const SoundFile*, ALuint> loaded;  // Short sounds stay.
  std::vector<Player> busy;
  std::vector<ALuint> idle;

  Player& player(Sound sound) {
    return *std::find_if(busy.begin(), busy.end(), [&](const Player& player) { return player.source == sound; });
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
  Player& player = state->busy.emplace_back(source, &clip.file());
  if (player.isLong()) {
    player.feed();
  } else {
    ALuint& buffer = state->loaded[player.file];
    if (!buffer) {
      alGenBuffers(1, &buffer);
      fill(buffer, *player.file, 0, player.file->bytes);
    }
    alSourcei(source, AL_BUFFER, static_cast<ALint>(buffer));
  }
  set(source, settings);
  alSourcePlay(source);
  return source;
}

void Speaker::update() {
  for (Player& player : state->busy) player.feed();
}

void Speaker::set(Sound sound, const Settings& settings) {
  Player& player = state->player(sound);
  player.loop = settings.loop;
  alSourcei(sound, AL_LOOPING, settings.loop && !player.isLong());
  alSourcef(sound, AL_GAIN, settings.gain);
  alSourcef(sound, AL_PITCH, settings.pitch);
  // A clip of one channel has a place in front of the listener; one of two turns both its channels to that side.
  alSource3f(sound, AL_POSITION, settings.pan, 0, -std::sqrt(1 - settings.pan * settings.pan));
  float sixth = std::numbers::pi_v<float> / 6, turned = -2 * sixth * settings.pan,
        angles[] = {turned + sixth, turned - sixth};
  alSourcefv(sound, AL_STEREO_ANGLES, angles);
  alFilterf(state->filter, AL_HIGHPASS_GAINLF, settings.bass);
  alSourcei(sound, AL_DIRECT_FILTER, settings.bass < 1 ? static_cast<ALint>(state->filter) : AL_FILTER_NULL);
}

void Speaker::pause(Sound sound, bool on) { on ? alSourcePause(sound) : alSourcePlay(sound); }

bool Speaker::ended(Sound sound) const {
  return ask(sound, AL_SOURCE_STATE) == AL_STOPPED && state->player(sound).complete();
}

void Speaker::stop(Sound sound) {
  Player& player = state->player(sound);
  alSourceStop(sound);
  if (player.isLong()) {
    std::vector<ALuint> buffers(static_cast<std::size_t>(ask(sound, AL_BUFFERS_QUEUED)));
    alSourceUnqueueBuffers(sound, static_cast<ALsizei>(buffers.size()), buffers.data());
    alDeleteBuffers(static_cast<ALsizei>(buffers.size()), buffers.data());
  }
  alSourcei(sound, AL_BUFFER, 0);
  state->idle.push_back(sound);
  std::swap(player, state->busy.back());
  state->busy.pop_back();
}

void Speaker::volume(float gain) { alListenerf(AL_GAIN, gain); }

void Speaker::pause(bool on) { on ? alcDevicePauseSOFT(state->device) : alcDeviceResumeSOFT(state->device); }
