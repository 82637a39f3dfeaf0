// An enemy on the field: its place in the line, its gauges, what a hit does to it. What it wants its brain decides.
#pragma once

#include "combat/QComp_Character.h"

class Comp_IA;
class Comp_Waypoint;
class QCombatSystem_HudEnemy;
struct Data_IA;
struct Data_Warrior;

class Comp_Warrior final : public QComp_Character {
 public:
  DESCRIBED(Comp_Warrior, QComp_Character)

  int idWarrior = 0;
  Ptr<Data_Warrior> dataWarrior;  // its own
  Ref<Comp_IA> compIA;
  Ref<QCombatSystem_HudEnemy> hudStat;
  Ref<Comp_Waypoint> currentWaypoint;
  bool canReachHero = false;  // has arrived, and may act
  bool isDying = false;
  bool alreadyAttack = false;
  bool isWaiting = false;  // decides nothing for a while
  int invocationDone = 0;  // enemies that it called

  void InitialiseCharacter(const Ptr<Data_Warrior>& data, const Ptr<Data_IA>& ia, const Ref<Object>& shadow,
                           const Ref<QCombatSystem_HudEnemy>& stat);
  void KillWarrior();

  // --- What the brain asks for ---

  void LaunchSkill(const Ptr<Data_Skill>& skill, float animationOffset);
  // By its number, at once: for scenes that play an enemy by hand.
  Task<> LaunchSkill(int id);
  void MoveBySkill(Vec3 command, std::function<void()> then);
  Task<> PrelaunchInvocationWarrior(Vec3 command, std::function<void()> then);
  void WaitXTime(float seconds);
  Task<> InvoquerWarrior(int idWarrior, int idIA, float delay);
  Task<> InvoquerUnWarriorTask(int idWarrior, int idIA);
  void hideBubbles();

  // --- Being hit. Gives the damage, the strongest element or -1, and its strength ---

  Vec3 SubirSkill(const Ptr<Data_Skill>& skill, float damageMultiplier, bool clampToOne, bool noDamage, bool superArmor,
                  float superArmorDamageMultiplier, float skillSuperArmorDamages);
  // From where a number rises so that it comes to rest above the gauges, or beside them where there is no room.
  Vec2 NumberPlace(Vec2 contact, bool broken) const;
  void ResetAtb(float damage);
  void PauseAtbVfx(float damage, float seconds);

  // --- The line ---

  // To the first free place.
  void MoveToWaypoint();
  void MoveToWaypoint(int waypoint, bool force, float delay);
  void MoveToWaypoint(const Ref<Comp_Waypoint>& waypoint, bool force, float delay);
  void MoveToNextWaypoint(bool force, float delay);
  void MoveToPrevWaypoint(bool force, float delay);

  int DefaultCharacterSortingOrder() const override;
  void OnCharacterGotHit(float damage) override;
  void OnSuperArmorBroken() override;

  void onFrame() override;
  void onLateFrame() override;

 private:
  void UpdateWaypoint();
  void UpdateHP();
  void UpdateATB();
  void die();
  float topOfBody() const;
  void placeGauges();
  float highest() const;

  Ref<Object> ptHudStat, ptShadow;           // where the gauges float, and a shadow of its own
  Ref<Object> ptBulleNormale, ptBulleUltra;  // a skill is ready, a solo is
  float chronoWait = 0;
  bool canWait = false;
  float oldHpValue = 0;
};
