// Any fighter, hero or enemy: its timed effects, what a hit does to it, healing.
#pragma once

#include "core/records/QData_StatsGame.h"
#include "engine/task/Task.h"

struct Data_Skill;
struct QData_Skill;

struct QData_Warrior : QData_StatsGame {
  DESCRIBED(QData_Warrior, QData_StatsGame)

  // How much more the two sides suffer from a hit than its raw damage.
  static constexpr float degatMultiplyerEnnemi = 5, degatMultiplyerHeros = 1.5f;

  int hitCancelParam = 0;
  List<Ptr<QData_Aptitude>> aptitudes;
  int skillAttakID = 0;
  Ptr<Data_Skill> skillAttak;    // the plain attack
  Ptr<Data_Skill> skillEnCours;  // the one being cast; an enemy's gauge is in it
  bool mort = false;
  Template playerCombat;
  Picture imageDefaite, imageExploration, imageStats;
  float hitCancelDiviseur = 1;
  float regenChrono = 0;
  int regenBonus = 0;
  float superArmorMax = 100, superArmorStunRecoveryTime = 5, superArmorHitRecoveryTime = 5;
  List<int> fxsUsed;
  std::function<bool()> CannotDieFunc;  // while it says yes, one point of health stays
  std::string HitBlockState;

  // Loads the plain attack, and heals when asked to. Nobody needs to wait for it.
  Task<> Initialize(bool soin);
  // Once a frame, in a fight.
  void Update();

  // --- Timed effects ---

  void UpdateAptitude();
  bool AddAptitude(Ptr<QData_Aptitude> aptitude);
  Task<bool> AddAptitude(int idAptitude);
  // A stat with what the effects add.
  int StatsValTotal(int stat) const;
  // What the effects say of this stat, added up as it stands there.
  int StatsPourcentTotal(int stat) const;

  // --- Skills ---

  // 0: usable, 1: a stat is too low, 2: the fighter is out, 4: there is no skill.
  int SkillQUsable(const Ptr<QData_Skill>& skill) const;
  // Writes into the skill what it does at its level and in these hands, and gives the fighter its effects.
  void LaunchQSkill(const Ptr<QData_Skill>& skill);
  void LaunchSkill(const Ptr<Data_Skill>& skill);

  // --- Being hit ---

  // What the hit would do, without luck and protection.
  float DegatQPhysique(const Ptr<QData_Skill>& skill) const;
  int SubitQSkill(const Ptr<QData_Skill>& skill, float multiAnim, bool clampToOne, bool immortalis);
  int SubitSkill(const Ptr<Data_Skill>& skill, float multiAnim, bool clampToOne,
                 const std::function<void(float damage, float seconds)>& pauseAtbEffect,
                 const std::function<void(float damage)>& resetAtbEffect, bool immortalis);
  void HitCancelSkill_Set(int value) { hitCancel_skill = value; }
  void HitCancelBouffe_Add(int value) { hitCancel_bouffe += value; }
  void HitCancel_Remove(int value);

  // --- Healing. `option` is HP, MP or Stamina. ---

  bool Soigne(int valSoin, int option, bool resurrect);
  void SoigneTout(bool resurrect);

  // --- Heroes get better by themselves ---

  // Seconds for one point of health.
  float RegenGoodFrequence(bool modeExplo = false) const;
  // The same by the former rule, which knew bands of health, and explorers who heal twice as fast.
  float EXRegenGoodFrequence(bool modeExplo) const;
  // Seconds until full health.
  float GetHealDuration() const;
  void RegenStartChrono() { regenChrono = RegenGoodFrequence(); }
  // Once a frame on the map.
  void UpdateRegenTpsReel();
};
