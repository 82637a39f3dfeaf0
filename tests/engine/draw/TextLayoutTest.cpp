#include "Testing.h"
#include "engine/draw/TextLayout.h"
#include "engine/type/Letters.h"

namespace {

TextLayout laidOut(std::string_view text, const TextStyle& style = {}, Vec2 box = {}) {
  TextLayout layout;
  layout.set(text, style, box);
  return layout;
}

// What is read, with a bar where a new line begins.
std::string linesOf(const TextLayout& layout) {
  std::string all;
  float height = 0;
  for (auto& letter : layout.letters()) {
    if (letter.code == '\n') continue;
    if (!all.empty() && letter.pen.y != height) all += '|';
    height = letter.pen.y;
    if (letter.word)
      all += *letter.word;
    else
      addLetter(all, letter.code == 0xA0 ? '~' : letter.code);
  }
  return all;
}

}  // namespace

TEST(TextLayout, TagsAreSwitchesAndOtherBracketsAreText) {
  struct {
    const char *text, *read;
  } cases[] = {{"a <b>b</b> <i>c</i>", "a b c"},
               {"<b>a<i>b</b>c</i>", "abc"},
               {"<size=0.1%><s></size></s>x", "x"},
               {"1 < 2 > 0", "1 < 2 > 0"},
               {"<blink>a</blink>", "<blink>a</blink>"},
               {"<color=nothing>a", "<color=nothing>a"},
               {"<b=3>a <", "<b=3>a <"}};
  for (auto& one : cases) EXPECT_EQ(linesOf(laidOut(one.text)), one.read) << one.text;
  EXPECT_EQ(linesOf(laidOut("<b>a</b>", {.tags = false})), "<b>a</b>");

  auto colored = laidOut("<color=red>1/<color=#5C8AC6>2</color>3</color>4");
  auto color = [&](int i) { return colored.letters()[i].color; };
  EXPECT_EQ(color(1), colorOf("#FF0000"));
  EXPECT_EQ(color(2), colorOf("#5C8AC6"));
  EXPECT_EQ(color(3), color(1)) << "the colour before comes back";
  EXPECT_FALSE(color(4));

  // An old price: the line keeps the colour in which it was switched on, at the size of what it strikes.
  auto price = laidOut(
      "<color=#FF000080><size=0.1%><s></size></color><size=100%>4,99</size><color=#FF000080><size=0.1%></s></size></"
      "color>");
  ASSERT_EQ(price.strokes().size(), 1u);
  EXPECT_EQ(price.strokes()[0].color, colorOf("#FF000080"));
  EXPECT_NEAR(price.strokes()[0].box.width(), price.size().x, 0.01f);
  EXPECT_FALSE(price.letters()[0].color);
}

TEST(TextLayout, ShowsWhatPeopleAreCalled) {
  struct {
    const char *text, *read;
  } cases[] = {
      {"Ɓɛlɔ́ Nguyễn", "Ɓɛlɔ́ Nguyễn"},    {"Иван", "Иван"}, {"ሰላም", "ሰላም"}, {"太鼓", "??"}, {"Zoé👑\u200D👑", "Zoé"},
      {"\u202A+225 07\u202C", "+225 07"}};
  for (auto& one : cases) EXPECT_EQ(linesOf(laidOut(one.text)), one.read);
  for (Face face : {Face::Text, Face::Title})
    EXPECT_EQ(Font::of(face).advance(0x301), 0) << "an accent stands above its letter, not behind it";
}

TEST(TextLayout, ArabicHebrewAndNkoRunFromRightToLeft) {
  const std::string ali = "علي", salam = "سلام", shalom = "שלום", nko = "ߒߞߏ";
  struct {
    std::string text, read;
  } cases[] = {{ali + " " + salam + " 12,5 !", "! 12,5 " + salam + " " + ali},
               {ali + " (7)", "(7) " + ali},
               {"7 " + ali, ali + " 7"},
               {ali + " ١٢٫٥", "١٢٫٥ " + ali},
               {"Ali " + nko + " " + shalom + " 7 !", "Ali 7 " + shalom + " " + nko + " !"},
               {salam + " Ali", salam + " Ali"},
               {"Ali (" + ali + ") « " + salam + " » !", "Ali (" + ali + ") « " + salam + " » !"},
               {salam + nko, nko + salam}};
  for (auto& one : cases) EXPECT_EQ(linesOf(laidOut(one.text)), one.read);
  float wide = laidOut(ali + " " + salam).size().x;
  EXPECT_EQ(linesOf(laidOut(ali + " " + salam + " " + ali, {.fit = Fit::Wrap}, {wide, 0})),
            salam + " " + ali + " |" + ali);
  EXPECT_EQ(linesOf(laidOut("Réveiller " + ali + " ?", {.fit = Fit::Wrap}, {laidOut("Réveiller").size().x, 0})),
            "Réveiller |" + ali + " ?")
      << "a name with a line of its own stays in its sentence";
  EXPECT_LT(laidOut(salam, {}, {wide / 4, 40}).size().x, wide / 4 + 0.1f);

  // The caret goes on at the left, letter by letter.
  auto line = laidOut(salam + " ");
  float right = line.penAt(0).x;
  EXPECT_NEAR(right, line.bounds().max.x, 0.1f);
  for (std::size_t place = 2; place <= salam.size(); place += 2) {
    EXPECT_LT(line.penAt(place).x, right) << place;
    right = line.penAt(place).x;
  }
  EXPECT_NEAR(right, line.bounds().min.x, 0.1f);
  EXPECT_EQ(line.penAt(salam.size() + 1).x, right);

  Word drawn = line.letters()[0].word;
  line.set(salam + " " + ali, {}, {});
  EXPECT_EQ(line.letters().back().word, drawn) << "a long text isn't drawn anew for each letter that is typed";
}

TEST(TextLayout, BreaksBetweenWords) {
  TextStyle wraps{.fit = Fit::Wrap};
  auto wrapped = [&](const char* text, const char* room) {
    return linesOf(laidOut(text, wraps, {laidOut(room).size().x, 0}));
  };
  EXPECT_EQ(wrapped("un deux trois", "un deux"), "un deux |trois");
  EXPECT_EQ(wrapped("un deux\ntrois", "un deux trois"), "un deux|trois");
  EXPECT_EQ(wrapped("12\u00A0000 AP", "12 0"), "12~0|00 |AP")
      << "a space that does not break, in a word too long for its line";
  EXPECT_EQ(wrapped("Prêt à jouer ?", "Prêt à jouer"), wrapped("Prêt à jouer ?", "Prêt à joue"))
      << "no line begins with a question mark";
  EXPECT_EQ(laidOut("\xC3", wraps, {5, 5}).letters()[0].code, U'?') << "broken UTF-8";
  EXPECT_EQ(laidOut("", wraps, {5, 5}).lines(), 1);
}

// Whatever the text and the box, no letter may leave it sideways, and small boxes only make letters smaller.
TEST(TextLayout, ShrinksSoThatNothingIsCut) {
  for (const char* text : {"Jouer", "Réclamer la récompense", "Anticonstitutionnellement",
                           "Une phrase bien plus longue, qui ne tient jamais sur une ligne"})
    for (Vec2 box : {Vec2{400, 60}, Vec2{200, 60}, Vec2{120, 40}, Vec2{60, 200}, Vec2{20, 20}}) {
      auto layout = laidOut(text, {.size = 34}, box);
      EXPECT_LE(layout.size().x, box.x + 0.1f) << text;
      EXPECT_LE(layout.size().y, box.y + 0.1f) << text;
      for (auto& letter : layout.letters()) {
        EXPECT_GE(letter.pen.x, -0.1f);
        EXPECT_LE(letter.pen.x + (letter.code == ' ' ? 0 : Font::of(Face::Text).advance(letter.code) * letter.size),
                  box.x + 0.1f)
            << text;
      }
    }
  float whole = laidOut("Jouer encore").size().x;
  EXPECT_EQ(laidOut("Jouer encore", {}, {whole, 100}).scale(), 1) << "a box made to measure";
  EXPECT_EQ(laidOut("Jouer encore", {}, {whole * 0.85f, 100}).lines(), 1) << "shrinks first";
  EXPECT_EQ(laidOut("Jouer encore", {}, {whole * 0.75f, 100}).lines(), 2) << "then breaks";
  EXPECT_EQ(laidOut("Jouer encore", {}, {whole * 0.75f, 100}).scale(), 1);
}
