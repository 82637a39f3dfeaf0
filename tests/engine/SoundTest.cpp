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
    write("short", 0.5);
    write("long", 2);
    setAssetFolder(folder);
  }
  void TearDown() override {
    setAssetFolder(before);
    std::filesystem::remove_all(folder);
  }

  void write(const std::string& name, double seconds) {
    std::string samples;
    for (int i = 0; i < seconds * 8000; ++i) samples += {'\0', i / 40 % 2 ? '\x20' : '\xe0'};
    std::ofstream out(folder + "/sounds/" + name + ".wav", std::ios::binary);
    auto put = [&](std::uint32_t value, int bytes) { out.write(reinterpret_cast<char*>(&value), bytes); };
    auto size = static_cast<std::uint32_t>(samples.size());
    out << "RIFF", put(size + 36, 4), out << "WAVEfmt ", put(16, 4), put(1, 2), put(1, 2);
    put(8000, 4), put(16000, 4), put(2, 2), put(16, 2), out << "data", put(size, 4), out << samples;
  }

  const std::string folder = testing::TempDir() + "sound-test-" + std::to_string(getpid()), before = assetFolder();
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

// Plays into a file instead of a device.
TEST_F(Sound, GroupsDecideWhatIsHeard) {
  std::string conf = folder + "/device.conf", heard = folder + "/heard.wav";
  std::ofstream(conf) << "drivers = wave\nchannels = stereo\nsample-type = int16\n[wave]\nfile = " << heard << "\n";
  setenv("ALSOFT_CONF", conf.c_str(), 1);
  auto strength = [&](float decibels, float cutOff) {
    theMixer().open();
    EXPECT_TRUE(theMixer().set("MusicVolume", decibels));
    EXPECT_TRUE(theMixer().set("HPMusicFrequency", cutOff));
    theMixer().playOnce("short", {.group = "Music"});
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    theMixer().reset();
    std::ifstream in(heard, std::ios::binary);
    in.seekg(100);
    // The loudest stretch: how much silence stands around it depends on the machine.
    double loudest = 0, sum = 0;
    int count = 0;
    for (std::int16_t sample; in.read(reinterpret_cast<char*>(&sample), 2);) {
      sum += std::abs(sample);
      if (++count % 2000 == 0) loudest = std::max(loudest, sum / 2000), sum = 0;
    }
    return loudest;
  };
  double full = strength(0, 0);
  EXPECT_GT(full, 1000);
  EXPECT_NEAR(strength(-20, 0), full / 10, full / 30);
  EXPECT_LT(strength(0, 4000), full / 2) << "the high-pass filter takes the low notes away";
  EXPECT_FALSE(theMixer().set("TeaVolume", 0));
  unsetenv("ALSOFT_CONF");
}

}  // namespace
