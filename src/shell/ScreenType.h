// A kind of screen: a window, a modal, a HUD panel. By its class, or by its class's name where that isn't at hand or
// doesn't exist yet:
//
//   QCore_UIManager::OpenWindow<UI_WinOption>({}, {"QCurrencies_WalletMain_Hud"});
#pragma once

#include "engine/object/Component.h"
#include "engine/type/Value.h"

class ScreenType {
 public:
  ScreenType() = default;  // None.
  ScreenType(const char* name) : title(name), kind(RecordType::named(name)) {}
  ScreenType(const RecordType& type) : title(type.name()), kind(&type) {}
  template <class T>
  static ScreenType of() {
    return T::described();
  }

  const std::string& name() const { return title; }
  // Whether the component is exactly this; this or derived from it.
  bool is(const RecordType& type) const { return kind == &type; }
  bool isOf(const Component& part) const { return is(part.type()); }
  bool includes(const Component& part) const { return kind && part.type().isA(*kind); }
  bool includes(const ScreenType& other) const { return kind && other.kind && other.kind->isA(*kind); }
  // The component of this kind right on the object, if it has one.
  Component* on(const Object& object) const;
  // Has one that stands in the world do something, one of its ACTIONS; nothing where there is none.
  void call(const std::string& action, const Args& with = {}) const;

 private:
  std::string title;
  const RecordType* kind = nullptr;
};

using ScreenTypes = std::vector<ScreenType>;
