// One loosely typed value, and lists of them: what windows, events and buttons hand over.
// Whoever reads says what it expects; anything else counts as absent.
#pragma once

#include <variant>

#include "engine/type/Record.h"

using Action = std::function<void()>;

class Value {
 public:
  // Copying and such stand in the source file: compiled in each that hands values over, they took long.
  Value();
  Value(const Value& other);
  Value(Value&& other) noexcept;
  ~Value();
  Value& operator=(const Value& other);
  Value& operator=(Value&& other) noexcept;

  Value(std::nullptr_t) : Value() {}
  Value(bool value);
  Value(int value);
  Value(std::int64_t value);
  Value(float value);
  Value(double value) : Value(static_cast<float>(value)) {}
  Value(const char* text) : Value(std::string(text)) {}
  Value(std::string text);
  template <class E>
  requires std::is_enum_v<E> Value(E value) : Value(Enumerated{&typeid(E), static_cast<int>(value)}) {}
  template <class T>
  Value(const Ptr<T>& record) : Value() {
    if (record) *this = Shared{record.shared(), &typeid(*record)};
  }
  template <class T>
  requires std::is_base_of_v<Referable, T> Value(T* object) : Value(Pointer{object}) {}
  template <class T>
  Value(const Ref<T>& object) : Value(Pointer{object.get()}) {}
  // Anything else keeps its exact type: a List, a Color, a std::function. A lambda without arguments is an Action.
  template <class T>
  requires(std::is_class_v<T> && !std::is_same_v<T, Value> && !std::is_same_v<T, std::string>) Value(T value)
      : Value() {
    if constexpr (std::is_invocable_v<T> && !std::is_same_v<T, Action>)
      *this = Value(Action(std::move(value)));
    else {
      static_assert(requires { typeid(T); } && std::is_copy_constructible_v<T>);
      *this = Shared{std::make_shared<T>(std::move(value)), &typeid(T)};
    }
  }

  bool isNone() const { return held.index() == 0; }
  std::string typeName() const;  // for messages
  // Is it exactly this type? An enumeration is no whole number here.
  template <class T>
  bool is() const {
    if constexpr (std::is_enum_v<T>) {
      auto* value = std::get_if<Enumerated>(&held);
      return value && *value->type == typeid(T);
    } else if constexpr (isPlain<T>)
      return std::holds_alternative<T>(held);
    else
      return as<T>().has_value();
  }
  // The value as a T. Whole numbers and enumerations stand for each other; a record passes for its base.
  template <class T>
  std::optional<T> as() const;

 private:
  struct Enumerated {
    const std::type_info* type;
    int value;
  };
  struct Shared {
    std::shared_ptr<void> value;
    const std::type_info* type;
  };
  using Pointer = Ref<Referable>;
  Value(Enumerated value);
  Value(Shared value);
  Value(Pointer object);

  template <class T>
  static constexpr bool isPlain =
      std::is_same_v<T, bool> || std::is_same_v<T, int> || std::is_same_v<T, std::int64_t> ||
      std::is_same_v<T, float> || std::is_same_v<T, std::string>;
  template <class T>
  struct Pointed : std::false_type {};

  std::optional<std::int64_t> whole() const;
  static bool isA(const std::type_info& type, const std::type_info& wanted);

  std::variant<std::monostate, bool, int, std::int64_t, float, std::string, Enumerated, Shared, Pointer> held;
};

template <class T>
struct Value::Pointed<Ptr<T>> : std::true_type {
  using Target = T;
};
template <class T>
struct Value::Pointed<Ref<T>> : std::true_type {
  using Target = T;
};

template <class T>
std::optional<T> Value::as() const {
  if constexpr (std::is_enum_v<T> || std::is_same_v<T, int> || std::is_same_v<T, std::int64_t>) {
    if (auto number = whole()) return static_cast<T>(*number);
  } else if constexpr (isPlain<T>) {
    if (auto* value = std::get_if<T>(&held)) return *value;
  } else if constexpr (std::is_same_v<T, Value>) {
    return *this;
  } else if constexpr (Pointed<T>::value && requires(T pointer) { pointer.shared(); }) {
    using Target = typename Pointed<T>::Target;
    auto* shared = std::get_if<Shared>(&held);
    if (shared && isA(*shared->type, typeid(Target))) return T(std::static_pointer_cast<Target>(shared->value));
  } else if constexpr (Pointed<T>::value) {
    auto* object = std::get_if<Pointer>(&held);
    if (object)
      if (auto* target = dynamic_cast<typename Pointed<T>::Target*>(object->get())) return T(target);
  } else {
    auto* shared = std::get_if<Shared>(&held);
    if (shared && *shared->type == typeid(T)) return *static_cast<T*>(shared->value.get());
  }
  return std::nullopt;
}

using Args = std::vector<Value>;

// Says that an argument is of another type than its reader expects.
void tellWrongArgument(std::size_t place, const std::type_info& wanted);

// The argument at `place`, or `fallback` when there is none. One of another type counts as none, and is told.
template <class T>
T arg(const Args& args, std::size_t place, T fallback = T()) {
  if (place >= args.size() || args[place].isNone()) return fallback;
  if (auto value = args[place].as<T>()) return *value;
  return tellWrongArgument(place, typeid(T)), fallback;
}
