#include "engine/object/Call.h"

#include <charconv>
#include <typeindex>

FIELDS(Call, target, action, with)

namespace {

// A function's own static, since the order between files is open.
std::map<std::pair<std::type_index, std::string>, actions::Thunk>& enlisted() {
  static std::map<std::pair<std::type_index, std::string>, actions::Thunk> all;
  return all;
}

const actions::Thunk* find(const Component& component, const std::string& action) {
  auto search = [&](const std::type_info& type) -> const actions::Thunk* {
    auto found = enlisted().find({type, action});
    return found == enlisted().end() ? nullptr : &found->second;
  };
  if (auto* own = search(typeid(component))) return own;
  for (auto* type = component.type().base(); type; type = type->base())
    if (auto* inherited = search(type->cppType())) return inherited;
  return nullptr;
}

}  // namespace

bool actions::enlist(const std::type_info& type, const char* name, Thunk thunk) {
  return enlisted().emplace(std::pair(std::type_index(type), name), std::move(thunk)).second;
}

void act(Component& component, const std::string& action, const Args& args) {
  auto* thunk = find(component, action);
  if (!thunk) throw std::invalid_argument(component.title() + " has no action \"" + action + "\"");
  (*thunk)(component, args);
}

bool hasAction(const Component& component, const std::string& action) { return find(component, action) != nullptr; }

void Call::operator()() const { act(*target, action, with.empty() ? Args() : Args{valueOf(with)}); }

void callAll(const List<Call>& calls, const Value& with) {
  for (const Call& call : calls)
    guarded("a call", [&] { act(*call.target, call.action, {call.with.empty() ? with : valueOf(call.with)}); });
}

Value valueOf(const std::string& text) {
  if (text == "true" || text == "false") return text == "true";
  auto end = text.data() + text.size();
  if (int whole = 0; !text.empty() && std::from_chars(text.data(), end, whole).ptr == end) return whole;
  if (float real = 0; !text.empty() && std::from_chars(text.data(), end, real).ptr == end) return real;
  return text;
}
