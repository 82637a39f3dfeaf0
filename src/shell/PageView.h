// A web page in front of a window: its headings and its text, as the game writes. For pictures and forms one of its
// buttons leads to the phone's browser. It comes from the lower edge.
#pragma once

#include "engine/ui/Parts.h"

class PageView final : public Component {
 public:
  DESCRIBED(PageView, Component)

  Ref<Object> panel;
  Ref<Label> text;
  Ref<Button> btnClose, btnBrowser;

  Task<> Load(std::string url);
  void Show(float seconds = 0.4f);
  // What a page says, in the tags of the game's own texts.
  static std::string plainText(const std::string& html);

  void onFrame() override;
};
