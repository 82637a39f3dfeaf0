// Interface pieces alone: a panel within another, two characters that change places, a dash, a camera to drag, frames
// that fit the screen.
#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/object/World.h"
#include "engine/ui/Parts.h"
#include "workshop/Bench.h"
#include "workshop/TestPanZoom.h"

class TestHudWidgetA final : public Bench {
 public:
  DESCRIBED(TestHudWidgetA, Bench)
  TestHudWidgetA() : Bench(500) {}

  // Character buttons: 0 brings the first one back, 1 the second, 2 closes the inner panel too.
  void openperso(int index);

 protected:
  void build() override;

 private:
  void ClosePanel() { close(widget); }
  void openui() { show(widgetC, true); }
  void closeui() { close(widgetC); }
  static Task<> close(Ref<Object> panel);
  Task<> swap(std::string state, int stays);

  Ref<Object> widget, widgetC;
  std::array<Ref<Image>, 2> Imageperson;
  Ref<Animator> persoAnim;
  int lastIndex = -1, wanted = 0;  // wanted: the character that is to stay
};
FIELDS(TestHudWidgetA)

void TestHudWidgetA::build() {
  Object& land = theWorld().scene().addChild("land");
  auto& ground = land.add<SpriteRenderer>();
  ground.picture = Picture("title/sky");
  land.worldPosition((ground.bounds().min + ground.bounds().max) * -0.5f);
  auto& camera = land.addChild("camera control").add<TestPanZoom>();
  camera.container = &ground;
  Camera::main()->orthographicSize = 3;  // There is something to drag.
  Template("workshop/dash").copy(theWorld().scene()).at(Vec2(0, 1));
  Template("workshop/frames").copy(theWorld().scene());

  Object& panels = Template("workshop/panels").copy(*panel().parent());
  widget = panels.child("outer");
  widgetC = panels.child("inner");
  onClick(widget->child("panel")->child("close")->get<Button>(), [this] { ClosePanel(); });
  onClick(widget->child("panel")->child("open")->get<Button>(), [this] { openui(); });
  onClick(widgetC->child("panel")->child("close")->get<Button>(), [this] { closeui(); });

  heading("Panels");
  button("Show the panel", [this] { show(widget, true); });
  button("Open the inner one", [this] { openui(); });
  button("Close both", [this] {
    closeui();
    ClosePanel();
  });
  heading("Characters");
  for (int index : {0, 1, 2}) button("Character " + std::to_string(index), [this, index] { openperso(index); });
  for (int hero : {0, 1}) {
    Imageperson[hero] = &picture(160, 160);
    Imageperson[hero]->picture = Picture("heroes/" + std::to_string(hero) + "-face");
    Imageperson[hero]->object().name = "face-" + std::to_string(hero);
  }
  show(Imageperson[1], false);
  persoAnim = &Imageperson[0]->object().parent()->add<Animator>();
  persoAnim->animation = Animation::named("workshop/faces");
}

// Hidden once its movement is over.
Task<> TestHudWidgetA::close(Ref<Object> panel) {
  auto* animator = panel->get<Animator>();
  if (!panel->active() || !animator) co_return;
  animator->trigger("Close");
  co_await nextFrame();  // Until then it is in the state before.
  co_await realSeconds(panel ? panel->get<Animator>()->length() : 0);
  show(panel, false);
}

void TestHudWidgetA::openperso(int index) {
  logInfo(filled("Bouton numéro {0} a été cliqué.", index));
  if (index == 0)
    swap("testwidgedbluefin", 0);
  else if (Imageperson[0]->object().active())
    swap("testwidgedblueDebut", 1);
  if (index == 2) closeui();
  lastIndex = index;
}

// Both are there while one makes room for the other.
Task<> TestHudWidgetA::swap(std::string state, int stays) {
  wanted = stays;
  show(Imageperson[stays], true);
  persoAnim->play(state);
  co_await nextFrame();
  co_await seconds(persoAnim->length());
  if (wanted == stays) show(Imageperson[1 - stays], false);
}
