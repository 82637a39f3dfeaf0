#include "combat/QCombat_Manager_Setup.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombatSystem_HudEnemy.h"
#include "combat/QCombatSystem_TerrainFitter.h"
#include "combat/QCombat_Manager_End.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QCombat_Manager_Levels.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QCombat_Manager_Waves.h"
#include "combat/SkyLayer.h"
#include "core/DiveZiz_Json.h"
#include "core/DiveZiz_Log.h"
#include "core/DiveZiz_Thread.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "core/records/PlayerSelvaneZVX.h"
#include "engine/Random.h"
#include "engine/object/World.h"
#include "puzzle/Puzzle_Manager.h"
#include "services/QAnalytic_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_CameraBoundsLimiter.h"
#include "shell/QCore_CameraShake.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

namespace QCombat_Manager {

std::vector<std::function<void()>>& beginnings() {
  static std::vector<std::function<void()>> all;
  return all;
}

void Clear() {
  for (auto& begin : beginnings()) begin();
}

namespace {

AT_START = Features::reset([] {
  Clear();
  resurrection = 0;
  OnFightStands.clear();
  OnSkillAppearsOnGrid.clear();
  OnPuzzleMatchedCard.clear();
  OnPlayerLaunchedGreatAttack.clear();
});

// What is wrong with the stage's waves; nothing when all is well.
std::string complaint(const Data_ScenarioCombat& stage) {
  int enemies = stage.ennemisData.size(), brains = stage.ennemisIA.size();
  if (enemies != brains) return filled("Chaque ennemi: {0}; doit avoir son IA correspondant {1}", enemies, brains);
  if (!enemies) return "Aucun ennemi n'a été configué";
  if (stage.indexVague.empty()) return "Aucune vague d'ennemi n'a été crée";
  if (stage.indexVague.back() > enemies) return "Vous avez configuré plus de vague que d'ennemi disponible";
  return "";
}

// Makes all enemies of the stage, hidden. One that can't be made doesn't count: nobody could beat it.
Task<> fillCache(Ptr<Data_RegionCombat> region) {
  List<int> enemies = std::exchange(listeDataWarrior, {}), brains = std::exchange(listeDataIA, {}),
            ends = checkpointVaguesWarrior;
  for (int i = 0, wave = 0; i < enemies.size(); ++i) {
    while (ends.has(wave) && ends[wave] <= i) ++wave;
    auto data = co_await DiveZiz::GetWarrior(enemies[i], false);
    auto brain = co_await DiveZiz::GetIA(brains[i], false);
    CachedWarrior made;
    if (data && brain && data->playerCombat) {
      ChangeWarriorLevel(*data, region, false, false);
      made = MakeWarrior(data, brain);
    }
    if (made.body) {
      made.body->object().name += std::to_string(i);
      WarriorCache.push_back(made);
      listeDataWarrior.add(enemies[i]);
      listeDataIA.add(brains[i]);
      continue;
    }
    DiveZiz::LogError("[Combat Manager] - there is no enemy {0} with the brain {1}", enemies[i], brains[i]);
    for (int later = wave; later < ends.size(); ++later) --ends[later];
  }
}

auto& drawnLand = perFight<std::string>();  // of the region

void drawLand(const Data_RegionCombat& region) {
  std::vector<std::string> lands;
  for (auto& land : region.terrainsCombat)
    if (land) lands.push_back(land.name);
  drawnLand = lands.empty() ? "" : lands[theRandom().whole(0, static_cast<int>(lands.size()))];
}

// Each land has a sky of its own.
void showSky(const Data_ScenarioCombat& stage, const Data_RegionCombat& region) {
  auto* sky = terrainBg ? terrainBg->inChildren<SkyLayer>() : nullptr;
  auto* sprite = sky ? sky->object().get<SpriteRenderer>() : nullptr;
  auto& picture = stage.skyMaterial ? stage.skyMaterial : region.skyMaterial;
  if (sprite && picture) sprite->picture = picture;
}

void countPlay() {
  auto& game = *GameManager::data;
  if (GameManager::missionActuelle) ++GameManager::missionActuelle->nb_play;
  if (game.heroActuelData) ++game.dataProgressionJoueur->of(*game.heroActuelData)->data->nbre_play;
  --game.majAPKdelaiCombat;
}

}  // namespace

Task<> NewGame(Ptr<Data_ScenarioCombat> stage, Ptr<Data_RegionCombat> region, Ref<Camera> camera) {
  Clear();
  SetHitStopTweener(compSystem->object());
  if (camera) {
    camShaker = camera->object().get<QCore_CameraShake>();
    if (!camShaker) camShaker = &camera->object().add<QCore_CameraShake>();
  }
  auto& game = *GameManager::data;
  game.modeGameplay = static_cast<int>(QData_Enum::ModeGameplay::Combat);
  ++game.dataProgressionJoueur->summary->nbre_de_parties;
  QAnalytic_Manager::maxClickCount = QAnalytic_Manager::GlypheCombatCount = 0;
  QAnalytic_Manager::analyticEventsCombat = {};

  auto hero = game.heroActuelData;
  if (!hero || !stage || !region) co_return Abandon("there is no hero, no stage or no region");
  hero->comboDispo = hero->comboPts = 0;
  DropEffects(*hero);      // Of a fight that was left...
  hero->SoigneTout(true);  // ...and its wounds: who closed the game in his second fight comes straight back into it.
  GameManager::scenCombatActuel = stage;
  stage->CreateEvoMission(game.continentActu, false, false);
  if (auto wrong = complaint(*stage); !wrong.empty()) co_return Abandon(wrong);
  listeDataWarrior = stage->ennemisData.copy();
  listeDataIA = stage->ennemisIA.copy();
  checkpointVaguesWarrior = stage->indexVague.copy();
  if (checkpointVaguesWarrior.back() < listeDataWarrior.size()) checkpointVaguesWarrior.add(listeDataWarrior.size());

  for (auto* place : theWorld().findAll<Comp_Waypoint>()) wpList.push_back(place);
  std::sort(wpList.begin(), wpList.end(), [](auto& a, auto& b) { return a->index < b->index; });
  compHero = theWorld().find<Comp_Heros>();
  SpawnHero(hero);
  Task<> enemies = fillCache(region);
  co_await enemies;
  if (WarriorCache.empty()) co_return Abandon("none of its enemies could be made");
  drawLand(*region);
  Template land = LandOf(*stage, *region);
  if (!land) co_return Abandon("PAs de terrain dans cette region");
  _currentRegion = region;
  terrainBg = SpawnTerrain(land, camera, checkpointVaguesWarrior.size(), *compSystem->decorRoot);
  showSky(*stage, *region);
  auto* limiter = camera ? camera->object().get<QCore_CameraBoundsLimiter>() : nullptr;
  auto* fitter = terrainBg ? terrainBg->inChildren<QCombatSystem_TerrainFitter>() : nullptr;
  if (limiter && fitter && fitter->TerrainLimits()) limiter->limits = fitter->TerrainLimits();
  if (CanCreateVague()) CreateVague(nextVague);
  countPlay();
  OnFightStands();

  if (compSystem->loaderImage) compSystem->loaderImage->active(false);
  LoadingManager::PreventLoadingClose(false);
  // The clock runs, and foes act, once the player sees them.
  auto scene = compSystem;
  co_await until([&] { return !scene || !LoadingManager::LoadingScreenActive(); });
  if (!scene) co_return;
  Task<> opening = QStoryboarding_RoleRealisateur::CheckAndForceRole(stage->role_Page_DebutCombat, stage->id);
  co_await opening;
  if (!scene) co_return;
  if (compSystem->readyGo)
    compSystem->readyGo->active(true);
  else
    Puzzle_Manager::FreezeInputs = false;
  gameStart = true;
}

void Abandon(const std::string& reason) {
  DiveZiz::LogError("[Combat Manager] - this fight can't begin: {0}", reason);
  LoadingManager::PreventLoadingClose(false);
  // As soon as the change of scene that led here is over.
  auto leave = []() -> Task<> {
    co_await until([] { return !LoadingManager::LoadingScreenActive(); });
    LoadingManager::leave(QData_Enum::ModeGameplay::Combat);
  };
  leave();
}

void SpawnHero(const Ptr<Data_Heros>& hero) {
  if (compHero) compHero->InitialiseCharacter(hero);
}

Ref<Object> SpawnTerrain(const Template& land, const Ref<Camera>& camera, int sections, Object& parent) {
  if (!land) return nullptr;
  Object& made = land.copy(parent);
  AddAnimator(made);
  made.eachInChildren<SpriteRenderer>([](SpriteRenderer& one) { _decorRenderers.emplace_back(&one, one.color.a); });
  if (sections > 1 && camera) moveUnit = 2 * camera->orthographicSize * camera->aspect();
  return made;
}

CachedWarrior MakeWarrior(const Ptr<Data_Warrior>& data, const Ptr<Data_IA>& brain) {
  auto& scene = *compSystem;
  if (!scene.prefabWarrior || !scene.ennemiRoot) return {};
  Object& object = scene.prefabWarrior.copy(*scene.ennemiRoot);
  if (scene.spawnPt) object.worldPosition(scene.spawnPt->worldPosition());
  object.name = data->textData ? data->textData->nameTitle : "";
  object.active(false);
  CachedWarrior made{object.get<Comp_Warrior>(), data, brain, nullptr, nullptr};
  if (scene.prefabShadow && scene.decorRoot) {
    made.shadow = scene.prefabShadow.copy(*scene.decorRoot);
    made.shadow->active(false);
  }
  if (scene.prefabStat && scene.canvasCombat) {
    made.hud = scene.prefabStat.copy(*scene.canvasCombat).get<QCombatSystem_HudEnemy>();
    if (made.hud) made.hud->object().active(false);
  }
  return made;
}

bool RegisterEnemy(const Ref<Comp_Warrior>& warrior, const Ptr<Data_Warrior>& data, const Ptr<Data_IA>& ia,
                   const Ref<QCombatSystem_HudEnemy>& hud, const Ref<Object>& shadow, int number) {
  if (!warrior || !data || !ia) return false;
  warrior->InitialiseCharacter(data, ia, shadow, hud);
  if (!warrior->animChar) return false;
  warrior->idWarrior = number;
  warrior->animChar->active(true);
  AddCollisions(*warrior->animChar, ennemiesCollisions);
  return true;
}

Template LandOf(const Data_ScenarioCombat& stage, const Data_RegionCombat& region) {
  if (stage.terrainsCombat) return stage.terrainsCombat;
  for (auto& land : region.terrainsCombat)
    if (land && land.name == drawnLand) return land;
  return region.terrainsCombat[0];
}

bool LevelScenarioCombatPrioritaire(int heroLevel) {
  auto& stage = GameManager::scenCombatActuel;
  return stage && stage->lvHerosMin > 0 && heroLevel < stage->lvHerosMin;
}

}  // namespace QCombat_Manager
