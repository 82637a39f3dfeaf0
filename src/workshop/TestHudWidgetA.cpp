// Interface pieces alone: panels that come and go, two characters that change places, a camera to drag.
#include "engine/anim/Animator.h"
#include "engine/anim/Tween.h"
#include "engine/draw/Camera.h"
#include "engine/object/World.h"
#include "engine/ui/Parts.h"
#include "workshop/Bench.h"
#include "workshop/TestPanZoom.h"

class TestHudWidgetA final : public Bench {
 public:
  DESCRIBED(TestHudWidgetA, Bench)
  TestHudWidgetA() : Bench(640) {}

  // Character buttons: 0 brings the first one back, 1 the second, 2 closes the panel too.
  void openperso(int index);

 protected:
  void build() override;

 private:
  void closeui();

  Ref<Object> widgetC;
  std::array<Ref<Image>, 2> Imageperson;
  int lastIndex = -1;
};
FIELDS(TestHudWidgetA)

void TestHudWidgetA::build() {
  Object& land = theWorld().scene().addChild("land");
  auto& ground = land.add<SpriteRenderer>();
  ground.picture = Picture("title/sky");
  auto& camera = land.addChild("camera control").add<TestPanZoom>();
  camera.container = &ground;
  Camera::main()->orthographicSize = 3;  // There is something to drag.

  heading("Panels");
  button("Open", [this] { show(widgetC, true); });
  button("Close", [this] { closeui(); });
  heading("Characters");
  for (int index : {0, 1, 2}) button("Character " + std::to_string(index), [this, index] { openperso(index); });
  for (int hero : {0, 1}) {
    Imageperson[hero] = &picture(160, 160);
    Imageperson[hero]->picture = Picture("heroes/" + std::to_string(hero) + "-face");
  }
  show(Imageperson[1], false);
  Object& window = Template("ui/window").copy(*panel().parent());
  Object& inside = Template("ui/panel").copy(window);
  inside.name = "panel";
  inside.size({420, 260});
  inside.at(Vec2(0, 300));
  inside.child("title")->active(false);
  if (auto* close = inside.child("close") ? inside.child("close")->get<Button>() : nullptr)
    close->onClick([this] { closeui(); });
  widgetC = &window;
}

// Hidden once its movement is over.
void TestHudWidgetA::closeui() {
  auto* animator = widgetC->get<Animator>();
  if (!widgetC->active() || !animator) return;
  animator->trigger("Close");
  after(*widgetC, animator->length(), [this] { show(widgetC, false); });
}

void TestHudWidgetA::openperso(int index) {
  logInfo(filled("Bouton numéro {0} a été cliqué.", index));
  auto swap = [this](bool first) {
    show(Imageperson[0], first);
    show(Imageperson[1], !first);
  };
  if (Imageperson[0]->object().active()) swap(false);
  if (index == 2) closeui();
  if (index == 0) swap(true);
  lastIndex = index;
}
