// A sound, by its name: "ui/tap" is the built asset "sounds/ui/tap.ogg". Nothing is read before it is first needed.
#pragma once

#include "engine/type/Type.h"

// A sound file: what its head tells, and its samples, of 16 bits each.
struct SoundFile {
  explicit SoundFile(const std::string& name);

  double seconds() const { return double(bytes) / (2 * channels * rate); }
  // So many bytes of them, or what is left after `from`.
  std::vector<char> samples(int from, int count) const;

  std::string path;
  int channels = 1, rate = 44100, bytes = 0;
};

// A light handle, which may be none. Clips of the same name are the same.
class Clip {
 public:
  Clip() = default;
  Clip(const std::string& name);
  Clip(const char* name) : Clip(std::string(name)) {}

  explicit operator bool() const { return held; }
  bool operator==(const Clip& other) const = default;
  const std::string& name() const;
  // 0 for none, and for a clip whose file is missing.
  double seconds() const { return held ? file().seconds() : 0; }
  const SoundFile& file() const;

 private:
  struct Named;
  Named* held = nullptr;
};

namespace types {
struct ClipName final : Plain<Clip, NamedType> {
  std::string text(const void* p) const override { return at(p).name(); }
  bool read(void* p, const std::string& text) const override { return at(p) = Clip(text), true; }
  bool isAsset() const override { return true; }
};
}  // namespace types
template <>
struct TypeOf<Clip> {
  using Is = types::ClipName;
};
