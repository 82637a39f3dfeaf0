#include "Testing.h"
#include "combat/QCore_CameraFullScopeAdjust.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "shell/ImageDownloadManager.h"
#include "shell/SoundManager.h"
#include "studio/Studio.h"

namespace {

struct Images : testing::Test {
  Studio studio;
  std::string told;

  ImageDownloadManager& images() { return *ImageDownloadManager::Instance; }
  std::string address(const std::string& name) const { return studio.address() + "/pictures/" + name; }
  ImageDownloadManager::OnComplete tell() {
    return [this](bool ok, const std::string& text, const Picture&) {
      told += ok ? Files::nameOf(text) + " " : "(" + text + ") ";
    };
  }
  void wait() {
    for (int i = 0; i < 200 && told.empty(); ++i) frames(1);
  }
};

}  // namespace

TEST_F(Images, AreDownloadedOnceIntoTheirFolder) {
  images().InSubFolder("icons").FetchImage(address("icons/star.png"), tell());
  EXPECT_EQ(told, "");
  wait();
  EXPECT_EQ(std::exchange(told, ""), "star.png ");
  images().InSubFolder("icons").FetchImage(address("icons/star.png"), tell());
  EXPECT_EQ(std::exchange(told, ""), "star.png ") << "the second time before the call returns";

  ImageDownloadManager::Batch batch;
  images().InSubFolder("icons").FetchImage_Batch({address("icons/star.png"), "", address("icons/heart.png")},
                                                 [&](auto& all) { batch = all; });
  for (int i = 0; i < 200 && batch.texts.empty(); ++i) frames(1);
  EXPECT_EQ(batch.successes, (std::vector<bool>{true, false, true}));
  EXPECT_EQ(Files::nameOf(Files::folderOf(batch.texts[2])), "icons")
      << "a picture that was there doesn't change the folder of the others";
}

TEST_F(Images, NamesFromOutsideLeadNowhere) {
  Files::write(Folders::data() + "/precious", "save");
  for (std::string name : {"..", "../..", "/tmp", "a/b"}) {
    images().InSubFolder(name).CleanUp();
    images().InSubFolder(name).FetchImage(address("icons/star.png"), tell());
    EXPECT_TRUE(std::exchange(told, "").starts_with("(wrong url"));
  }
  images().InSubFolder("icons").FetchImage(address(".."), tell());
  wait();
  EXPECT_TRUE(told.starts_with("(wrong url"));
  EXPECT_TRUE(Files::exists(Folders::data() + "/precious"));
}

TEST(Ambience, OfTheLastPlaceStays) {
  Voice& voice = SoundManager::instance->nonConvSound;
  auto place = [](const char* clip) -> Object& {
    Object& made = theWorld().scene().addChild();
    made.active(false);
    made.add<Comp_AudioFade>().audioClip = clip;
    return made;
  };
  Object &first = place("tunes/map"), &second = place("tunes/title");
  first.active(true);
  pass(1.2);
  first.active(false);
  second.active(true);
  pass(1.2);
  EXPECT_EQ(voice.clip.name(), "tunes/title");
  EXPECT_TRUE(voice.playing());
  EXPECT_EQ(voice.volume, 1);
  // The next one may come before the last one goes.
  first.active(true);
  second.active(false);
  pass(1.2);
  EXPECT_EQ(voice.clip.name(), "tunes/map");
  EXPECT_TRUE(voice.playing());
  // A window shows a place, another one or the same, and is closed.
  for (const char* clip : {"tunes/title", "tunes/map"}) {
    Object& picture = place(clip);
    picture.active(true);
    pass(1.2);
    EXPECT_EQ(voice.clip.name(), clip);
    picture.active(false);
    pass(1.2);
    EXPECT_EQ(voice.clip.name(), "tunes/map");
    EXPECT_TRUE(voice.playing());
    EXPECT_EQ(voice.volume, 1);
  }
  first.active(false);
  pass(1.2);
  EXPECT_FALSE(voice.playing());
}

TEST(Music, FadesOverOnceASecond) {
  auto& sound = *SoundManager::instance;
  GameManager::data = make<QData_GameManager>();
  GameManager::scenCombatActuel = make<Data_ScenarioCombat>();
  GameManager::scenCombatActuel->diapoDebut = nullptr;  // Such a stage has its music, too.
  sound.FadeInFadeOut(2);
  pass(0.5);
  sound.FadeInFadeOut(4);
  EXPECT_EQ(sound.tune(), sound.BGMAcceuil) << "too soon: it waits";
  pass(1.5);
  EXPECT_EQ(sound.tune(), sound.BGMCombat);
  sound.FadeInFadeOut(9);
  pass(1.5);
  theWorld().pause();
  theWorld().resume();
  EXPECT_EQ(sound.tune(), sound.BGMCombat) << "there is no such way";
  GameManager::data->MusicVolume = -80;
  sound.InitBGM();
  EXPECT_EQ(GameManager::data->MusicVolume, -50);
}

TEST(Cameras, AtRestLeaveShakesAlone) {
  Object& eye = theWorld().scene().addChild();
  auto& camera = eye.add<Camera>();
  auto& ground = theWorld().scene().addChild().add<SpriteRenderer>();
  ground.picture = Picture("ui/halo");
  ground.size = {20, 20};
  auto& frame = eye.add<QCore_CameraFullScopeAdjust>();
  frame.camera = &camera;
  frame.normal_bound = &ground;
  pass(2);
  EXPECT_NEAR(eye.worldPosition().y, -10, 0.05);
  eye.worldPosition({0, -9});
  frames(1);
  EXPECT_EQ(eye.worldPosition(), Vec3(0, -9));
}
