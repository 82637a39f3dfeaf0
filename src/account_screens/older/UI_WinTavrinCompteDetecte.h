// The studio's services in which the player's older account is used, each with a picture of its own.
#pragma once

#include "core/QData_Enum_Services.h"
#include "engine/object/Component.h"
#include "engine/type/List.h"

class UI_Comp_ServiceProduct final : public Component {
 public:
  DESCRIBED(UI_Comp_ServiceProduct, Component)
  QData_Enum::ServiceTag service{};
};

class UI_WinTavrinCompteDetecte final : public Component {
 public:
  DESCRIBED(UI_WinTavrinCompteDetecte, Component)
  List<Ref<UI_Comp_ServiceProduct>> uI_Comp_ServiceProducts;
  void onEnabled() override;
};
