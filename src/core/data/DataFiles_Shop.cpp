// The shop's levels: assets/data/shop.json says what must hold for each.
#include "core/QCore_Condition.h"
#include "core/data/DataFiles.h"
#include "core/data/QAssets.h"
#include "core/records/Zorarivoroz_ShopData.h"

Ptr<QAsset_DataBoutique> QAsset_DataBoutique::read(const std::string&) {
  if (!DataFiles::has("shop")) return nullptr;
  auto asset = make<QAsset_DataBoutique>();
  asset->shopData = make<Zorarivoroz_ShopData>();
  auto& conditions = asset->shopData->conditionsLevelUp;
  conditions = {nullptr, nullptr};  // Every shop begins at level 1.
  for (auto& [level, when] : DataFiles::read<std::map<int, std::vector<std::string>>>("shop")) {
    std::string place = filled("shop.json: {0}", level);
    if (level != conditions.size())
      throw std::runtime_error(filled("{0}: the next level is {1}", place, conditions.size()));
    conditions.add(DataFiles::conditionOf(when, place));
  }
  return asset;
}
