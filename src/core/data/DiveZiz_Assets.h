// Finds the game's static data by key: first what was installed with the game, then what content updates brought.
//
// Installed data is assets/data/KEY.json, with the fields of the asset, unless the asset's kind has a `read` of its own
// that makes it from files that are shorter to write.
#pragma once

#include <chrono>

#include "core/DiveZiz_Json.h"
#include "core/DiveZiz_Log.h"
#include "core/data/AssetCache.h"
#include "engine/task/Task.h"
#include "engine/type/Json.h"

namespace DiveZiz {

inline std::unique_ptr<AssetCache> _assetCache;

namespace assets {

// The text of an installed data file; none when there is no such file.
std::optional<std::string> installed(const std::string& key);
// The same for one that an update brought.
std::optional<std::string> updated(const std::string& key);

template <class T>
Value parsed(const std::optional<std::string>& text, const std::string& key) {
  if (!text) return {};
  auto asset = make<T>();
  readData(*asset, *text, key + ".json");
  return asset;
}

template <class T>
Value fromInstalled(const std::string& key) {
  if constexpr (requires { T::read(key); })
    if (Ptr<T> asset = T::read(key)) return asset;
  return parsed<T>(installed(key), key);
}

// What an update brought, read once. A file that is damaged, or was made for another version of the game, is as good as
// none. Others may share the first thing that was made of it: it stays when the same file is asked for as something
// else.
template <class T>
Value fromUpdate(const std::string& key) {
  Log("[Asset Loading] - Trying to Load with addressable {0}", key);
  auto begun = std::chrono::steady_clock::now();
  Value asset = _assetCache->GetAssetCallBack(key).asset();
  if (!asset.isNone()) Log("[Asset Loading] - Load {0} from asset handlers cache for Addressable", key);
  if (!asset.is<Ptr<T>>()) {
    asset = {};
    guarded("an asset of an update", [&] { asset = parsed<T>(updated(key), key); });
    Log("[Asset Loading] - Load {0} from Addressable", key);
    if (!asset.isNone() && !_assetCache->ContainsEntry(key)) _assetCache->Add(key, AssetHandle(asset));
  }
  std::chrono::duration<float> passed = std::chrono::steady_clock::now() - begun;
  Log("[Asset Loading] - Loaded {0} in {1} seconds from addressable", key, passed.count());
  return asset;
}

}  // namespace assets

// The asset that was installed under this key, as the cache holds it: none, of another kind, or a T.
template <class T>
Value LoadAssetSync(const std::string& key) {
  if (!_assetCache->ContainsScriptableEntry(key)) _assetCache->AddScriptable(key, assets::fromInstalled<T>(key));
  Value asset = _assetCache->GetScriptableAssetCallBack(key);
  if (asset.isNone()) Log("[Asset Loading] - {0} Don't exist in resources. Tying Adressables", key);
  return asset;
}

// The asset under this key; none when there is none, or one of another kind. `original` hands out the one that all
// share: it is read only. Whatever is on the device is there when the call returns.
template <class T>
Task<Ptr<T>> LoadAssetAsync(std::string key, bool original) {
  Value asset = LoadAssetSync<T>(key);
  if (asset.isNone()) asset = assets::fromUpdate<T>(key);
  Ptr<T> found = asset.as<Ptr<T>>().value_or(nullptr);
  co_return original ? found : Clone(found);
}

}  // namespace DiveZiz
