#include "engine/type/Record.h"

#include <typeindex>

FieldMark generalKey(std::string key) {
  return [key](Field& field) { field.key = key; };
}
const FieldMark onlyLocal = [](Field& field) { field.inGeneral = false; };
const FieldMark onlyGeneral = [](Field& field) { field.inLocal = false; };
// A template may leave out the part that it refers to; a save leaves out a record that isn't there.
const FieldMark optional = [](Field& field) { field.mayBeEmpty = true; };
const FieldMark notSaved = [](Field& field) { field.inLocal = field.inGeneral = false; };
const FieldMark unknownKeys = [](Field& field) { notSaved(field), field.holdsUnknown = true; };

Field types::field(const char* name, std::size_t offset, const Type& (*type)(),
                   std::initializer_list<FieldMark> marks) {
  Field field{name, name, offset, type};
  for (auto& mark : marks) mark(field);
  return field;
}

RecordType::RecordType(std::string name, const RecordType* base, Maker maker, std::vector<Field> own)
    : Type(Kind::Record), title(std::move(name)), parent(base), maker(maker) {
  if (base) all = base->all;
  for (auto& field : own) all.push_back(std::move(field));
}

bool RecordType::isA(const RecordType& other) const {
  for (auto* type = this; type; type = type->parent)
    if (type == &other) return true;
  return false;
}

const Field* RecordType::find(std::string_view name) const {
  for (auto& field : all)
    if (field.name == name) return &field;
  return nullptr;
}

const std::string* RecordType::unknownIn(const void* record) const {
  for (auto& field : all)
    if (field.holdsUnknown) return static_cast<const std::string*>(field.of(record));
  return nullptr;
}

void RecordType::assign(void* to, const void* from) const {
  if (!maker.assign) throw std::logic_error(title + " can't be assigned");
  maker.assign(to, from);
}

namespace {

using Getter = const RecordType& (*)();

// Filled before main; a function's own static, since the order between files is open.
std::unordered_map<std::string_view, Getter>& enlisted() {
  static std::unordered_map<std::string_view, Getter> all;
  return all;
}

}  // namespace

bool RecordType::enlist(const char* name, Getter type) { return enlisted().emplace(name, type).second; }

const RecordType* RecordType::named(std::string_view name) {
  auto found = enlisted().find(name);
  return found == enlisted().end() ? nullptr : &found->second();
}

const RecordType* RecordType::of(const std::type_info& type) {
  static const auto known = [] {
    std::unordered_map<std::type_index, const RecordType*> all;
    for (auto& [name, get] : enlisted()) all.emplace(get().cppType(), &get());
    return all;
  }();
  auto found = known.find(type);
  return found == known.end() ? nullptr : found->second;
}
