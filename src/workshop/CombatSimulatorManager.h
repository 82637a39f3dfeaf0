// One hero, one foe and one land, and all that they do is done by hand. It stands on the scene of the fights, without
// its board and its driver: fighters, blows and effects are the game's own.
#pragma once

#include "engine/anim/Tween.h"
#include "workshop/Bench.h"

class Comp_Heros;
class Comp_Systems;
class Comp_Warrior;
class QComp_Character;
struct Data_Heros;
struct Data_Skill;
struct Data_Warrior;

class CombatSimulatorManager final : public Bench {
 public:
  DESCRIBED(CombatSimulatorManager, Bench)
  CombatSimulatorManager() : Bench(belowTheFight) {}

  // --- Land: CombatSimulatorManager.cpp ---

  void LoadTerrain(const Template& land);
  void ResetTerrainControl();
  // To -1 or 1, at most five steps of the world; the land goes the other way. One at a time.
  void MoveTerrain(Vec2 direction, float moveUnit);
  int _moveSpeed = 1;  // of the world, a second

  // --- Hero: CombatSimulatorManager_Hero.cpp. Nothing happens while one is coming ---

  Task<> SelectPlayer(int id, Action loaded = nullptr);
  void PlayerAttack();
  void PlayerBurstAttack();
  void PlayerBlock();
  // While he stands. The level is 1 where none is given.
  void LaunchSkill(int id, std::optional<int> level);

  // --- Foe: CombatSimulatorManager_Foe.cpp. Nothing happens while one is coming or on his way ---

  void SelectEnemy(int id);
  void EnemyMove(int waypoint);
  void EnemyAttack();
  void EnemyBlock();
  // Any skill of the game. One whose movement he doesn't know comes with his own blow.
  void LaunchSkillEnemy(int id);

  // For tests.
  const Ref<Comp_Heros>& hero() const { return _currentHero; }
  const Ref<Comp_Warrior>& enemy() const { return _currentEnemy; }
  bool loadingHero() const { return _loadingHero; }
  bool enemyReady() const;

  void onFrame() override;

 protected:
  void build() override;

 private:
  void takeScene();
  void buildTerrain();
  void stopWalking();
  void buildHero();
  void buildEnemy();
  void UpdatePlayerControls();
  void UpdateEnemyControls();
  void HydrateSkills();
  void HydrateSkillsEnemy(const std::string& filter);
  void previewSolo();
  static bool standing(const QComp_Character& who);
  static void enable(const Ref<Button>& button, bool on);
  static Ptr<Data_Skill> prepared(int id, int level);

  Ref<Comp_Systems> _scene;
  Ref<TextField> _stageWaveCount;
  std::map<int, Template> _terrainsList;
  Tween _terrainMove;
  float _moveTerrainUnit = 5;

  Ref<Comp_Heros> _currentHero;
  Ptr<Data_Heros> _currentHero_data;
  bool _loadingHero = false;
  Vec3 _heroPlace;
  int _selectedSkillId = -1;
  Ref<Image> _img_playerIcon;
  Ref<Slider> _img_playerHeathBar;
  Ref<UI_Dropdown> _skillSelector;
  Ref<TextField> _inp_basic_attackCount, _inp_skill_lv, _inp_gem4_lv, _inp_gem5_lv;
  Ref<Button> _btn_basic_stance, _btn_basic_attack, _btn_burst_attack, _btn_basic_defense, _btn_basic_Die, _btn_gem_4,
      _btn_gem_5, _btn_launchSkill, _btn_solo;

  Ref<Comp_Warrior> _currentEnemy;
  Ptr<Data_Warrior> _currentEnemy_data;
  int _selectedId_Enemy = -1, _selectedSkillId_Enemy = -1;
  Ref<Image> _img_EnemyIcon;
  Ref<UI_Dropdown> _skillSelector_Enemy;
  Ref<TextField> _inp_skill_filter_Enemy;
  Ref<Button> _btn_basic_stance_Enemy, _btn_basic_attack_Enemy, _btn_basic_defense_Enemy, _btn_basic_Die_Enemy,
      _btn_launchSkill_Enemy;
  std::vector<Ref<Button>> _btn_waypoints;
};
