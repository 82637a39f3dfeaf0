// One entry of a UI_Dropdown.
#pragma once

#include "shell/UI_Dropdown.h"

class UI_DropdownItem final : public Component {
 public:
  DESCRIBED(UI_DropdownItem, Component)

  void SetData(const Ptr<UI_Dropdown::DropdownData>& data,
               std::function<void(Ptr<UI_Dropdown::DropdownData>)> onSelect);
  std::string GetTitle() const { return Title ? Title->text : ""; }

 private:
  Ref<Image> Icon;
  Ref<Label> Title, Subtitle;
  Ref<Button> SelectBtn;
};
