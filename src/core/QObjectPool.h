// Keeps things that are needed often and shortly, and hands them out again: effects, sound players, records of a match.
// T is a handle that may be missing: Ref<Component>, Ptr<Record>.
#pragma once

#include "engine/Standard.h"

template <class T>
class QObjectPool {
 public:
  using Call = std::function<void(const T&)>;
  using Test = std::function<bool(const T&)>;

  int MaxPoolSize = 0;

  // False, and no pool, when a callback is missing; only `onDeletePool` may be. `onSelect` is told of each thing that
  // goes out, `onDispose` of each that came back; a thing in use comes back once `checkDisposable` holds for it.
  bool InitPool(T sample, std::function<T(const T&)> onCreate, Call onDispose, Call onSelect, Test checkDisposable,
                int maxSize, Call onDeletePool = nullptr) {
    if (!sample || !onCreate || !onDispose || !onSelect || !checkDisposable) return false;
    _creationSample = std::move(sample);
    _onCreate = std::move(onCreate);
    _onDispose = std::move(onDispose);
    _onSelect = std::move(onSelect);
    _checkDisposable = std::move(checkDisposable);
    _onDeletePool = std::move(onDeletePool);
    MaxPoolSize = maxSize;
    return _isInitialized = true;
  }

  // Something free, or new while there is room; else nothing.
  T GetPoolItem() {
    return GetPoolItemWithCondition([](const T&) { return true; });
  }
  T GetPoolItemWithCondition(Test condition) {
    if (!_isInitialized || !condition) return T();
    UpdatePool();
    std::erase_if(_disposed_list, [](const T& item) { return !item; });
    T item;
    auto found = std::find_if(_disposed_list.rbegin(), _disposed_list.rend(), condition);
    if (found != _disposed_list.rend()) {
      item = *found;
      _disposed_list.erase(std::next(found).base());
    } else {
      // One more than the limit can be out: sizes are chosen for that.
      if (static_cast<int>(_disposed_list.size() + _enabled_list.size()) > MaxPoolSize) return T();
      item = _onCreate(_creationSample);
    }
    _enabled_list.push_back(item);
    _onSelect(item);
    return item;
  }

  // Takes back what is used no more.
  void UpdatePool() {
    for (std::size_t i = _enabled_list.size(); i-- > 0;) {
      T item = _enabled_list[i];
      if (item && !_checkDisposable(item)) continue;
      _enabled_list.erase(_enabled_list.begin() + i);
      if (!item) continue;
      _onDispose(item);
      _disposed_list.push_back(item);
    }
  }

  // Gives everything to `onDeletePool`, free things first.
  void ClearPool() {
    for (auto* list : {&_disposed_list, &_enabled_list}) {
      auto items = std::exchange(*list, {});
      if (!_onDeletePool) continue;
      for (auto item = items.rbegin(); item != items.rend(); ++item)
        if (*item) _onDeletePool(*item);
    }
  }

 private:
  bool _isInitialized = false;
  std::vector<T> _disposed_list, _enabled_list;  // free; in use
  T _creationSample;
  std::function<T(const T&)> _onCreate;
  Call _onDispose, _onSelect, _onDeletePool;
  Test _checkDisposable;
};
