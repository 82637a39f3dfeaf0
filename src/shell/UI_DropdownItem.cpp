#include "shell/UI_DropdownItem.h"

FIELDS(UI_DropdownItem, Icon, Title, Subtitle, SelectBtn)

void UI_DropdownItem::SetData(const Ptr<UI_Dropdown::DropdownData>& data,
                              std::function<void(Ptr<UI_Dropdown::DropdownData>)> onSelect) {
  onClick(SelectBtn, [data, onSelect] { onSelect(data); });
  UI_Dropdown::showIcon(Icon, data->icon_folder, data->imageURL);
  setText(Title, data->title);
  setText(Subtitle, data->subtitle);
  show(Subtitle, !data->subtitle.empty());
}
