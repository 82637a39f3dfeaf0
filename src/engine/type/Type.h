// What a type is at run time. Files, saves, scenes and copies all work from this one description, so no record
// needs code of its own for any of them. How to describe a record: see Record.h.
#pragma once

#include "engine/type/Enum.h"
#include "engine/type/List.h"
#include "engine/type/Ptr.h"
#include "engine/type/Ref.h"

class RecordType;

class Type {
 public:
  enum class Kind { Bool, Whole, Real, Text, Named, Record, Pointer, List, Map, Optional, Reference };

  const Kind kind;

  explicit Type(Kind kind) : kind(kind) {}
  Type(const Type&) = delete;
  virtual ~Type() = default;

  virtual std::string name() const = 0;
  virtual void assign(void* to, const void* from) const = 0;
  // A value of its own, for plain ones: numbers, names, texts. None for records, lists and the like.
  virtual std::shared_ptr<void> blank() const { return nullptr; }
};

// The description of a C++ type: typeOf<int>(), typeOf<List<Ptr<Data_Skill>>>().
template <class T>
struct TypeOf;
template <class T>
const Type& typeOf() {
  if constexpr (requires { T::described(); })
    return T::described();
  else {
    static const typename TypeOf<T>::Is type;
    return type;
  }
}

// --- What each kind can do beyond Type ---

struct WholeType : Type {
  WholeType() : Type(Kind::Whole) {}
  virtual std::int64_t read(const void* at) const = 0;
  // False when the number does not fit.
  virtual bool write(void* at, std::int64_t value) const = 0;
  // Names of the values, for an enumeration.
  virtual const EnumNames* names() const { return nullptr; }
};

struct RealType : Type {
  RealType() : Type(Kind::Real) {}
  virtual bool isDouble() const = 0;
  virtual double read(const void* at) const = 0;
  virtual void write(void* at, double value) const = 0;
};

// A value that files write as one text: a colour, a picture's name.
struct NamedType : Type {
  NamedType() : Type(Kind::Named) {}
  virtual std::string text(const void* at) const = 0;
  // False when the text means nothing.
  virtual bool read(void* at, const std::string& text) const = 0;
  // Assets are known to the program's own files; saves leave them out.
  virtual bool isAsset() const { return false; }
  // Whether it keeps an object as it is written, to read it once its record is known.
  virtual bool keepsObjects() const { return false; }
};

struct ListType : Type {
  ListType() : Type(Kind::List) {}
  virtual const Type& element() const = 0;
  virtual bool isNone(const void*) const { return false; }
  virtual void makeNone(void*) const {}
  virtual int size(const void* at) const = 0;
  // A new list of `size` default elements; false when this kind has a fixed, other size.
  virtual bool renew(void* at, int size) const = 0;
  virtual void* item(const void* at, int place) const = 0;
};

struct PointerType : Type {
  PointerType() : Type(Kind::Pointer) {}
  virtual const Type& target() const = 0;
  virtual void* get(const void* at) const = 0;
  // What the record really is: its own kind or a derived one.
  virtual const Type& actual(const void* at) const = 0;
  // Holds a new record of kind `as`, which is the target or derived from it.
  virtual void* renew(void* at, const Type& as) const = 0;
  virtual void makeNone(void* at) const = 0;
};

struct MapType : Type {
  MapType() : Type(Kind::Map) {}
  virtual const Type& value() const = 0;
  virtual void each(const void* at, const std::function<void(const std::string&, const void*)>& visit) const = 0;
  virtual void clear(void* at) const = 0;
  // The place for this key's value; none when the text is no such key.
  virtual void* insert(void* at, const std::string& key) const = 0;
};

struct OptionalType : Type {
  OptionalType() : Type(Kind::Optional) {}
  virtual const Type& value() const = 0;
  virtual void* get(const void* at) const = 0;
  virtual void* renew(void* at) const = 0;
  virtual void makeNone(void* at) const = 0;
};

// A weak reference to a scene object or component.
struct ReferenceType : Type {
  ReferenceType() : Type(Kind::Reference) {}
  virtual Referable* get(const void* at) const = 0;
  // False when `to` is of another kind.
  virtual bool point(void* at, Referable* to) const = 0;
};

// --- The kinds themselves ---

namespace types {

template <class T, class Base>
struct Plain : Base {
  using Base::Base;
  static T& at(void* p) { return *static_cast<T*>(p); }
  static const T& at(const void* p) { return *static_cast<const T*>(p); }
  void assign(void* to, const void* from) const override { at(to) = at(from); }
  std::string name() const override { return typeName(typeid(T)); }
  std::shared_ptr<void> blank() const override {
    if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
      return std::make_shared<std::int64_t>();  // Holds any of them.
    else if constexpr (std::is_same_v<T, std::string> || std::is_base_of_v<NamedType, Base>)
      return std::make_shared<T>();
    else
      return nullptr;
  }
};

struct Bool final : Plain<bool, Type> {
  Bool() : Plain(Kind::Bool) {}
};

struct Text final : Plain<std::string, Type> {
  Text() : Plain(Kind::Text) {}
  std::string name() const override { return "text"; }
};

template <class T>
struct Whole final : Plain<T, WholeType> {
  std::int64_t read(const void* p) const override { return static_cast<std::int64_t>(this->at(p)); }
  bool write(void* p, std::int64_t value) const override {
    this->at(p) = static_cast<T>(value);
    return read(p) == value;
  }
  const EnumNames* names() const override {
    if constexpr (NamedEnum<T>) return &enumNames(T{});
    return nullptr;
  }
};

template <class T>
struct Real final : Plain<T, RealType> {
  bool isDouble() const override { return sizeof(T) == 8; }
  double read(const void* p) const override { return this->at(p); }
  void write(void* p, double value) const override { this->at(p) = static_cast<T>(value); }
};

template <class L>
struct Shared final : Plain<L, ListType> {
  const Type& element() const override { return typeOf<typename L::Element>(); }
  bool isNone(const void* p) const override { return this->at(p) == nullptr; }
  void makeNone(void* p) const override { this->at(p) = nullptr; }
  int size(const void* p) const override { return this->at(p).size(); }
  bool renew(void* p, int size) const override { return this->at(p) = L(static_cast<std::size_t>(size)), true; }
  void* item(const void* p, int place) const override { return &this->at(p)[place]; }
};

template <class V>
struct Vector final : Plain<V, ListType> {
  const Type& element() const override { return typeOf<typename V::value_type>(); }
  int size(const void* p) const override { return static_cast<int>(this->at(p).size()); }
  bool renew(void* p, int size) const override {
    if constexpr (requires(V v) { v.resize(1); })
      return this->at(p) = V(size), true;
    else
      return static_cast<std::size_t>(size) == this->at(p).size();
  }
  void* item(const void* p, int place) const override {
    return const_cast<typename V::value_type*>(&this->at(p).at(static_cast<std::size_t>(place)));
  }
};

template <class M>
struct Map final : Plain<M, MapType> {
  using Key = typename M::key_type;
  const Type& value() const override { return typeOf<typename M::mapped_type>(); }
  void each(const void* p, const std::function<void(const std::string&, const void*)>& visit) const override {
    for (auto& [key, value] : this->at(p)) {
      if constexpr (std::is_same_v<Key, std::string>)
        visit(key, &value);
      else if constexpr (NamedEnum<Key>)
        visit(nameOf(key), &value);
      else
        visit(std::to_string(key), &value);
    }
  }
  void clear(void* p) const override { this->at(p).clear(); }
  void* insert(void* p, const std::string& key) const override {
    if constexpr (std::is_same_v<Key, std::string>)
      return &this->at(p)[key];
    else {
      char* end = nullptr;
      auto number = std::strtoll(key.c_str(), &end, 10);
      if constexpr (NamedEnum<Key>)
        if (auto named = valueOf<Key>(key)) return &this->at(p)[*named];
      return key.empty() || *end ? nullptr : &this->at(p)[static_cast<Key>(number)];
    }
  }
};

template <class T>
struct Optional final : Plain<std::optional<T>, OptionalType> {
  const Type& value() const override { return typeOf<T>(); }
  void* get(const void* p) const override { return this->at(p) ? const_cast<T*>(&*this->at(p)) : nullptr; }
  void* renew(void* p) const override { return &this->at(p).emplace(); }
  void makeNone(void* p) const override { this->at(p).reset(); }
};

template <class T>
struct Reference final : Plain<Ref<T>, ReferenceType> {
  std::string name() const override { return typeName(typeid(T)); }
  Referable* get(const void* p) const override {
    T* to = this->at(p).get();
    if constexpr (std::is_convertible_v<T*, Referable*>)
      return to;
    else
      return dynamic_cast<Referable*>(to);
  }
  bool point(void* p, Referable* to) const override {
    T* as = dynamic_cast<T*>(to);
    this->at(p) = as;
    return as || !to;
  }
};

}  // namespace types

// clang-format off
template <> struct TypeOf<bool> { using Is = types::Bool; };
template <> struct TypeOf<std::string> { using Is = types::Text; };
template <class T> requires(std::is_integral_v<T> || std::is_enum_v<T>) struct TypeOf<T> { using Is = types::Whole<T>; };
template <class T> requires std::is_floating_point_v<T> struct TypeOf<T> { using Is = types::Real<T>; };
template <class T> struct TypeOf<List<T>> { using Is = types::Shared<List<T>>; };
template <class T> struct TypeOf<std::vector<T>> { using Is = types::Vector<std::vector<T>>; };
template <class T, std::size_t N> struct TypeOf<std::array<T, N>> { using Is = types::Vector<std::array<T, N>>; };
template <class K, class V> struct TypeOf<std::map<K, V>> { using Is = types::Map<std::map<K, V>>; };
template <class K, class V> struct TypeOf<std::unordered_map<K, V>> { using Is = types::Map<std::unordered_map<K, V>>; };
template <class T> struct TypeOf<std::optional<T>> { using Is = types::Optional<T>; };
template <class T> struct TypeOf<Ref<T>> { using Is = types::Reference<T>; };
// clang-format on
