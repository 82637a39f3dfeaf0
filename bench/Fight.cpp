// What a frame of a fight costs, without drawing: three foes, a combo, effects and numbers in the air: at most 0.2 ms.
// Between two blows it takes no memory; what is counted there is the game's clock, which is written down every second.
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "Playground.h"
#include "combat/Comp_Heros.h"
#include "combat/Comp_Warrior.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "core/QIdle_Manager.h"
#include "core/records/Data_Warrior.h"
#include "engine/object/World.h"

namespace {

void crowd() {
  beginFight(2);
  for (int i = 0; i < 240; ++i) theWorld().frame(1 / 60.0);
  for (auto& foe : QCombat_Manager::compWarrios)
    foe->dataWarrior->statsval[+QData_Enum::StatsValName::HP] =
        foe->dataWarrior->statsval[+QData_Enum::StatsValName::HPMax] = 1 << 30;
  QCombat_Manager::AddStaticEffect(QData_Enum::TypeEtatStaticCombat::Player_immortel);
}

void busyFight(benchmark::State& state) {
  crowd();
  for (auto _ : state) {
    QCombat_Manager::compHero->SetComboCount(3);
    theWorld().frame(1 / 60.0);
  }
  // So that nobody measures a fight that stands still.
  state.counters["hits a second"] =
      benchmark::Counter(60.0 * QCombat_Manager::hitComboNumber, benchmark::Counter::kAvgIterations);
  theWorld().clear();
}
BENCHMARK(busyFight)->Unit(benchmark::kMicrosecond);

void betweenTwoBlows(benchmark::State& state) {
  crowd();
  QCombat_Manager::AddStaticEffect(QData_Enum::TypeEtatStaticCombat::Enemy_No_Attack);
  if (auto* clock = theWorld().find<QIdle_Manager>())
    clock->enabled(false);  // writes down each second that somebody plays
  for (int i = 0; i < 120; ++i) theWorld().frame(1 / 60.0);
  long before = allocations();
  for (auto _ : state) theWorld().frame(1 / 60.0);
  state.counters["allocations"] =
      benchmark::Counter(static_cast<double>(allocations() - before), benchmark::Counter::kAvgIterations);
  theWorld().clear();
}
BENCHMARK(betweenTwoBlows)->Unit(benchmark::kMicrosecond);

}  // namespace
