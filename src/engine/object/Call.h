// Operations that scene files may call by name: a button's click, an animation's event, a delay.
//
//   ACTIONS(UI_Menu, OnPlay, SelectTab)                          // source file of the component
//   "Button": { "clicked": [["menu", "SelectTab", "2"]] }        // scene file: id, operation, argument
#pragma once

#include "engine/object/Component.h"
#include "engine/type/Value.h"

struct Call {
  DESCRIBED(Call)
  Ref<Component> target;
  std::string action;
  std::string with;  // one argument as text, or none

  void operator()() const;
};

// For operations that want to know what happened: each gets the value, unless its call names another. An error in one
// is logged, and the others are still called.
void callAll(const List<Call>& calls, const Value& with);

// Throws when the component has no such action.
void act(Component& component, const std::string& action, const Args& args = {});
bool hasAction(const Component& component, const std::string& action);

// "3" as a whole number, "2.5" as a real one, "true" and "false", anything else as text.
Value valueOf(const std::string& text);

namespace actions {

using Thunk = std::function<void(Component&, const Args&)>;
bool enlist(const std::type_info& type, const char* name, Thunk thunk);

template <class T, class Result, class... Params>
Thunk thunk(Result (T::*operation)(Params...)) {
  return [operation](Component& component, const Args& args) {
    [&]<std::size_t... Place>(std::index_sequence<Place...>) {
      (static_cast<T&>(component).*operation)(arg<std::decay_t<Params>>(args, Place)...);
    }
    (std::index_sequence_for<Params...>());
  };
}

}  // namespace actions

#define ACTIONS(T, ...)                   \
  AT_START = [] {                         \
    using Self = T;                       \
    FIELDS_EACH(ACTIONS_ONE, __VA_ARGS__) \
    return true;                          \
  }();
#define ACTIONS_ONE(name) actions::enlist(typeid(Self), #name, actions::thunk(&Self::name));
