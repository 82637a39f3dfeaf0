// What scripted fights do to the fight itself: other heroes, more enemies, gems that go.
#include "combat/Comp_Heros.h"
#include "combat/Comp_Systems.h"
#include "combat/Comp_Warrior.h"
#include "combat/QCombatSystem_HudEnemy.h"
#include "combat/QCombat_Manager_Levels.h"
#include "combat/QCombat_Manager_Setup.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "combat_screens/UI_hudHpScorePause.h"
#include "core/DiveZiz_Json.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_Warrior.h"
#include "core/records/QStoryboarding_RolePage.h"
#include "engine/anim/Tween.h"
#include "engine/object/World.h"
#include "engine/ui/Parts.h"
#include "puzzle/Puzzle_Manager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

using Director = QStoryboarding_RoleRealisateur;
using namespace QCombat_Manager;
using GameManager::data;

// --- Heroes ---

Task<bool> Director::Swaphero(Cancel token, Ptr<Data_Heros> target) {
  if (!_instance || !data || !data->heroActuelData || !compHero) co_return false;
  if (!_instance->_heroBackUp) _instance->_heroBackUp = data->heroActuelData;
  if (!target) target = co_await DiveZiz::GetHeros(_instance->_heroTutosID, false, true);
  if (!target) co_return false;
  auto ready = target->Initialize(true, true);
  co_await ready;
  target->ResetJaugeCombo();
  if (!compHero) co_return false;

  std::string playing = compHero->currentAnimation;
  SpawnHero(target);
  if (data->storyVar == 1) data->heroActuelData->HitCancelSkill_Set(999);  // Nobody falls asleep in his first lessons.
  // The script gives him the skills that he needs.
  for (int slot = 0; slot < 4; ++slot) target->UnEquipedSlot(slot);
  compHero->currentAnimation = playing;
  if (auto* hud = theWorld().find<UI_hudHpScorePause>()) {
    hud->RefreshHeroFace();
    hud->RefreshSkillsIcons();
  }
  if (compSystem) setText(compSystem->TextComboDispo, "0");
  compHero->EnableTriggerAttack("Attack1", false);
  bool begins = compHero->indexCombo == 0;
  compHero->etatCombo = !begins || compHero->comboList.size() == 2 ? 2 : 0;
  compHero->PlayAnimation("Hero_Move_Deb");
  co_await nextFrame();
  if (!compHero) co_return false;
  bool stops = CheckStatisEffect(TypeEtatStaticCombat::NoComboContinuation);
  if (stops) {
    compHero->ClearComboQueue(true);
    compHero->ResetCombo();
  }
  compHero->PlayAnimation("Hero_Move_Retour");
  if (compHero->etatCombo == 2) {
    compHero->etatCombo = stops ? 0 : 1;
    if (!stops) after(*compHero, 0.5f, [] { compHero->ContinueCombo(); });
  }
  co_return !token.cancelled();
}

Task<> Director::SwapBackHero() {
  if (!_instance || !_instance->_heroBackUp || !data) co_return;
  data->heroActuelData = std::exchange(_instance->_heroBackUp, nullptr);
}

// --- Enemies ---

namespace {

// A new wave for whoever doesn't fit into the last one. Gives whether there is room for him right now.
bool makeRoom(bool forceNewWave) {
  auto& waves = checkpointVaguesWarrior;
  int count = waves.size(), cached = static_cast<int>(WarriorCache.size());
  int before = waves.has(count - 2) ? waves[count - 2] : 0;
  if (count == 0 || std::abs(cached - before) > 2 || count < nextVague || forceNewWave) {
    waves.add((count ? waves.back() : 0) + 1);
    return false;
  }
  int end = waves.has(nextVague - 1) ? waves[nextVague - 1] : 3,
      start = waves.has(nextVague - 2) ? waves[nextVague - 2] : 0;
  // Who joins a wave that is still to come, comes with it.
  bool fights = nextVague >= count;
  ++waves.back();
  if (fights) currentVague = waves.back();
  return fights && std::abs(end - start) < 3;
}

}  // namespace

Task<bool> Director::AddEnemy(Ptr<Data_Warrior> enemy, Ptr<Data_IA> ai, bool forceNewWave) {
  if (!gameStart || !enemy || !ai || !compSystem || !enemy->playerCombat) co_return false;
  bool comesNow = makeRoom(forceNewWave);
  listeDataWarrior.add(enemy->id);
  listeDataIA.add(ai->id);
  auto own = DiveZiz::Clone(enemy);
  ChangeWarriorLevel(*own, _currentRegion, false, false);
  WarriorCache.push_back(MakeWarrior(own, ai));
  // A land for one wave alone doesn't pass by yet.
  if (!moveUnit && checkpointVaguesWarrior.size() > 1 && compSystem->combatCamera)
    moveUnit = 2 * compSystem->combatCamera->orthographicSize * compSystem->combatCamera->aspect();
  if (!comesNow) co_return true;
  auto made = WarriorCache.back();
  show(made.body, true);
  show(made.shadow, true);
  show(made.hud, true);
  if (!RegisterEnemy(made.body, made.data, made.brain, made.hud, made.shadow, 2)) co_return true;
  currentWarriors.add(made.data);
  compWarrios.push_back(made.body);
  made.body->MoveToWaypoint();
  if (!data->enemisRencontres.contains(enemy->id)) data->enemisRencontres.add(enemy->id);
  co_return true;
}

// --- The board ---

Task<bool> Director::clearGems(Cancel token, Task<> (*remove)(Cancel)) {
  Task<> removed = remove(token);
  co_await removed;
  if (compHero) {
    compHero->ResetSkillList();
    compHero->ClearComboQueue(true);
  }
  auto rests = [] {
    auto now = compHero ? compHero->PlayingAnimation() : QComp_Character::Playing();
    return !compHero || (now.is("Stance") && now.progress > 0.1f);
  };
  co_await until([&] { return token.cancelled() || rests(); });
  co_return !token.cancelled();
}
Task<bool> Director::StopSpecialGemGameplay(Cancel token) {
  return clearGems(token, Puzzle_Manager::DeleteSpecialGemsFromGrid);
}
Task<bool> Director::StopSkillGemGameplay(Cancel token) {
  return clearGems(token, Puzzle_Manager::DeleteSkillGemsFromGrid);
}

// --- Rules ---

namespace {

List<QData_Enum::TypeEtatStaticCombat> _combatPasiveEffects_cache;
List<QData_Enum::TypeEtatStaticPuzzle> _puzzlePasiveEffects_cache;

template <class Effect>
void addMissing(const List<Effect>& to, const List<Effect>& from) {
  for (Effect effect : from)
    if (!to.contains(effect)) to.add(effect);
}

}  // namespace

void Director::CacheRoleEffects(const QStoryboarding_RolePage& page) {
  addMissing(_combatPasiveEffects_cache, page._combatPasiveEffects);
  addMissing(_puzzlePasiveEffects_cache, page._puzzlePasiveEffects);
}

void Director::GetLastRoleEffects(const QStoryboarding_RolePage& next) {
  addMissing(next._combatPasiveEffects, _combatPasiveEffects_cache);
  addMissing(next._puzzlePasiveEffects, _puzzlePasiveEffects_cache);
  ForgetRoleEffects();
}

void Director::ForgetRoleEffects() {
  _combatPasiveEffects_cache.clear();
  _puzzlePasiveEffects_cache.clear();
}

// --- Time ---

void Director::SetCombatPause(bool value) {
  if (!_instance) return;
  _instance->_isCombatPaused = value;
  if (!value) SetCombatTimeScale(1);
}
