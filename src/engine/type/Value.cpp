#include "engine/type/Value.h"

#include "engine/Log.h"

Value::Value() = default;
Value::Value(const Value& other) = default;
Value::Value(Value&& other) noexcept = default;
Value::~Value() = default;
Value& Value::operator=(const Value& other) = default;
Value& Value::operator=(Value&& other) noexcept = default;

Value::Value(bool value) : held(value) {}
Value::Value(int value) : held(value) {}
Value::Value(std::int64_t value) : held(value) {}
Value::Value(float value) : held(value) {}
Value::Value(std::string text) : held(std::move(text)) {}
Value::Value(Enumerated value) : held(value) {}
Value::Value(Shared value) : held(std::move(value)) {}
Value::Value(Pointer object) : held(std::move(object)) {}

std::optional<std::int64_t> Value::whole() const {
  if (auto* value = std::get_if<int>(&held)) return *value;
  if (auto* value = std::get_if<std::int64_t>(&held)) return *value;
  if (auto* value = std::get_if<Enumerated>(&held)) return value->value;
  return std::nullopt;
}

bool Value::isA(const std::type_info& type, const std::type_info& wanted) {
  if (type == wanted) return true;
  auto *is = RecordType::of(type), *base = RecordType::of(wanted);
  return is && base && is->isA(*base);
}

void tellWrongArgument(std::size_t place, const std::type_info& wanted) {
  logError("argument " + std::to_string(place) + " isn't the " + typeName(wanted) + " that is expected there");
}

std::string Value::typeName() const {
  return std::visit(
      [](auto& value) -> std::string {
        using T = std::decay_t<decltype(value)>;
        if constexpr (std::is_same_v<T, Enumerated> || std::is_same_v<T, Shared>)
          return ::typeName(*value.type);
        else if constexpr (std::is_same_v<T, Pointer>)
          return value ? ::typeName(typeid(*value)) : "nothing";
        else
          return ::typeName(typeid(T));
      },
      held);
}
