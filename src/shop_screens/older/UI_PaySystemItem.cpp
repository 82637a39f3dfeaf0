#include "shop_screens/older/UI_PaySystemItem.h"

#include "core/QTrad_Manager.h"
#include "shell/UI_Dropdown.h"
#include "shop_screens/older/GatewayScreens.h"

FIELDS(UI_PaySystemItem, selectBtn, background, Logo, Name, operators, SubPaySystemIcons_top, SubPaySystemIcons_bottom)

void UI_PaySystemItem::SetData(const Ptr<QData_PaySystem>& system, std::function<void(Ptr<QData_PaySystem>)> onSelect) {
  setText(Name, system->name);
  setText(operators, system->style ? system->style->label : "");
  if (GatewayScreens::isColoured(system->style)) {
    background->picture = Picture("ui/name");  // It is white.
    background->color = colorOf(system->style->background_color);
    for (auto& text : {Name, operators}) text->color = colorOf(system->style->foreground_color);
  }
  UI_Dropdown::showIcon(Logo, ICONS_FOLDER, system->iconUrl);
  if (system->aggregator && system->subpaysystems != nullptr) showOperators(*system);
  show(operators, !operators->text.empty());
  onClick(selectBtn, [system, onSelect] { onSelect(system); });
}

// Their signs, as they come; their names, where the studio has no word of its own; and who has gathered them.
void UI_PaySystemItem::showOperators(const QData_PaySystem& system) {
  constexpr int atTheBottom = 3;
  auto& row = system.style && system.style->position == atTheBottom ? SubPaySystemIcons_bottom : SubPaySystemIcons_top;
  std::string names;
  int count = 0;
  for (auto& one : system.subpaysystems) {
    names += (names.empty() ? "" : ", ") + one->name;
    auto& pictures = ImageDownloadManager::Instance;
    if (!pictures || one->iconUrl.empty() || ++count > MAX_SUBPAYSYSTEM) continue;
    pictures->InSubFolder(ICONS_FOLDER).FetchImage(one->iconUrl, [row](bool came, auto&, auto& picture) {
      if (!came || !row) return;
      Object& icon = row->addChild();
      icon.size({75, 75});
      auto& image = icon.add<Image>();
      image.picture = picture;
      image.keepAspect = true;
      show(row, true);
    });
  }
  setText(Name, operators->text.empty() ? names : operators->text);
  setText(operators, vocab("UI_PaySystemItemComplex_0") + (" " + system.name));
}
