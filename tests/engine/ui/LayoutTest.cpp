#include "Screens.h"
#include "engine/draw/Label.h"
#include "engine/file/Assets.h"
#include "engine/object/Template.h"
#include "engine/ui/FitContent.h"
#include "engine/ui/Grid.h"
#include "engine/ui/KeepAspect.h"
#include "engine/ui/SafeArea.h"
#include "engine/ui/Stack.h"

namespace {

struct Layouts : Screens {
  // The places of the children's upper edges, from the upper edge of their parent.
  static std::vector<float> edges(const Object& list) {
    std::vector<float> all;
    for (Object* child : list.children())
      if (child->active()) all.push_back(list.worldBox().max.y - child->worldBox().max.y);
    return all;
  }
  using Edges = std::vector<float>;
};

}  // namespace

TEST_F(Layouts, ColumnSettlesBeforeItIsRead) {
  Object& list = box({360, 640}, {400, 100});
  auto& column = list.add<Column>();
  column.spacing = 10, column.padding = {5, 20, 5, 20}, column.fillWidth = true;
  list.add<FitContent>().width = false;
  for (float height : {50.f, 60.f, 70.f}) list.addChild().size({10, height});
  EXPECT_EQ(list.size(), Vec2(400, 240));
  EXPECT_EQ(edges(list), Edges({20, 80, 150}));
  EXPECT_EQ(list.children()[1]->size(), Vec2(390, 60));

  list.children()[0]->destroy();
  EXPECT_EQ(edges(list), Edges({20, 90})) << "in the same frame";
  list.children()[0]->active(false);
  EXPECT_EQ(edges(list), Edges({20}));
  list.children()[1]->size({10, 100});
  EXPECT_EQ(list.size().y, 140);
  list.destroyChildren();
  list.addChild().size({10, 30});
  EXPECT_EQ(list.size().y, 70);
  EXPECT_EQ(edges(list), Edges({20}));
}

TEST_F(Layouts, SizesTravelThroughNestedBoxes) {
  Object& panel = box({360, 640}, {400, 600});
  Object& list = panel.addChild("list");
  list.anchors({{0, 1}, {1, 1}});
  list.add<Column>().fillWidth = true;
  list.add<FitContent>().width = false;
  Object& row = list.addChild("row");
  row.size({10, 50});
  row.add<Row>().fillWidth = true;
  row.addChild().size({1, 50}), row.addChild().size({1, 50});
  EXPECT_EQ(row.children()[1]->size().x, 200);
  panel.size({300, 600});
  EXPECT_EQ(row.children()[1]->worldBox(), Box({{360, 915}, {510, 965}}));

  Object& text = list.addChild("text");
  auto& label = text.add<Label>();
  text.add<FitContent>().width = false;
  label.text = "Un mot";
  frames(1);
  float one = text.size().y;
  label.text = "Un mot, puis un autre, et encore un pour finir la phrase";
  frames(1);
  EXPECT_GT(text.size().y, one * 1.5f);
  EXPECT_EQ(list.size().y, 50 + text.size().y);
}

TEST_F(Layouts, GridFillsLineByLine) {
  Object& bag = box({360, 640}, {330, 300});
  auto& grid = bag.add<Grid>();
  grid.cell = {100, 100}, grid.spacing = {10, 20}, grid.align = {0, 1};
  for (int i = 0; i < 4; ++i) bag.addChild();
  EXPECT_EQ(bag.children()[2]->worldBox().min, Vec2(415, 690));
  EXPECT_EQ(bag.children()[3]->worldBox().min, Vec2(195, 570));
  EXPECT_EQ(grid.wantedSize(), Vec2(320, 220));
}

TEST_F(Layouts, ShapesAreKept) {
  Object& view = box({360, 640}, {200, 400});
  Object& ground = view.addChild();
  auto& keeper = ground.add<KeepAspect>();
  keeper.aspect = 1;
  EXPECT_EQ(ground.size(), Vec2(200, 200));
  view.size({300, 400});
  EXPECT_EQ(ground.size(), Vec2(300, 300));
  keeper.covers = true, keeper.refresh();
  EXPECT_EQ(ground.size(), Vec2(400, 400));
}

TEST_F(Layouts, TwoThatNeverAgreeAreNamed) {
  struct Grower : Layout {
    void arrange() override { object().size(object().size() + Vec2{1, 0}); }
  };
  expectError("Grower of scene/canvas/greedy never comes to rest");
  Object& greedy = canvas.object().addChild("greedy");
  greedy.add<Grower>();
  EXPECT_LT(greedy.size().x, 1000);
}

TEST_F(Layouts, QuietLayoutsDontRun) {
  static int times;
  struct Counter : Layout {
    void arrange() override { ++times; }
  };
  Object& list = canvas.object().addChild("list");
  Object& child = list.addChild();
  list.add<Counter>();
  frames(2);
  times = 0;
  list.at({10, 10});
  child.at({5, 5});
  child.size(child.size());
  frames(10);
  EXPECT_EQ(times, 0);
  child.size({5, 5});
  frames(10);
  EXPECT_EQ(times, 1);
}

TEST_F(Layouts, CanvasFitsEveryScreen) {
  Object& corner = canvas.object().addChild("corner");
  corner.anchors({{1, 1}, {1, 1}}), corner.at({-10, -20});
  Object& safe = canvas.object().addChild("safe");
  safe.add<SafeArea>();

  Screen::resize(1080, 2400);
  Screen::setSafeArea({{0, 60}, {1080, 2300}});
  frames(1);
  EXPECT_EQ(canvas.object().size(), Vec2(720, 1600));
  EXPECT_EQ(Vec2(corner.worldPosition()), Vec2(1065, 2370)) << "a place is a point in pixels";
  EXPECT_NEAR(safe.worldBox().max.y, 2300, 0.1);
  canvas.match = 1;
  frames(1);
  EXPECT_EQ(canvas.object().size(), Vec2(576, 1280));

  auto& camera = theWorld().scene().addChild("camera").add<Camera>();
  camera.orthographicSize = 6.4f;
  canvas.camera = &camera, canvas.match = 0;
  camera.object().at({3, 0});
  frames(1);
  EXPECT_NEAR(canvas.object().worldBox().min.x, 3 - 6.4f * 0.45f, 1e-4);
  EXPECT_NEAR(corner.worldPosition().y, 6.4f - 20 * canvas.unit(), 1e-4);
  Screen::setSafeArea({{}, {720, 1280}});
}

// A mistake in a template shows here, and not when a player opens the window.
TEST_F(Layouts, TemplatesStand) {
  for (auto& name : assetNames("templates/ui", ".json")) {
    Template("ui/" + name).copy(canvas.object());
    frames(1);
  }
}
