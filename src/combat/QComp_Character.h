// What heroes, enemies and the things they throw have in common: a body that plays movements, a way to a place, a row
// of attacks, skills that wait for their turn, and armour that can break. One source file for each of these themes.
//
// What a body must be able to play is told in assets/animations/README.md.
#pragma once

#include <deque>

#include "core/records/Data_Skill.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Drawable.h"

class Comp_Waypoint;
class QComp_Collision;
class QComp_ShootMagic;

class QComp_Character : public Component {
 public:
  DESCRIBED(QComp_Character, Component)

  // What a body is playing.
  struct Playing {
    std::string_view name;
    float length = 0, progress = 0;  // seconds; how many times that has passed
    bool is(std::string_view state) const { return name == state; }
  };

  // --- Body: QComp_Character.cpp ---

  Template prefabAnimChar;
  Ref<Object> animChar;  // the body
  Ref<Animator> animator;
  std::string currentAnimation;  // asked for last
  Playing currentClipInfo;       // as it was when this fighter last looked
  bool isPersoLoad = false;

  // False when the body doesn't know the movement, and while the land travels.
  bool PlayAnimation(std::string_view stateName, float beginAtNormalizedTime = 0);
  Playing PlayingAnimation() const;
  bool HasAnimation(std::string_view stateName) const { return animator && animator->hasState(stateName); }
  // Seconds; none when the body doesn't know it.
  std::optional<float> GetAnimation(std::string_view stateName) const;
  bool IsAnimationFinish(std::string_view stateName) const;
  // When what plays now has come to its end.
  Task<> ExecuteAfterCurrentAnimation(Ref<Animator> body, std::function<void()> action);
  void EnableTriggerAttack(std::string_view flag, bool value);
  // Flags for one frame: 0 NoMove, 1 Parrade, 2 Hit, 3 Fall.
  void UpdateTriggerInt(int trigger) { triggersAnim.push_back(trigger); }
  void UpdateAnimation();
  void ResetTriggerAnim(bool option);
  void KillPerso();
  bool IsDying() const;

  // --- Way ---

  Vec2 speedPerso;  // x: in the world, a second
  float delayMove = 0;
  Vec2 currentDest;
  bool canPersoMove = false, isPersoMoving = false;
  Ref<Object> shadowPerso;  // one that is no part of the body

  void MoveTo(Vec2 dest, Vec2 speed, float delay);
  void TeleportTo(Vec2 dest) { object().worldPosition(dest); }
  void StopMove() { canPersoMove = false; }
  void ContinueMove() { canPersoMove = true; }

  // --- State ---

  bool IsPersoDead = false, IsPersoHit = false, isAttackWaiting = false;
  float delayAttack = 1, chronoDelayAttack = 0;

  // --- Looks ---

  static constexpr Color noTint{0, 0, 0, 0};
  Color IdleTint, ElementalTint = noTint, OnTimeTint = noTint;  // at rest; of an element; the flash of a hit
  int ElementalAlterationPriority = -1;
  Color ConstantTint() const { return isTint(ElementalTint) ? ElementalTint : IdleTint; }
  void SetSortingGroupPosition(int layer);
  int GetSortingGroupOrder() const { return _sortingGroup ? _sortingGroup->order : 0; }

  // --- Attacks in a row: QComp_Character_Combo.cpp ---

  static constexpr int mostAttacks = 12;
  int indexCombo = 0;
  int etatCombo = 0;  // 0: none, 1: under way, 2: waits while the land travels
  std::vector<Vec2> comboList;
  std::string nextComboState;
  int _availableCombos = 0;  // attacks that may follow now
  std::string last_attack_made;
  int last_attack_made_index = -1;
  bool IsGreatAttack = false;  // the Round
  float _greatAttackTimer = 0;
  int MustLaunchGreatAttack = 0;  // its blows that are still to come

  // Which attack plays, held or not: 1 to 12, else -1.
  int GetCurrentAttackIndex() const;
  bool GetAttackTriggerAt(int index) const;
  void SetAllAttackTriggers(bool value);
  bool SetAttackFromIndex(int index, bool reset);
  void ResetCombo();
  void UpdateCombo();
  void SaveCombo();
  bool RestoreLastAttack();
  void DeleteSavedAttack();
  int RemainingComboQueue() const { return _availableCombos; }
  void PushComboList(Vec2 step);
  void NextIndexCombo();
  void ContinueCombo();

  // --- Skills that wait: QComp_Character_Skills.cpp ---

  std::vector<Ptr<Data_Skill>> skillsQueue;  // strongest first, guards last
  std::vector<int> idSkillMatch;             // those that came from the board
  bool isSkillFinish = false, isSkillWaiting = false;

  void PushSkillsList(const Ptr<Data_Skill>& skill, bool fromSkillMatch);
  void NextIndexSkill() { isSkillFinish = skillsQueue.empty(); }
  void ResetSkillList();

  // --- Armour: QComp_Character_Armour.cpp ---

  bool IsSuperArmorBroken = false;
  // How much of it is gone, from 0 to 1.
  float GetSuperArmorBar() const { return _superArmorDamageTakenInARow / _superArmorMaxDamages; }
  // True when this broke it.
  virtual bool DamageSuperArmor(float value);
  void MendSuperArmor();
  // -1 and 0 when it has none.
  static std::pair<int, int> strongestElement(const Data_Skill& skill);
  void PlayHurt(int element);

  // --- What each kind does in its own way ---

  virtual int DefaultCharacterSortingOrder() const { return 0; }
  virtual void OnCharacterGotHit(float /*damage*/) {}
  virtual void OutlineCharacter(Color color, float thickness);  // in the world; 0 for none
  virtual void ClearComboQueue(bool resetAll);
  virtual void OnSuperArmorBroken();

  // --- Throwing: QComp_Character_Shots.cpp ---

  void UpdateShootMagic();

  void onCreated() override { chronoDelayAttack = delayAttack; }
  void onStart() override { _sortingGroup = object().get<DrawGroup>(); }
  void onPhysicsStep() override;

 protected:
  // One frame of all that is common; each kind does it first.
  void updateCharacter();
  // Puts a new body in place of the old one.
  void takeBody(const Template& body);
  bool walk(float step);
  void breakable(float most, float recovery);
  void UpdateSuperArmor(float seconds);
  void TintCharacter(Color color);
  static bool isTint(Color color) { return color.r > 0 || color.g > 0 || color.b > 0 || color.a > 0; }

  std::vector<Ref<QComp_ShootMagic>> allShootMagic;
  Ref<DrawGroup> _sortingGroup;
  float _superArmorRecoverySpeed = 10, _superArmorMaxDamages = 1;
  float _superArmorRecoveryChrono = 0, _superArmorRecoveryDelay = 0, _superArmorDamageTakenInARow = 0;

 private:
  std::vector<int> triggersAnim;
  Color _currentTintColor = noTint;
};
