#include <charconv>

#include "engine/draw/TextLayout.h"
#include "engine/type/Letters.h"

namespace {

std::optional<Color> namedColor(std::string_view name) {
  static const std::unordered_map<std::string_view, std::string_view> colors = {
      {"red", "#FF0000"},    {"green", "#008000"},  {"blue", "#0000FF"},   {"white", "#FFFFFF"}, {"black", "#000000"},
      {"yellow", "#FFFF00"}, {"orange", "#FFA500"}, {"purple", "#800080"}, {"grey", "#808080"}};
  if (auto found = colors.find(name); found != colors.end()) name = found->second;
  bool isNumber = (name.size() == 7 || name.size() == 9) && name[0] == '#' &&
                  name.find_first_not_of("0123456789abcdefABCDEF", 1) == name.npos;
  return isNumber ? std::optional(colorOf(name)) : std::nullopt;
}

// What the tags have switched on so far. Colours and sizes come back when the tag that changed them is closed.
class Tags {
 public:
  explicit Tags(const TextStyle& style) : style(style) {
    now.bold = style.bold;
    now.italic = style.italic;
    now.underlined = style.underlined;
    now.struck = style.struck;
  }

  // Gives false when this is no tag, but text.
  bool read(std::string_view tag) {
    bool on = !tag.starts_with('/');
    if (!on) tag.remove_prefix(1);
    auto equals = tag.find('=');
    std::string_view name = tag.substr(0, equals), value = equals == tag.npos ? "" : tag.substr(equals + 1);
    if (value.size() > 1 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);

    if (name == "color") return on ? open(colors, namedColor(value)) : close(colors);
    if (name == "size") return on ? open(sizes, sizeOf(value)) : close(sizes);
    if (name == "link" && on != value.empty()) {
      now.link = on ? std::make_shared<const std::string>(value) : nullptr;
      name = "u", equals = tag.npos;
    }
    if (equals != tag.npos) return false;
    bool* mark = name == "b"   ? &now.bold
                 : name == "i" ? &now.italic
                 : name == "u" ? &now.underlined
                 : name == "s" ? &now.struck
                               : nullptr;
    if (!mark) return false;
    *mark = on;
    if (on && (name == "u" || name == "s"))
      now.strokeColor = colors.empty() ? std::nullopt : std::optional(colors.back());
    return true;
  }

  TextLayout::Letter letter(char32_t code) const {
    TextLayout::Letter letter = now;
    letter.code = code;
    if (!colors.empty()) letter.color = colors.back();
    if (!sizes.empty()) letter.size = sizes.back();
    return letter;
  }

 private:
  template <class T>
  static bool open(std::vector<T>& values, std::optional<T> value) {
    if (value) values.push_back(*value);
    return value.has_value();
  }
  template <class T>
  static bool close(std::vector<T>& values) {
    if (!values.empty()) values.pop_back();
    return true;
  }

  std::optional<float> sizeOf(std::string_view text) const {
    float number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    std::string_view unit = text.substr(static_cast<std::size_t>(end - text.data()));
    if (error != std::errc() || !(number >= 0) || (!unit.empty() && unit != "%")) return std::nullopt;
    return std::min(unit.empty() ? number / style.size : number / 100, 10.f);
  }

  const TextStyle& style;
  TextLayout::Letter now;
  std::vector<Color> colors;
  std::vector<float> sizes;
};

}  // namespace

void TextLayout::readLetters() {
  std::map<std::string_view, Word> words;  // Those that stay while somebody types keep their pictures.
  for (const Letter& letter : all)
    if (letter.word) words.emplace(*letter.word, letter.word);
  all.clear();
  Tags tags(style);
  Font& font = Font::of(style.face);
  for (std::string_view rest = wanted; !rest.empty();) {
    if (auto end = rest.find('>'); style.tags && rest[0] == '<' && end != rest.npos) {
      std::string_view tag = rest.substr(1, end - 1);
      bool isIcon = tag.starts_with("icon=");
      if (isIcon) {
        all.push_back(tags.letter(0));
        all.back().icon = Picture(tag.substr(5));
        all.back().at = wanted.size() - rest.size();
      }
      if (isIcon || tags.read(tag)) {
        rest.remove_prefix(end + 1);
        continue;
      }
    }
    std::string_view from = rest;
    char32_t code = nextLetter(rest);
    if (code != '\n') code = code == '\r' ? 0 : font.shown(code);
    if (!code) continue;
    all.push_back(tags.letter(code));
    all.back().at = wanted.size() - from.size();
    if (auto word = font.wordIn(from); !word.empty()) {
      Word& known = words[word];
      if (!known) known = std::make_shared<const std::string>(word);
      all.back().word = known;
      rest = from.substr(word.size());
    }
  }
}
