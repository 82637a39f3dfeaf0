#include "engine/draw/Figure.h"

#include "AssetFolder.h"
#include "engine/anim/Animator.h"
#include "engine/anim/AppearInTurn.h"
#include "engine/object/Template.h"

using FigureTest = AssetFolder;

TEST_F(FigureTest, PartsHangOnTheirJointsAndEyesOpen) {
  write("art/pictures.json", R"({
    "f/arm": {"size": [9, 9], "joint": [40, 120]}, "f/body": {"size": [9, 9], "joint": [0, 60]},
    "f/head": {"size": [9, 9], "joint": [10, 150]}, "f/head-open": {"size": [9, 9], "joint": [10, 150]}})");
  Object& figure = theWorld().shelf().addChild("figure");
  figure.add<Figure>().drawing = "f";
  Object& body = figure.addChild("whole").addChild("body");
  body.addChild("head");
  body.addChild("arm");
  Object& made = copy(figure, theWorld().scene());

  Object &trunk = *made.children()[0]->child("body"), &head = *trunk.child("head"), &arm = *trunk.child("arm");
  EXPECT_NEAR(head.worldPosition().x, 0.1f, 0.0001f);
  EXPECT_NEAR(head.worldPosition().y, 1.5f, 0.0001f);
  EXPECT_LT(arm.get<SpriteRenderer>()->order, trunk.get<SpriteRenderer>()->order) << "as in the drawing";
  EXPECT_EQ(head.get<SpriteRenderer>()->picture.name(), "f/head");
  made.get<Figure>()->awake = true;
  frames(1);
  EXPECT_EQ(head.get<SpriteRenderer>()->picture.name(), "f/head-open");
}

TEST(AppearInTurn, EndsWithEverybodyInPlace) {
  Object& list = theWorld().scene().addChild();
  for (int i = 0; i < 3; ++i) list.addChild();
  list.add<AppearInTurn>();
  EXPECT_EQ(list.children()[0]->pose().scale, Vec2(0, 0)) << "nobody flashes up first";
  pass(0.2);
  EXPECT_GT(list.children()[0]->pose().scale.x, list.children()[2]->pose().scale.x);
  pass(1);
  for (Object* child : list.children()) EXPECT_EQ(child->pose(), Object::Pose());
}

// Any part, picture or field that a file names and that isn't there would log an error.
TEST(Fighters, AllTheirFilesFitTogether) {
  auto names = assetNames("templates/fighters", ".json");
  EXPECT_GT(names.size(), 20u);
  for (auto& name : names) {
    Object& fighter = Template("fighters/" + name).copy(theWorld().scene());
    auto& animator = *fighter.get<Animator>();
    EXPECT_FALSE(fighter.inChildren<Figure>()->drawing.empty());
    for (auto& state : animator.animation->states) {
      EXPECT_TRUE(animator.play(state.name, 0.5f));
      frames(1);
      EXPECT_EQ(animator.state(), state.name) << name;
    }
    fighter.destroy();
  }
}
