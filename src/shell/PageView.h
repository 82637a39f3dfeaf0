// A web page in front of a window: its headings, its text and its links, as the game writes. For pictures and forms one
// of its buttons leads to the phone's browser. It comes from the lower edge, and leaves there.
//
//   auto* page = InfosWebViewBase.copy(object()).get<PageView>();
//   page->called.add([page](auto& address) { page->Hide(); });
//   page->Load("https://selvane.example/news");
//   page->Show();
#pragma once

#include "engine/ui/Parts.h"
#include "engine/ui/TextLinks.h"

class PageView final : public Component {
 public:
  DESCRIBED(PageView, Component)

  Ref<Object> panel;
  Ref<Label> text;
  Ref<TextLinks> links;
  Ref<Button> btnClose, btnBrowser;

  // The page speaks to the game: a link that the player has touched, or the page itself, leads to "selvane://...".
  Event<const std::string&> called;
  Event<> closed;  // by the player

  Task<> Load(std::string url);
  void Show(float seconds = 0.4f);
  void Hide(float seconds = 0.4f);  // And then it is no more.
  // What a page says, in the tags of the game's own texts.
  static std::string plainText(const std::string& html);

  void onCreated() override;
  void onFrame() override;

 private:
  void follow(const std::string& link);
  void close();

  std::string address;
  bool leaves = false;
};
