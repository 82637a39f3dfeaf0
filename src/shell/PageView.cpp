#include "shell/PageView.h"

#include "core/QTrad_Manager.h"
#include "engine/anim/Tween.h"
#include "engine/input/Input.h"
#include "engine/web/WebRequest.h"
#include "platform/Links.h"

FIELDS(PageView, panel, text, btnClose, btnBrowser)

namespace {

bool isOneOf(std::string_view tag, std::initializer_list<std::string_view> tags) {
  return std::find(tags.begin(), tags.end(), tag) != tags.end();
}

// "h1" of "<H1 class=...>"; "/h1" where it ends.
std::string tagName(std::string_view tag) {
  std::string name;
  for (unsigned char c : tag.substr(0, tag.find_first_of(" \t\r\n", 0))) name += static_cast<char>(std::tolower(c));
  if (name.size() > 1 && name.back() == '/') name.pop_back();
  return name;
}

void newLine(std::string& text, int lines = 1) {
  while (!text.empty() && text.back() == ' ') text.pop_back();
  int there = 0;
  while (there < lines && there < static_cast<int>(text.size()) && text[text.size() - 1 - there] == '\n') ++there;
  if (!text.empty()) text.append(lines - there, '\n');
}

void addTag(std::string& text, const std::string& name) {
  if (isOneOf(name, {"h1", "h2", "h3"})) newLine(text, 2), text += "<b><color=#FFD86B>";
  if (isOneOf(name, {"/h1", "/h2", "/h3"})) text += "</color></b>", newLine(text);
  if (isOneOf(name, {"b", "/b", "i", "/i", "u", "/u"})) text += "<" + name + ">";
  if (isOneOf(name, {"p", "/p", "figure", "ul", "ol", "table"})) newLine(text, 2);
  if (isOneOf(name, {"br", "div", "/div", "tr", "figcaption"})) newLine(text);
  if (name == "li") newLine(text), text += "• ";
}

}  // namespace

std::string PageView::plainText(const std::string& html) {
  static constexpr std::pair<std::string_view, std::string_view> signs[] = {
      {"&lt;", "<"}, {"&gt;", ">"}, {"&quot;", "\""}, {"&#39;", "'"}, {"&nbsp;", " "}, {"&amp;", "&"}};
  std::string text;
  for (std::size_t at = 0; at < html.size();) {
    if (html[at] == '<') {
      auto end = std::min(html.find('>', at), html.size());
      std::string name = tagName(std::string_view(html).substr(at + 1, end - at - 1));
      if (isOneOf(name, {"title", "style", "script"})) end = std::min(html.find("</" + name, end), html.size() - 1) - 1;
      addTag(text, name);
      at = end + 1;
      continue;
    }
    auto sign = std::find_if(std::begin(signs), std::end(signs),
                             [&](auto& one) { return html.compare(at, one.first.size(), one.first) == 0; });
    if (sign != std::end(signs)) {
      text += sign->second;
      at += sign->first.size();
    } else if (char c = html[at++]; !std::isspace(static_cast<unsigned char>(c)))
      text += c;
    else if (!text.empty() && text.back() != ' ' && text.back() != '\n')
      text += ' ';
  }
  newLine(text, 0);
  return text;
}

Task<> PageView::Load(std::string url) {
  onClick(btnClose, [this] { object().destroy(); });
  onClick(btnBrowser, [url] { openLink(url); });
  setText(text, vocab("PageView_wait"));
  auto request = make<WebRequest>("GET", url);
  request->timeOut = 15;
  request->longestReply = 1 << 20;
  bool came = co_await request->send();
  setText(text, came ? plainText(request->reply) : vocab("PageView_none"));
}

void PageView::Show(float seconds) {
  if (!panel) return;
  Vec3 place = panel->position();
  panel->position(place - Vec3{0, object().box().height(), 0});
  moveTo(*panel, place, seconds).ease(Ease::Out).realTime();
}

void PageView::onFrame() {
  if (theInput().pressed(Key::Back)) object().destroy();
}
