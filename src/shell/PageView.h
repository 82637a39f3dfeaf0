// A web page in front of a window: its headings, its text, its links and its pictures, as the game writes. For forms
// one of its buttons leads to the phone's browser. It comes from the lower edge, and leaves there.
//
//   auto* page = InfosWebViewBase.copy(object()).get<PageView>();
//   page->called.add([page](auto& address) { page->Hide(); });
//   page->Load("https://selvane.example/news");
//   page->Show();
#pragma once

#include "engine/object/Template.h"
#include "engine/task/Task.h"
#include "engine/ui/Parts.h"

class PageView final : public Component {
 public:
  DESCRIBED(PageView, Component)

  Ref<Object> panel;
  Ref<Label> text;  // what it says before its first picture
  Template more;    // what it says after each
  Ref<Button> btnClose, btnBrowser;

  // The page speaks to the game: a link that the player has touched, or the page itself, leads to "selvane://...".
  Event<const std::string&> called;
  Event<> closed;  // by the player

  Task<> Load(std::string url);
  void Show(float seconds = 0.4f);
  void Hide(float seconds = 0.4f);  // And then it is no more.
  // What a page says, in the tags of the game's own texts. A picture is <img=address>.
  static std::string plainText(const std::string& html);

  void onCreated() override;
  void onFrame() override;

 private:
  void say(std::string page);
  void follow(const std::string& link);
  void close();

  std::string address;
  bool leaves = false;
};
