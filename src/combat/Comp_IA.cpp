#include "combat/Comp_IA.h"

#include "combat/Comp_Heros.h"
#include "combat/Comp_Warrior.h"
#include "combat/Comp_Waypoint.h"
#include "combat/QCombatSystem_HudEnemy.h"
#include "combat/QCombat_Manager_Charge.h"
#include "combat/QCombat_Manager_Feedback.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "core/DiveZiz_Json.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_Warrior.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/SoundManager.h"

FIELDS(Comp_IA)

using QCombat_Manager::CheckStatisEffect;
using QData_Enum::EtatIASkill;
using QData_Enum::IAAction;
using QData_Enum::TypeEtatStaticCombat;

void Comp_IA::InitialiseIA(const Ref<Comp_Warrior>& warrior, const Ptr<Data_IA>& ia) {
  if (!warrior || !ia) return;
  compWarrior = warrior;
  dataIA = ia;
  dataIA->InitialiseData(*this);
}

void Comp_IA::onEnabled() {
  listeners[0] = Puzzle_Manager::OnGemSwap.add([this](int count) { UpdateTour(true, count); });
  listeners[1] = QCombat_Manager::OnPlayerLaunchedGreatAttack.add([this](int) { UpdateTour(false, 0); });
}

void Comp_IA::onDisabled() {
  Puzzle_Manager::OnGemSwap.remove(listeners[0]);
  QCombat_Manager::OnPlayerLaunchedGreatAttack.remove(listeners[1]);
}

// A lesson holds all enemies, or all but those whose blow would be guarded.
bool Comp_IA::held() const {
  auto& hero = GameManager::data->heroActuelData;
  return CheckStatisEffect(TypeEtatStaticCombat::Enemy_No_Attack) ||
         (CheckStatisEffect(TypeEtatStaticCombat::Enemy_No_Attack_onlyPlayerBlock) && hero && hero->hitCancel() < 1);
}

void Comp_IA::UpdateTour(bool fromBoard, int amount) {
  if (!compWarrior || Rests() || held() || compWarrior->IsSuperArmorBroken) return;
  auto& place = compWarrior->currentWaypoint;
  if (fromBoard && place && place->index < 1) return;
  ToursGamePlay = std::clamp(ToursGamePlay + amount, 0, std::max(ToursMax, 0));
}

void Comp_IA::onFrame() {
  if (tourPauseChrono > 0) tourPauseChrono -= theClock().delta();
  if (!QCombat_Manager::compHero || !compWarrior || QCombat_Manager::compHero->IsPersoDead || held() ||
      QCombat_Manager::combatEnd)
    return;
  auto& enemy = *compWarrior;
  if (!enemy.dataWarrior || enemy.dataWarrior->mort || !enemy.canReachHero) return;
  if (enemy.etatCombo == 1 && enemy.PlayingAnimation().is("Stance")) enemy.etatCombo = 0;
  show();
  if (choosingSkill) return;
  ChooseSkill();
  auto& skill = enemy.dataWarrior->skillEnCours;
  if (skill && ToursGamePlay <= 0) ToursMax = _actionForcedTour >= 1 ? _actionForcedTour : skill->toursSkill;
  WaitForATB();
  ApplySkill();
}

void Comp_IA::show() {
  auto& hud = compWarrior->hudStat;
  if (!hud) return;
  int left = compWarrior->etatCombo == 1 ? 0 : ToursMax - ToursGamePlay;
  hud->ShowTurns(ToursMax > 0, compWarrior->IsSuperArmorBroken ? 0 : left);
  hud->SetIconState(QCombatSystem_HudEnemy::stateOf(*compWarrior));
  hud->ShowPaused(Rests());
  if (!hud->ShowBoss(dataIA && dataIA->isBossIA)) return;
  // Everybody hears who has come.
  QCombat_Manager::CameraShake(0.25f, 0.4f);
  if (SoundManager::instance) SoundManager::instance->PlayCombatSFX(Clip("gems/gong"), 1, 1);
  QCombat_Manager::ShowMsgPuzzle(QTrad_Manager::GetTexte(compWarrior->dataWarrior->textData->KeyTradAttribut(0), 1), 56,
                                 false);
}

// Without the skill nobody would ever say that it is ready. Tries again, or something else, a little later.
bool Comp_IA::knows(int skill) {
  if (DiveZiz::GetSkill(skill, true).result()) return true;
  DiveZiz::LogError("{0}: there is no skill {1}", compWarrior->title(), skill);
  compWarrior->WaitXTime(5);
  return false;
}

void Comp_IA::ChooseSkill() {
  auto& enemy = *compWarrior;
  if (enemy.dataWarrior->skillEnCours || !enemy.PlayingAnimation().is("Stance") || enemy.isWaiting ||
      !enemy.currentWaypoint || !dataIA)
    return;
  auto rule = dataIA->ChooseNeurone(enemy.currentWaypoint->index);
  ++tour;
  if (!rule) return;
  _actionForcedTour = rule->tourForced;
  auto& action = *rule->actionNeurone;
  Vec3 command{action.x, action.y, action.z};
  auto then = [self = Ref<Comp_IA>(this)] {
    if (self) self->choosingSkill = false;
  };
  switch (static_cast<IAAction>(action.code)) {
    case IAAction::WaitXTime: return enemy.WaitXTime(action.x);
    case IAAction::MoveToWaypoint: return enemy.MoveBySkill(command, {});
    case IAAction::LaunchSkill: {
      if (!knows(toInt(action.x))) return;
      choosingSkill = true;
      enemy.dataWarrior->PreLaunchSKill(toInt(action.x), then);
      break;
    }
    case IAAction::InvokerEnnemi:
      if (!knows(toInt(action.z))) return;
      choosingSkill = true;
      enemy.PrelaunchInvocationWarrior(command, then);
      break;
  }
  enemy.alreadyAttack = false;
}

void Comp_IA::WaitForATB() {
  auto& data = *compWarrior->dataWarrior;
  if (!compWarrior->isAttackWaiting || !data.skillEnCours) return;
  data.Update();
  data.skillEnCours->UpdateAtb(100);
}

void Comp_IA::ApplySkill() {
  auto& enemy = *compWarrior;
  auto& data = *enemy.dataWarrior;
  auto& next = data.skillEnCours;
  if (!enemy.isAttackWaiting || !next || next->atbValue < 100 || next->etatIA != EtatIASkill::Prelaunched ||
      ToursMax < 1 || ToursGamePlay < ToursMax || enemy.IsSuperArmorBroken)
    return;
  if (next->skillInvocation) DiveZiz::Log("Nouss i sommes");
  if (next->skillHeal) DiveZiz::Log("{0} essaye de se soigner", enemy.object().name);
  auto skill = DiveZiz::Clone(next);
  skill->etatIA = EtatIASkill::Launched;
  data.LaunchSkill(skill);
  if (skill->skillParade || skill->skillHeal) {
    int amount = data.SubitSkill(skill, 1, false, nullptr, nullptr, false);
    if (skill->skillHeal) QCombat_Manager::SpawnHealFX(enemy.object().worldPosition(), amount);
  }
  enemy.LaunchSkill(skill, 0);
  ToursGamePlay = 0;
  enemy.isAttackWaiting = false;
  enemy.hideBubbles();
  lastSkill = skill->id;
  if (skill->attakGrid) Puzzle_Manager::HitGridWithSkill(skill);
}
