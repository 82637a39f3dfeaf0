// Over a real fight: what it counts, and the hero's blows by hand.
#include "combat/Comp_Heros.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QCombat_Manager_Waves.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "puzzle/Puzzle_Manager.h"
#include "puzzle/Puzzle_MatchCard.h"
#include "workshop/Bench.h"
#include "workshop/Workshop.h"

class CompTour_TestPellamdScene final : public Bench {
 public:
  DESCRIBED(CompTour_TestPellamdScene, Bench)
  CompTour_TestPellamdScene() : Bench(140) {}

  float frequency = 0.5f;  // seconds between two looks at the frame rate

 protected:
  void build() override;

 private:
  static void withHero(const std::function<void(Comp_Heros&)>& action) {
    if (QCombat_Manager::compHero) action(*QCombat_Manager::compHero);
  }
  Task<> FPS();
  Task<> emblems();
  static std::string counts();

  int FramesPerSec = 0;
  bool emblemsCome = false;
};
FIELDS(CompTour_TestPellamdScene, frequency)

void CompTour_TestPellamdScene::build() {
  button("Attack", small, [] { withHero([](Comp_Heros& hero) { hero.AddComboQueue(); }); });
  button("Skill", small, [] { withHero([](Comp_Heros& hero) { hero.LaunchSkill(0); }); });
  button("4 gems", small, [] { withHero([](Comp_Heros& hero) { hero.LaunchSpecialSkill(1); }); });
  button("Heal", small, [] { withHero([](Comp_Heros& hero) { hero.HealPerso(true); }); });
  button("Restart", small, [] {
    withHero([](Comp_Heros& hero) { hero.HealPerso(true); });
    later([] { Workshop::open("sandbox"); });
  });
  button("Emblems", small, [this] {
    if (!std::exchange(emblemsCome, !emblemsCome)) emblems();
  });
  reading([this] { return filled("FPS: {0}, ", FramesPerSec) + counts(); });
  inFront();
  FPS();
}

std::string CompTour_TestPellamdScene::counts() {
  using namespace QCombat_Manager;
  auto& fighter = GameManager::data->heroActuelData;
  return filled("hits {0}, foes beaten {1} of {2}, wave {3}, AP {4}, Round {5}\n", hitComboNumber,
                statsCombat->totalEnnemiVaincus, listeDataWarrior.size(), nextVague, GameManager::data->scoreCombat,
                fighter ? fighter->comboDispo : 0) +
         filled("gems {4}; boxes: hero {0}, foes {1}; in the air: {2}, {3}", herosCollisions.size(),
                ennemiesCollisions.size(), herosMagicsCollisions.size(), ennemiesMagicsCollisions.size(),
                Puzzle_Manager::PuzzleMatchCard ? Puzzle_Manager::PuzzleMatchCard->TotalGem() : 0);
}

Task<> CompTour_TestPellamdScene::FPS() {
  while (true) {
    int frames = theClock().frame();
    double start = theClock().realNow();
    co_await realSeconds(frequency);
    FramesPerSec = toInt(roundEven((theClock().frame() - frames) / std::max(0.001, theClock().realNow() - start)));
  }
}

// Those of the first three equipped skills, one each second, and a second without one.
Task<> CompTour_TestPellamdScene::emblems() {
  for (int slot = 0; emblemsCome; slot = (slot + 1) % 4) {
    auto& fighter = GameManager::data->heroActuelData;
    if (slot < 3 && fighter && fighter->skillEquipe.has(slot) && fighter->skillEquipe[slot])
      Puzzle_Manager::CreateBlason(fighter->skillEquipe[slot]);
    co_await seconds(1);
  }
}
