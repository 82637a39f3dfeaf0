#include "combat/QComp_DashAndSkill.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager.h"
#include "combat/QCombat_Manager_Line.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Tuning.h"
#include "core/QData_GameManager.h"
#include "core/records/Data_Heros.h"
#include "engine/Numbers.h"
#include "engine/anim/Tween.h"
#include "engine/object/Call.h"

FIELDS(QComp_DashAndSkill, rules, speedDash, dashAnim, testMode, testLevelPerso, testLevelSkill, testNombreCombo,
       goPositions)
ACTIONS(QComp_DashAndSkill, DashAndSkill, StopCombo)

using DashRule = QComp_DashAndSkill::DashRule;
FIELDS(DashRule, condition, parametre, destination, plays, offset)

bool QComp_DashAndSkill::holds(const DashRule& rule) const {
  int x = toInt(rule.parametre.x), y = toInt(rule.parametre.y);
  if (testMode) {
    const int reached[] = {x, testLevelPerso, testLevelSkill, testNombreCombo};
    return rule.condition >= 0 && rule.condition < 4 && x <= reached[rule.condition];
  }
  auto hero = GameManager::data ? GameManager::data->heroActuelData : nullptr;
  if (!hero) return false;
  switch (rule.condition) {
    case DashRule::Always: return true;
    case DashRule::HeroLevel: return x <= hero->level;
    case DashRule::GreatAttacks: return x <= hero->comboDispo;
    case DashRule::SkillLevel: {
      auto skill = GameManager::GetSkillEvoById(x);
      return skill && y <= skill->level;
    }
  }
  return false;
}

void QComp_DashAndSkill::onStart() {
  animator = object().get<Animator>();
  startPos = currentDest = object().worldPosition();
}

const DashRule* QComp_DashAndSkill::ChooseCondition() const {
  auto found = std::find_if(rules.begin(), rules.end(), [this](auto& rule) { return holds(rule); });
  return found == rules.end() ? nullptr : &*found;
}

void QComp_DashAndSkill::LooQDestination(Vec3 to) {
  object().scale({to.x >= object().worldPosition().x ? 1.f : -1.f, 1});
}

void QComp_DashAndSkill::PlayAnim(std::string_view state) {
  if (animator) animator->play(state, 0);
}

void QComp_DashAndSkill::go(Vec3 to, std::function<void()> then) {
  PlayAnim(dashAnim);
  moveToPoint(object(), to, speedDash).then(std::move(then));
}

// Without anybody there it stays as it was.
void QComp_DashAndSkill::findGoal(int destination) {
  if (destination == 0 || (destination == 1 && testMode)) currentDest = startPos;
  if (testMode) {
    int place = std::min(destination, 4) - 2;  // The last enemy is the third one.
    if (destination <= 5 && goPositions.has(place) && goPositions[place])
      currentDest = goPositions[place]->worldPosition();
    return;
  }
  if (destination == 1 && QCombat_Manager::compHero) currentDest = QCombat_Manager::compHero->object().worldPosition();
  Ref<Comp_Waypoint> place;
  if (destination >= 2 && destination <= 4) place = QCombat_Manager::GetWaypointTarget(destination - 2);
  if (destination == 5) place = QCombat_Manager::MostRightOccupiedPoint();
  if (place) currentDest = place->object().worldPosition();
}

void QComp_DashAndSkill::DashAndSkill() {
  const DashRule* rule = ChooseCondition();
  if (!rule) return;
  findGoal(rule->destination);
  Vec3 goal = currentDest + rule->offset;
  LooQDestination(goal);
  go(goal, [this, plays = rule->plays] {
    LooQDestination(currentDest);
    PlayAnim(plays);
    if (GameManager::useNewSystemCombo && !testMode && plays == "Stance" && QCombat_Manager::compHero)
      QCombat_Manager::compHero->etatCombo = 0;
  });
}

// Backwards: it never turns its back on whom it fights.
void QComp_DashAndSkill::StopCombo() {
  if (!testMode && QCombat_Manager::compHero) QCombat_Manager::compHero->etatCombo = 0;
  if ((object().worldPosition() - startPos).length() <= 0.001f) return;
  go(startPos, [this] { PlayAnim("Stance"); });
}
