// How a fight looks: effects by number, and what a hit shows.
#include "core/QData_Enum_Combat.h"
#include "core/data/DataFiles.h"
#include "core/data/QAssets.h"
#include "core/records/QAsset_CollisionMatrice.h"
#include "engine/type/Plane.h"

namespace {

// One look of a hit. What is left out is as in the one before it.
struct ImpactSource {
  DESCRIBED(ImpactSource)
  std::optional<Template> burst, left;  // at the contact, and what it leaves behind
  std::optional<Template> number;
  std::optional<Color> color;
  std::optional<float> size;          // of the number
  std::optional<Clip> sound, second;  // which take turns
  std::optional<float> volume, pitch;
};
FIELDS(ImpactSource, burst, left, number, color, size, sound, second, volume, pitch)

// Plain, guarded, on armour that holds, on armour that breaks.
struct HitSource {
  DESCRIBED(HitSource)
  ImpactSource plain, guarded, armour, breaks;
};
FIELDS(HitSource, plain, guarded, armour, breaks)

struct ImpactsSource {
  DESCRIBED(ImpactsSource)
  HitSource any;
  std::map<QData_Enum::CollisionMaterial, HitSource> materials;  // by what strikes
  std::map<QData_Enum::Elemental, HitSource> elements;
};
FIELDS(ImpactsSource, any, materials, elements)

using Params = QCombatCollisionImpactParams;

Ptr<Params> impactOf(const ImpactSource& source, const Ptr<Params>& below) {
  auto made = below ? make<Params>(*below) : make<Params>();
  auto take = [](auto& to, const auto& from) {
    if (from) to = *from;
  };
  take(made->Vfx, source.burst);
  take(made->VfxAfterMath, source.left);
  take(made->DamageText, source.number);
  take(made->DamageFxColor, source.color);
  if (source.size) made->DamageFxScale = {*source.size - 1, *source.size - 1};
  take(made->Sfx, source.sound);
  take(made->SecondSfx, source.second);
  take(made->VolumeSfx, source.volume);
  take(made->PitchSfx, source.pitch);
  return made;
}

using Item = QCombatCollisionMatrice::Item;

// On top of what every hit shows.
Item itemOf(const HitSource& source, const Item& any) {
  auto item = make<QCombatCollisionMatriceItem>();
  item->NormalImpact = impactOf(source.plain, any ? any->NormalImpact : nullptr);
  item->DefensiveImpact = impactOf(source.guarded, any ? any->DefensiveImpact : item->NormalImpact);
  item->SuperArmorImpact = impactOf(source.armour, any ? any->SuperArmorImpact : item->NormalImpact);
  item->SuperArmorBreakImpact = impactOf(source.breaks, any ? any->SuperArmorBreakImpact : item->NormalImpact);
  return item;
}

// One entry for whatever is struck.
template <class E>
void fill(QCombatCollisionMatrice& table, const std::map<E, HitSource>& sources, const Item& any) {
  for (auto& [striking, source] : sources)
    for (auto& struck : valuesOf<QData_Enum::CollisionMaterial>()) {
      table._keys.add({+striking, struck.value});
      table._values.add(itemOf(source, any));
    }
}

}  // namespace

Ptr<QAsset_CollisionMatrice> QAsset_CollisionMatrice::read(const std::string& key) {
  if (key != "combat_collisionMatrice") return nullptr;
  auto source = DataFiles::read<ImpactsSource>("impacts");
  auto asset = make<QAsset_CollisionMatrice>();
  asset->FallbackCollisionParams = itemOf(source.any, nullptr);
  fill(*asset->CollisionMatrice, source.materials, asset->FallbackCollisionParams);
  fill(*asset->MagicCollisionMatrice, source.elements, asset->FallbackCollisionParams);
  return asset;
}

Ptr<QAsset_FXList> QAsset_FXList::read(const std::string& key) {
  constexpr std::string_view start = "Bd_fxList/QAssetFx_";
  if (!key.starts_with(start)) return nullptr;
  static const auto all = DataFiles::read<std::map<int, Template>>("effects");
  auto found = all.find(std::atoi(key.c_str() + start.size()));
  if (found == all.end()) return nullptr;
  auto asset = make<QAsset_FXList>();
  asset->fxList.add(found->second);
  return asset;
}
