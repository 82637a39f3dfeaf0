// Draws what moves on the board, frame by frame, for whoever changes its feeling: see tools/film-board.
#include "BoardGame.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"

namespace {

struct BoardStrips : BoardGame {
  void SetUp() override {
    Screen::resize(432, 768);
    GameManager::data = make<QData_GameManager>();
    QTrad_Manager::ChangeLanguage(+QData_Enum::Langue::Francais);
    auto hero = GameManager::data->heroActuelData = DiveZiz::GetHeros(0, false).result();
    hero->skillEquipe[3] = DiveZiz::GetSkill(7, false).result();
    hero->skillEquipe[3]->level = 5;
    using enum QData_Enum::GemColor;
    start({Green, Red, Yellow, Blue});
  }
  void TearDown() override { theWorld().draw = nullptr; }
};

}  // namespace

TEST_F(BoardStrips, DISABLED_Draw) {
  const char* folder = std::getenv("STRIPS");
  if (!folder) GTEST_SKIP();
  // clang-format off
  const std::map<std::string, std::pair<std::string, std::function<void()>>> scenes{
      {"three", {"RRGR/GGYG", [&] { drag({3, 1}, {2, 1}); }}},
      {"refused", {"RRGR/GGYG", [&] { drag({0, 1}, {0, 0}); }}},
      {"four", {"**R***/RR*R**", [&] { drag({2, 1}, {2, 0}); }}},
      {"five", {"**R***/RR*RR*", [&] { drag({2, 1}, {2, 0}); }}},
      {"gem4", {"*G*G*G/gR*G*G*", [&] { tap({0, 0}); }}},
      {"gem5", {"*G*G*G/gR*G*G*", [&] { gem({0, 0}).ChangeGemLevel(5, nullptr, true), tap({0, 0}); }}},
      {"fusion", {"**G***/*rg***", [&] { drag({1, 0}, {2, 0}); }}},
      {"solo",
       {"**G***/*r****",
        [&] {
          gem({1, 0}).SetBlason(DiveZiz::GetSkill(7, false).result());
          tap({1, 0});
        }}},
      {"fall", {"R/G/R/G/R", [&] {
                  for (int y = 0; y < 5; ++y) gem({0, y}).DestroyImmediate();
                }}},
      {"cascade", {"*GBB**/GRR***/YGGR**", [&] { drag({0, 1}, {0, 0}); }}},
      {"sleep", {"RGYBRG/rgybRG", [&] {
                   gem({4, 0}).SetMaladie(DiveZiz::GetMaladieGem(0, false).result(), 0, nullptr);
                   gem({5, 0}).SetBlason(DiveZiz::GetSkill(4, false).result());
                   pass(0.5);
                   Puzzle_Manager::TintGems({0.1f, 0.1f, 0.1f, 1});
                 }}},
      {"round", {"RGYBRG/rgybRG", [&] {
                   Puzzle_Manager::GemsWatch = true;
                   Puzzle_Manager::TintGems({0.1f, 0.1f, 0.1f, 1});
                 }}},
      {"shuffle", {"", [&] { grid->ShuffleCommand(); }}},
  };
  // clang-format on
  for (auto& [name, scene] : scenes) {
    if (const char* only = std::getenv("ONLY"); only && name != only) continue;
    ASSERT_TRUE(settle());
    lay(scene.first);
    frames(12);
    theWorld().draw = [] { theRenderer().draw(); };
    scene.second();
    for (int frame = 10; frame < 70; ++frame) {
      Screen::savePicture(std::string(folder) + "/" + name + "-" + std::to_string(frame) + ".png");
      frames(1);
    }
    theWorld().draw = nullptr;
    Puzzle_Manager::GemsWatch = false;
    Puzzle_Manager::TintGems({0.9f, 0.9f, 0.9f, 1});
    pass(1);
  }
}
