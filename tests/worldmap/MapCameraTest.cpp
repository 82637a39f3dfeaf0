#include "Testing.h"
#include "engine/input/Input.h"
#include "shell/QCore_CameraBoundsLimiter.h"
#include "shell/QCore_CameraShake.h"
#include "worldmap/QCore_CameraInputControl.h"

TEST(MapCamera, StaysInsideAndComesBack) {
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

TEST(MapCamera, StaysWhereAPinchLeavesIt) {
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
TEST(MapCamera, TellsATapBesideARestingThumbFromADrag) {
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
