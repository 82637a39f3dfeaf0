#include "engine/sound/Clip.h"

#include <fstream>

#include "engine/Log.h"
#include "engine/file/Assets.h"

namespace {

// How the build's plain sound files begin; the samples follow.
struct Head {
  char riff[4];
  std::uint32_t size;
  char wave[8];
  std::uint32_t formatSize;
  std::uint16_t kind, channels;
  std::uint32_t rate, byteRate;
  std::uint16_t block, bits;
  char data[4];
  std::uint32_t bytes;
};
static_assert(sizeof(Head) == 44);

}  // namespace

SoundFile::SoundFile(const std::string& name) : path(assetFile("sounds/" + name + ".wav")) {
  Head head;
  std::ifstream in(path, std::ios::binary);
  if (!in.read(reinterpret_cast<char*>(&head), sizeof head)) {
    logWarning("the sound \"" + name + "\" stays silent: there is no " + path);
  } else if (std::memcmp(head.wave, "WAVEfmt ", 8) || std::memcmp(head.data, "data", 4) || head.bits != 16 ||
             head.channels < 1 || head.channels > 2 || !head.rate) {
    logWarning("the sound \"" + name + "\" stays silent: " + path + " is no plain 16-bit sound");
  } else {
    channels = head.channels;
    rate = static_cast<int>(head.rate);
    bytes = static_cast<int>(head.bytes);
  }
}

std::vector<char> SoundFile::samples(int from, int count) const {
  std::vector<char> some(static_cast<std::size_t>(std::min(count, bytes - from)));
  std::ifstream in(path, std::ios::binary);
  in.seekg(static_cast<int>(sizeof(Head)) + from).read(some.data(), std::ssize(some));
  return some;
}

struct Clip::Named {
  std::string name;
  std::optional<SoundFile> file;
};

Clip::Clip(const std::string& name) {
  static std::map<std::string, Named> all;
  if (!name.empty()) held = &all.try_emplace(name, Named{name, {}}).first->second;
}

const std::string& Clip::name() const {
  static const std::string none;
  return held ? held->name : none;
}

const SoundFile& Clip::file() const {
  if (!held) throwAbsent(typeid(SoundFile));
  if (!held->file) held->file.emplace(held->name);
  return *held->file;
}
