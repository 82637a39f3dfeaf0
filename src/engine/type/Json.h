// Records as JSON, by their description. Saves and servers are read kindly: unknown keys are passed over, missing
// ones keep what the record holds. The program's own data files are read strictly: a mistake is one clear line.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/type/Record.h"

// What is wrong with a text, and where: "heros.json: heroes[2].level: expected a number".
struct JsonError : std::runtime_error {
  using runtime_error::runtime_error;
};

std::string toJson(const Type& type, const void* value, Form form, bool indented = false);

// Reads over the value that stands there. Throws JsonError when the text is no JSON, or not for this type.
void fromJson(const Type& type, void* value, std::string_view text, Form form);

// For the program's own data: keys are field names, enumerations may be names, every key must be known.
void readData(const Type& type, void* value, std::string_view text, const std::string& file);

template <class T>
std::string toJson(const T& value, Form form, bool indented = false) {
  return toJson(typeOf<T>(), &value, form, indented);
}
template <class T>
void fromJson(T& value, std::string_view text, Form form) {
  fromJson(typeOf<T>(), &value, text, form);
}
template <class T>
void readData(T& value, std::string_view text, const std::string& file) {
  readData(typeOf<T>(), &value, text, file);
}

// One value out of a larger text, for code that reads the rest itself (scene files).
class JsonReader {
 public:
  std::optional<Form> form;  // none: the program's own data
  std::string place;         // where we are, for messages
  // References in scene files are ids; this points one to what it names, or gives false.
  std::function<bool(const ReferenceType& type, void* value, const std::string& id)> refer;

  void read(const Type& type, void* value, const nlohmann::ordered_json& json);
  [[noreturn]] void fail(const std::string& expected) const;

 private:
  using Json = nlohmann::ordered_json;

  void readBool(bool& value, const Json& json) const;
  void readWhole(const WholeType& type, void* value, const Json& json) const;
  void readReal(const RealType& type, void* value, const Json& json) const;
  void readText(std::string& value, const Json& json) const;
  void readNamed(const NamedType& type, void* value, const Json& json) const;
  void readRecord(const RecordType& type, void* record, const Json& json);
  void readPointer(const PointerType& type, void* value, const Json& json);
  void readList(const ListType& type, void* value, const Json& json);
  void readMap(const MapType& type, void* value, const Json& json);
  void readOptional(const OptionalType& type, void* value, const Json& json);
  void readReference(const ReferenceType& type, void* value, const Json& json) const;

  void mismatch(const std::string& expected) const;
  void into(const std::string& name);  // one step further, for messages
};

// A copy that shares no record and no list with the source; assets stay shared. `repoint` may redirect references.
using Repoint = std::function<Referable*(Referable*)>;
void copyDeep(const Type& type, void* to, const void* from, const Repoint& repoint = nullptr);

template <class T>
T copyOf(const T& source) {
  T copy;
  copyDeep(typeOf<T>(), &copy, &source);
  return copy;
}
