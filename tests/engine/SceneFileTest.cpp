#include "AssetFolder.h"
#include "engine/object/Call.h"
#include "engine/object/Template.h"

namespace {

struct Sign : Component {
  DESCRIBED(Sign, Component)
  std::string text;
  Color color;
  Ref<Sign> other;
  Ref<Object> place;
  Template row;
  List<Call> tapped;

  void write(int number) { text = std::to_string(number); }
  void onCreated() override { textWhenCreated = text; }
  std::string textWhenCreated;
};
FIELDS(Sign, text, color, other, place, row, tapped)
ACTIONS(Sign, write)

struct Door : Component {
  DESCRIBED(Door, Component)
  void open() { isOpen = true; }
  bool isOpen = false;
};
FIELDS(Door)
ACTIONS(Door, open)

using SceneFile = AssetFolder;

}  // namespace

TEST_F(SceneFile, BuildsTreesTemplatesAndReferences) {
  write("templates/t1/button.json",
        R"({"size": [100, 50], "Sign": {"text": "button"}, "children": [{"id": "label", "Sign": {"text": "?"}}]})");
  write("templates/t1/panel.json", R"({"children": [{"id": "ok", "use": "t1/button"}]})");
  write("scenes/S1.json", R"({"children": [
    {"id": "first", "Sign": {"text": "one", "color": "#FF0000", "other": "second", "place": "panel.ok.label", "row": "t1/button", "tapped": [["second", "write", "12"]]}},
    {"id": "second", "active": false, "Sign": [{"text": "two"}, {"text": "twin"}]},
    {"id": "panel", "use": "t1/panel", "anchor": "top-left", "at": [10, -10], "ok.label.text": "Yes", "ok.size": [7, 8]}]})");
  theWorld().load("S1");
  auto* first = theWorld().scene().child("first")->get<Sign>();
  EXPECT_EQ(first->color, (Color{1, 0, 0, 1}));
  EXPECT_EQ(first->other->text, "two");
  EXPECT_EQ(first->place->get<Sign>()->text, "Yes");
  EXPECT_EQ(first->place->parent()->size(), Vec2(7, 8));
  first->tapped[0]();
  EXPECT_EQ(first->other->text, "12");
  Object& row = first->row.copy(first->object());
  EXPECT_EQ(row.get<Sign>()->text, "button");
  EXPECT_TRUE(row.get<Sign>()->live());
}

TEST_F(SceneFile, HooksOfASceneSeeTheirFields) {
  write("scenes/S2.json", R"({"children": [{"name": "sign", "Sign": {"text": "one"}}]})");
  theWorld().load("S2");
  EXPECT_EQ(theWorld().find<Sign>()->textWhenCreated, "one");
}

TEST_F(SceneFile, ATemplateMayBeginAsAnother) {
  write("templates/t3/button.json", R"({"children": [{"id": "label", "Sign": {"text": "?"}}]})");
  write("templates/t3/go.json", R"({"use": "t3/button", "label.text": "Go", "Sign": {"other": "label"}})");
  write("scenes/S3.json", R"({"children": [{"id": "go", "use": "t3/go", "label.color": "#FF0000"}]})");
  theWorld().load("S3");
  auto* sign = theWorld().scene().child("go")->get<Sign>();
  EXPECT_EQ(sign->other->text, "Go");
  EXPECT_EQ(sign->other->color, (Color{1, 0, 0, 1}));
}

TEST_F(SceneFile, ACallMeansTheComponentThatKnowsIt) {
  write("scenes/S4.json", R"({"children": [{"id": "house", "Sign": {"tapped": [["house", "open"]]}, "Door": {}}]})");
  theWorld().load("S4");
  theWorld().find<Sign>()->tapped[0]();
  EXPECT_TRUE(theWorld().find<Door>()->isOpen);
}

TEST_F(SceneFile, SaysWhatIsWrongAndWhere) {
  write("templates/t2/button.json", R"({"children": [{"id": "label", "Sign": {}}]})");
  const struct {
    const char *scene, *message;
  } cases[] = {
      {R"({"children": [{"name": "a", "children": [{"name": "b", "Sign": {"text": [1]}}]}]})",
       "scenes/W0.json: a/b: Sign.text: expected a text"},
      {R"({"children": [{"name": "a", "Sing": {}}]})", "scenes/W1.json: a: expected a component, not \"Sing\""},
      {R"({"children": [{"name": "a", "Sign": {"other": "nobody"}}]})",
       "scenes/W2.json: a: Sign.other: expected the id of a Sign, not \"nobody\""},
      {R"({"children": [{"name": "a", "sise": [1, 2]}]})", "scenes/W3.json: a: sise: expected a property"},
      {R"({"children": [{"id": "a", "use": "t2/button", "label.txt": "x"}]})",
       "scenes/W4.json: a: label.txt: expected a property"},
      {R"({"children": [{"id": "a", "Sign": {"tapped": [["a", "wipe"]]}}]})",
       "a: Sign: expected an action of Sign, not \"wipe\""},
      {R"({"children": [{"id": "a"}, {"id": "a"}]})", "an id that is not used twice, not \"a\""},
      {R"({"children": [{"name": "a", "use": "t2/buton"}]})",
       "scenes/W7.json: a: expected a template that exists, not templates/t2/buton.json"},
  };
  int number = 0;
  for (auto& one : cases) {
    std::string name = "W" + std::to_string(number++);
    write("scenes/" + name + ".json", one.scene);
    std::string told = complaintOf([&] { theWorld().load(name); });
    EXPECT_NE(told.find(one.message), told.npos) << one.scene << ": " << told;
    EXPECT_TRUE(theWorld().scene().children().empty());
  }
}
