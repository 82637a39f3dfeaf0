// A record with identity, shared by all who hold it. May be none; reading through none throws.
#pragma once

#include "engine/type/Absent.h"

template <class T>
class Ptr {
 public:
  using Target = T;

  Ptr() = default;
  Ptr(std::nullptr_t) {}
  Ptr(std::shared_ptr<T> held) : held(std::move(held)) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Ptr(const Ptr<U>& other) : held(other.shared()) {}

  T& operator*() const { return *checked(); }
  T* operator->() const { return checked(); }
  T* get() const { return held.get(); }
  explicit operator bool() const { return held != nullptr; }
  const std::shared_ptr<T>& shared() const { return held; }

  template <class U>
  bool operator==(const Ptr<U>& other) const {
    return held == other.shared();
  }
  bool operator==(std::nullptr_t) const { return !held; }

  // The same record seen as a derived kind; none when it is of another kind.
  template <class U>
  Ptr<U> as() const {
    return std::dynamic_pointer_cast<U>(held);
  }

 private:
  T* checked() const {
    if (!held) throwAbsent(typeid(T));
    return held.get();
  }

  std::shared_ptr<T> held;
};

// A described record is made where its fields are listed: the compiler needn't do that again in every source.
template <class T, class... Args>
Ptr<T> make(Args&&... args) {
  if constexpr (sizeof...(Args) == 0 && requires {
                  { T::makeShared() } -> std::same_as<std::shared_ptr<T>>;
                })
    return T::makeShared();
  else
    return std::make_shared<T>(std::forward<Args>(args)...);
}

template <class T>
struct std::hash<Ptr<T>> {
  std::size_t operator()(const Ptr<T>& p) const { return std::hash<T*>()(p.get()); }
};
