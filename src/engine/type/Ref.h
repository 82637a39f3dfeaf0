// A weak reference to a scene object or to one of its components. Once that is destroyed the reference reads as none.
// Reading through none throws; `if (ref)` asks first.
#pragma once

#include "engine/type/Absent.h"

// What can be referred to weakly. Main thread only.
class Referable {
 public:
  Referable() = default;
  Referable(const Referable&) = delete;
  Referable& operator=(const Referable&) = delete;
  virtual ~Referable() { forget(); }

  // Makes every reference to this read as none, before its memory goes.
  void forget();
  bool forgotten() const { return gone; }

 private:
  template <class T>
  friend class Ref;
  struct Life {
    bool alive = true;
    int holders = 0;
  };
  Life* hold();

  Life* life = nullptr;
  bool gone = false;
};

template <class T>
class Ref {
 public:
  using Target = T;

  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* to) { set(to); }
  Ref(T& to) { set(&to); }
  Ref(const Ref& other) : Ref(other.get()) {}
  Ref(Ref&& other) noexcept : to(std::exchange(other.to, nullptr)), life(std::exchange(other.life, nullptr)) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.get())) {}
  ~Ref() { drop(); }
  Ref& operator=(Ref other) {
    std::swap(to, other.to);
    std::swap(life, other.life);
    return *this;
  }

  T* get() const { return life && life->alive ? to : nullptr; }
  explicit operator bool() const { return get() != nullptr; }
  T& operator*() const { return *checked(); }
  T* operator->() const { return checked(); }
  template <class U>
  bool operator==(const Ref<U>& other) const {
    return get() == other.get();
  }
  bool operator==(const T* other) const { return get() == other; }
  bool operator==(std::nullptr_t) const { return !get(); }

 private:
  void set(T* target) {
    if (!target) return;
    // An interface is no Referable itself, but the component behind it is.
    Referable* owner;
    if constexpr (std::is_convertible_v<T*, const Referable*>)
      owner = const_cast<Referable*>(static_cast<const Referable*>(target));
    else
      owner = dynamic_cast<Referable*>(target);
    if (!owner || !(life = owner->hold())) return;
    to = target;
    ++life->holders;
  }
  void drop() {
    if (life && --life->holders == 0 && !life->alive) delete life;
  }
  T* checked() const {
    T* target = get();
    if (!target) throwAbsent(typeid(T));
    return target;
  }

  T* to = nullptr;
  Referable::Life* life = nullptr;
};
