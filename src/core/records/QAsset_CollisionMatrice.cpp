#include "core/records/QAsset_CollisionMatrice.h"

#include "engine/type/Plane.h"

FIELDS(QCombatCollisionImpactParams, Vfx, VfxScale, VfxRotation, VfxAfterMath, VfxScaleAfterMath, VfxRotationAfterMath,
       DamageText, DamageFxScale, DamageFxColor, Sfx, SecondSfx, VolumeSfx, PitchSfx)
FIELDS(QCombatCollisionMatriceItem, NormalImpact, DefensiveImpact, SuperArmorImpact, SuperArmorBreakImpact)
FIELDS(QCombatCollisionMatrice, _keys, _values, IsMirrorMatrice)
FIELDS(QAsset_CollisionMatrice, CollisionMatrice, MagicCollisionMatrice, FallbackCollisionParams)

void QCombatCollisionMatrice::PostLoadInit() {
  if (_keys.size() != _values.size()) throw std::runtime_error("a collision matrix needs one entry for each key");
  _dico.clear();
  for (int i = 0; i < _keys.size(); ++i) _dico.emplace(_keys[i], _values[i]);
}

void QCombatCollisionMatrice::PreSaveLogic() {
  _keys.clear();
  _values.clear();
  for (auto& [key, item] : _dico) {
    _keys.add(key);
    _values.add(item);
  }
}

std::map<Int2, QCombatCollisionMatrice::Item>::const_iterator QCombatCollisionMatrice::find(Int2 key) const {
  auto found = _dico.find(key);
  return found == _dico.end() && IsMirrorMatrice ? _dico.find({key.y, key.x}) : found;
}

QCombatCollisionMatrice::Item QCombatCollisionMatrice::GetItem(Int2 key) const {
  auto found = find(key);
  return found == _dico.end() ? nullptr : found->second;
}

void QCombatCollisionMatrice::AddOrUpdateItem(Int2 key, Item item) {
  auto found = find(key);
  _dico[found == _dico.end() ? key : found->first] = std::move(item);
}

void QCombatCollisionMatrice::Clear() {
  _dico.clear();
  _keys.clear();
  _values.clear();
}
