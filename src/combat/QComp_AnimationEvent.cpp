#include "combat/QComp_AnimationEvent.h"

#include "combat/Comp_Magic.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "combat/QCombat_Manager_Line.h"
#include "core/DiveZiz_Json.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "engine/object/Call.h"
#include "heroes/Data_Heros.h"

FIELDS(QComp_AnimationEvent, ptMagic)
ACTIONS(QComp_AnimationEvent, InstantiateObject)
FIELDS(QCombatSystem_AnimationSpecialBehaviour, state, _activeInterval, CombatTimeScale)

void QComp_AnimationEvent::InstantiateObject(std::string effect, int place) {
  auto& line = QCombat_Manager::wpList;
  if (!ptMagic || effect.empty() || place < 0 || place >= static_cast<int>(line.size()) || !line[place]->occupant) return;
  auto made = QCombat_Manager::PlayFX(effect, ptMagic->worldPosition());
  auto* spell = made ? made->inChildren<Comp_Magic>() : nullptr;
  if (!spell) return;
  auto& hero = GameManager::data->heroActuelData;
  spell->speedPerso = {20, 0};
  spell->begin(hero && hero->skillEnCours ? DiveZiz::Clone(hero->skillEnCours) : nullptr, false,
               line[place]->occupant->object().worldPosition());
}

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
