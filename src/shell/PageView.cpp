#include "shell/PageView.h"

#include "core/QTrad_Manager.h"
#include "engine/Background.h"
#include "engine/Text.h"
#include "engine/anim/Tween.h"
#include "engine/input/Input.h"
#include "engine/type/Letters.h"
#include "engine/ui/TextLinks.h"
#include "engine/web/WebRequest.h"
#include "platform/Links.h"

FIELDS(PageView, panel, text, more, btnClose, btnBrowser)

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

// "terms" behind "href=" of <a class="quiet" href="terms">.
std::string addressIn(std::string_view tag, std::string_view behind) {
  auto at = tag.find(behind);
  if (at == tag.npos) return "";
  tag.remove_prefix(at + behind.size());
  bool quoted = tag.starts_with('"') || tag.starts_with('\'');
  std::string_view address =
      quoted ? tag.substr(1, tag.find(tag[0], 1) - 1) : tag.substr(0, tag.find_first_of(" \t\r\n"));
  // None holds this sign, which could begin a picture of its own here.
  return replaced(std::string(address.substr(0, address.find('<'))), "&amp;", "&");
}

// Where a tag whose content nobody reads is closed, in whatever letters.
std::size_t endOf(const std::string& name, std::string_view html, std::size_t from) {
  auto end = html.find("</", from);
  while (end != html.npos && tagName(html.substr(end + 1, name.size() + 1)) != "/" + name)
    end = html.find("</", end + 1);
  return std::min(end, html.size() - 1);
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
  // What a page only writes about is no tag here either: the game's own between sign and name keeps it a text.
  static constexpr std::pair<std::string_view, std::string_view> signs[] = {
      {"&lt;", "<</size>"}, {"&gt;", ">"}, {"&quot;", "\""}, {"&#39;", "'"}, {"&nbsp;", " "}, {"&amp;", "&"}};
  constexpr int mostPictures = 200;         // Each is an object and a request: thousands would hold up the game.
  constexpr std::size_t longest = 200'000;  // A million letters do, too. The browser shows the rest.
  int pictures = 0;
  std::string text, link;
  for (std::size_t at = 0; at < html.size() && text.size() < longest;) {
    if (html[at] == '<') {
      auto end = std::min(html.find('>', at), html.size());
      std::string name = tagName(std::string_view(html).substr(at + 1, end - at - 1));
      if (isOneOf(name, {"title", "style", "script"})) end = endOf(name, html, end) - 1;
      std::string_view tag = std::string_view(html).substr(at, end - at);
      if (name == "a") link = addressIn(tag, "href=");
      if (std::string picture = name == "img" ? addressIn(tag, "src=") : "";
          !picture.empty() && pictures++ < mostPictures)
        text += "<img=" + picture + ">";
      if (name == "a" && !link.empty()) text += "<link=" + link + "><color=#BFE6FF>";
      if (name == "/a" && !std::exchange(link, "").empty()) text += "</color></link>";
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

// --- Where it leads ---

namespace {

constexpr std::string_view ownScheme = "selvane://";

// As browsers read a link of a page: "terms", "/terms", "?page=2", "//other.example", or a whole address.
std::string addressFrom(const std::string& page, const std::string& link) {
  auto scheme = page.find("://");
  if (scheme == page.npos || link.find(':') < link.find_first_of("/?#")) return link;
  if (link.starts_with("//")) return page.substr(0, scheme + 1) + link;
  auto path = std::min(page.find('/', scheme + 3), page.size());
  if (link.starts_with('/')) return page.substr(0, path) + link;
  std::string whole = page.substr(0, page.find_first_of("?#"));
  if (link.starts_with('?') || link.starts_with('#')) return whole + link;
  return (path < whole.size() ? whole.substr(0, whole.rfind('/')) : whole) + "/" + link;
}

Task<> bringPicture(Ref<Image> image, std::string address) {
  auto request = make<WebRequest>("GET", address);
  request->timeOut = 15;
  bool came = co_await request->send();
  if (!came || !image) co_return;
  auto reading = inBackground([file = std::move(request->reply)] { return Picture::fromFile(file); },
                              Background::Worker::Calculations);
  Picture picture = co_await reading;
  if (!picture || !image) co_return;
  constexpr float widest = 550;
  image->picture = picture;
  image->object().size(picture.size() * std::min(1.f, widest / picture.size().x));
}

}  // namespace

// The texts between the pictures stand below each other, as the pictures do once they are here.
void PageView::say(std::string page) {
  Object& column = *text->object().parent();
  while (column.children().size() > 1) column.children().back()->destroy();
  auto picture = page.find("<img=");
  setText(text, trimmed(page.substr(0, picture)));
  while (picture != page.npos) {
    auto end = page.find('>', picture), next = page.find("<img=", end);
    std::string source = addressFrom(address, page.substr(picture + 5, end - picture - 5));
    Object& place = column.addChild("picture");
    place.size({});
    if (source.starts_with("http")) bringPicture(place.add<Image>(), source);
    Object& below = more.copy(column);
    setText(Ref<Label>(below.get<Label>()), trimmed(page.substr(end + 1, next - end - 1)));
    below.get<TextLinks>()->touched.add([this](auto& link) { follow(link); });
    picture = next;
  }
}

Task<> PageView::Load(std::string url) {
  address = url;
  say(vocab("PageView_wait"));
  std::string shown = vocab("PageView_none");
  for (int steps = 0; steps < 5; ++steps) {
    auto request = make<WebRequest>("GET", url);
    request->timeOut = 15;
    request->longestReply = 1 << 20;
    bool came = co_await request->send();
    if (address != url) co_return;  // He has gone on.
    if (came) shown = plainText(request->reply);
    auto next = std::find_if(request->replyHeaders.begin(), request->replyHeaders.end(),
                             [](auto& header) { return lowerCase(header.first) == "location"; });
    if (came || request->status / 100 != 3 || next == request->replyHeaders.end()) break;
    address = url = addressFrom(url, next->second);
    if (url.starts_with(ownScheme)) co_return called(url);
  }
  say(shown);
}

void PageView::follow(const std::string& link) {
  std::string goal = addressFrom(address, link);
  if (goal.starts_with(ownScheme))
    called(goal);
  else if (goal.starts_with("http"))
    Load(goal);
  else
    openLink(goal);
}

// --- How it comes and goes ---

void PageView::onCreated() {
  onClick(btnClose, [this] { close(); });
  onClick(btnBrowser, [this] { openLink(address); });
  text->object().get<TextLinks>()->touched.add([this](auto& link) { follow(link); });
}

void PageView::Show(float seconds) {
  Vec3 place = panel->position();
  panel->position(place - Vec3{0, object().box().height(), 0});
  moveTo(*panel, place, seconds).ease(Ease::Out).realTime();
}

void PageView::Hide(float seconds) {
  if (std::exchange(leaves, true)) return;
  Vec3 below = panel->position() - Vec3{0, object().box().height(), 0};
  moveTo(*panel, below, seconds).ease(Ease::In).realTime().then([this] { object().destroy(); });
}

void PageView::close() {
  if (leaves) return;
  Hide();
  closed();
}

void PageView::onFrame() {
  if (theInput().pressed(Key::Back)) close();
}
