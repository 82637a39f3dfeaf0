#include "shop_screens/older/UI_PaySystemItem.h"

#include "shell/UI_Dropdown.h"

FIELDS(UI_PaySystemItem, selectBtn, Logo, Name, operators)

// An aggregator tells whom it gathers.
void UI_PaySystemItem::SetData(const Ptr<QData_PaySystem>& system, std::function<void(Ptr<QData_PaySystem>)> onSelect) {
  std::string names = system->style ? system->style->label : "";
  if (system->aggregator && system->subpaysystems != nullptr)
    for (auto& one : system->subpaysystems) names += (names.empty() ? "" : ", ") + one->name;
  setText(Name, system->name);
  setText(operators, names);
  UI_Dropdown::showIcon(Logo, ICONS_FOLDER, system->iconUrl);
  onClick(selectBtn, [system, onSelect] { onSelect(system); });
}
