// One way to pay, in the list of the older gateway, in its own colours. An aggregator shows whom it gathers.
#pragma once

#include "core/records/QData_PaySystem.h"
#include "engine/ui/Parts.h"

class UI_PaySystemItem final : public Component {
 public:
  DESCRIBED(UI_PaySystemItem, Component)
  static constexpr char ICONS_FOLDER[] = "paysystems";
  static constexpr int MAX_SUBPAYSYSTEM = 5;

  Ref<Button> selectBtn;
  Ref<Image> background, Logo;
  Ref<Label> Name, operators;
  Ref<Object> SubPaySystemIcons_top, SubPaySystemIcons_bottom;

  void SetData(const Ptr<QData_PaySystem>& system, std::function<void(Ptr<QData_PaySystem>)> onSelect);

 private:
  void showOperators(const QData_PaySystem& system);
};
