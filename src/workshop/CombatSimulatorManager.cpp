#include "workshop/CombatSimulatorManager.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "combat/QCombat_Manager_Hits.h"
#include "combat/QCombat_Manager_Line.h"
#include "combat/QCombat_Manager_Setup.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "core/records/QData_Continent.h"
#include "engine/object/World.h"
#include "engine/ui/Parts.h"
#include "puzzle/Puzzle_Grid.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_CameraShake.h"
#include "shell/QCore_UIManager.h"
#include "shell/SoundManager.h"
#include "workshop/FPSDisplay.h"

FIELDS(CombatSimulatorManager, _moveSpeed)

namespace {

// Every land on which the game has fights.
Task<std::vector<Template>> allLands() {
  std::map<std::string, Template> lands;
  auto continents = co_await DiveZiz::GetAllContinent(true);
  for (auto& continent : continents) {
    auto stages = co_await DiveZiz::GetScenarioCombats(continent->id, true);
    if (stages == nullptr) continue;
    for (auto& stage : stages) {
      if (stage->terrainsCombat) lands[stage->terrainsCombat.name] = stage->terrainsCombat;
      auto region = co_await DiveZiz::GetRegionCombat(stage->regionId, true);
      if (!region) continue;
      for (auto& land : region->terrainsCombat)
        if (land) lands[land.name] = land;
    }
  }
  std::vector<Template> all;
  for (auto& [name, land] : lands) all.push_back(land);
  co_return all;
}

}  // namespace

void CombatSimulatorManager::build() {
  takeScene();
  object().add<FPSDisplay>();
  buildHero();
  buildEnemy();
  buildTerrain();
  SelectPlayer(0, [this] {
    auto first = DiveZiz::GetAllWarriors(true).result();
    if (!first.empty()) SelectEnemy(first[0]->id);
  });
}

// What a fight needs, and nothing that would drive it.
void CombatSimulatorManager::takeScene() {
  using namespace QCombat_Manager;
  _scene = theWorld().find<Comp_Systems>();
  _scene->enabled(false);
  LoadingManager::PreventLoadingClose(false);
  if (Puzzle_Grid::Instance) Puzzle_Grid::Instance->object().destroy();
  for (const char* part : {"hud", "combo", "shuffle", "end"})
    if (auto* shown = _scene->canvasHud->child(part)) shown->destroy();
  if (auto* wallet = theWorld().scene().child("wallet canvas")) wallet->destroy();
  _scene->canvasHud = panel().parent();  // A solo hides this panel, and shows it again.

  Clear();
  DiveZiz::CreaBD();
  if (SoundManager::instance) SoundManager::instance->FadeInFadeOut(4, SoundManager::instance->BGMCombat);
  for (auto* place : theWorld().findAll<Comp_Waypoint>()) {
    place->nextWaypoint = place->prevWaypoint = nullptr;  // Nobody moves up by himself.
    wpList.push_back(place);
  }
  std::sort(wpList.begin(), wpList.end(), [](auto& a, auto& b) { return a->index < b->index; });
  SetCombatTimeScale(1);
  SetHitStopTweener(&object());
  SetCollisionMatrice(DiveZiz::GetCombatCollisionMatrice().result());
  Object& camera = _scene->combatCamera->object();
  camShaker = camera.get<QCore_CameraShake>();
  if (!camShaker) camShaker = &camera.add<QCore_CameraShake>();
  gameStart = true;
}

void CombatSimulatorManager::onFrame() {
  Bench::onFrame();
  if (!_scene) return;
  if (auto speed = number(_stageWaveCount); speed && *speed > 0) _moveSpeed = *speed;
  QCombat_Manager::KeepTerrainInBounds();
  UpdatePlayerControls();
  UpdateEnemyControls();
  QCombat_Manager::UpdateCollisions();
}

// --- The land ---

void CombatSimulatorManager::buildTerrain() {
  heading("Land");
  Choices names;
  for (auto& land : allLands().result()) {
    int number = static_cast<int>(_terrainsList.size());
    _terrainsList[number] = land;
    names.emplace_back(number, land.name);
  }
  fill(&picker([this](int number) { LoadTerrain(_terrainsList[number]); }), names);
  _stageWaveCount = &field("speed", "", small);
  button("Pause", [] {
    logInfo("Openning Win Pause");
    QCore_UIManager::OpenWindow("UI_WinPause");
  });
  button("Move left", [this] { MoveTerrain({-1, 0}, _moveTerrainUnit); });
  button("Move right", [this] { MoveTerrain({1, 0}, _moveTerrainUnit); });
  button("Reset", [this] { ResetTerrainControl(); });
  if (!_terrainsList.empty()) LoadTerrain(_terrainsList[0]);
}

void CombatSimulatorManager::LoadTerrain(const Template& land) {
  using namespace QCombat_Manager;
  if (!land || !_scene->decorRoot) return;
  if (_terrainMove.running()) _terrainMove.cancel(), stopWalking();
  if (terrainBg) terrainBg->destroy();
  _decorRenderers.clear();
  terrainBg = SpawnTerrain(land, _scene->combatCamera, 1, *_scene->decorRoot);
  ResetTerrainControl();
}

void CombatSimulatorManager::ResetTerrainControl() {
  if (!QCombat_Manager::terrainBg) return;
  QCombat_Manager::terrainBg->turn(0);
  QCombat_Manager::terrainBg->position({});
}

void CombatSimulatorManager::MoveTerrain(Vec2 direction, float moveUnit) {
  auto land = QCombat_Manager::terrainBg;
  if (!land || _terrainMove.running()) return;
  float length = direction.length();
  if (length <= 0.00001f) return;
  Vec3 from = land->worldPosition(), way = direction * (-std::min(moveUnit, 5.f) / length);
  if (_currentHero) _currentHero->PlayAnimation("Hero_Move_Deb");
  _terrainMove =
      tween(*land, 0, 1, Vec2(way).length() / static_cast<float>(_moveSpeed), [land, from, way](float share) {
        Vec3 before = land->worldPosition(), now = from + way * share;
        land->worldPosition(now);
        QCombat_Manager::HeroMoveVector = now - before;
      });
  _terrainMove.then(weak(this, &CombatSimulatorManager::stopWalking));
}

void CombatSimulatorManager::stopWalking() {
  QCombat_Manager::HeroMoveVector = {};
  if (_currentHero) _currentHero->PlayAnimation("Hero_Move_Retour");
}

// --- For both sides ---

bool CombatSimulatorManager::standing(const QComp_Character& who) { return who.PlayingAnimation().is("Stance"); }

void CombatSimulatorManager::enable(const Ref<Button>& button, bool on) {
  if (button) button->interactable = on;
}

Ptr<Data_Skill> CombatSimulatorManager::prepared(int id, int level) {
  if (id < 0) return nullptr;
  auto skill = DiveZiz::GetSkill(id, false).result();
  if (!skill) return nullptr;
  skill->level = level;
  skill->PatchDataAvecStatsEvo(false);
  return skill;
}
