// A choice from a long list, in a panel of its own with a field to search in. Case, accents and blanks at the ends
// don't count. Each entry has a title, a second line and a picture from the web.
#pragma once

#include "engine/Event.h"
#include "engine/object/Template.h"
#include "engine/ui/Parts.h"
#include "engine/ui/TextField.h"
#include "shell/ImageDownloadManager.h"

class UI_Dropdown final : public Component {
 public:
  DESCRIBED(UI_Dropdown, Component)

  struct DropdownData {
    std::string key;  // Tells the entries apart.
    Value data;       // The caller's own.
    std::string title, subtitle, imageURL, icon_folder;
  };

  std::string hint_message_key, iconFolder;
  Event<Ptr<DropdownData>> onItemSelected;

  // They appear one by one. A later list takes the place of this one, also while it is being built.
  void SetItems(const List<Ptr<DropdownData>>& items) { Co_SetItems(items, ++creationLevel); }
  // Tells of a change if asked to. None keeps the present one.
  void SetSelected(const Ptr<DropdownData>& selected, bool sendEvent);
  // Before any choice it is an entry that only says what to choose.
  const Ptr<DropdownData>& GetSelected();

  void OpenPanel();
  void ClosePanel() { show(Panel, false); }
  // For the back key: whether there was a list to close.
  bool closeList() const {
    bool open = Panel && Panel->active();
    show(Panel, false);
    return open;
  }
  void Filter(const std::string& text);
  void Clear();

  static bool CanShow(const std::string& text, const std::string& filter);
  static std::string RemoveDiacritics(const std::string& text);

  // A picture from the web; without one the image is hidden.
  static Ptr<ImageDownloadManager::Process> showIcon(const Ref<Image>& image, const std::string& folder,
                                                     const std::string& url);

  void onStart() override;

 private:
  Task<> Co_SetItems(List<Ptr<DropdownData>> items, int level);

  Ref<Button> DropdownButton, DropdownButtonAlt, CloseBtn, BackBtn;
  Ref<Label> CurrentName, PanelTitle;
  Ref<Image> CurrentImage;
  Ref<Object> Panel, DropdownItemContainer;
  Ref<TextField> FilterField;
  Template DropdownItemBase;
  Ptr<DropdownData> selected, defaultSelected;
  Ptr<ImageDownloadManager::Process> fetchedIcon;
  int creationLevel = 0;
};
