// Over a real fight, which words may choose: what it counts, and the hero's blows by hand, also turn by turn.
#include "combat/Comp_Heros.h"
#include "combat/Comp_IA.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "combat/QCombat_Manager_Waves.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Numbers.h"
#include "engine/ui/Parts.h"
#include "puzzle/Puzzle_Manager.h"
#include "puzzle/Puzzle_MatchCard.h"
#include "workshop/Bench.h"
#include "workshop/Workshop.h"

class CompTour_TestPellamdScene final : public Bench {
 public:
  DESCRIBED(CompTour_TestPellamdScene, Bench)
  CompTour_TestPellamdScene() : Bench(264) {}

  int herosPartie = -1;  // below 0: the present one
  int idScenarioCombat = 12;
  // In place of the stage's: its foes, their brains, and how many have come by the end of each wave. Foes alone come in
  // one wave; who is given no brain keeps his own.
  List<int> listeDataWarrior, listeDataIA, checkpointVaguesWarrior;
  Template terrain;
  bool isTimeSession = false;
  float timeSession = 60;  // seconds, counted down
  float frequency = 0.5f;  // seconds between two looks at the frame rate
  float answer = 10;       // seconds that foes have in each turn

  void onFrame() override;

 protected:
  void build() override;

 private:
  static void withHero(const std::function<void(Comp_Heros&)>& action) {
    if (QCombat_Manager::compHero) action(*QCombat_Manager::compHero);
  }
  void chooseFight();
  static void HealHero();
  static void RestartSession();
  Task<> CreerBlason(int id);
  static std::string counts();
  void takeTurns(bool on);
  Task<> StartActivePhase();

  Ref<TextField> slot, emblem, word, wordSize;
  Ref<Slider> timeBar;
  bool turnByTurn = false, activePhase = false;
};
FIELDS(CompTour_TestPellamdScene, herosPartie, idScenarioCombat, listeDataWarrior, listeDataIA, checkpointVaguesWarrior,
       terrain, isTimeSession, timeSession, frequency, answer)

void CompTour_TestPellamdScene::build() {
  chooseFight();
  button("Attack", small, [] { withHero([](Comp_Heros& hero) { hero.AddComboQueue(); }); });
  for (int tipe : {1, 2})
    button(filled("{0} gems", tipe + 3), small,
           [tipe] { withHero([tipe](Comp_Heros& hero) { hero.LaunchSpecialSkill(tipe); }); });
  slot = &field("slot", "0", small);
  button("Skill", small,
         [this] { withHero([this](Comp_Heros& hero) { hero.LaunchSkill(number(slot).value_or(-1)); }); });
  button("Heal", small, HealHero);
  emblem = &field("skill", "4", small);
  button("Emblem", small, [this] { CreerBlason(number(emblem).value_or(-1)); });
  word = &field("word", "Boom!", quarter);
  wordSize = &field("size", "50", small);
  button("Show it", small, [this] {
    auto& scene = QCombat_Manager::compSystem;
    if (scene && scene->ptTextAttack)
      scene->PlayPuzzleFX(scene->ptTextAttack->worldPosition(), word->text(),
                          static_cast<float>(number(wordSize).value_or(50)));
  });
  button("Restart", small, RestartSession);
  button("Turns", small, [this] { takeTurns(!turnByTurn); });
  button("Strike", small, [this] { StartActivePhase(); });
  reading(quarter, [this] {
    return std::string(!turnByTurn ? "in real time" : activePhase ? "they fight" : "they wait");
  });
  if (isTimeSession) timeBar = &gauge(quarter);
  reading([this] { return filled("FPS: {0}, ", FramesPerSec) + counts(); });
  inFront();
  FPS(frequency);
}

// It stands before the fight's own driver begins.
void CompTour_TestPellamdScene::chooseFight() {
  GameManager::data->scoreCombat = 0;
  if (herosPartie >= 0) GameManager::SwapHeros(herosPartie);
  auto stage = DiveZiz::GetScenarioCombat(idScenarioCombat, 1, false).result();
  if (!stage) return logWarning(filled("there is no stage {0}", idScenarioCombat));
  if (!listeDataWarrior.empty()) {
    stage->ennemisData = listeDataWarrior;
    stage->ennemisIA = listeDataWarrior.copy();  // a brain has its foe's number
    stage->indexVague = {listeDataWarrior.size()};
  }
  for (int i = 0; i < std::min(listeDataIA.size(), stage->ennemisIA.size()); ++i) stage->ennemisIA[i] = listeDataIA[i];
  if (!checkpointVaguesWarrior.empty()) stage->indexVague = checkpointVaguesWarrior;
  if (terrain) stage->terrainsCombat = terrain;
  GameManager::scenCombatActuel = stage;
}

void CompTour_TestPellamdScene::onFrame() {
  Bench::onFrame();
  if (!timeBar) return;
  float left = std::max(0.f, timeSession - QCombat_Manager::timeSession);
  timeBar->value(left / std::max(1.f, timeSession));
  setText(Ref<Label>(timeBar->object().inChildren<Label>()), std::to_string(toInt(left)));
}

// Who sleeps, or has nobody left to fight, needs a new fight.
void CompTour_TestPellamdScene::HealHero() {
  auto& fighter = GameManager::data->heroActuelData;
  if (!fighter) return;
  if (fighter->mort || QCombat_Manager::combatEnd) return RestartSession();
  withHero([](Comp_Heros& hero) { hero.HealPerso(true); });
}

void CompTour_TestPellamdScene::RestartSession() {
  withHero([](Comp_Heros& hero) { hero.HealPerso(true); });
  Workshop::LoadLevelAsync();
}

Task<> CompTour_TestPellamdScene::CreerBlason(int id) {
  auto skill = co_await DiveZiz::GetSkill(id, false);
  if (skill)
    Puzzle_Manager::CreateBlason(skill);
  else
    logWarning(filled("there is no skill {0}", id));
}

std::string CompTour_TestPellamdScene::counts() {
  using namespace QCombat_Manager;
  auto& fighter = GameManager::data->heroActuelData;
  return filled("hits {0}, foes beaten {1} of {2}, wave {3}, AP {4}, Round {5}\n", hitComboNumber,
                statsCombat->totalEnnemiVaincus, QCombat_Manager::listeDataWarrior.size(), nextVague,
                GameManager::data->scoreCombat, fighter ? fighter->comboDispo : 0) +
         filled("gems {4}; boxes: hero {0}, foes {1}; in the air: {2}, {3}", herosCollisions.size(),
                ennemiesCollisions.size(), herosMagicsCollisions.size(), ennemiesMagicsCollisions.size(),
                Puzzle_Manager::PuzzleMatchCard ? Puzzle_Manager::PuzzleMatchCard->TotalGem() : 0);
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
  co_await seconds(std::min(1.f, answer));  // They make up their minds.
  for (auto& foe : QCombat_Manager::compWarrios)
    if (foe && foe->compIA) foe->compIA->UpdateTour(false, foe->compIA->ToursMax);
  co_await seconds(answer);
  activePhase = false;
  if (turnByTurn) takeTurns(true);
}
