#include "Testing.h"
#include "engine/Clock.h"
#include "engine/Numbers.h"
#include "engine/draw/Painter.h"
#include "engine/draw/PictureMemory.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/Screen.h"
#include "engine/draw/TextureArea.h"
#include "engine/file/Assets.h"

#include <SDL.h>

namespace {

// A square of one colour, with a see-through left half if asked.
Picture square(Color color, int size = 20, bool halved = false) {
  Pixels pixels = blankPixels(size, size);
  auto part = [](float value) { return static_cast<Uint8>(value * 255); };
  SDL_Rect area{halved ? size / 2 : 0, 0, size, size};
  SDL_FillRect(pixels.get(), &area, SDL_MapRGBA(pixels->format, part(color.r), part(color.g), part(color.b), 255));
  return Picture::fromFile(pngOf(pixels.get()));
}

std::string seen(int x, int y) { return textOf(Screen::pixel(x, y)); }

struct PainterTest : testing::Test {
  PainterTest() {
    Screen::resize(100, 200);
    painter.begin({});
  }
  ~PainterTest() { Screen::resize(720, 1280); }

  // Draws a picture 20 wide with its lower left corner at x, y.
  void draw(const Picture& picture, float x, float y, const Brush& brush = {}) {
    painter.picture(picture, Matrix::place({x, y}, 0, {1, 1}), {{0, 0}, {20, 20}}, brush);
  }

  Painter painter;
};

}  // namespace

TEST_F(PainterTest, TintsAndLights) {
  Picture brown = square(colorOf("#804020"), 20, true);
  draw(brown, 0, 0, {.color = {1, 0.5f, 1}});
  draw(brown, 20, 0, {.color = {100, 100, 100}});
  draw(brown, 40, 0, {.color = {0, 12.4f, 110}});
  draw(brown, 60, 0, {.grey = 1});
  draw(brown, 80, 0, {.color = {1, 1, 1, 0}});
  painter.end();
  EXPECT_EQ(seen(15, 10), "#802020");
  EXPECT_EQ(seen(35, 10), "#FFFFFF") << "a white flash";
  EXPECT_EQ(seen(55, 10), "#001DFF") << "a blue one";
  EXPECT_EQ(seen(75, 10), "#4F4F4F");
  EXPECT_EQ(seen(95, 10), "#FFFFFF");
  for (int x : {5, 25, 45, 65}) EXPECT_EQ(seen(x, 10), "#FFFFFF") << "see-through parts stay so";
}

TEST_F(PainterTest, ATextThatWaitsToGrowKeepsItsLetters) {
  TextLayout text;
  text.set("Odane", {}, {60, 20});
  auto letterAt = [&](float scale) {
    painter.text(text, Matrix::place({20, 50}, 0, {scale, scale}), {});
    return text.drawn().letters.at(0).face;
  };
  const Glyph* first = letterAt(0);
  ASSERT_TRUE(first);
  for (float scale : {0.f, 0.f, 0.3f, 0.7f}) EXPECT_EQ(letterAt(scale), first) << scale;
  painter.end();
}

TEST_F(PainterTest, ArabicLettersJoinFromRightToLeft) {
  TextLayout text;
  text.set("لــ", {.size = 60}, {100, 100});  // A high one, with a line that goes on from it.
  painter.text(text, {}, {.color = {0, 0, 0}});
  painter.end();
  auto inked = [&](float height) {
    std::string row;
    for (int x = 0; x < 100; x++) row += Screen::pixel(x, toInt(text.letters()[0].pen.y + height)).r < 0.5f ? '#' : ' ';
    return row;
  };
  std::string line = inked(5), high = inked(35);
  auto first = line.find('#'), last = line.rfind('#');
  ASSERT_NE(first, line.npos);
  EXPECT_EQ(line.substr(first, last - first).find(' '), line.npos) << "no gap between them";
  ASSERT_NE(high.find('#'), high.npos);
  EXPECT_GT(high.find('#'), (first + last) / 2);

  auto lowest = [](const char* word) {
    return GlyphSet::shared(Face::Text, 60, 4)->glyph(std::make_shared<const std::string>(word)).box.min.y;
  };
  for (const char* word : {"أم", "آم", "اَم"})
    EXPECT_EQ(lowest(word), lowest("ام")) << "what stands high on a letter doesn't push it down";
}

TEST_F(PainterTest, WhatTurnsWordsLeavesLettersAlone) {
  auto widthOf = [](const char* word) {
    GlyphSet set(Face::Text, 60, 0, 0);
    if (word) set.glyph(std::make_shared<const std::string>(word));
    return set.glyph(U'й').box.size().x;
  };
  float alone = widthOf(nullptr);
  for (const char* word : {"ߒߞߏ", "سلام"}) EXPECT_EQ(widthOf(word), alone) << word;
}

TEST_F(PainterTest, FillsInPart) {
  Picture red = square({1, 0, 0});
  struct {
    FillFrom from;
    Vec2 there, gone;
  } cases[] = {{FillFrom::Left, {4, 10}, {6, 10}},
               {FillFrom::Right, {16, 10}, {14, 10}},
               {FillFrom::Bottom, {10, 4}, {10, 6}},
               {FillFrom::Top, {10, 16}, {10, 14}},
               {FillFrom::Round, {15, 15}, {15, 5}}};
  int row = 0;
  for (auto& one : cases) {
    draw(red, 0, static_cast<float>(row), {.fillFrom = one.from, .fill = 0.25f});
    row += 20;
  }
  painter.end();
  row = 0;
  for (auto& one : cases) {
    EXPECT_EQ(seen(toInt(one.there.x), row + toInt(one.there.y)), "#FF0000") << nameOf(one.from);
    EXPECT_EQ(seen(toInt(one.gone.x), row + toInt(one.gone.y)), "#FFFFFF") << nameOf(one.from);
    row += 20;
  }
}

TEST_F(PainterTest, CutsHolesIntoALayerAlone) {
  painter.box({}, {{0, 0}, {100, 200}}, {0, 1, 0});
  painter.openLayer();
  painter.box({}, {{0, 0}, {100, 200}}, {0, 0, 0});
  painter.erase(square({}, 20, true), {}, {{20, 20}, {60, 60}});
  painter.closeLayer(0.5f);
  painter.end();
  EXPECT_EQ(seen(5, 5), "#007F00");
  EXPECT_EQ(seen(50, 40), "#00FF00") << "the hole shows what lies below";
  EXPECT_EQ(seen(30, 40), "#007F00") << "the hole has the shape of the picture";
}

TEST_F(PainterTest, ClipsInsideOfClips) {
  painter.clip({}, {{10, 10}, {50, 50}});
  painter.clip({}, {{30, 0}, {90, 90}});
  painter.box({}, {{0, 0}, {100, 200}}, {1, 0, 0});
  painter.unclip();
  painter.box({}, {{0, 0}, {20, 20}}, {0, 0, 1});
  painter.unclip();
  painter.end();
  EXPECT_EQ(seen(40, 40), "#FF0000");
  EXPECT_EQ(seen(60, 40), "#FFFFFF");
  EXPECT_EQ(seen(20, 40), "#FFFFFF");
  EXPECT_EQ(seen(15, 15), "#0000FF");
  EXPECT_EQ(seen(5, 5), "#FFFFFF");
}

// Pictures share textures; none may ever show a part of another, however many come and go.
TEST_F(PainterTest, KeepsPicturesApart) {
  Random random;
  std::vector<std::pair<Picture, Color>> all;
  for (int i = 0; i < 400; i++) {
    Color color = colorOf("#" + std::to_string(100000 + random.whole(0, 899999)));
    if (all.size() > 40) all.erase(all.begin() + random.whole(0, 40));
    all.emplace_back(square(color, random.whole(1, 300)), color);
    painter.begin({});
    draw(all.back().first, 0, 0);
    painter.end();
  }
  painter.begin({});
  for (std::size_t i = 0; i < all.size(); i++)
    draw(all[i].first, static_cast<float>(i % 5 * 20), static_cast<float>(i / 5 * 20));
  painter.end();
  for (std::size_t i = 0; i < all.size(); i++)
    for (int corner : {0, 19})
      EXPECT_EQ(seen(static_cast<int>(i % 5) * 20 + corner, static_cast<int>(i / 5) * 20 + corner),
                textOf(all[i].second));
}

// A phone whose download broke off still has to start.
TEST_F(PainterTest, LargePicturesOutOfSightLeaveMemory) {
  Picture far = square({1, 0, 0}, 800), near = square({0, 1, 0}, 800), small = square({0, 0, 1});
  for (auto& one : {far, near, small}) draw(one, 0, 0);
  theClock().advance(5);
  near.preload();  // In an active object.
  EXPECT_FALSE(far.ready());
  EXPECT_TRUE(near.ready() && small.ready());
  draw(far, 0, 0);
  painter.end();
  EXPECT_EQ(seen(10, 10), "#FF0000") << "it comes back";
}

// Each foe has pictures of his own; those of an evening's foes would fill the memory.
TEST_F(PainterTest, SmallPicturesMakeRoomAfterAWhile) {
  draw(square({0, 0, 1}, 20), 0, 0);  // The first page stays for good.
  painter.end();
  painter.begin({});
  std::size_t before = pictureMemory();
  std::vector<Picture> foes;
  for (int i = 0; i < 90; i++) draw(foes.emplace_back(square({1, 0, 0}, 300)), 0, 0);
  painter.end();
  EXPECT_GT(pictureMemory(), before);
  theClock().advance(100);
  painter.begin({});
  draw(foes[0], 0, 0);
  painter.end();
  EXPECT_EQ(pictureMemory(), before);
  painter.begin({});
  painter.box({}, {{0, 0}, {20, 20}}, {0, 1, 0});
  draw(foes[89], 40, 0);
  painter.end();
  EXPECT_EQ(seen(10, 10), "#00FF00") << "what the last picture before it lay on is gone";
  EXPECT_EQ(seen(50, 10), "#FF0000") << "it comes back";
}

TEST_F(PainterTest, LargePicturesInAListTakeLittleMemory) {
  painter.end();  // What others left goes.
  painter.begin({});
  std::size_t shown = pictureMemory(), waiting = decodedMemory();
  Picture large = square({1, 0, 0}, 800);
  for (int i = 0; i < 2; i++) draw(large, 0, 0), theClock().advance(1);
  EXPECT_EQ(pictureMemory() - shown, 400 * 400 * 4);
  EXPECT_EQ(decodedMemory(), waiting);
  auto grow = [&] { painter.picture(large, {}, {{0, 0}, {800, 800}}, {}); };
  grow();
  EXPECT_EQ(pictureMemory() - shown, 400 * 400 * 4) << "nobody waits for the whole";
  for (int i = 0; i < 5000 && pictureMemory() - shown == 400 * 400 * 4; i++) usleep(1000), grow();
  painter.end();
  EXPECT_EQ(pictureMemory() - shown, 400 * 400 * 4 + 800 * 800 * 4) << "grown, it shows all once it is read";
  EXPECT_EQ(seen(90, 10), "#FF0000");
}

TEST_F(PainterTest, MissingPicturesShowNothing) {
  std::string built = assetFolder();
  setAssetFolder("/none");
  Picture lost("ui/lost");
  EXPECT_EQ(lost.size(), Vec2());
  EXPECT_TRUE(lost) << "its name is kept";
  draw(lost, 0, 0);
  painter.end();
  EXPECT_EQ(seen(10, 10), "#FFFFFF");
  EXPECT_FALSE(Picture::fromFile("<html>not found</html>"));
  EXPECT_EQ(Picture::fromFile(pngOf(blankPixels(4000, 3000).get())).size(), Vec2(1000, 750)) << "a photo";
  setAssetFolder(built);
}

// One of a few bytes would fill the memory, so its header is asked before it is unpacked.
TEST_F(PainterTest, HugePicturesAreNone) {
  using namespace std::string_literals;
  std::string webp = "RIFF\x1A\0\0\0WEBPVP8"s;
  auto plain = [&](std::string size) { return webp + "L\r\0\0\0/"s + size + "\7\x10\x11\x11\x88\x88\xFE\7\0"s; };
  EXPECT_EQ(Picture::fromFile(plain("\x2B\xC1\x4A\x10")).size(), Vec2(300, 300));
  EXPECT_FALSE(Picture::fromFile(plain("\xDF\xEE\xB7\x1B"))) << "12000 x 12000";
  EXPECT_FALSE(Picture::fromFile("<svg width='12000' height='12000'/>"));
  EXPECT_FALSE(Picture::fromFile("GIF89a\1\0\1\0\0\0\0,\0\0\0\0\1\0\1\0\0\2\2L\1\0;"s)) << "not safe to read";

  EXPECT_EQ(dotsIn(webp + " \0\0\0\0\0\0\0\x9D\1\x2A\x2C\1\2\0"s), 600);
  EXPECT_EQ(dotsIn(webp + "X\0\0\0\0\0\0\0\0\x2B\1\0\1\0\0"s), 600);
  EXPECT_EQ(dotsIn(pngOf(blankPixels(300, 2).get())), 600);
  EXPECT_EQ(dotsIn("\xFF\xD8\xFF\xE0\0\4\xFF\xC0\xFF\xC2\0\x11\x08\0\2\1\x2C\3"s), 600) << "JPEG";
}

// They are drawn in pieces.
TEST_F(PainterTest, LargeTurnedPicturesHaveNoSeams) {
  Screen::resize(720, 1280);
  for (int size : {300, 1400}) {
    Picture red = square({1, 0, 0}, size);
    float half = static_cast<float>(size) / 2, scale = 1800 / static_cast<float>(size);
    for (float degrees : {3, 17, 45, 90, 211}) {
      painter.begin({});
      painter.picture(red, Matrix::place({360, 640}, degrees, {scale, scale}), {{-half, -half}, {half, half}}, {});
      painter.end();
      for (int x = 0; x < 720; ++x) ASSERT_EQ(seen(x, 100 + x), "#FF0000") << degrees << " degrees, at " << x;
    }
  }
}
