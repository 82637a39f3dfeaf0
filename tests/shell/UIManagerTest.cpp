#include "AssetFolder.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/draw/Screen.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "platform/Device.h"
#include "shell/ICoreBaseHUD.h"
#include "shell/LoadingManager.h"
#include "shell/QCoreBaseUI.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotificationPopUp_Manager.h"
#include "shell/QNotification_ModalWin.h"
#include "shell/UI_WinMessageSystem.h"

using UI = QCore_UIManager;
using Section = QData_Enum::UIAutoShowSequenceType;

namespace {

// What the screens of these tests do.
struct Rules {
  bool opens = true, closes = true, refreshes = true, back = true, masksHuds = false, noMask = false;
} rules;
int refreshed;

struct TestScreen : Component, ICoreBaseUIWindow {
  bool OpenWindow(const Args& parameters) override {
    if (arg<std::string>(parameters, 0) == "fails") throw std::runtime_error("no such hero");
    return rules.opens;
  }
  bool CloseWindow(const Args&) override { return rules.closes; }
  bool RefreshWindow(const Args&) override { return ++refreshed, rules.refreshes; }
  bool AllowSystemNavigationBack() const override { return rules.back; }
  bool DisableBGMask() const override { return rules.noMask; }
};

}  // namespace

struct TestA : TestScreen {
  DESCRIBED(TestA, Component)
};
struct TestB : TestScreen {
  DESCRIBED(TestB, Component)
};
struct TestMany final : TestScreen {
  DESCRIBED(TestMany, Component)
  bool AllowMultipleInstances() const override { return true; }
};
struct TestReward final : TestScreen {
  DESCRIBED(TestReward, Component)
};
struct TestModal final : Component, ICoreBaseUIModal {
  DESCRIBED(TestModal, Component)
  bool OpenModal(const Args&) override { return rules.opens; }
  bool CloseModal(const Args&) override { return rules.closes; }
  bool RefreshModal(const Args&) override { return true; }
  bool MaskHuds() const override { return rules.masksHuds; }
};
struct TestPurse : Component, ICoreBaseHUD {
  DESCRIBED(TestPurse, Component)
  std::string state = "?";
  bool ShowHUD(const Args& parameters) override {
    state = parameters.empty() ? "kept" : nameOf(arg<QData_Enum::SceneLoad>(parameters, 0));
    return true;
  }
  bool HideHUD(const Args&) override { return state = "hidden", true; }
  bool RefreshHUD(const Args&) override { return true; }
};
struct TestMenu final : TestPurse {
  DESCRIBED(TestMenu, Component)
};
FIELDS(TestA)
FIELDS(TestB)
FIELDS(TestMany)
FIELDS(TestReward)
FIELDS(TestModal)
FIELDS(TestPurse)
FIELDS(TestMenu)

namespace {

// Windows and modals from back to front, hidden ones in brackets; then the two HUD panels.
std::string seen() {
  std::string all;
  auto list = [&](Component& part) {
    std::string name = part.type().name().substr(4);
    all += (part.object().activeInTree() ? name : "(" + name + ")") + " ";
  };
  for (auto* window : theWorld().findAll<ICoreBaseUIWindow>()) list(dynamic_cast<Component&>(*window));
  for (auto* modal : theWorld().findAll<ICoreBaseUIModal>()) list(dynamic_cast<Component&>(*modal));
  for (auto* panel : theWorld().findAll<TestPurse>()) all += panel->state + " ";
  if (!all.empty()) all.pop_back();
  return all;
}

struct Windows : AssetFolder {
  Windows() {
    for (auto name : {"TestA", "TestB", "TestMany", "TestReward"})
      write(std::string("templates/windows/") + name + ".json",
            std::string("{\"active\": false, \"") + name + "\": {}}");
    write("templates/windows/TestModal.json", R"({"TestA": {}})");
    write("templates/modals/TestModal.json", R"({"active": false, "TestModal": {}})");
    DiveZiz::Logs = true;  // Its errors are part of what it does.
    device().platform = Platform::Android;
    begin();
  }
  // A new manager, and a scene with two panels.
  void begin() {
    rules = {};
    refreshed = 0;
    theWorld().find<UI>()->object().destroy();
    theWorld().scene().destroyChildren();
    UI::AutoCreation();
    Object& purse = theWorld().scene().addChild("purse");
    purse.add<TestPurse>();
    Object& menu = theWorld().scene().addChild("menu");
    menu.add<TestMenu>();
    UI::RegisterHUD(purse);
    UI::RegisterHUD(menu);
    UI::RegisterHUD(theWorld().scene().addChild("no panel"));
  }
};

}  // namespace

TEST_F(Windows, StacksMasksAndPanels) {
  struct Case {
    const char* name;
    std::function<void()> act;
    const char* expected;
    std::vector<const char*> errors;
  };
  auto abc = [] { UI::OpenWindow<TestA>(), UI::OpenWindow<TestB>(), UI::OpenWindow<TestMany>(); };
  const Case cases[] = {
      {"only the top window shows", abc, "(A) (B) Many hidden hidden", {}},
      {"a second opening refreshes",
       [] { EXPECT_TRUE(UI::OpenWindow<TestA>() && UI::OpenWindow<TestA>()); },
       "A hidden hidden",
       {}},
      {"or makes another",
       [] { UI::OpenWindow<TestMany>(), UI::OpenWindow<TestMany>(); },
       "(Many) Many hidden hidden",
       {}},
      {"a refreshed one changes place with the top",
       [&] { abc(), UI::OpenWindow<TestA>(); },
       "(B) Many A hidden hidden",
       {}},
      {"and what is on top after it is in front too",
       [&] { abc(), UI::OpenWindow<TestA>(), UI::NavigationBack(); },
       "Many B hidden hidden",
       {}},
      {"a refused refresh",
       [&] {
         abc(), rules.refreshes = false;
         EXPECT_FALSE(UI::OpenWindow<TestA>());
       },
       "(A) (B) Many hidden hidden",
       {"Could'nt Refresh Windows TestA"}},
      {"a refused opening",
       [] {
         UI::OpenWindow<TestA>(), rules.opens = false;
         EXPECT_FALSE(UI::OpenWindow<TestB>());
       },
       "A hidden hidden",
       {"Could'nt Open Windows TestB"}},
      {"an opening that fails",
       [] { EXPECT_FALSE(UI::OpenWindow<TestA>({"fails"})); },
       "Logo Logo",
       {"no such hero", "Could'nt Open Windows TestA"}},
      {"by a name that nobody has yet",
       [] { EXPECT_FALSE(UI::OpenWindow("UI_WinFromTheMoon")); },
       "? ?",
       {"No Window of type UI_WinFromTheMoon registered"}},
      {"a template of another kind",
       [] { EXPECT_FALSE(UI::OpenWindow<TestModal>()); },
       "? ?",
       {"is not of type TestModal, or this type doesn't implement ICoreBaseUIWindow"}},
      {"one panel stays", [] { UI::OpenWindow<TestA>({}, {"TestPurse"}); }, "A kept hidden", {}},
      {"and all come back", [] { UI::OpenWindow<TestA>({}, {"TestPurse"}), UI::NavigationBack(); }, "Logo Logo", {}},
      {"back asks the window",
       [] {
         UI::OpenWindow<TestA>(), rules.closes = false, UI::NavigationBack({1, 2});
       },
       "A hidden hidden",
       {"Invalid parameters (count: 2) to CloseThis window of type TestA"}},
      {"unless forced",
       [] { UI::OpenWindow<TestA>(), rules.closes = false, UI::NavigationBack({}, true); },
       "Logo Logo",
       {}},
      {"nothing to go back to", [] { UI::NavigationBack(); }, "? ?", {"No more window in the stack"}},
      {"closing by kind doesn't ask",
       [&] {
         abc(), rules.closes = false;
         EXPECT_TRUE(UI::CloseWindow<TestMany>());
       },
       "(A) B hidden hidden",
       {}},
      {"nor does it need the top",
       [&] {
         abc();
         EXPECT_TRUE(UI::CloseWindow<TestA>());
         EXPECT_FALSE(UI::CloseWindow<TestA>());
       },
       "(B) Many hidden hidden",
       {}},
      {"no way back under a modal",
       [] { UI::OpenWindow<TestA>(), UI::OpenModal<TestModal>(), UI::NavigationBack({}, true); },
       "A Modal hidden hidden",
       {}},
      {"a modal hides the panels",
       [] { rules.masksHuds = true, UI::OpenWindow<TestA>({}, {"TestMenu"}), UI::OpenModal<TestModal>(); },
       "A Modal hidden hidden",
       {}},
      {"and gives them back",
       [] {
         rules.masksHuds = true, UI::OpenWindow<TestA>({}, {"TestMenu"}), UI::OpenModal<TestModal>();
         UI::CloseModal(UI::GetOpenedModalOfType<TestModal>());
       },
       "A hidden kept",
       {}},
      {"a modal that wants to stay",
       [] { UI::OpenModal<TestModal>(), rules.closes = false, UI::CloseModal(UI::GetOpenedModalOfType<TestModal>()); },
       "Modal Logo Logo",
       {}},
      {"a refused modal",
       [] {
         rules.opens = false;
         EXPECT_FALSE(UI::OpenModal<TestModal>());
       },
       "? ?",
       {"Could'nt Open Modal TestModal"}},
      {"a window that goes by itself",
       [&] { abc(), UI::GetOpenedWindowOfType<TestMany>()->object().destroy(); },
       "(A) B hidden hidden",
       {}},
      {"a new scene closes all",
       [&] {
         abc(), UI::OpenModal<TestModal>(), rules.closes = false;
         LoadingManager::OnLoadingBegins(QData_Enum::SceneLoad::Titre);
       },
       "Logo Logo",
       {}},
      {"the back key", [&] { abc(), theInput().press(Key::Back); }, "(A) B hidden hidden", {}},
      {"the back key on a window that doesn't want it",
       [&] { abc(), rules.back = false, theInput().press(Key::Back); },
       "(A) (B) Many hidden hidden",
       {}},
      {"no back key elsewhere",
       [&] { abc(), device().platform = Platform::IPhone, theInput().press(Key::Back); },
       "(A) (B) Many hidden hidden",
       {}},
  };
  for (auto& one : cases) {
    SCOPED_TRACE(one.name);
    for (auto* error : one.errors) expectError(error);
    one.act();
    frames(2);
    EXPECT_EQ(seen(), one.expected);
    device().platform = Platform::Android;
    begin();
  }
}

TEST_F(Windows, CountsAndTimes) {
  EXPECT_EQ(UI::GetWindowOpenDuration<TestA>(), -1);
  EXPECT_EQ(UI::GetWindowOpenDuration("UI_WinFromTheMoon"), -1);
  UI::OpenWindow<TestA>();
  UI::OpenWindow<TestA>();
  pass(2);
  EXPECT_NEAR(UI::GetWindowOpenDuration<TestA>(), 2, 0.1);
  EXPECT_EQ(UI::GetWindowOpenCount<TestA>(), 1) << "refreshing is no opening";
  EXPECT_TRUE(UI::WindowsMaskActive() && !UI::ModalMaskActive());
  rules.noMask = true;
  UI::OpenWindow<TestB>();
  UI::OpenModal<TestModal>();
  frames(1);
  EXPECT_EQ(UI::GetWindowOpenDuration<TestA>(), 0) << "covered";
  EXPECT_TRUE(!UI::WindowsMaskActive() && UI::ModalMaskActive());
  EXPECT_EQ(UI::GetModalOpenCount("TestModal"), 1);
}

TEST_F(Windows, OneManagerOutlivesALogOut) {
  write("scenes/Scene_Logo.json", R"({"children": [{"use": "shell/QCore_UIManager"}]})");
  UI::OpenWindow<TestA>();
  UI::OpenWindow<TestB>();
  theWorld().load("Scene_Logo");
  frames(1);
  EXPECT_EQ(theWorld().findAll<UI>().size(), 1u);
  theInput().press(Key::Back);
  frames(2);
  EXPECT_EQ(seen(), "A") << "one press closes one window";
}

TEST_F(Windows, AutoShowSequence) {
  struct Case {
    const char* name;
    std::function<void(Cancel)> act;
    const char* expected;
  };
  auto queue = [](Section section, ScreenType type) {
    UI::RegisterWinForAutoShowSequence(section, make<QCoreUIPromise>(type, Args{}, ScreenTypes{}));
  };
  auto close = [] { UI::NavigationBack(), pass(0.3); };
  const Case cases[] = {
      {"nothing to show closes what is open", [](Cancel ct) { UI::OpenWindow<TestA>(), UI::RunAutoShowSequence(ct); },
       "Logo Logo"},
      {"a section shows its windows together, the first on top",
       [&](Cancel ct) {
         queue(Section::Opportunities, "TestReward"), queue(Section::PlayerFidelity, "TestA");
         queue(Section::PlayerFidelity, "TestB");
         UI::RunAutoShowSequence(ct);
       },
       "(B) A hidden hidden"},
      {"the next one waits for all of them",
       [&](Cancel ct) {
         queue(Section::Opportunities, "TestReward"), queue(Section::PlayerFidelity, "TestA");
         queue(Section::PlayerFidelity, "TestB");
         UI::RunAutoShowSequence(ct), pass(0.3);
         close();
         EXPECT_EQ(seen(), "B hidden hidden");
         close();
       },
       "Reward hidden hidden"},
      {"others have to wait, unless forced",
       [&](Cancel ct) {
         queue(Section::Opportunities, "TestReward"), UI::RunAutoShowSequence(ct), pass(0.3);
         EXPECT_FALSE(UI::OpenWindow<TestA>() || UI::OpenModal<TestModal>());
         EXPECT_TRUE(UI::OpenWindowAuthoring<TestB>({}, true));
       },
       "(Reward) B hidden hidden"},
      {"but not what the player asks for in its windows",
       [&](Cancel ct) {
         queue(Section::PlayerFidelity, "TestReward"), queue(Section::Opportunities, "TestB");
         UI::RunAutoShowSequence(ct), pass(0.3);
         theInput().press({5, 5}), frames(2), theInput().release(), frames(2);
         EXPECT_TRUE(UI::OpenWindow<TestA>());
         close(), close();
         EXPECT_FALSE(UI::OpenWindow<TestA>()) << "the next one is as undisturbed as the first";
       },
       "B hidden hidden"},
      {"a skipped section keeps its own",
       [&](Cancel ct) {
         queue(Section::Opportunities, "TestA"), UI::RunAutoShowSequence(ct, {Section::Opportunities}), pass(0.3);
         EXPECT_EQ(seen(), "? ?");
         UI::RunAutoShowSequence(ct);
       },
       "A hidden hidden"},
      {"twice the same window",
       [&](Cancel ct) {
         queue(Section::Opportunities, "TestA"), queue(Section::Opportunities, "TestA");
         queue(Section::GameReviewAndAccount, "TestB"), UI::RunAutoShowSequence(ct), pass(0.3);
         EXPECT_EQ(refreshed, 1);
         close();
       },
       "B hidden hidden"},
      {"cancelled, it lets the rest wait",
       [&](Cancel ct) {
         queue(Section::PlayerFidelity, "TestA"), queue(Section::GameReviewAndAccount, "TestB");
         UI::RunAutoShowSequence(ct), pass(0.3), ct.cancel(), pass(0.3);
         EXPECT_TRUE(UI::OpenWindow<TestReward>()) << "others may open again";
       },
       "(A) Reward hidden hidden"},
  };
  for (auto& one : cases) {
    SCOPED_TRACE(one.name);
    Cancel ct;
    one.act(ct);
    pass(0.3);
    EXPECT_EQ(seen(), one.expected);
    ct.cancel();
    pass(0.3);
    begin();
  }
  EXPECT_FALSE(UI::RegisterWinForAutoShowSequence(Section::Opportunities, nullptr));
}

// A window with a button that leads away: nobody wants the next one over a fight.
TEST_F(Windows, WhatWaitsForACalmMomentStaysBehind) {
  UI::RegisterWinForAutoShowSequence<TestA>(Section::PlayerFidelity);
  UI::RegisterWinForAutoShowSequence<TestB>(Section::Opportunities);
  UI::RunAutoShowSequence();
  pass(0.3);
  ASSERT_TRUE(UI::GetOpenedWindowOfType<TestA>());
  allowErrors("Animator of");  // The pictures of the next scene are not here.
  GameManager::data->exmodeGameplay = +QData_Enum::ModeGameplay::Logo;
  LoadingManager::LoadScene();
  for (int i = 0; i < 600 && (i < 10 || LoadingManager::LoadingScreenActive()); ++i) {
    frames(1);
    if (i == 5) UI::RunAutoShowSequence();  // Somebody has waited until nothing was open.
    EXPECT_FALSE(UI::GetOpenedWindowOfType<TestB>());
  }
  pass(0.5);
  EXPECT_FALSE(UI::GetOpenedWindowOfType<TestB>());
}

// One press answers what is in front, and nothing else.
TEST_F(Windows, TheBackKeyStopsAtAQuestion) {
  auto back = [] { theInput().press(Key::Back), pass(0.3); };
  int refusals = 0;
  UI::OpenWindow<TestA>();
  for (int i = 0; i < 2; ++i)
    UI::OpenModal<UI_WinMessageSystem>(UI_WinMessageSystem::Special{
        .title = "Leave?", .message = "?", .cancelAction = [&] { ++refusals; }, .executeCancelInClose = true});
  QNotificationPopUp_Manager::ShowCustomNotif(QData_Enum::TypeNotificationDialog::confirmation, "Open a link?", "?",
                                              QData_Enum::notifTipeButtons::Oui, QData_Enum::notifTipeButtons::Non,
                                              nullptr, [&] { refusals += 10; });
  for (int expected : {10, 11, 12}) {
    EXPECT_TRUE(UI::GetOpenedWindowOfType<TestA>());
    back();
    EXPECT_EQ(refusals, expected);
  }
  back();
  EXPECT_FALSE(UI::GetOpenedWindowOfType<TestA>());
  // A banner is no question: the window that stays lit behind it closes, and one in the dark comes next.
  for (bool lit : {true, false}) {
    UI::OpenWindow<TestA>();
    UI::OpenModal<QNotification_ModalWin>({QData_Enum::TypeIconNotif::Infos, "Hi", "", nullptr, nullptr, 6.f, lit});
    back();
    EXPECT_EQ(UI::GetOpenedWindowOfType<TestA>() == nullptr, lit);
    EXPECT_EQ(UI::IsModalOpened(), lit);
    UI::CloseAll();
  }
  // One that lies lit over a question doesn't keep the key from it.
  UI::OpenModal<UI_WinMessageSystem>(UI_WinMessageSystem::Special{
      .title = "Leave?", .message = "?", .cancelAction = [&] { ++refusals; }, .executeCancelInClose = true});
  UI::OpenModal<QNotification_ModalWin>({QData_Enum::TypeIconNotif::Infos, "Hi", "", nullptr, nullptr, 6.f, true});
  back();
  EXPECT_EQ(refusals, 13);
}

// Lit news of one window leave the cross of the next one free. What opens by itself doesn't cut them short.
TEST_F(Windows, ABannerMakesWayForWhatThePlayerOpens) {
  for (bool touched : {true, false}) {
    begin();
    UI::OpenWindow<TestA>();
    UI::OpenModal<QNotification_ModalWin>({QData_Enum::TypeIconNotif::Infos, "Hi", "", nullptr, nullptr, 6.f, true});
    if (touched) theInput().press({360, 300});
    pass(0.1);
    theInput().release();
    pass(0.1);
    UI::OpenWindow<TestB>();
    EXPECT_EQ(UI::IsModalOpened(), !touched);
  }
}

// Who taps twice on a key doesn't know yet what it opens or uncovers. Whoever taps fast on what he sees loses no tap.
TEST_F(Windows, ADoubleTapStopsAtWhatTheFirstTapChanged) {
  Screen::resize(720, 1280);
  constexpr Vec2 here{360, 640}, beside{360, 556}, there{360, 300};
  auto tap = [](Vec2 place, double rest) { theInput().press(place), pass(0.05), theInput().release(), pass(rest); };
  int taps = 0;
  auto addKey = [&](Object& on, Vec2 place, Action action) {
    Object& key = on.addChild("key");
    key.size({100, 100});
    key.worldPosition({place, 0});
    key.add<Button>().onClick(action);
  };
  auto fill = [&](Component& screen) {
    for (Vec2 place : {here, beside, there}) addKey(screen.object(), place, [&] { ++taps; });
  };
  auto addCanvas = [&]() -> Component& { return theWorld().scene().addChild("canvas").add<Canvas>(); };
  auto opener = [&](Action opens) { return [=, &addKey, &addCanvas] { addKey(addCanvas().object(), here, opens); }; };
  const Action opensWindow = [&] { UI::OpenWindow<TestA>(), fill(*UI::GetOpenedWindowOfType<TestA>()); };
  // Each makes a screen with a key under the finger.
  const Action screens[] = {
      opener(opensWindow), opener([&] { UI::OpenModal<TestModal>(), fill(*UI::GetOpenedModalOfType<TestModal>()); }),
      // A panel that tells nobody.
      opener([&] { fill(addCanvas()); }),
      // It closes a window.
      [&] {
        fill(addCanvas());
        UI::OpenWindow<TestA>();
        addKey(UI::GetOpenedWindowOfType<TestA>()->object(), here, [] { UI::CloseWindow<TestA>(); });
      },
      // It goes by itself.
      [&] {
        fill(addCanvas());
        Object& card = addCanvas().object();
        addKey(card, here, [&card] { card.active(false); });
      }};
  struct Case {
    const char* name;
    double rest;
    Vec2 place;
    int expected;
  };
  for (auto& makeScreen : screens)
    for (auto& [name, rest, place, expected] : {Case{"the second half", 0.1, here, 0},
                                                {"of a slow one", 0.55, here, 0},
                                                {"a look, and a tap", 0.7, here, 1},
                                                {"the key beside it", 0.1, beside, 1},
                                                {"he knows where the next key is", 0.1, there, 1}}) {
      SCOPED_TRACE(name);
      begin();
      makeScreen();
      pass(1);
      tap(here, rest);
      taps = 0;
      tap(place, 0.7);
      EXPECT_EQ(taps, expected);
      for (int i = 0; i < 5; ++i) tap(here, 0.03);
      EXPECT_EQ(taps, expected + 5);
    }

  // Who drums looks up after a second. Who only tapped a little early, "Take" and "Into the bag", loses no further tap.
  for (auto [beats, rest, expected] : {std::tuple{1, 0.45, 0}, {2, 0.45, 1}, {4, 0.15, 0}, {10, 0.15, 4}}) {
    begin();
    opener(opensWindow)();
    pass(1);
    tap(here, rest);
    taps = 0;
    for (int i = 0; i < beats; ++i) tap(here, rest);
    EXPECT_EQ(taps, expected) << beats << " more taps, each after " << rest;
  }
}

TEST_F(Windows, ElementsByKey) {
  write("templates/keys.json", R"({"QCoreBaseUI": {}, "children": [
      {"QCoreUI_Indexer": {"_uiId": "panel"}, "TestPurse": {}},
      {"active": false, "children": [{"QCoreUI_Indexer": {"_uiId": "panel"}, "TestMenu": {}}]},
      {"QCoreUI_Indexer": {"_uiId": "bare"}}, {"QCoreUI_Indexer": {}}]})");
  auto& ui = *Template("keys").copy(theWorld().scene()).get<QCoreBaseUI>();
  List<Ref<TestPurse>> found = nullptr;
  EXPECT_TRUE(ui.TryGetUIComponents("panel", found));
  EXPECT_EQ(found.size(), 4) << "once for each component of an element, hidden ones too";
  EXPECT_FALSE(ui.TryGetUIComponents("bare", found));
  EXPECT_TRUE(found != nullptr && found.empty());
  EXPECT_FALSE(ui.TryGetUIComponents("nobody", found));
  EXPECT_TRUE(found == nullptr && ui.GetUIComponent<TestPurse>("bare") == nullptr);
}
