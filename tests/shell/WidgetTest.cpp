#include "Testing.h"
#include "core/QTrad_Manager.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/object/Template.h"
#include "engine/type/Letters.h"
#include "engine/ui/Canvas.h"
#include "shell/CameraAdjuster.h"
#include "shell/Comp_LongClickButton.h"
#include "shell/DynamicElementScaler.h"
#include "shell/GraphicMaterialOverride.h"
#include "shell/GraphicPropertyOverride.h"
#include "shell/QCore_GridAlignerWidget.h"
#include "shell/QCore_SingleItemScrollerWidget.h"
#include "shell/QCore_TabWidget.h"
#include "shell/QCore_UIAutoEnabler.h"
#include "shell/SafeAreaMatcher.h"
#include "shell/UI_CanvasScalerAutoFit.h"
#include "shell/UI_CutOutComp.h"
#include "shell/UI_Dropdown.h"
#include "shell/UI_DropdownItem.h"
#include "shell/UI_Slider.h"

namespace {

struct Widgets : testing::Test {
  Widgets() {
    Screen::resize(720, 1280);
    canvas->add<Canvas>();
  }
  ~Widgets() override { Screen::resize(720, 1280); }
  Ref<Object> canvas = theWorld().scene().addChild("canvas");

  Object& box(Vec2 size, Object* parent = nullptr) {
    Object& made = (parent ? parent : canvas.get())->addChild();
    made.size(size);
    return made;
  }
};

std::string placesOf(const Object& parent) {
  std::string all;
  for (Object* child : parent.children()) all += textOf(child->position().x) + "," + textOf(child->position().y) + " ";
  return all;
}

}  // namespace

TEST_F(Widgets, GridAligner) {
  struct Case {
    const char* name;
    Vec2 box, spacing;
    bool centred;
    std::vector<Vec2> children;
    const char* places;
  };
  const Case cases[] = {
      {"row by row, and the rest stays where it was",
       {200, 400},
       {0, 0},
       false,
       {{100, 50}, {100, 50}, {100, 50}},
       "-50,175 50,175 -50,125 "},
      {"wide margins lead out of the box",
       {1000, 400},
       {120, 120},
       false,
       {{200, 100}, {200, 100}},
       "-400,150 40,150 "},
      {"a large one takes a block",
       {300, 400},
       {0, 0},
       false,
       {{100, 100}, {150, 100}, {100, 100}},
       "-100,150 25,150 -100,50 "},
      {"in whose middle it may stand", {300, 400}, {0, 0}, true, {{100, 100}, {150, 100}}, "-100,150 50,150 "},
      {"no room for any", {50, 400}, {0, 0}, false, {{100, 100}}, "0,0 "},
  };
  for (auto& one : cases) {
    Object& grid = box(one.box);
    for (Vec2 size : one.children) box(size, &grid);
    auto& widget = grid.add<QCore_GridAlignerWidget>();
    widget._gridSpacing = one.spacing;
    widget._centerGrid = one.centred;
    frames(2);
    EXPECT_EQ(placesOf(grid), one.places) << one.name;
    if (&one == cases) {
      grid.children()[0]->active(false);
      frames(1);
      EXPECT_EQ(grid.children()[2]->position(), Vec3(50, 175)) << "the others close the gap";
    }
  }
  for (Vec2 pivot : {Vec2{0.5f, 0.5f}, Vec2{0.5f, 1}}) {
    Object& list = box({300, 400});
    list.pivot(pivot);
    for (int i = 0; i < 3; ++i) box({300, 100}, &list);
    auto& widget = list.add<QCore_GridAlignerWidget>();
    widget._gridSpacing = {0, 0};
    widget._adjustHeigth = true;
    frames(5);
    EXPECT_NEAR(list.size().y, 370, 0.01) << "room for three, and a little below them";
  }
  Object& even = box({300, 400});
  for (Vec2 size : {Vec2{80, 80}, Vec2{20, 20}, Vec2{80, 80}, Vec2{80, 80}}) box(size, &even);
  auto& older = even.add<QCore_GridAlignerWidget>();
  older._gridSpacing = {50, 50};
  older.Refresh_Old();
  EXPECT_EQ(placesOf(even), "-100,150 0,150 100,150 -100,50 ");
}

TEST_F(Widgets, Pages) {
  Object& pager = box({720, 1280});
  for (int i = 0; i < 3; ++i) box({100, 100}, &pager);
  auto& widget = pager.add<QCore_SingleItemScrollerWidget>();
  std::string told;
  widget.selected.add([&](int page) { told += std::to_string(page); });
  frames(2);
  widget.PreviousItem();
  widget.NextItem();
  widget.NextItem();  // Still sliding.
  pass(0.5);
  EXPECT_NEAR(pager.children()[1]->position().x, 0, 0.01);
  EXPECT_EQ(told, "01");
  widget._loop = true;
  widget.NextItem(), pass(0.5), widget.NextItem(), pass(0.5), widget.PreviousItem(), pass(0.5);
  EXPECT_EQ(told, "01202");
  pager.children()[2]->active(false);
  frames(2);
  EXPECT_EQ(told, "012021") << "as near as there is one";
}

TEST_F(Widgets, Tabs) {
  Object &holder = box({600, 80}), &sample = Template("ui/tab").copy(*canvas);
  sample.active(false);
  auto& tabs = box({600, 400}).add<QCore_TabWidget>();
  List<Ref<Object>> panels{box({10, 10}), box({10, 10}), box({10, 10})};
  auto field = [&](const char* name) { return QCore_TabWidget::described().find(name)->of(static_cast<void*>(&tabs)); };
  *static_cast<Ref<Button>*>(field("_sampleButton")) = sample.get<Button>();
  *static_cast<Ref<Object>*>(field("_buttonHolder")) = holder;
  std::string told;
  tabs.selected.add([&](int tab) { told += std::to_string(tab); });
  auto shown = [&] {
    std::string all;
    for (int i = 0; i < 3; ++i) all += panels[i]->active() ? "P" : tabs.GetButton(i)->interactable ? "b" : "-";
    return all;
  };
  tabs.InitializeTab(panels, {"One", "Two"}, false);
  EXPECT_EQ(shown(), "Pbb");
  EXPECT_EQ(tabs.GetButton(1)->object().inChildren<Label>()->text, "Two");
  tabs.GetButton(1)->click();
  EXPECT_EQ(shown(), "bPb");
  tabs.SelectTab(7);
  EXPECT_EQ(shown(), "bbb");
  EXPECT_EQ(told, "017");
  tabs.ClearTabs();
  EXPECT_FALSE(tabs.GetButton(0) || !holder.children().empty());
}

TEST_F(Widgets, SmallOnes) {
  Object &light = box({1, 1}), &door = box({1, 1});
  auto& enabler = box({1, 1}).add<QCore_UIAutoEnabler>();
  enabler.TargetSceneObject = light;
  frames(1);
  EXPECT_FALSE(light.active());
  enabler.ListenedSceneObjects.add(door);
  frames(1);
  EXPECT_TRUE(light.active());

  auto& scaler = box({1, 1}).add<DynamicElementScaler>();
  for (int i = 0; i < 8; ++i) scaler.childElements.add(box({1, 1}));
  frames(1);
  EXPECT_EQ(scaler.childElements[0]->size().x, 50);
  for (int i = 3; i < 8; ++i) scaler.childElements[i]->active(false);
  frames(1);
  EXPECT_EQ(scaler.childElements[0]->size().x, 140);

  Object& held = box({200, 200});
  held.add<Touchable>();
  auto& button = held.add<Comp_LongClickButton>();
  int clicks = 0;
  button.done.add([&] { ++clicks; });
  frames(1);
  theInput().press({360, 640});
  pass(0.75);
  theInput().release();
  frames(2);
  EXPECT_EQ(clicks, 0);
  theInput().press({360, 640});
  pass(2);
  EXPECT_EQ(clicks, 1) << "once for each press";
}

TEST_F(Widgets, FitEveryScreen) {
  auto& fit = canvas->add<UI_CanvasScalerAutoFit>();
  auto& adjuster = box({1, 1}).add<CameraAdjuster>();
  adjuster.img_puzzleZone = box({720, 700}).add<Image>();
  adjuster.img_puzzleZone->object().at({0, 350});
  adjuster.img_MiddleMenuZone = box({720, 60}).add<Image>();
  adjuster.cam_puzzleCam = box({1, 1}).add<Camera>();
  struct Case {
    int width, height;
    float match, share;
  };
  for (Case one : {Case{1080, 1920, 1, 0.5f}, Case{1080, 2400, 0, 0.4f}, Case{1080, 1440, 1, 0.5f}}) {
    Screen::resize(one.width, one.height);
    frames(2);
    EXPECT_EQ(canvas->get<Canvas>()->match, one.match);
    EXPECT_NEAR(adjuster.cam_puzzleCam->viewport.max.y, one.share, 0.001) << one.height;
  }
  EXPECT_FLOAT_EQ(fit.AspectRatio, 0.75f);

  Screen::resize(720, 1280);
  Screen::setSafeArea({{0, 40}, {720, 1220}});
  Object &low = box({10, 10}), &high = box({10, 10});
  low.worldPosition({100, 300}), high.worldPosition({100, 900});
  low.add<SafeAreaMatcher>(), high.add<SafeAreaMatcher>().Offset.x = 30;
  pass(2);
  EXPECT_NEAR(high.worldPosition().x - low.worldPosition().x, 30, 1);
  EXPECT_NEAR(low.worldPosition().y, 95, 1);
  EXPECT_NEAR(high.worldPosition().y, 1275, 1);
}

TEST_F(Widgets, SearchableDropdown) {
  QTrad_Manager::Init(+QData_Enum::Langue::Francais);
  using Data = UI_Dropdown::DropdownData;
  auto& dropdown = *Template("ui/search-dropdown").copy(*canvas).get<UI_Dropdown>();
  auto list = [](std::initializer_list<const char*> titles) {
    List<Ptr<Data>> all;
    for (auto* title : titles) all.add(make<Data>(Data{.key = title, .title = title}));
    return all;
  };
  auto shown = [&] {
    std::string all;
    dropdown.object().eachInChildren<UI_DropdownItem>([&](auto& item) {
      if (item.object().active()) all += item.GetTitle() + " ";
    });
    return all;
  };
  std::string told;
  dropdown.onItemSelected.add([&](auto item) { told += item->key; });
  frames(1);
  dropdown.SetItems(list({"Old", "Older", "Oldest"}));
  frames(1);
  dropdown.SetItems(list({"Éthiopie", "Côte d'Ivoire", "Ghana"}));
  frames(5);
  EXPECT_EQ(shown(), "Éthiopie Côte d'Ivoire Ghana ") << "the latest list";
  dropdown.OpenPanel();
  dropdown.Filter(" COTE ");
  EXPECT_EQ(shown(), "Côte d'Ivoire ");
  auto choose = [&](int place) {
    std::vector<UI_DropdownItem*> all;
    dropdown.object().eachInChildren<UI_DropdownItem>([&](auto& item) { all.push_back(&item); });
    all[place]->object().get<Button>()->click();
  };
  choose(1), choose(1);
  EXPECT_EQ(told, "Côte d'Ivoire") << "the same again is no change";
  EXPECT_EQ(dropdown.GetSelected()->title, "Côte d'Ivoire");
  dropdown.SetItems(list({"Kenya"}));
  frames(3);
  EXPECT_EQ(told, "Côte d'IvoireKenya") << "no choice at all";
  EXPECT_EQ(upperCase("éàç œÿ ž"), "ÉÀÇ ŒŸ Ž");
  EXPECT_EQ(withoutAccents(lowerCase("ÉÀÇ ŒŸ Ž ĽÔ e\u0301")), "eac œy z lo e");
  for (auto* text : {"é b", " é b", "\té b \r\n"}) EXPECT_EQ(trimmed(text), "é b");
  EXPECT_EQ(trimmed(" \n"), "");
  EXPECT_TRUE(UI_Dropdown::CanShow("Côte d’Ivoire", "cote d'iv") && UI_Dropdown::CanShow("États-Unis", "ETATS UNIS "));
}

TEST_F(Widgets, Carousel) {
  struct Case {
    SliderEnd end;
    std::vector<int> moves;
    const char* told;
    std::size_t frames;
  };
  const Case cases[] = {{SliderEnd::Block, {-1, 1, 1, 1}, "12", 3},
                        {SliderEnd::Restart, {-1, 1}, "20", 3},
                        {SliderEnd::Infinite, {1, 1, 1, -1}, "1202", 5}};
  for (auto& one : cases)
    for (auto move : {SliderMove::Slide, SliderMove::Fade}) {
      auto& slider = *Template("ui/carousel").copy(*canvas).get<UI_Slider>();
      slider.atEnd = one.end;
      slider.transitionType = move;
      std::string told;
      slider.onViewChanged.add([&](auto&, int page) { told += std::to_string(page); });
      slider.Load(List<UI_Slider::Data>{{Picture("icons/star"), "A"}, {Picture("icons/drum"), "B"}, {{}, "C"}});
      frames(1);
      for (int way : one.moves) {
        slider.goTo(slider.page() + way, false);
        if (one.end != SliderEnd::Block) slider.goTo(0, false);  // It moves already.
        pass(0.6);
      }
      EXPECT_EQ(told, one.told) << nameOf(one.end);
      EXPECT_EQ(slider.pages(), 3);
      slider.goTo(1, false), frames(3), slider.Clear();
      EXPECT_EQ(slider.page(), -1);
      slider.Load(List<UI_Slider::Data>{{{}, std::string(50, 'x')}, {{}, "D"}});
      slider.autoSlide = true;
      slider.goTo(0, true), pass(3.4);
      EXPECT_EQ(slider.page(), 0);
      pass(0.8);
      EXPECT_EQ(slider.page(), 1) << "time to read fifty letters";
      slider.object().destroy();
    }
}

TEST_F(Widgets, CutOut) {
  Object& target = Template("ui/button-go").copy(*canvas);
  int clicks = 0;
  target.get<Button>()->onClick([&] { ++clicks; });
  auto& cut = *Template("shell/cutout").copy(*canvas).get<UI_CutOutComp>();
  frames(1);
  auto tap = [&](Vec2 at) { theInput().press(at), theInput().release(), frames(3); };
  tap({360, 640});
  EXPECT_EQ(clicks, 1) << "nothing in the way yet";
  theClock().scale = 0.001f;  // A lesson may hold the game meanwhile.
  cut.CutoutMask({200, 300}, {100, 80}, true, {}, target.get<Button>(), "Here!");
  pass(1);
  auto* dark = cut.object().inChildren<UI_CutoutMask>();
  ASSERT_TRUE(dark);
  EXPECT_NEAR(dark->color.a, 0.7f, 0.01f);
  theClock().scale = 1;
  tap({360, 640});
  EXPECT_EQ(clicks, 1);
  tap({200, 300});
  EXPECT_EQ(clicks, 2) << "a press on the hole presses the button";
  cut.Mask(true, target.get<Button>());
  tap({20, 20});
  EXPECT_EQ(clicks, 3);
  cut.Mask(false, nullptr);
  tap({360, 640});
  EXPECT_EQ(clicks, 4);
}

TEST_F(Widgets, PropertyOverrides) {
  Object& text = box({100, 50});
  auto& label = text.add<Label>();
  text.add<GraphicMaterialOverride>();
  auto over = [&](const char* field, float value) -> GraphicPropertyOverrideFloat& {
    auto& one = box({1, 1}, &text).add<GraphicPropertyOverrideFloat>();
    one.propertyName = field;
    one.propertyValue = value;
    return one;
  };
  auto &first = over("size", 40), &second = over("size", 50);
  over("shadow", 3);  // Another type.
  frames(2);
  EXPECT_EQ(label.size, 50) << "the last one counts";
  second.object().active(false);
  frames(1);
  EXPECT_EQ(label.size, 40);
  first.ResetPropertyToDefault();
  EXPECT_EQ(first.propertyValue, 28);
  first.propertyValue = 60;
  frames(1);
  label.size = 30;
  frames(1);
  EXPECT_EQ(label.size, 60);
  text.get<GraphicMaterialOverride>()->enabled(false);
  EXPECT_EQ(label.size, 30) << "what was changed below comes to light";
  first.propertyName = "weight";
  first.ResetPropertyToDefault();
  EXPECT_EQ(first.propertyValue, 0) << "there is no such property";
}
