#include "shell/UI_Dropdown.h"

#include "core/QTrad_Manager.h"
#include "engine/Text.h"
#include "engine/type/Letters.h"
#include "engine/ui/Canvas.h"
#include "shell/UI_DropdownItem.h"

FIELDS(UI_Dropdown, hint_message_key, iconFolder, DropdownButton, DropdownButtonAlt, CloseBtn, BackBtn, CurrentName,
       PanelTitle, CurrentImage, Panel, DropdownItemContainer, FilterField, DropdownItemBase)

void UI_Dropdown::onStart() {
  for (auto& button : {DropdownButton, DropdownButtonAlt}) onClick(button, [this] { OpenPanel(); });
  for (auto& button : {CloseBtn, BackBtn}) onClick(button, [this] { ClosePanel(); });
  setText(PanelTitle, upperCase(Data_GameVocab::GetTexte(hint_message_key)));
  if (FilterField) FilterField->changed.add([this](const std::string& text) { Filter(text); });
  SetSelected(selected, true);
  ClosePanel();
}

void UI_Dropdown::OpenPanel() {
  setText(BackBtn, Data_GameVocab::GetTexte("UI_WinPaySystem_19"));
  if (FilterField) FilterField->text("");
  Filter("");
  show(Panel, true);
  // In the middle of the screen, wherever the button stands.
  if (auto* canvas = object().inParents<Canvas>(); canvas && Panel)
    Panel->worldPosition(canvas->object().worldPosition());
}

void UI_Dropdown::Filter(const std::string& text) {
  if (!DropdownItemContainer) return;
  for (Object* child : DropdownItemContainer->children()) {
    auto* item = child->get<UI_DropdownItem>();
    if (!item) return;
    child->active(CanShow(item->GetTitle(), text));
  }
}

bool UI_Dropdown::CanShow(const std::string& text, const std::string& filter) {
  // Keyboards give "Cote d'Ivoire" and "Etats Unis".
  auto plain = [](const std::string& words) {
    return replaced(replaced(RemoveDiacritics(trimmed(words)), "’", "'"), "-", " ");
  };
  return plain(text).find(plain(filter)) != std::string::npos;
}

std::string UI_Dropdown::RemoveDiacritics(const std::string& text) { return withoutAccents(lowerCase(text)); }

const Ptr<UI_Dropdown::DropdownData>& UI_Dropdown::GetSelected() {
  if (!defaultSelected) {
    defaultSelected = make<DropdownData>();
    defaultSelected->key = "def";
    defaultSelected->title = lowerCase(Data_GameVocab::GetTexte(hint_message_key));
  }
  if (!selected) selected = defaultSelected;
  return selected;
}

void UI_Dropdown::SetSelected(const Ptr<DropdownData>& wanted, bool sendEvent) {
  auto current = GetSelected(), target = wanted ? wanted : current;
  if (sendEvent && target->key != defaultSelected->key && target->key != current->key) onItemSelected(target);
  selected = target;
  // The picture of the last choice may still be on its way.
  if (ImageDownloadManager::Instance) ImageDownloadManager::Instance->StopProcess(fetchedIcon);
  fetchedIcon = showIcon(CurrentImage, iconFolder, target->imageURL);
  setText(CurrentName, target->title);
}

Ptr<ImageDownloadManager::Process> UI_Dropdown::showIcon(const Ref<Image>& image, const std::string& folder,
                                                         const std::string& url) {
  auto& cache = ImageDownloadManager::Instance;
  show(image, false);
  if (!image || !cache || url.empty()) return nullptr;
  return cache->InSubFolder(folder).FetchImage(url, [image](bool came, const std::string&, const Picture& picture) {
    show(image, came);
    if (came) setPicture(image, picture);
  });
}

void UI_Dropdown::Clear() {
  if (DropdownItemContainer) DropdownItemContainer->destroyChildren();
}

// One entry a frame, so that a long list holds nothing up.
Task<> UI_Dropdown::Co_SetItems(List<Ptr<DropdownData>> items, int level) {
  Clear();
  if (!DropdownItemContainer || !DropdownItemBase || items == nullptr) co_return;
  for (int i = 0; i < items.size(); ++i) {
    auto data = items[i];
    if (!data) continue;
    data->icon_folder = iconFolder;
    Object& made = DropdownItemBase.copy(*DropdownItemContainer);
    made.get<UI_DropdownItem>()->SetData(data, weak(this, [this](Ptr<DropdownData> chosen) {
                                           SetSelected(chosen, true);
                                           ClosePanel();
                                         }));
    made.active(CanShow(data->title, FilterField ? FilterField->text() : ""));
    co_await nextFrame();
    if (level != creationLevel) co_return;
  }
  if (items.size() == 1 && items[0]) SetSelected(items[0], true);
}
