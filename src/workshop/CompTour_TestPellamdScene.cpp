// Over a real fight: what it counts, and the hero's blows by hand, also turn by turn.
#include "combat/Comp_Heros.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QCombat_Manager_StaticEffects.h"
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
  CompTour_TestPellamdScene() : Bench(206) {}

  float frequency = 0.5f;  // seconds between two looks at the frame rate
  float answer = 10;       // seconds that foes have in each turn

 protected:
  void build() override;

 private:
  static void withHero(const std::function<void(Comp_Heros&)>& action) {
    if (QCombat_Manager::compHero) action(*QCombat_Manager::compHero);
  }
  Task<> FPS();
  Task<> emblems();
  static std::string counts();
  void takeTurns(bool on);
  Task<> StartActivePhase();

  int FramesPerSec = 0;
  bool emblemsCome = false;
  bool turnByTurn = false, activePhase = false;
};
FIELDS(CompTour_TestPellamdScene, frequency, answer)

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
  button("Turns", small, [this] { takeTurns(!turnByTurn); });
  button("Strike", small, [this] { StartActivePhase(); });
  reading(half, [this] {
    return std::string(!turnByTurn ? "in real time" : activePhase ? "they fight" : "they wait for Strike");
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

// --- Turn by turn: gems only charge the hero, and nobody strikes until he is told to ---

void CompTour_TestPellamdScene::takeTurns(bool on) {
  using QData_Enum::TypeEtatStaticPuzzle;
  turnByTurn = on;
  if (on) {
    Puzzle_Manager::AddPassiveEffect(TypeEtatStaticPuzzle::No_PlayerAtkPlus);
    QCombat_Manager::AddStaticEffect(QCombat_Manager::TypeEtatStaticCombat::Enemy_No_Attack);
  } else {
    Puzzle_Manager::RemovePassiveEffect(TypeEtatStaticPuzzle::No_PlayerAtkPlus);
    QCombat_Manager::RemoveStaticEffect(QCombat_Manager::TypeEtatStaticCombat::Enemy_No_Attack);
  }
}

// He spends all that he has charged. Then foes may answer for a while.
Task<> CompTour_TestPellamdScene::StartActivePhase() {
  auto& hero = QCombat_Manager::compHero;
  if (!turnByTurn || activePhase || !hero || !hero->GreatAttackCount()) co_return;
  if (!hero->LaunchGreatAttack(hero->GreatAttackCount())) co_return;
  activePhase = true;
  co_await until([&] { return !hero || (!hero->IsGreatAttack && !hero->MustLaunchGreatAttack); });
  QCombat_Manager::RemoveStaticEffect(QCombat_Manager::TypeEtatStaticCombat::Enemy_No_Attack);
  co_await seconds(answer);
  activePhase = false;
  if (turnByTurn) takeTurns(true);
}
