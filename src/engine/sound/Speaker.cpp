#include "engine/sound/Speaker.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>
#include <dlfcn.h>

#include <condition_variable>
#include <mutex>
#include <numbers>
#include <thread>

#include "engine/Log.h"
#include "engine/file/Assets.h"

namespace {

// Longer clips are read piece by piece while they play; the first piece is small, so that they begin at once. All
// pieces together outlast the loading of a scene.
constexpr int piece = 1 << 18, firstPiece = 1 << 16, pieces = 4;

ALint ask(ALuint source, ALenum what) {
  ALint value = 0;
  alGetSourcei(source, what, &value);
  return value;
}

ALuint filled(ALuint buffer, const SoundFile& file, const std::vector<char>& samples) {
  if (!buffer) alGenBuffers(1, &buffer);
  alBufferData(buffer, file.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
               static_cast<ALsizei>(samples.size()), file.rate);
  return buffer;
}

struct Player {
  ALuint source;
  const SoundFile* file;
  bool loop = false, paused = false;
  int next = 0;  // The byte that is read next.

  bool isLong() const { return file->bytes > piece; }
  bool complete() const { return next == file->bytes; }

  // How many pieces wait to be heard. Who needs no more has his fill.
  int stock() const {
    if (complete() && !(loop && isLong())) return pieces;
    return ask(source, AL_BUFFERS_QUEUED) - ask(source, AL_BUFFERS_PROCESSED);
  }

  void set(const Speaker::Settings& settings, ALuint filter) {
    loop = settings.loop;
    alSourcei(source, AL_LOOPING, loop && !isLong());
    alSourcef(source, AL_GAIN, settings.gain);
    alSourcef(source, AL_PITCH, settings.pitch);
    // A clip of one channel has a place in front of the listener; one of two turns both its channels to that side.
    alSource3f(source, AL_POSITION, settings.pan, 0, -std::sqrt(1 - settings.pan * settings.pan));
    float sixth = std::numbers::pi_v<float> / 6, turned = -2 * sixth * settings.pan,
          angles[] = {turned + sixth, turned - sixth};
    alSourcefv(source, AL_STEREO_ANGLES, angles);
    alFilterf(filter, AL_HIGHPASS_GAINLF, settings.bass);
    alSourcei(source, AL_DIRECT_FILTER, settings.bass < 1 ? static_cast<ALint>(filter) : AL_FILTER_NULL);
  }
};

// The system's sound library tells in ten lines why there is no device. Once is enough: the mixer goes on asking.
void keepToYourself(const char*, int, const char*, int, const char*, ...) {}
void askQuietly() {
  using Listen = int (*)(decltype(&keepToYourself));
  if (auto listen = reinterpret_cast<Listen>(dlsym(RTLD_DEFAULT, "snd_lib_error_set_handler"))) listen(keepToYourself);
}

}  // namespace

// Sounds are unpacked on a thread of their own, which also lets them begin: no frame waits for a sound, and no sound
// for a frame.
struct Speaker::State {
  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;
  ALuint filter = 0;
  std::vector<ALuint> idle;

  std::mutex lock;                            // Guards the next two.
  std::map<const SoundFile*, ALuint> loaded;  // Short sounds stay.
  std::vector<Player> busy;
  std::condition_variable_any hunger;
  std::jthread reader;

  Player& player(Sound sound) {
    return *std::find_if(busy.begin(), busy.end(), [&](const Player& player) { return player.source == sound; });
  }

  // Who is silent comes first.
  Player* hungriest() {
    auto found = std::min_element(busy.begin(), busy.end(),
                                  [](const Player& one, const Player& other) { return one.stock() < other.stock(); });
    return found != busy.end() && found->stock() < pieces ? &*found : nullptr;
  }

  void read(const std::stop_token& stop) {
    std::unique_lock held(lock);
    while (hunger.wait(held, stop, [&] { return hungriest(); }) && !stop.stop_requested()) {
      Player& hungry = *hungriest();
      if (hungry.complete()) hungry.next = 0;
      Player asked = hungry;
      held.unlock();
      auto samples = asked.file->samples(asked.next, asked.isLong() && !asked.next ? firstPiece : piece);
      held.lock();
      for (Player& player : busy)  // He may be gone.
        if (player.source == asked.source && player.file == asked.file && player.next == asked.next)
          give(player, samples);
    }
  }

  void give(Player& player, const std::vector<char>& samples) {
    if (player.isLong()) {
      ALuint buffer = 0;
      if (ask(player.source, AL_BUFFERS_PROCESSED)) alSourceUnqueueBuffers(player.source, 1, &buffer);
      buffer = filled(buffer, *player.file, samples);
      alSourceQueueBuffers(player.source, 1, &buffer);
    } else {
      ALuint& buffer = loaded[player.file];
      if (!buffer) buffer = filled(buffer, *player.file, samples);
      alSourcei(player.source, AL_BUFFER, static_cast<ALint>(buffer));
    }
    player.next += static_cast<int>(samples.size());
    // It begins, or it ran dry.
    if (!player.paused && ask(player.source, AL_SOURCE_STATE) != AL_PLAYING) alSourcePlay(player.source);
  }
};

std::unique_ptr<Speaker> Speaker::open() {
  // Small steps, so that a tap is heard at once.
  setenv("ALSOFT_CONF", assetFile("sounds/device.conf").c_str(), 0);
  setenv("ALSOFT_LOGLEVEL", "0", 0);
  auto state = std::make_unique<State>();
  state->device = alcOpenDevice(nullptr);
  if (state->device) state->context = alcCreateContext(state->device, nullptr);
  if (!state->context) {
    if (state->device) alcCloseDevice(state->device);
    askQuietly();
    return nullptr;
  }
  alcMakeContextCurrent(state->context);
  alDistanceModel(AL_NONE);
  alGenFilters(1, &state->filter);
  alFilteri(state->filter, AL_FILTER_TYPE, AL_FILTER_HIGHPASS);
  state->reader = std::jthread([state = state.get()](const std::stop_token& stop) { state->read(stop); });
  return std::unique_ptr<Speaker>(new Speaker(std::move(state)));
}

Speaker::Speaker(std::unique_ptr<State> state) : state(std::move(state)) {}

Speaker::~Speaker() {
  state->reader = {};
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
  Player player{source, &clip.file()};
  player.set(settings, state->filter);
  std::lock_guard held(state->lock);
  if (auto known = state->loaded.find(player.file); known != state->loaded.end()) {
    player.next = player.file->bytes;
    alSourcei(source, AL_BUFFER, static_cast<ALint>(known->second));
    alSourcePlay(source);
  }
  state->busy.push_back(player);
  state->hunger.notify_one();
  return source;
}

void Speaker::update() {
  std::lock_guard held(state->lock);
  if (state->hungriest()) state->hunger.notify_one();
}

void Speaker::set(Sound sound, const Settings& settings) {
  std::lock_guard held(state->lock);
  state->player(sound).set(settings, state->filter);
}

void Speaker::pause(Sound sound, bool on) {
  std::lock_guard held(state->lock);
  state->player(sound).paused = on;
  on ? alSourcePause(sound) : alSourcePlay(sound);
}

bool Speaker::ended(Sound sound) const {
  std::lock_guard held(state->lock);
  return ask(sound, AL_SOURCE_STATE) == AL_STOPPED && state->player(sound).complete();
}

void Speaker::stop(Sound sound) {
  std::lock_guard held(state->lock);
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

bool Speaker::isLost() const {
  ALCint connected = ALC_TRUE;
  alcGetIntegerv(state->device, ALC_CONNECTED, 1, &connected);
  return !connected;
}

void Speaker::volume(float gain) { alListenerf(AL_GAIN, gain); }

void Speaker::pause(bool on) { on ? alcDevicePauseSOFT(state->device) : alcDeviceResumeSOFT(state->device); }
