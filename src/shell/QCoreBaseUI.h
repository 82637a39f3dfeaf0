// A screen or widget that looks its elements up by key: those that carry a QCoreUI_Indexer. Several may share a key.
// A kind with an onCreated of its own calls this one first.
#pragma once

#include "engine/object/Component.h"

class QCoreBaseUI : public Component {
 public:
  DESCRIBED(QCoreBaseUI, Component)

  void onCreated() override { RefreshUIDependancies(); }
  // To be called again when elements have come or gone.
  void RefreshUIDependancies();

  // The components of this kind on the elements with this key; false and no list when nobody knows the key.
  template <class T>
  bool TryGetUIComponents(const std::string& key, List<Ref<T>>& list) const {
    list = nullptr;
    auto known = _componentValuePair.find(key);
    if (known == _componentValuePair.end()) return false;
    list = {};
    for (auto& part : known->second)
      if (T* found = part ? part->object().template get<T>() : nullptr) list.add(found);
    return !list.empty();
  }
  // The same; no list when there is none.
  template <class T>
  List<Ref<T>> GetUIComponent(const std::string& key) const {
    List<Ref<T>> list = nullptr;
    return TryGetUIComponents(key, list) ? list : nullptr;
  }

 protected:
  std::map<std::string, std::vector<Ref<Component>>> _componentValuePair;
};
