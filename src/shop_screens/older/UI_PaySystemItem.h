// One way to pay, in the list of the older gateway.
#pragma once

#include "engine/ui/Parts.h"
#include "shop/QData_PaySystem.h"

class UI_PaySystemItem final : public Component {
 public:
  DESCRIBED(UI_PaySystemItem, Component)
  static constexpr char ICONS_FOLDER[] = "paysystems";

  Ref<Button> selectBtn;
  Ref<Image> Logo;
  Ref<Label> Name, operators;

  void SetData(const Ptr<QData_PaySystem>& system, std::function<void(Ptr<QData_PaySystem>)> onSelect);
};
