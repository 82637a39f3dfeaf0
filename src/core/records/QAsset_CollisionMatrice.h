// How a hit looks and sounds, by what strikes what.
#pragma once

#include "core/records/Int4.h"
#include "engine/Geometry.h"
#include "engine/object/Template.h"
#include "engine/sound/Clip.h"

struct QCombatCollisionImpactParams {
  DESCRIBED(QCombatCollisionImpactParams)
  Template Vfx;
  Vec3 VfxScale, VfxRotation;
  Template VfxAfterMath;  // left behind
  Vec3 VfxScaleAfterMath, VfxRotationAfterMath;
  Template DamageText;  // the floating number
  Vec3 DamageFxScale;
  Color DamageFxColor{1, 235 / 255.f, 4 / 255.f, 1};
  Clip Sfx, SecondSfx;  // The second one, if there is one, takes turns with the first.
  float VolumeSfx = 1, PitchSfx = 1;
};

struct QCombatCollisionMatriceItem {
  DESCRIBED(QCombatCollisionMatriceItem)
  Ptr<QCombatCollisionImpactParams> NormalImpact, DefensiveImpact, SuperArmorImpact, SuperArmorBreakImpact;
};

// Hits by pair: x strikes (a material or an element), y is struck.
struct QCombatCollisionMatrice {
  DESCRIBED(QCombatCollisionMatrice)
  using Item = Ptr<QCombatCollisionMatriceItem>;

  List<Int2> _keys;
  List<Item> _values;
  bool IsMirrorMatrice = false;  // a pair answers for the swapped one too

  // Fills the table from the two lists, after loading; and the other way round, before it is stored.
  void PostLoadInit();
  void PreSaveLogic();

  bool ContainKey(Int2 key) const { return find(key) != _dico.end(); }
  Item GetItem(Int2 key) const;
  void AddOrUpdateItem(Int2 key, Item item);
  bool RemoveItem(Int2 key) { return _dico.erase(key) > 0; }
  void Clear();

 private:
  std::map<Int2, Item> _dico;
  std::map<Int2, Item>::const_iterator find(Int2 key) const;
};

struct QAsset_CollisionMatrice {
  DESCRIBED(QAsset_CollisionMatrice)
  Ptr<QCombatCollisionMatrice> CollisionMatrice = make<QCombatCollisionMatrice>();       // by material
  Ptr<QCombatCollisionMatrice> MagicCollisionMatrice = make<QCombatCollisionMatrice>();  // by element
  Ptr<QCombatCollisionMatriceItem> FallbackCollisionParams = make<QCombatCollisionMatriceItem>();
  static Ptr<QAsset_CollisionMatrice> read(const std::string& key);  // assets/data/impacts.json
};
