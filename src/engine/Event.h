// What happened, told to whoever listens. Listeners are called in the order added; one added during a call waits for
// the next call, one removed is skipped. An error in one listener is logged and the others are still called.
#pragma once

#include "engine/Log.h"
#include "engine/type/Ref.h"

template <class... Args>
class Event {
 public:
  using Listener = std::function<void(Args...)>;

  // The number given back takes the listener away again.
  int add(Listener listener) {
    listeners.push_back({++last, std::make_shared<Listener>(std::move(listener))});
    return last;
  }
  void remove(int id) {
    std::erase_if(listeners, [&](auto& one) { return one.id == id; });
  }
  void clear() { listeners.clear(); }
  bool empty() const { return listeners.empty(); }

  void operator()(Args... args) const {
    int newest = last;
    for (int done = 0;;) {  // The list may change under us: always go on with the next younger listener.
      auto next = std::find_if(listeners.begin(), listeners.end(), [&](auto& one) { return one.id > done; });
      if (next == listeners.end() || next->id > newest) return;
      done = next->id;
      auto call = next->call;
      guarded("a listener", [&] { (*call)(args...); });
    }
  }

 private:
  struct Entry {
    int id;
    std::shared_ptr<Listener> call;
  };
  std::vector<Entry> listeners;
  int last = 0;
};

// An operation of a component, to be handed to others: silent once the component is gone.
template <class T, class Result, class... Args>
auto weak(T* owner, Result (T::*operation)(Args...)) {
  return [owner = Ref<T>(owner), operation](Args... args) {
    if (T* self = owner.get()) (self->*operation)(args...);
  };
}
template <class T, class Action>
requires std::is_object_v<Action>
auto weak(T* owner, Action action) {
  return [owner = Ref<T>(owner), action = std::move(action)](auto&&... args) mutable {
    if (owner) action(std::forward<decltype(args)>(args)...);
  };
}
