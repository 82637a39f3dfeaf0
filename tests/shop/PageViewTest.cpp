// Web pages in front of a window.
#include "shell/PageView.h"

#include <httplib.h>

#include "Testing.h"
#include "engine/input/Input.h"
#include "engine/object/Template.h"
#include "engine/ui/Canvas.h"
#include "studio/Studio.h"

TEST(PageView, TellsWhatAPageSays) {
  EXPECT_EQ(
      PageView::plainText("<!doctype html><title>No</title><style>p{a:b}</style><H2 id='a'>News</h2>\n<p>Two  new\n"
                          "lands &amp; <b>a ferry</b></p><ul><li>One</li><li>Two<br/>lines</ul>"),
      "<b><color=#FFD86B>News</color></b>\n\nTwo new lands & <b>a ferry</b>\n\n• One\n• Two\nlines");
  EXPECT_EQ(PageView::plainText("cut <scr"), "cut");
  EXPECT_EQ(PageView::plainText("<STYLE>p</STYLE>Here <script>'</b>'</Script >we are"), "Here we are");
  EXPECT_EQ(PageView::plainText("<figure><IMG alt='' src='/a.png'/><figcaption>Us</figure><img>"), "<img=/a.png>\nUs");
  EXPECT_EQ(PageView::plainText("<a name=x>a</a> <A class='b' href='/c?d=1&amp;e=2'>f</A> <a href=g>h"),
            "a <link=/c?d=1&e=2><color=#BFE6FF>f</color></link> <link=g><color=#BFE6FF>h");
}

TEST(PageView, AStrangersPageHoldsNothingUp) {
  std::string pictures, page = "Write &lt;b&gt; or &lt;img=/a.png&gt;";
  for (int i = 0; i < 5000; ++i) pictures += i % 2 ? "<img src=a>" : "<a href='<img=a'>";
  EXPECT_LT(PageView::plainText(pictures).size(), 2000u) << "each picture is a request";
  EXPECT_LT(PageView::plainText(std::string(1 << 20, 'x')).size(), 1u << 18) << "laying it out takes seconds";
  std::string shown;
  auto& label = theWorld().scene().addChild().add<Label>();
  label.text = PageView::plainText(page);
  for (auto& letter : label.layout().letters()) shown += static_cast<char>(letter.code);
  EXPECT_EQ(shown, "Write <b> or <img=/a.png>") << "what it writes about is no tag";
  EXPECT_EQ(label.text.find("<img="), std::string::npos);
}

TEST(PageView, LeadsOnAndSpeaksToTheGame) {
  Studio studio;
  studio.on("GET", "/news/first", [](auto&, auto& reply) {
    reply.set_content("<p>Before it: <a href='second?a=b'>on</a></p>", "text/html");
  });
  studio.on("GET", "/news/second",
            [](auto&, auto& reply) { reply.set_content("<a href='/moved'>back to the game</a>", "text/html"); });
  studio.on("GET", "/moved", [](auto&, auto& reply) { reply.set_redirect("selvane://end?paid=1"); });
  auto& canvas = theWorld().scene().addChild("canvas").add<Canvas>();
  Ref<PageView> page = Template("shell/page").copy(canvas.object()).get<PageView>();
  std::string called;
  int closed = 0;
  page->called.add([&](auto& address) { called = address; });
  page->closed.add([&] { ++closed; });
  page->Show();
  page->Load(studio.address() + "/news/first");
  auto touchLink = [&] {
    pass(0.5);
    auto& letters = page->text->layout().letters();
    auto link = std::find_if(letters.begin(), letters.end(), [](auto& one) { return one.link != nullptr; });
    ASSERT_NE(link, letters.end()) << page->text->text;
    Object& text = page->text->object();
    theInput().press(text.matrix().point(text.box().min + link->pen));
    frames(2);
    theInput().release();
    pass(0.5);
  };
  touchLink();
  EXPECT_NE(page->text->text.find("back to the game"), std::string::npos) << page->text->text;
  EXPECT_EQ(called, "");
  touchLink();
  EXPECT_EQ(called, "selvane://end?paid=1");

  theInput().press(Key::Back);
  pass(0.2);
  EXPECT_TRUE(page) << "it slides out";
  theInput().press(Key::Back);
  pass(0.4);
  EXPECT_FALSE(page);
  EXPECT_EQ(closed, 1);
}
