#include <sys/stat.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "Testing.h"
#include "engine/file/Assets.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/type/Json.h"

namespace {

// Low hums of known length in an asset folder of their own.
class Sound : public testing::Test {
 protected:
  void SetUp() override {
    std::filesystem::create_directories(folder + "/sounds");
    write("short", "-r 8000", "synth 0.5 square 100 gain -12");
    write("long", "-r 8000", "synth 2 square 100 gain -12");
    setAssetFolder(folder);
  }
  void TearDown() override {
    setAssetFolder(before);
    std::filesystem::remove_all(folder);
  }

  void write(const std::string& name, const std::string& form, const std::string& recipe) {
    std::string file = folder + "/sounds/" + name + ".ogg";
    ASSERT_EQ(std::system(("sox " + form + " -n -C 8 " + file + " " + recipe).c_str()), 0);
  }

  // What a device would have played, in both ears, while the game did something.
  std::vector<std::int16_t> heard(const std::function<void()>& game) {
    std::string conf = folder + "/device.conf";
    std::ofstream(conf) << "drivers = wave\nchannels = stereo\nsample-type = int16\nfrequency = 48000\n[wave]\nfile = "
                        << device << "\n";
    setenv("ALSOFT_CONF", conf.c_str(), 1);
    theMixer().open();
    game();
    theMixer().reset();
    unsetenv("ALSOFT_CONF");
    auto samples = played();
    std::filesystem::remove(device);
    return samples;
  }
  std::vector<std::int16_t> played() const {
    constexpr std::size_t header = 100;
    std::error_code none;
    std::size_t size = std::filesystem::file_size(device, none);
    if (none || size <= header) return {};
    std::vector<std::int16_t> samples((size - header) / 2);
    std::ifstream(device, std::ios::binary)
        .seekg(header)
        .read(reinterpret_cast<char*>(samples.data()), samples.size() * 2);
    return samples;
  }

  // Until a sound has been heard for so long, or only silence for three seconds. On a busy machine it begins late.
  void listen(double seconds) {
    constexpr double second = 2 * 48000;
    for (int tries = 0; tries < 3000; ++tries) {
      theMixer().update(0.1);
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      auto samples = played();
      auto sound = std::find_if(samples.begin(), samples.end(), [](int sample) { return std::abs(sample) > 100; });
      if (samples.end() - sound > seconds * second) return;
      if (sound == samples.end() && samples.size() > 3 * second) return;
    }
  }

  const std::string folder = testing::TempDir() + "sound-test-" + std::to_string(getpid()), before = assetFolder();
  const std::string device = folder + "/heard.wav";
  Voice voice;
};

TEST_F(Sound, EndsByTheGamesClock) {
  voice.clip = "long";
  voice.play();
  theMixer().update(1.5);
  EXPECT_TRUE(voice.playing());
  voice.pause();
  theMixer().update(5);
  EXPECT_FALSE(voice.playing());
  voice.play();
  EXPECT_DOUBLE_EQ(voice.time(), 1.5) << "it goes on after a pause";
  theMixer().update(0.6);
  EXPECT_FALSE(voice.playing());

  voice.pitch = 2;
  voice.play();
  theMixer().update(1.1);
  EXPECT_FALSE(voice.playing()) << "a higher pitch is shorter";

  voice.pitch = 1;
  voice.loop = true;
  voice.play();
  theMixer().update(5);
  EXPECT_TRUE(voice.playing());
  EXPECT_DOUBLE_EQ(voice.time(), 1);
  voice.loop = false;
  theMixer().update(1.1);
  EXPECT_FALSE(voice.playing());
}

TEST_F(Sound, ShortSoundsRingBesideTheClip) {
  voice.clip = "long";
  voice.loop = true;
  voice.play();
  voice.playOnce("short");
  voice.playOnce("short");
  theMixer().update(0.6);
  EXPECT_TRUE(voice.playing());
  voice.playOnce("short");
  voice.stop();
  EXPECT_FALSE(voice.playing()) << "stopping ends them too";
  voice.playOnce("short");
  EXPECT_TRUE(voice.playing());
  theMixer().update(0.6);
  EXPECT_FALSE(voice.playing()) << "they never loop";
}

TEST_F(Sound, SourceOfAHiddenObjectFallsSilent) {
  auto& object = theWorld().scene().addChild();
  object.active(false);
  auto& source = object.add<AudioSource>();
  readData(source, R"({"clip": "long", "volume": 3, "loop": true, "playOnCreate": true})", "test");
  EXPECT_EQ(source.volume, 1);
  EXPECT_FALSE(source.playing());
  object.active(true);
  pass(3);
  EXPECT_TRUE(source.playing());
  source.playOnce("short");
  object.active(false);
  EXPECT_TRUE(source.playing()) << "a short sound rings out";
  pass(0.6);
  EXPECT_FALSE(source.playing());
}

TEST_F(Sound, MissingFileIsSilent) {
  voice.clip = "nobody/knows";
  for (bool loop : {false, true}) {
    voice.loop = loop;
    voice.play();
    theMixer().update(0.1);
    EXPECT_FALSE(voice.playing());
  }
}

TEST_F(Sound, GroupsDecideWhatIsHeard) {
  voice.clip = "long";
  voice.group = "Music";
  voice.loop = true;
  auto strength = [&](float decibels, float cutOff) {
    auto samples = heard([&] {
      EXPECT_TRUE(theMixer().set("MusicVolume", decibels));
      EXPECT_TRUE(theMixer().set("HPMusicFrequency", cutOff));
      voice.play();
      listen(0.5);
    });
    // The loudest stretch: how much silence stands around it depends on the machine.
    double loudest = 0;
    for (std::size_t from = 0; from + 2000 < samples.size(); from += 2000) {
      double sum = 0;
      for (std::size_t i = from; i < from + 2000; ++i) sum += std::abs(samples[i]);
      loudest = std::max(loudest, sum / 2000);
    }
    return loudest;
  };
  double full = strength(0, 0);
  EXPECT_GT(full, 1000);
  EXPECT_NEAR(strength(-20, 0), full / 10, full / 30);
  EXPECT_LT(strength(-50, 0), 1) << "a volume at its lowest is off";
  EXPECT_LT(strength(0, 4000), full / 2) << "the high-pass filter takes the low notes away";
  EXPECT_FALSE(theMixer().set("TeaVolume", 0));
}

// The game has begun before somebody plugs a headset in.
TEST_F(Sound, IsHeardAsSoonAsThereIsADevice) {
  std::filesystem::create_directory(device);  // Nothing can be written there.
  auto samples = heard([&] {
    voice.clip = "long";
    voice.loop = true;
    voice.play();
    testing::internal::CaptureStderr();
    for (int i = 0; i < 5; ++i) theMixer().update(3);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
    std::filesystem::remove(device);
    listen(0.5);
  });
  EXPECT_TRUE(std::any_of(samples.begin(), samples.end(), [](int sample) { return std::abs(sample) > 1000; }));
}

// As a sound service that hangs: else this would never end.
TEST_F(Sound, IsNotWaitedForWhereADeviceDoesntAnswer) {
  ASSERT_EQ(mkfifo(device.c_str(), 0600), 0);
  heard([&] {
    for (int i = 0; i < 5; ++i) theMixer().update(3);
    theMixer().reset();
    std::ifstream answer(device);
    answer.ignore(std::numeric_limits<std::streamsize>::max());
    std::filesystem::remove(device);
  });
}

// Two hums of whole waves, one of them so fine that it is read in pieces, go round several times. A pure hum follows
// from its last two samples; a gap or a jump would not.
TEST_F(Sound, LoopsGoOnWithoutAGap) {
  write("brief", "-r 48000", "synth 0.2 sine 400 gain -6");
  write("fine", "-r 192000 -c 2", "synth 0.4 sine 400 gain -6");
  auto worstJump = [&](const std::string& name) {
    auto samples = heard([&] {
      voice.clip = name;
      voice.loop = true;
      voice.play();
      listen(1.1);
    });
    auto from = std::find_if(samples.begin(), samples.end(), [](int sample) { return std::abs(sample) > 2000; });
    EXPECT_GT(samples.end() - from, 2 * 48000 * 0.9) << name;
    if (from == samples.end()) return 0.;
    double next = 2 * std::cos(2 * 3.14159265 * 400 / 48000), worst = 0;
    for (auto at = from + 4; at < samples.end() - 4800; at += 2)
      worst = std::max(worst, std::abs(at[0] - next * at[-2] + at[-4]));
    return worst;
  };
  for (std::string name : {"brief", "fine"}) {
    double worst = worstJump(name);
    // A busy machine stumbles at times.
    for (int tries = 0; tries < 9 && worst > 300; ++tries) worst = worstJump(name);
    EXPECT_LT(worst, 300) << name;
  }
}

// As the build made them: where its end meets its beginning, a tune or a place crackles no more than elsewhere.
TEST(Sounds, LoopWithoutACrackle) {
  for (std::string folder : {"tunes", "ambience"}) {
    auto names = assetNames("sounds/" + folder, ".ogg");
    EXPECT_FALSE(names.empty());
    for (auto& name : names) {
      SoundFile file(folder + "/" + name);
      constexpr int some = 1 << 16, moment = 440;  // 5 ms of one ear
      auto around = file.samples(file.bytes - some, some), start = file.samples(0, some);
      around.insert(around.end(), start.begin(), start.end());
      std::vector<std::int16_t> samples(around.size() / 2);
      std::memcpy(samples.data(), around.data(), around.size());
      // How sharply it bends in each moment; the seam lies in the middle of one.
      std::vector<double> moments;
      for (std::size_t from = samples.size() / 2 % moment + moment / 2; from + moment < samples.size();
           from += moment) {
        double sum = 0;
        for (std::size_t i = from; i < from + moment; ++i)
          sum += std::pow(samples[i] - 2. * samples[i - 2] + samples[i - 4], 2);
        moments.push_back(std::sqrt(sum / moment));
      }
      // Nobody hears a crackle in front of a note that begins.
      double seam = moments[moments.size() / 2], after = moments[moments.size() / 2 + 1];
      std::sort(moments.begin(), moments.end());
      EXPECT_LE(seam, 2 * std::max(after / 10, moments[moments.size() * 9 / 10]) + 2) << folder << "/" << name;
    }
  }
}

}  // namespace
