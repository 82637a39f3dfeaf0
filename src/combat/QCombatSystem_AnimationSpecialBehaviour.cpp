#include "combat/QCombatSystem_AnimationSpecialBehaviour.h"

#include "combat/QCombat_Manager_Feedback.h"
#include "engine/anim/Animator.h"

FIELDS(QCombatSystem_AnimationSpecialBehaviour, state, _activeInterval, CombatTimeScale)

void QCombatSystem_AnimationSpecialBehaviour::onLateFrame() {
  auto* animator = object().get<Animator>();
  float at = animator && animator->isIn(state) ? animator->progress() : -1;
  set(at > _activeInterval.x && at < _activeInterval.y);
}

// Gives the time back also when the movement is cut short.
void QCombatSystem_AnimationSpecialBehaviour::set(bool now) {
  if (now == std::exchange(active, now)) return;
  if (now) before = QCombat_Manager::CombatTimeScale;
  QCombat_Manager::SetCombatTimeScale(now ? CombatTimeScale : before);
}
