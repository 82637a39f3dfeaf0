// A template by name, to be copied as often as needed: a window, a row of a list, an effect.
// In scene files a field of this type is its name: "row": "ui/row".
#pragma once

#include "engine/type/Type.h"

class Object;

class Template {
 public:
  Template() = default;
  Template(std::string name) : name(std::move(name)) {}
  Template(const char* name) : name(name) {}

  std::string name;
  explicit operator bool() const { return !name.empty(); }

  Object& copy(Object& parent) const;
  // The original on the shelf. What is changed there shows in every later copy.
  Object& source() const;
};

namespace types {
struct TemplateName final : Plain<Template, NamedType> {
  std::string text(const void* p) const override { return at(p).name; }
  bool read(void* p, const std::string& text) const override { return at(p).name = text, true; }
  bool isAsset() const override { return true; }
};
}  // namespace types
template <>
struct TypeOf<Template> {
  using Is = types::TemplateName;
};
