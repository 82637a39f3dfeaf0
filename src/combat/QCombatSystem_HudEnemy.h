// What floats above an enemy: life, armour, and the turns until it acts.
#pragma once

#include "engine/draw/Image.h"
#include "engine/draw/Label.h"
#include "engine/ui/Slider.h"

class Comp_Warrior;

class QCombatSystem_HudEnemy final : public Component {
 public:
  DESCRIBED(QCombatSystem_HudEnemy, Component)

  // What it is about to do.
  enum State { Nothing, Stunned, Skill, Solo, Guard, Heal, Move, Call };
  static State stateOf(const Comp_Warrior& warrior);

  // Where the gauges float, and around what it turns while the enemy is stunned.
  void Place(Vec2 gauges, Vec2 head);
  void SetIconState(int state);
  void ShowTurns(bool shown, int left);
  void ShowPaused(bool paused);
  // True once: when a boss has just arrived.
  bool ShowBoss(bool boss);
  void ShowHealth(float from, float to);
  void ShowArmour(float damage, bool broken);
  // Shrinks and goes.
  void Destroy();

 private:
  Ref<Slider> sld_healthBar, sld_atbBar;
  Ref<Label> txt_toursAiCount;
  Ref<Image> img_turns, img_StateOrSkillIcon;
  Ref<Object> obj_StunIconVfx, obj_UltraIconVfx, obj_IsBossVfx, obj_IsAtbPaused, obj_stunVFX;
  std::vector<Picture> _iconBank;                     // by state
  Picture turns, turnsHot;                            // the last one is hot
  Picture ImageAtbNormalAttack, ImageAtbUltraAttack;  // fill the armour's gauge; the second while it is broken
  int turnsShown = -1, stateShown = -1;
};
