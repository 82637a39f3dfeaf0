// The hero of a fight. What breaks on the board becomes his attacks and skills.
#pragma once

#include "combat/QComp_Character.h"

struct Data_Heros;

class Comp_Heros final : public QComp_Character {
 public:
  DESCRIBED(Comp_Heros, QComp_Character)

  bool IsSkill = false;  // a skill plays, not a plain attack

  // Gives this hero a body, and makes him the present one.
  void InitialiseCharacter(const Ptr<Data_Heros>& data);

  // --- The Round ---

  // How many blows it would have now.
  int GreatAttackCount() const;
  bool LaunchGreatAttack(int count);

  // --- Attacks and skills ---

  void AddComboQueue();
  void SetComboCount(int amount) { _availableCombos = amount; }
  void LaunchAttack(int attackIndex);
  bool AttackPossible() const;
  bool SkillPossible() const;
  void LaunchSkill(const Ptr<Data_Skill>& skill);
  void LaunchSkill(int slot);
  void LaunchSpecialSkill(int tipe);  // 1: of gems 4, 2: of gems 5
  void ApplySkill(const Ptr<Data_Skill>& skill);

  // --- Being hit. Gives the damage, the strongest element or -1, and its strength ---

  Vec3 SubirSkill(const Ptr<Data_Skill>& skill, float damageMultiplier, bool noDamage, bool superArmor,
                  float superArmorDamageMultiplier, float skillSuperArmorDamages);
  void HealPerso(bool resurrect);
  void KillHero() { KillPerso(); }

  int DefaultCharacterSortingOrder() const override { return 4; }
  void OnCharacterGotHit(float damage) override;
  void OutlineCharacter(Color color, float thickness) override;
  void ClearComboQueue(bool resetAll) override;
  void OnSuperArmorBroken() override;

  void onFrame() override;
  void onLateFrame() override;

 private:
  void startGreatAttack();
  void grow();
  void UpdateSkillList();
  void UpdateHP();

  Ref<Object> fxDefenseAnimation, fxAttackAnimation;  // auras
  Ref<Object> dizzy;                                  // turns over him while he is stunned
  Ref<Object> beyond;                                 // shows him in front of all else, also over the board's edge
  float grown = 0;                                    // from 0 to 1, for the Round
};
