#include "combat/QCombatSystem_HudEnemy.h"

#include "combat/Comp_Warrior.h"
#include "core/records/Data_Warrior.h"
#include "engine/anim/Tween.h"
#include "engine/ui/Parts.h"

FIELDS(QCombatSystem_HudEnemy, sld_healthBar, sld_atbBar, txt_toursAiCount, img_turns, img_StateOrSkillIcon,
       obj_StunIconVfx, obj_UltraIconVfx, obj_IsBossVfx, obj_IsAtbPaused, obj_stunVFX, _iconBank, turns, turnsHot,
       ImageAtbNormalAttack, ImageAtbUltraAttack)

QCombatSystem_HudEnemy::State QCombatSystem_HudEnemy::stateOf(const Comp_Warrior& warrior) {
  auto& skill = warrior.dataWarrior->skillEnCours;
  if (warrior.IsSuperArmorBroken) return Stunned;
  if (!skill) return Nothing;
  if (skill->IsUltra()) return Solo;
  if (skill->skillInvocation) return Call;
  if (skill->skillDeplacement) return Move;
  if (skill->skillHeal) return Heal;
  return skill->skillParade ? Guard : Skill;
}

void QCombatSystem_HudEnemy::SetIconState(int state) {
  if (state < Nothing || state > Call || state == std::exchange(stateShown, state)) return;
  show(obj_StunIconVfx, state == Stunned);
  show(obj_UltraIconVfx, state == Solo);
  if (state < static_cast<int>(_iconBank.size())) {
    setPicture(img_StateOrSkillIcon, _iconBank[state]);
    show(img_StateOrSkillIcon, static_cast<bool>(_iconBank[state]));
  }
  if (txt_toursAiCount) txt_toursAiCount->color = {};
}

void QCombatSystem_HudEnemy::ShowTurns(bool shown, int left) {
  show(img_turns, shown && (left > 0 || stateShown == Stunned));  // Who strikes just now counts nothing.
  if (left == std::exchange(turnsShown, left)) return;
  setText(txt_toursAiCount, left > 0 ? std::to_string(left) : "");
  setPicture(img_turns, left == 1 ? turnsHot : turns);
}

void QCombatSystem_HudEnemy::Place(Vec2 gauges, Vec2 head) {
  object().worldPosition(gauges);
  if (obj_stunVFX) obj_stunVFX->worldPosition(head);
  // Below gauges that lie at his feet it would be in front of the bag.
  if (!img_StateOrSkillIcon) return;
  Vec2 icon = img_StateOrSkillIcon->object().at();
  img_StateOrSkillIcon->object().at(Vec2{icon.x, std::copysign(icon.y, head.y - gauges.y)});
}

void QCombatSystem_HudEnemy::ShowPaused(bool paused) { show(obj_IsAtbPaused, paused); }
bool QCombatSystem_HudEnemy::ShowBoss(bool boss) {
  if (!obj_IsBossVfx || obj_IsBossVfx->active() == boss) return false;
  obj_IsBossVfx->active(boss);
  object().scale(boss ? Vec2{1.6f, 1.6f} : Vec2{1, 1});
  return boss;
}

void QCombatSystem_HudEnemy::ShowHealth(float from, float to) {
  if (!sld_healthBar) return;
  cancelTweens(sld_healthBar->object());
  tween(*sld_healthBar, from, to, 1, [this](float value) { sld_healthBar->value(value, false); }).ease(Ease::OutExpo);
}

void QCombatSystem_HudEnemy::ShowArmour(float damage, bool broken) {
  if (sld_atbBar) {
    sld_atbBar->value(damage, false);
    setPicture(sld_atbBar->fill, broken ? ImageAtbUltraAttack : ImageAtbNormalAttack);
  }
  show(obj_stunVFX, broken);
}

void QCombatSystem_HudEnemy::Destroy() {
  scaleTo(object(), {}, 0.5f).then([this] { object().destroy(); });
}
