// Remembers what was loaded by key, so that nothing is read twice: the game's own data, and what content updates
// brought.
#pragma once

#include "engine/type/Value.h"

// One load from the content updates. All copies of it know when it is released.
class AssetHandle {
 public:
  AssetHandle() = default;
  explicit AssetHandle(Value asset) : loaded(std::make_shared<Value>(std::move(asset))) {}

  bool valid() const { return loaded && !loaded->isNone(); }
  Value asset() const { return loaded ? *loaded : Value(); }
  void release() {
    if (loaded) *loaded = {};
  }

 private:
  std::shared_ptr<Value> loaded;
};

class AssetCache {
 public:
  using Keys = std::vector<std::string>;

  // The newest cache is the one that the releases below work on.
  AssetCache() { instance = this; }
  ~AssetCache() {
    if (instance == this) instance = nullptr;
  }
  AssetCache(const AssetCache&) = delete;

  // Each replaces what stands under the key.
  bool Add(const std::string& key, AssetHandle handle);
  bool AddScriptable(const std::string& key, Value asset);

  bool ContainsEntry(const std::string& key) const { return handles.count(key); }
  // An entry may say that there is no such asset.
  bool ContainsScriptableEntry(const std::string& key) const { return scriptables.count(key); }
  AssetHandle GetAssetCallBack(const std::string& key) const;
  Value GetScriptableAssetCallBack(const std::string& key) const;
  // Gives back what stands under the key. Its answer is always no.
  template <class T>
  static bool Remove(const std::string& key) {
    ReleaseAsset({key});
    return false;
  }
  bool RemoveScriptable(const std::string& key) { return scriptables.erase(key); }

  static void ReleaseScriptableAsset(const Keys& keys);
  static void ReleaseAsset(const Keys& keys);
  static void ReleaseAllScriptablesBut(const Keys& keys);
  static void ReleaseAllAssetsBut(const Keys& keys);
  static void ReleaseAllAssets();

 private:
  inline static AssetCache* instance = nullptr;
  std::map<std::string, AssetHandle> handles;
  std::map<std::string, Value> scriptables;
};
