#include "Testing.h"
#include "combat/QCore_CameraFullScopeAdjust.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/input/Input.h"
#include "shell/ImageDownloadManager.h"
#include "shell/QCore_CameraBoundsLimiter.h"
#include "shell/QCore_CameraShake.h"
#include "shell/SoundManager.h"
#include "studio/Studio.h"
#include "worldmap/QCore_CameraInputControl.h"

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

TEST(Cameras, StayInsideAndComeBack) {
  auto& land = theWorld().scene().addChild().add<SpriteRenderer>();
  land.picture = Picture("ui/halo");
  land.size = {20, 20};
  Object& eye = theWorld().scene().addChild();
  auto& camera = eye.add<Camera>();
  camera.isMain = true;
  auto& limiter = eye.add<QCore_CameraBoundsLimiter>();
  limiter.limits = &land;
  auto& control = eye.add<QCore_CameraInputControl>();
  auto& shake = eye.add<QCore_CameraShake>();
  frames(2);
  EXPECT_NEAR(limiter.ClampToBounds({0, 12}).y, -7, 0.01);
  EXPECT_EQ(limiter.ClampZoomToBounds(5), 0);
  EXPECT_LT(limiter.ClampZoomToBounds(15), 0);

  bool arrived = false;
  EXPECT_TRUE(control.FocusCameraTo({3, 20}, 4, [&] { arrived = true; }));
  EXPECT_FALSE(control.FocusCameraTo({0, 0}, 4, nullptr)) << "one at a time";
  pass(1.1);
  EXPECT_TRUE(arrived);
  EXPECT_NEAR(eye.worldPosition().y, 6, 0.05);

  Vec3 rest = eye.worldPosition();
  shake.Shake(0.5f, 0.2f);
  pass(0.1);
  EXPECT_NE(eye.worldPosition(), rest);
  pass(1);
  EXPECT_NEAR((eye.worldPosition() - rest).length(), 0, 0.001);
}

TEST(Cameras, StayWhereAPinchLeavesThem) {
  Object& eye = theWorld().scene().addChild();
  auto& camera = eye.add<Camera>();
  camera.isMain = true;
  camera.orthographicSize = 8;
  auto& control = eye.add<QCore_CameraInputControl>();
  frames(2);
  control.SetManualConditions([] { return true; });
  auto& input = theInput();
  input.press({200, 600}, 1), input.press({500, 600}, 2), frames(2);
  for (int i = 1; i <= 10; ++i) input.move({200 - 5.f * i, 600}, 1), input.move({500 + 5.f * i, 600}, 2), frames(1);
  float zoom = camera.orthographicSize;
  EXPECT_LT(zoom, 8);
  Vec3 place = eye.worldPosition();
  input.release(1), frames(5);
  input.release(2), frames(5);
  EXPECT_NEAR((eye.worldPosition() - place).length(), 0, 0.01) << "it leaps when the first finger goes";
  EXPECT_EQ(camera.orthographicSize, zoom);
}

// Who holds the phone by its edge still opens a stage.
TEST(Cameras, TellATapBesideARestingThumbFromADrag) {
  Object& eye = theWorld().scene().addChild();
  eye.add<Camera>().isMain = true;
  auto& control = eye.add<QCore_CameraInputControl>();
  frames(2);
  control.SetManualConditions([] { return true; });
  auto& input = theInput();
  input.press({5, 600}, 1), frames(5);
  for (bool drags : {false, true, false}) {
    input.press({400, 600}, 2), frames(2);
    for (int i = 1; drags && i <= 5; ++i) input.move({400 + 20.f * i, 600}, 2), frames(1);
    EXPECT_EQ(control.CameraMovedOutOfThreshold(), drags);
    input.release(2), frames(2);
    EXPECT_EQ(control.CameraMovedOutOfThreshold(), drags) << "in either order of lifting";
  }

  input.press({400, 600}, 2), frames(2), input.move({500, 600}, 2), frames(1), input.release(2), frames(2);
  EXPECT_TRUE(control.FocusCameraTo({}, -1, nullptr));
  input.press({400, 600}, 2), frames(2);
  EXPECT_FALSE(control.CameraMovedOutOfThreshold()) << "a tap is one also while the map glides back";
  input.release(2), input.release(1), frames(2);
}
