// How long the game's static data takes to be read: it must stay under 50 ms.
#include <benchmark/benchmark.h>

#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Assets.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"

static void readAllData(benchmark::State& state) {
  for (auto _ : state) {
    DiveZiz::_assetCache = std::make_unique<AssetCache>();
    DiveZiz::GetAllHeroes(true);
    DiveZiz::GetAllSkills(true);
    DiveZiz::GetAllWarriors(true);
    DiveZiz::GetAllIA(true);
    DiveZiz::GetGlyphes(true);
    DiveZiz::GetAptitude(1, true);
    DiveZiz::GetMaladieGem(0, true);
    DiveZiz::GetScenarioCombats(1, true);
    DiveZiz::GetRegionCombat(1, true);
    DiveZiz::GetAllContinent(true);
    DiveZiz::GetAPTimeExplorationsEvo(true);
    DiveZiz::GetDiapositives(true);
    DiveZiz::GetAllNotif();
    DiveZiz::GetAllCountry();
    QTrad_Manager::ChangeLanguage(0);
  }
}
BENCHMARK(readAllData)->Unit(benchmark::kMillisecond);

// What a fight asks for all the time.
static void copyOneSkill(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(DiveZiz::GetSkill(4, false).result());
}
BENCHMARK(copyOneSkill)->Unit(benchmark::kMicrosecond);
