// The window in which players choose their country.
#pragma once

#include "engine/object/Component.h"

struct QData_Country;

class UI_WinSelectCountry final : public Component {
 public:
  DESCRIBED(UI_WinSelectCountry, Component)

  inline static Ref<UI_WinSelectCountry> Instance;

  // None: they could not be read.
  void LoadCountries(List<Ptr<QData_Country>> countries);
};
