// How a record or component is described, once, for all files, saves, scenes and copies.
//
//   struct Shop {                                  // header
//     DESCRIBED(Shop)                              // DESCRIBED(Shop, Place) when it derives from the described Place
//     std::string name;
//     List<Ptr<Item>> items;
//   };
//   FIELDS(Shop, name, items)                      // source file; base fields come first by themselves
//
// A field may carry marks:
//
//   FIELDS(Shop, name, (owner, notSaved), (dataAds_, generalKey("dataAds")), (btnMore, optional))
#pragma once

#include "engine/AtStart.h"
#include "engine/type/Type.h"

// Two forms reach files and peers. Local: the save files on this device, plain fields only. General: cloud and servers.
enum class Form { Local, General };

struct Field {
  std::string name;  // in the code, in the program's own data files and in the local form
  std::string key;   // in the general form
  std::size_t offset;
  const Type& (*type)();
  bool inLocal = true, inGeneral = true;
  bool mayBeEmpty = false;  // for references: a template may leave that part out
  bool holdsUnknown = false;

  bool in(Form form) const { return form == Form::Local ? inLocal : inGeneral; }
  const std::string& keyIn(Form form) const { return form == Form::Local ? name : key; }
  bool isCalled(std::string_view word) const { return name == word || key == word; }
  void* of(void* record) const { return static_cast<char*>(record) + offset; }
  const void* of(const void* record) const { return static_cast<const char*>(record) + offset; }
};

using FieldMark = std::function<void(Field&)>;
FieldMark generalKey(std::string key);
extern const FieldMark onlyLocal, onlyGeneral, notSaved, optional;
// For a text that keeps the keys which only a later version of the game knows, and writes them again: a player's second
// phone may have an older one.
extern const FieldMark unknownKeys;

// A described record or component. Its described base, if any, is its first base class.
class RecordType : public Type {
 public:
  struct Maker {
    const std::type_info* type;
    void* (*make)();  // a new one; none for kinds that can't be made alone
    void (*remove)(void* record);
    void (*assign)(void* to, const void* from);
  };

  RecordType(std::string name, const RecordType* base, Maker maker, std::vector<Field> own);

  std::string name() const override { return title; }
  const RecordType* base() const { return parent; }
  bool isA(const RecordType& other) const;
  // Of this record and its bases, base first.
  const std::vector<Field>& fields() const { return all; }
  // By name in the code.
  const Field* find(std::string_view name) const;
  // What its field with the mark unknownKeys holds; none without one.
  const std::string* unknownIn(const void* record) const;
  void* make() const { return maker.make ? maker.make() : nullptr; }
  void remove(void* record) const { maker.remove(record); }
  const std::type_info& cppType() const { return *maker.type; }
  void assign(void* to, const void* from) const override;
  // Some records have a short form in one text; false when this one has none, or the text means nothing.
  virtual bool readText(void*, const std::string&) const { return false; }

  // By name, or by what an object really is; none when nobody described it.
  static const RecordType* named(std::string_view name);
  static const RecordType* of(const std::type_info& type);

  // For FIELDS alone: remembers a kind, so that files can name it.
  static bool enlist(const char* name, const RecordType& (*type)());

 private:
  std::string title;
  const RecordType* parent;
  Maker maker;
  std::vector<Field> all;
};

namespace types {

template <class T>
struct Shareable final : Plain<Ptr<T>, PointerType> {
  const Type& target() const override { return typeOf<T>(); }
  void* get(const void* p) const override { return this->at(p).get(); }
  const Type& actual(const void* p) const override {
    if constexpr (std::is_polymorphic_v<T>)
      if (T* record = this->at(p).get())
        if (auto* real = RecordType::of(typeid(*record))) return *real;
    return target();
  }
  void* renew(void* p, const Type& as) const override {
    if constexpr (std::is_polymorphic_v<T>) {
      auto& record = static_cast<const RecordType&>(as);
      return (this->at(p) = Ptr<T>(std::shared_ptr<T>(static_cast<T*>(record.make())))).get();
    } else {
      (void)as;
      return (this->at(p) = ::make<T>()).get();
    }
  }
  void makeNone(void* p) const override { this->at(p) = nullptr; }
};

template <class T>
std::shared_ptr<T> makeShared() {
  if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T> && !std::is_base_of_v<Referable, T>)
    return std::make_shared<T>();
  else
    throw std::logic_error(typeName(typeid(T)) + " can't be made alone");
}

template <class T>
RecordType::Maker makerOf() {
  RecordType::Maker maker{&typeid(T), nullptr, [](void* record) { delete static_cast<T*>(record); }, nullptr};
  if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>)
    maker.make = [] { return static_cast<void*>(new T()); };
  if constexpr (std::is_copy_assignable_v<T>)
    maker.assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
  return maker;
}

template <class... Base>
struct BaseOf {
  using Is = void;
};
template <class Base>
struct BaseOf<Base> {
  using Is = Base;
};
template <class T>
const RecordType* baseOf() {
  if constexpr (std::is_void_v<typename T::DescribedBase>)
    return nullptr;
  else
    return &T::DescribedBase::described();
}

Field field(const char* name, std::size_t offset, const Type& (*type)(), std::initializer_list<FieldMark> marks = {});

}  // namespace types

template <class T>
struct TypeOf<Ptr<T>> {
  using Is = types::Shareable<T>;
};

// --- The macros. A field is `name` or `(name, marks...)`. ---

#define DESCRIBED(T, ...)                                  \
  static const RecordType& described();                    \
  [[maybe_unused]] static std::shared_ptr<T> makeShared(); \
  using DescribedBase = types::BaseOf<__VA_ARGS__>::Is;

// clang-format off
#define FIELDS(T, ...)                                                                                          \
  _Pragma("GCC diagnostic push") _Pragma("GCC diagnostic ignored \"-Winvalid-offsetof\"")                      \
  const RecordType& T::described() {                                                                            \
    using Self = T;                                                                                             \
    static const RecordType type(#T, types::baseOf<Self>(), types::makerOf<Self>(),                             \
                                 {FIELDS_EACH(FIELDS_ONE, __VA_ARGS__)});                                       \
    return type;                                                                                                \
  }                                                                                                             \
  _Pragma("GCC diagnostic pop")                                                                                 \
  std::shared_ptr<T> T::makeShared() { return types::makeShared<T>(); }                                         \
  AT_START = RecordType::enlist(#T, &T::described);
// clang-format on

#define FIELDS_MARKED(name, ...) \
  types::field(#name, offsetof(Self, name), &typeOf<decltype(Self::name)>, {__VA_ARGS__}),
#define FIELDS_MARKED_PLAIN(name) FIELDS_MARKED(name)
#define FIELDS_PASS(macro, ...) macro(__VA_ARGS__)
#define FIELDS_UNWRAP(...) __VA_ARGS__
#define FIELDS_EAT(...)
#define FIELDS_KIND(...) FIELDS_KIND_##__VA_OPT__(PLAIN)
#define FIELDS_KIND_(item) FIELDS_MARKED item
#define FIELDS_KIND_PLAIN(item) FIELDS_MARKED_PLAIN(item)
#define FIELDS_ONE(item) FIELDS_PASS(FIELDS_KIND, FIELDS_EAT item)(item)

#define FIELDS_PARENS ()
#define FIELDS_EXPAND(...) FIELDS_EXPAND4(FIELDS_EXPAND4(__VA_ARGS__))
#define FIELDS_EXPAND4(...) FIELDS_EXPAND3(FIELDS_EXPAND3(FIELDS_EXPAND3(FIELDS_EXPAND3(__VA_ARGS__))))
#define FIELDS_EXPAND3(...) FIELDS_EXPAND2(FIELDS_EXPAND2(FIELDS_EXPAND2(FIELDS_EXPAND2(__VA_ARGS__))))
#define FIELDS_EXPAND2(...) FIELDS_EXPAND1(FIELDS_EXPAND1(FIELDS_EXPAND1(FIELDS_EXPAND1(__VA_ARGS__))))
#define FIELDS_EXPAND1(...) __VA_ARGS__
#define FIELDS_EACH(macro, ...) __VA_OPT__(FIELDS_EXPAND(FIELDS_NEXT(macro, __VA_ARGS__)))
#define FIELDS_NEXT(macro, item, ...) macro(item) __VA_OPT__(FIELDS_AGAIN FIELDS_PARENS(macro, __VA_ARGS__))
#define FIELDS_AGAIN() FIELDS_NEXT
