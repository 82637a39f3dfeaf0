#include "engine/sound/Clip.h"

#include <vorbis/vorbisfile.h>

#include <fstream>

#include "engine/Log.h"
#include "engine/file/Assets.h"

namespace {

template <class Number>
Number numberAt(const std::string& text, std::size_t place) {
  Number number = 0;
  if (place + sizeof number <= text.size()) std::memcpy(&number, text.data() + place, sizeof number);
  return number;
}

}  // namespace

// Opening the sound itself would take a moment of the frame that first needs it. Its first page tells of channels and
// rate, its last one how many samples came before its end.
SoundFile::SoundFile(const std::string& name) : path(assetFile("sounds/" + name + ".ogg")) {
  constexpr std::streamoff largestPage = 1 << 16;
  std::ifstream in(path, std::ios::binary | std::ios::ate);
  std::streamoff size = in ? std::streamoff(in.tellg()) : 0;
  std::string first(58, 0), last(static_cast<std::size_t>(std::min(size, largestPage)), 0);
  in.seekg(-std::ssize(last), std::ios::end).read(last.data(), std::ssize(last));
  in.seekg(0).read(first.data(), std::ssize(first));
  std::size_t end = last.rfind(std::string("OggS\0\4", 6));
  int heard = numberAt<std::uint8_t>(first, 39), dots = numberAt<std::int32_t>(first, 40);
  if (!in || first.compare(28, 7, "\1vorbis") || end == std::string::npos || heard < 1 || heard > 2 || dots <= 0) {
    logWarning("the sound \"" + name + "\" stays silent: " + path + (size ? " is no plain Ogg Vorbis" : " is missing"));
    return;
  }
  channels = heard;
  rate = dots;
  bytes = static_cast<int>(numberAt<std::int64_t>(last, end + 6)) * 2 * channels;
}

std::vector<char> SoundFile::samples(int from, int count) const {
  std::vector<char> some(static_cast<std::size_t>(std::min(count, bytes - from)));
  OggVorbis_File file;
  if (ov_fopen(path.c_str(), &file)) return some;
  ov_pcm_seek(&file, from / (2 * channels));
  int part = 0;
  for (long done = 0, more = 1; more > 0 && done < std::ssize(some); done += more)
    more = ov_read(&file, some.data() + done, static_cast<int>(std::ssize(some) - done), 0, 2, 1, &part);
  ov_clear(&file);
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
