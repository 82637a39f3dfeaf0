#include "engine/draw/Picture.h"

#include <SDL.h>

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <nlohmann/json.hpp>
#include <thread>

#include "engine/Clock.h"
#include "engine/Log.h"
#include "engine/draw/PictureMemory.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/TextureArea.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"

namespace {

std::atomic<std::size_t> decodedBytes = 0;

// A picture's pixels, decoded once by whichever thread needs them first.
struct Decoding {
  explicit Decoding(std::function<Pixels()> decode) : decode(std::move(decode)) {}
  ~Decoding() { decodedBytes -= bytes(); }
  std::size_t bytes() const { return (decoded ? decoded->pitch * decoded->h : 0) + (half ? half->pitch * half->h : 0); }

  SDL_Surface* pixels() {
    std::call_once(once, [&] {
      decoded = decode();
      if (decoded) half = halved(*decoded);
      decodedBytes += bytes();
      done = true;
    });
    return decoded.get();
  }

  const std::function<Pixels()> decode;
  std::once_flag once;
  Pixels decoded, half;  // The second for when it is drawn very small.
  std::atomic<bool> done = false;
};

// Threads that decode pictures ahead of their use. A new scene needs a hundred at once.
class Decoder {
 public:
  Decoder() {
    for (auto& thread : threads) thread = std::jthread([this](std::stop_token stop) { run(stop); });
  }
  void add(std::shared_ptr<Decoding> picture) {
    std::lock_guard lock(mutex);
    waiting.push_back(std::move(picture));
    more.notify_one();
  }

 private:
  void run(std::stop_token stop) {
    std::unique_lock lock(mutex);
    while (more.wait(lock, stop, [&] { return !waiting.empty(); }) && !stop.stop_requested()) {
      auto picture = std::move(waiting.front());
      waiting.pop_front();
      lock.unlock();
      if (picture.use_count() > 1) picture->pixels();
      picture.reset();
      lock.lock();
    }
  }

  std::mutex mutex;
  std::condition_variable_any more;
  std::deque<std::shared_ptr<Decoding>> waiting;
  std::array<std::jthread, 3> threads;
};

void readAhead(std::shared_ptr<Decoding> picture) {
  static Decoder decoder;
  decoder.add(std::move(picture));
}

struct Measures {
  Vec2 size, pivot;
  Edges margin, slices;
  Vec2 joint;
  int place = 0;
};

// What the build wrote about each picture, so that sizes need no decoding.
const Measures* measuresOf(const std::string& name) {
  static std::string folder;
  static std::unordered_map<std::string, Measures> listed;
  if (folder != assetFolder()) {
    folder = assetFolder();
    listed.clear();
    auto list = nlohmann::ordered_json::parse(Files::read(folder + "/art/pictures.json").value_or(""), nullptr, false);
    if (!list.is_object()) {
      logWarning("no list of pictures in " + folder);
      list = nlohmann::ordered_json::object();
    }
    for (auto& [name, entry] : list.items()) {
      auto numbers = [&](const char* key) { return entry.value(key, std::vector<float>(4)); };
      auto edges = [&](const char* key) {
        auto widths = numbers(key);
        return Edges{widths[0], widths[1], widths[2], widths[3]};
      };
      auto size = numbers("size"), pivot = numbers("pivot"), joint = numbers("joint");
      Edges margin = edges("margin");
      listed[name] = {{size[0] - margin.left - margin.right, size[1] - margin.top - margin.bottom},
                      {pivot[0] - margin.left, pivot[1] - margin.bottom},
                      margin,
                      edges("slices"),
                      {joint[0], joint[1]},
                      static_cast<int>(listed.size())};
    }
  }
  auto found = listed.find(name);
  return found == listed.end() ? nullptr : &found->second;
}

void whiten(std::uint8_t* p) { p[0] = p[1] = p[2] = p[3]; }
void greyen(std::uint8_t* p) {
  p[0] = p[1] = p[2] = static_cast<std::uint8_t>((p[0] * 77 + p[1] * 150 + p[2] * 29) >> 8);
}

void recolor(SDL_Surface& pixels, void (*change)(std::uint8_t* pixel)) {
  for (int y = 0; y < pixels.h; y++)
    for (int x = 0; x < pixels.w; x++) change(static_cast<std::uint8_t*>(pixels.pixels) + y * pixels.pitch + x * 4);
}

bool isGround(Vec2 size) { return size.x * size.y > 600000; }

}  // namespace

std::size_t decodedMemory() { return decodedBytes; }

struct Picture::Data {
  std::string name;
  std::function<Pixels()> decode;
  std::optional<Measures> measures;
  std::shared_ptr<Decoding> decoding;  // Until the picture is on the graphics side.
  std::array<TextureArea, 4> areas;

  Decoding& decoded() {
    if (!decoding) decoding = std::make_shared<Decoding>(decode);
    return *decoding;
  }

  const Measures& measured() {
    if (!measures) {
      SDL_Surface* pixels = decoded().pixels();
      Vec2 size = pixels ? Vec2{static_cast<float>(pixels->w), static_cast<float>(pixels->h)} : Vec2{};
      measures = {size, size * 0.5f, {}, {}};
    }
    return *measures;
  }

  TextureArea& area(Version version) { return areas[static_cast<std::size_t>(version)]; }

  void upload(Version version) {
    SDL_Surface* pixels = decoded().pixels();
    if (!pixels) return;
    bool large = isGround({static_cast<float>(pixels->w), static_cast<float>(pixels->h)});
    patience = large ? 1.5 : 20;
    pixelsSince = theClock().realNow();
    if (version == Version::Half && large) {
      area(version) = TextureArea(decoded().half.get());
      return;
    }
    if (version == Version::Plain || !isShown()) {
      area(Version::Plain) = TextureArea(pixels);
      if (!area(Version::Half)) area(Version::Half) = TextureArea(decoded().half.get());
    }
    bool recolored = version == Version::White || version == Version::Grey;
    if (recolored) {
      recolor(*pixels, version == Version::White ? whiten : greyen);
      area(version) = TextureArea(pixels);
    }
    if (area(version).isShared()) patience = 60;
    if (large || recolored) decoding = nullptr;
  }

  bool isShown() { return area(Version::Plain) || area(Version::Half); }

  // Of a large picture that is only drawn very small, as in a list, the half is enough. Its pixels wait a moment: a
  // window that opens grows at once. So do those of small ones, whose silhouette may be wanted next.
  double pixelsSince = 0;
  void forgetPixels(double now) {
    if (isShown() && decoding && decoding->done && now - pixelsSince > 0.3) decoding = nullptr;
  }

  // The grounds of a long land and an evening's foes would fill the memory. A picture that was nowhere to be seen for a
  // while goes, and is read again when it is wanted: the largest very soon, the others not before a window may have
  // opened again, the small ones after a minute.
  double wanted = 0, patience = 20;  // the last time, in real time; seconds from then on
  static std::vector<std::weak_ptr<Data>>& held() {
    static auto& list = *new std::vector<std::weak_ptr<Data>>;
    return list;
  }

  void want() {
    constexpr double pause = 0.5;
    static double nextLook = 0;
    double now = wanted = theClock().realNow();
    if (now < nextLook && nextLook <= now + pause) return;
    nextLook = now + pause;
    std::erase_if(held(), [now](auto& one) {
      auto picture = one.lock();
      if (!picture) return true;
      picture->forgetPixels(now);
      if (now - picture->wanted < picture->patience) return false;
      picture->decoding = nullptr;
      picture->areas = {};
      return true;
    });
  }
};

Picture::Picture(std::string_view name) {
  if (name.empty()) return;
  static auto& held = *new std::unordered_map<std::string, std::weak_ptr<Data>>;
  std::string file = assetFolder() + "/art/" + std::string(name);
  auto& known = held[file];
  data = known.lock();
  if (data) return;
  data = std::make_shared<Data>();
  data->name = name;
  data->decode = [file] {
    auto bytes = Files::read(file + ".png");
    if (!bytes) bytes = Files::read(file + ".webp");  // The story's: as PNG they would be half of the game.
    Pixels pixels = decodePixels(bytes.value_or(""));
    if (!pixels) logWarning("no picture: " + file);
    return pixels;
  };
  if (auto* listed = measuresOf(data->name)) data->measures = *listed;
  known = data;
}

Picture Picture::fromFile(std::string_view bytes) {
  Picture picture;
  picture.data = std::make_shared<Data>();
  // A photo has far more than any screen shows. One with more than phones make would fill the memory.
  picture.data->decode = [file = std::string(bytes)] {
    constexpr int widest = 1440, highest = 2560, mostDots = 25'000'000;
    std::uint64_t dots = dotsIn(file);
    if (dots == 0 || dots > mostDots) return Pixels();
    Pixels pixels = decodePixels(file);
    while (pixels && (pixels->w > widest || pixels->h > highest)) pixels = halved(*pixels);
    return pixels;
  };
  return picture.data->decoded().pixels() ? picture : Picture();
}

const std::string& Picture::name() const {
  static const std::string none;
  return data ? data->name : none;
}

Vec2 Picture::size() const { return data ? data->measured().size : Vec2(); }
Vec2 Picture::pivot() const { return data ? data->measured().pivot : Vec2(); }
Edges Picture::margin() const { return data ? data->measured().margin : Edges(); }
Edges Picture::slices() const { return data ? data->measured().slices : Edges(); }
Vec2 Picture::joint() const { return data ? data->measured().joint : Vec2(); }
int Picture::order() const { return data ? data->measured().place : 0; }
bool Picture::exists(const std::string& name) { return measuresOf(name) != nullptr; }

void Picture::preload() const {
  if (!data) return;
  data->want();
  if (data->isShown() || data->decoding) return;
  data->decoded();
  Data::held().push_back(data);  // What was read ahead and never came into view goes as well.
  readAhead(data->decoding);
}

bool Picture::ready() const { return !data || data->isShown() || (data->decoding && data->decoding->done); }

const TextureArea& Picture::area(Version version) const {
  data->want();
  TextureArea &area = data->area(version), &half = data->area(Version::Half);
  if (area) return area;
  // A large one that was small and grows, as its window does, shows its half until another thread has read the whole.
  if (version == Version::Plain && half) {
    if (!data->decoding) data->decoded(), readAhead(data->decoding);
    if (!data->decoding->done) return data->pixelsSince = theClock().realNow(), half;
  }
  data->upload(version);
  if (area) Data::held().push_back(data);
  return area;
}
