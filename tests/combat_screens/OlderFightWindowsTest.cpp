// Windows that nothing opens today: they keep their rules.
#include "Testing.h"
#include "combat/Fight.h"
#include "combat_screens/GlyphBag.h"
#include "combat_screens/QCombatSystem_CameraScopeFrame.h"
#include "combat_screens/UI_hudChooseGlyphSlot.h"
#include "combat_screens/older/UI_BlockChoosePerso.h"
#include "combat_screens/older/UI_WinChooseGlyph.h"
#include "combat_screens/older/UI_WinChoosePerso.h"
#include "combat_screens/older/UI_WinDefaiteContinuer.h"
#include "combat_screens/older/UI_hudChooseGlypheItem.h"
#include "combat_screens/older/UI_hudPersoSelect.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/ui/Canvas.h"
#include "services/QAdsSystem_Manager.h"

namespace {

struct OlderFightWindows : testing::Test {
  OlderFightWindows() {
    allowErrors("Auto country");
    Fight::newGame();
    canvas = theWorld().scene().addChild("canvas");
    canvas->add<Canvas>();
  }
  template <class Window>
  Ref<Window> make(const char* name) {
    Ref<Window> window = Template(std::string("fight/older/") + name).copy(*canvas).template get<Window>();
    return window;
  }
  QData_GameManager& game() { return *GameManager::data; }
  Ref<Object> canvas;
};

}  // namespace

TEST_F(OlderFightWindows, FramesTakeTheRowOfTheirShape) {
  auto& frame = canvas->add<QCombatSystem_CameraScopeFrame>();
  frame.Asset = ::make<QCombatSystem_CameraScopeFrame_Asset>();
  for (int shape : {0, 50, 56}) {
    auto row = ::make<QCombatSystem_CameraScopeFrameData>();
    row->AspectRatio = shape;
    frame.Asset->Datas.add(row);
  }
  EXPECT_EQ(frame.SetValues(56), 56);
  EXPECT_EQ(frame.SetValues(75), 0);
  EXPECT_EQ(frame.SetValues(133), 133) << "the row for all others";

  Object& ours = Template("workshop/frames").copy(*canvas);
  Fight::pass(0.1);
  for (auto* one : ours.children())
    EXPECT_GT(one->scale().x, 0) << one->name << " has its place in the game's own table";
}

TEST_F(OlderFightWindows, HeroesSlideByOnePage) {
  for (auto& hero : game().heroesData) hero->isUnlock = hero->id < 2;
  auto window = make<UI_WinChoosePerso>("hero-choice");
  ASSERT_TRUE(window);
  window->object().active(true);
  window->OpenMenu(DiveZiz::GetScenarioCombat(12, 1, false).result(), 0, 1, -1, nullptr);
  Fight::pass(1);
  ASSERT_EQ(window->idPersoChoose, 0);
  EXPECT_FALSE(window->Btnfx_HeroNav(4, 0.25f)) << "none before the first";
  EXPECT_TRUE(window->Btnfx_HeroNav(2, 0.25f));
  EXPECT_FALSE(window->Btnfx_HeroNav(2, 0.25f)) << "it moves already";
  Fight::pass(0.5);
  EXPECT_NE(window->idPersoChoose, 0);
  EXPECT_EQ(window->index, 1);
  EXPECT_FALSE(window->Btnfx_HeroNav(2, 0.25f)) << "none after the last";
  window->CloseMenu();
  window->OpenMenu(DiveZiz::GetScenarioCombat(12, 1, false).result(), 0, 1, -1, nullptr);
  Fight::pass(0.5);
  EXPECT_EQ(window->idPersoChoose, 0);
  EXPECT_EQ(window->scrollRect->content->at().x, 0) << "it shows whom it sends";
}

TEST_F(OlderFightWindows, WakingUpCostsMoreForTheStrong) {
  auto window = make<UI_WinDefaiteContinuer>("defeat");
  ASSERT_TRUE(window);
  auto price = [&](int level, int falls) {
    game().heroActuelData->level = level;
    QCombat_Manager::deathTime = falls;
    window->SetRevivePrice();
    return window->finalreviveCost;
  };
  EXPECT_EQ(price(1, 1), 5000);
  EXPECT_EQ(price(20, 2), 20000);
  EXPECT_EQ(price(100, 50), 500000);
  QCombat_Manager::deathTime = 0;
}

TEST_F(OlderFightWindows, WhoIsHealedAfterADefeatMayPlayAgain) {
  auto hero = game().heroActuelData;
  hero->mort = true;
  hero->statsval[+QData_Enum::StatsValName::HP] = 0;
  GameManager::scenCombatActuel = DiveZiz::GetScenarioCombat(12, 1, false).result();
  auto window = make<UI_WinDefaiteContinuer>("defeat");
  ASSERT_TRUE(window);
  window->object().active(true);
  Fight::pass(0.5);
  window->OpenWin(false);
  window->btn_ChangeHero->click();
  Fight::pass(1);
  EXPECT_FALSE(window->btn_ReplayWithCharacter->interactable);
  hero->SoigneTout(true);
  Fight::pass(1);
  EXPECT_TRUE(window->btn_ReplayWithCharacter->interactable);
}

TEST_F(OlderFightWindows, WhoIsHealedOnHisPageMayPlay) {
  auto hero = game().heroActuelData;
  hero->mort = true;
  auto window = make<UI_WinChoosePerso>("hero-choice");
  ASSERT_TRUE(window);
  window->OpenMenu(DiveZiz::GetScenarioCombat(12, 1, false).result(), hero->id, 1, -1, nullptr);
  Fight::pass(1);
  EXPECT_FALSE(window->btnPlay->interactable);
  hero->SoigneTout(true);
  Fight::pass(0.1);
  EXPECT_TRUE(window->btnPlay->interactable);
}

TEST_F(OlderFightWindows, BreakfastCostsWhatIsInTheBag) {
  game().etoiles = 100;
  auto window = make<UI_WinChooseGlyph>("glyph-choice");
  ASSERT_TRUE(window);
  Fight::pass(0.1);
  window->OpenWin(0, 12, 0, 1);
  Fight::pass(0.3);
  ASSERT_TRUE(window->object().active());
  Ref<UI_hudChooseGlypheItem> card;
  for (auto& one : window->listeHudGlypheItem)
    if (!card && one->object().active()) card = one;
  ASSERT_TRUE(card && card->data);
  window->EquipedGlyph(card->data);
  EXPECT_EQ(window->APToPay, card->data->equipeCost);
  window->EquipedGlyph(card->data);
  EXPECT_EQ(window->APToPay, card->data->equipeCost) << "one of a kind";
  EXPECT_EQ(GlyphBag::all().size(), 1);
  GlyphBag::makeFree(true);  // He has watched an advert for it, and the game has ended since.
  QAdsSystem_Manager::glyphePriceAtZero_ = false;
  window->OpenWin(0, 12, 0, 1);
  Fight::pass(0.3);
  EXPECT_EQ(window->APToPay, 0);
  GlyphBag::makeFree(false);
}

TEST_F(OlderFightWindows, StripShowsWhomThePlayerKnows) {
  for (auto& hero : game().heroesData) hero->isUnlock = hero->id == 0, hero->visiblehudVostra = 10;
  game().etoiles = 0;
  auto strip = make<UI_hudPersoSelect>("hero-strip");
  ASSERT_TRUE(strip);
  strip->waitTime = 1000;
  Fight::pass(0.1);
  int seen = 0;
  for (auto& one : strip->go_Perso) seen += one->active();
  EXPECT_EQ(seen, 1);
}
