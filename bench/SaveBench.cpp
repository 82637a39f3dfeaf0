// What saving a full game costs the main thread: it must stay under 4 ms, so that no frame is missed. The cipher and
// the disk are the worker's.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include "Boot.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/PackPaiement.h"
#include "engine/Background.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/object/World.h"
#include "save/DiveZiz_SavePatches.h"
#include "save/PlayerRun_Manager.h"
#include "save/QMgr_SaveManager.h"

using GameManager::data;

namespace {

// Six lands with all their stages won, every hero, and a well-stocked shop.
void playToTheEnd() {
  DiveZiz::ApplySavePatches(false, false);
  data->evoMission = {make<QData_SubList>()};
  for (int land = 1; land <= 6; ++land) {
    auto progress = make<QData_SubList>();
    for (int id = 0; id < 60; ++id) {
      auto stage = make<Data_EvoMission>();
      stage->id = id;
      stage->isLevelPass = true;
      stage->objectifsOK = {true, true, true};
      stage->objectifs = {make<QVectorN>(1, 1, 0), make<QVectorN>(2, 50, 0), make<QVectorN>(3, 15, 0)};
      progress->listeDataEvoMission.add(stage);
    }
    data->evoMission.add(progress);
  }
  for (int i = 0; i < 60; ++i) {
    auto pack = make<PackPaiementV2>();
    pack->name = pack->name_en = pack->tag = "a pack of the shop";
    pack->description = pack->description_en = std::string(120, 'a');
    pack->prices.add(make<Price>());
    data->GameSavedEvo->zorariVoroz->packs.add(pack);
  }
}

}  // namespace

static void saveAFullGame(benchmark::State& state) {
  Folders::home("/tmp/selvane-bench-" + std::to_string(getpid()));
  theWorld().clear();
  boot();
  PlayerRun_Manager::Initialisation();
  QMgr_SaveManager::Initialisation();
  QMgr_SaveManager::savesWereRead = QData_SaveZorariVoroz::AlreadyLoaded = true;
  playToTheEnd();
  for (auto _ : state) {
    auto start = std::chrono::steady_clock::now();
    QData_SaveZorariVoroz::SaveInCache();
    QMgr_SaveManager::SaveGame();
    state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    Background::wait();
  }
  Files::remove(Folders::home());
}
BENCHMARK(saveAFullGame)->Unit(benchmark::kMillisecond)->UseManualTime();
