// A way of paying that the gateway accepts in one market; an aggregator gathers several operators.
#pragma once

#include "engine/type/Record.h"

// Colours of a market's tab or of a way of paying, as "#ffffff".
struct QData_Style {
  DESCRIBED(QData_Style)
  std::string background_color = "#ffffff", foreground_color = "#000000";
  int position = 1;
  std::string label;
};

struct QData_SubPaySystem {
  DESCRIBED(QData_SubPaySystem)
  std::string name, tag;
  int type = 0;
  std::string iconUrl;
};

struct QData_PaySystem {
  DESCRIBED(QData_PaySystem)
  enum class Type { None = -1, Bank, USSD, Web, Mobile };

  std::string name, tag, iconUrl;
  int type = 0;
  bool aggregator = false;
  List<Ptr<QData_SubPaySystem>> subpaysystems = nullptr;
  Ptr<QData_Style> style = make<QData_Style>();

  Type _Type() const { return static_cast<Type>(type); }
  // Ways of paying of one kind each: itself, or an aggregator's operators, sorted by what they are.
  static List<Ptr<QData_PaySystem>> ToCompatiblePaySystems(const Ptr<QData_PaySystem>& system);
};
