#include "core/data/AssetCache.h"

#include "core/DiveZiz_Log.h"

namespace {

bool listed(const AssetCache::Keys& keys, const std::string& key) {
  return std::find(keys.begin(), keys.end(), key) != keys.end();
}

}  // namespace

bool AssetCache::Add(const std::string& key, AssetHandle handle) {
  if (key.empty()) return false;
  handles[key] = std::move(handle);
  return true;
}

bool AssetCache::AddScriptable(const std::string& key, Value asset) {
  if (key.empty()) return false;
  scriptables[key] = std::move(asset);
  return true;
}

AssetHandle AssetCache::GetAssetCallBack(const std::string& key) const {
  auto found = handles.find(key);
  return found == handles.end() ? AssetHandle() : found->second;
}

Value AssetCache::GetScriptableAssetCallBack(const std::string& key) const {
  auto found = scriptables.find(key);
  return found == scriptables.end() ? Value() : found->second;
}

void AssetCache::ReleaseScriptableAsset(const Keys& keys) {
  if (!instance) return;
  for (auto& key : keys) instance->RemoveScriptable(key);
}

void AssetCache::ReleaseAsset(const Keys& keys) {
  if (!instance) return;
  for (auto& key : keys) {
    instance->GetAssetCallBack(key).release();
    instance->handles.erase(key);
  }
}

void AssetCache::ReleaseAllScriptablesBut(const Keys& keys) {
  if (instance) std::erase_if(instance->scriptables, [&](auto& entry) { return !listed(keys, entry.first); });
}

void AssetCache::ReleaseAllAssetsBut(const Keys& keys) {
  ReleaseAllScriptablesBut(keys);
  if (!instance) return;
  for (auto& [key, handle] : instance->handles) {
    if (listed(keys, key)) continue;
    if (handle.valid()) DiveZiz::Log("Released {0}{1} from the Asset cache", keys.empty() ? "" : "filtered ", key);
    handle.release();
  }
  std::erase_if(instance->handles, [&](auto& entry) { return !listed(keys, entry.first); });
}

void AssetCache::ReleaseAllAssets() {
  ReleaseAllScriptablesBut({});
  if (!instance) return;
  for (auto& [key, handle] : instance->handles) handle.release();
  instance->handles.clear();
}
