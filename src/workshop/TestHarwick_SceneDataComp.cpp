// The board alone: gems to move, and nobody to strike. Emblems of the hero's skills come in turn. Above it the tunes.
#include "combat/Comp_Systems.h"
#include "core/DiveZiz_Json.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/object/World.h"
#include "engine/ui/Parts.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/SoundManager.h"
#include "workshop/Bench.h"

class TestHarwick_SceneDataComp final : public Bench {
 public:
  DESCRIBED(TestHarwick_SceneDataComp, Bench)
  TestHarwick_SceneDataComp() : Bench(520) {}

  float delay = 1, startTime = 1;  // seconds until the first emblem, and from one to the next
  float frequency = 0.5f;          // seconds between two looks at the frame rate

  void onFrame() override;

 protected:
  void build() override;

 private:
  void takeBoard();
  void sendEmblem();

  int index = 0;  // of the next emblem's slot
};
FIELDS(TestHarwick_SceneDataComp, delay, startTime, frequency)

void TestHarwick_SceneDataComp::build() {
  takeBoard();
  panel().anchors({{0, 1}, {1, 1}});
  panel().at(Vec2(0, -260));
  reading([this] { return filled("{0} FPS, next emblem: {1}", FramesPerSec, index < 3 ? index : 0); });
  heading("Music");
  for (auto& [name, value] : valuesOf<QData_Enum::TransitionType>())
    button(name, [value = value] {
      if (SoundManager::instance) SoundManager::instance->FadeInFadeOut(value);
    });
  FPS(frequency);
}

// What moves gems, and none of the fight. The hero is a copy that has all he knows at hand: the game's own keeps his
// slots.
void TestHarwick_SceneDataComp::takeBoard() {
  auto& driver = *theWorld().find<Comp_Systems>();
  Ref<Camera> camera = driver.puzzleCamera;
  show(Ref<Object>(driver.canvasHud->child("hud")), false);
  driver.remove();
  LoadingManager::PreventLoadingClose(false);
  if (auto& hero = GameManager::data->heroActuelData) {
    hero = DiveZiz::Clone(hero);
    hero->skillEquipe = hero->skillEvo.copy();
  }
  Puzzle_Manager::Reset();
  using QData_Enum::GemColor;
  Puzzle_Manager::Initialize({GemColor::Green, GemColor::Red, GemColor::Yellow, GemColor::Blue, GemColor::Purple},
                             camera);
  Puzzle_Manager::FreezeInputs = false;
  Puzzle_Manager::AllowInputs = true;
}

void TestHarwick_SceneDataComp::onFrame() {
  Bench::onFrame();
  float delta = theClock().delta();
  Puzzle_Manager::UpdatePuzzleGame(delta);
  if (delay >= 0)
    delay -= delta;
  else
    sendEmblem();
}

// Those of the first three slots, then once none.
void TestHarwick_SceneDataComp::sendEmblem() {
  delay = startTime;
  auto& hero = GameManager::data->heroActuelData;
  if (index < 3 && hero && hero->skillEquipe.has(index) && hero->skillEquipe[index])
    Puzzle_Manager::CreateBlason(hero->skillEquipe[index]);
  index = (index + 1) % 4;
}
