#include "combat/Comp_Heros.h"
#include "combat/QCombat_Manager.h"
#include "engine/sound/Mixer.h"

void QComp_Character::breakable(float most, float recovery) {
  _superArmorMaxDamages = most;
  _superArmorRecoverySpeed = most * 0.1f / recovery;
}

bool QComp_Character::DamageSuperArmor(float value) {
  if (IsSuperArmorBroken) return false;
  _superArmorDamageTakenInARow += std::clamp(value, 0.f, _superArmorMaxDamages);
  if (_superArmorDamageTakenInARow < _superArmorMaxDamages) return false;
  _superArmorDamageTakenInARow = _superArmorMaxDamages;
  IsSuperArmorBroken = true;
  OnSuperArmorBroken();
  return true;
}

void QComp_Character::MendSuperArmor() {
  _superArmorDamageTakenInARow = _superArmorRecoveryChrono = 0;
  IsSuperArmorBroken = false;
}

void QComp_Character::OnSuperArmorBroken() { _superArmorRecoveryChrono = 5; }

void QComp_Character::UpdateSuperArmor(float seconds) {
  float& damage = _superArmorDamageTakenInARow;
  if (!IsSuperArmorBroken) {
    damage = std::max(damage - _superArmorRecoverySpeed * seconds, 0.f);
    return;
  }
  _superArmorRecoveryChrono -= seconds;
  float left = _superArmorRecoveryDelay > 0 ? _superArmorRecoveryChrono / _superArmorRecoveryDelay : 0;
  damage = _superArmorMaxDamages * std::clamp(left, 0.f, 1.f);
  if (_superArmorRecoveryChrono > 0) return;
  damage = _superArmorRecoveryChrono = 0;
  IsSuperArmorBroken = false;
  if (!IsDying()) theMixer().playOnce(Clip("fight/armour-back"));
}

// --- How a body takes a hit ---

std::pair<int, int> QComp_Character::strongestElement(const Data_Skill& skill) {
  int element = -1, strength = 0;
  for (int i = 0; i < skill.elemental.size(); ++i)
    if (skill.elemental[i] > strength) strength = skill.elemental[element = i];
  return {element, strength};
}

void QComp_Character::PlayHurt(int element) {
  // The Round sends whoever it strikes up into the air.
  auto& hero = QCombat_Manager::compHero;
  if (hero && hero.get() != this && hero->IsGreatAttack && PlayAnimation("Hurt_Round")) return;
  constexpr const char* hurts[] = {"Hurt",       "Hurt_Fire",   "Hurt_Water",     "Hurt_Air",
                                   "Hurt_Earth", "Hurt_Ice",    "Hurt_Lightning", "Hurt_Light",
                                   "Hurt_Dark",  "Hurt_Mystic", "Hurt_Spirit"};
  static_assert(std::size(hurts) == +QData_Enum::Elemental::Spiritisme + 1);
  const char* hurt = element > 0 && element < static_cast<int>(std::size(hurts)) ? hurts[element] : hurts[0];
  PlayAnimation(HasAnimation(hurt) ? hurt : hurts[0]);
}
