// The way into a fight, through it and out again, with a finger on the glass.
#include "Testing.h"
#include "combat/Fight.h"
#include "combat/QItemCollection_SacCombat.h"
#include "combat/SlidingLayer.h"
#include "combat_screens/GlyphBag.h"
#include "combat_screens/QCombatSystem_ChooseEtape_UiWin.h"
#include "combat_screens/QCombatSystem_ChooseGlyphe_UIWin.h"
#include "combat_screens/QCombatSystem_Defaite_UIWin.h"
#include "combat_screens/QCombatSystem_EnnemisItem.h"
#include "combat_screens/QCombatSystem_GlypheInfos_UIWidget.h"
#include "combat_screens/QCombatSystem_GlyphePaiement_UiWidget.h"
#include "combat_screens/QCombatSystem_SacCombat_UIWidget.h"
#include "combat_screens/UI_WinPause.h"
#include "combat_screens/UI_WinVictory.h"
#include "combat_screens/UI_hudChooseGlyphSlot.h"
#include "combat_screens/UI_hudHpScorePause.h"
#include "core/DiveZiz_Log.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Numbers.h"
#include "engine/input/Input.h"
#include "liveops/QLootingSystem_RewardCollect_Win.h"
#include "liveops/QLootingSystem_RewardManager_Make.h"
#include "platform/Device.h"
#include "platform/Notifications.h"
#include "puzzle/Puzzle_Manager.h"
#include "services/QAdsSystem_Manager.h"
#include "shell/LoadingManager.h"
#include "shell/QComp_PlaySFX.h"
#include "shell/QCore_UIManager.h"
#include "shell/QNotification_ModalWin.h"
#include "shell/UI_WinOption.h"
#include "shop_screens/QCurrencies_WalletMain_Hud.h"
#include "storyboard/QStoryboarding_DialogMessage_Win.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"
#include "storyboard/UI_WinDiapo.h"

using QCombat_Manager::Outcome;
using UI = QCore_UIManager;
using StageWindow = QCombatSystem_ChooseEtape_UiWin;

namespace {

struct AroundFight : testing::Test {
  AroundFight() {
    allowErrors("Auto country");
    Fight::newGame();
    DiveZiz::GodMode = false;
  }

  QData_GameManager& game() { return *GameManager::data; }
  int bolts() { return game().data_Energie->vodavazTotale(); }

  // A finger, down and up again, in the middle of a button.
  void tap(const Ref<Button>& button) {
    ASSERT_TRUE(button && button->object().activeInTree());
    theInput().press(button->object().worldBox().centre());
    Fight::pass(0.05);
    theInput().release();
    Fight::pass(0.1);
  }
  template <class Window>
  Ref<Window> open() {
    return UI::GetOpenedWindowOfType<Window>();
  }
  // The story has come so far.
  void story(int step) {
    game().storyVar = game().GameSavedEvo->gameEvo->storyVar = step;
    game().dejaplay = true;
    game().nbTimeWorldMap = 3;
    // Whoever is there has heard the lessons of these windows.
    auto& heard = game().GameSavedEvo->gameEvo->tutosVus;
    heard = {};
    for (auto lesson : {"wishes", "breakfast"}) {
      auto once = make<QVectorN>();
      once->Libelle = lesson;
      once->x = 1;
      heard.add(once);
    }
    QStoryboarding_RoleRealisateur::LoadTutoPlayed();
  }
  // To the scene that the game leads to.
  void travel() {
    for (int i = 0; i < 600 && !LoadingManager::LoadingScreenActive(); ++i) Fight::pass(0.03);
    for (int i = 0; i < 900 && LoadingManager::LoadingScreenActive(); ++i) Fight::pass(0.03);
  }
  // Ends the fight that is going on, with what it has earned.
  void end(bool won, int points = 0) {
    game().scoreCombat = points;
    if (won)
      QCombat_Manager::statsCombat->totalEnnemiVaincus = QCombat_Manager::listeDataWarrior.size();
    else
      game().heroActuelData->mort = true;
    for (int i = 0; i < 900 && !UI::UIOpenned(); ++i) Fight::pass(0.03);
  }
  Ref<Button> galette(int id) { return QCombatSystem_ChooseGlyphe_UIWin::Instance()->GetGlypheButton(id); }
  void openStage(int id) {
    auto stage = DiveZiz::GetScenarioCombat(id, 1, false).result();
    ASSERT_TRUE(UI::OpenWindow<StageWindow>({stage, game().heroActuelID, game().continentActu}));
    Fight::pass(1);
  }
  // A new player with 5000 AP and a treat in his bag stands before "Play".
  void openBreakfast(int stage, int treat = bread) {
    Fight::newGame();
    DiveZiz::GodMode = false;
    story(9);
    GameManager::EtoileUpdate(21);
    GameManager::ScoreUpdate(5000, true);
    GlyphBag::add(DiveZiz::GetGlyphe(treat, false).result());
    openStage(stage);
    tap(open<StageWindow>()->btnSuivant);
    Fight::pass(1);
  }
  static constexpr int bread = 0;
};

}  // namespace

TEST_F(AroundFight, FirstWinLeadsIntoTheSecondFight) {
  ASSERT_TRUE(Fight::begin(10));
  ASSERT_EQ(Fight::play({Player::Careful}), Outcome::Won);
  auto window = open<UI_WinVictory>();
  ASSERT_TRUE(window);
  Fight::pass(4);
  EXPECT_EQ(window->textScore->text, GameManager::SpokenNumber(game().score))
      << "all that there is was earned in this fight";
  EXPECT_FALSE(window->btnGoWorldMap->object().active() || window->btnReplay->object().active());
  tap(window->btn_nextCombat);
  travel();
  EXPECT_EQ(GameManager::CurrentScene(), QData_Enum::SceneLoad::PuzzleCombat);
  EXPECT_EQ(GameManager::scenCombatActuel->id, 11);
  EXPECT_EQ(game().heroActuelID, 1) << "Ewineh's fight";
}

TEST_F(AroundFight, ABoltRaisesTheApplauseOnce) {
  story(5);
  ASSERT_TRUE(Fight::begin(12));
  end(true, 1000);
  auto window = open<UI_WinVictory>();
  ASSERT_TRUE(window);
  EXPECT_EQ(game().score, 1000) << "paid before anybody sees it";
  auto wallet = UI::GetOnScreenHud<QCurrencies_WalletMain_Hud>();
  EXPECT_TRUE(wallet && wallet->object().inChildren<Button>()->object().activeInTree()) << "there is time to buy";
  Fight::pass(4);
  int before = bolts();
  for (int times : {1, 2}) {
    SCOPED_TRACE(times);
    tap(window->btnBoostWithEnergy);
    EXPECT_EQ(game().score, 2000);
    EXPECT_EQ(bolts(), before - 1);
  }
  Fight::pass(1.5);
  EXPECT_EQ(window->textScore->text, GameManager::SpokenNumber(2000));
}

// Who has lost the second fight finds it again on the map. It is no error that nothing is to be chosen there.
TEST_F(AroundFight, AllWaysLeadToTheLesson) {
  story(1);
  EXPECT_FALSE(UI::OpenWindow<StageWindow>({DiveZiz::GetScenarioCombat(12, 1, true).result(), 0, 1}));
  travel();
  EXPECT_EQ(GameManager::scenCombatActuel->id, 11);
  end(false);
  auto defeat = open<QCombatSystem_Defaite_UIWin>();
  ASSERT_TRUE(defeat);
  Fight::pass(1);
  tap(defeat->btnChangeHero);
  travel();
  EXPECT_EQ(GameManager::scenCombatActuel->id, 11);
  EXPECT_FALSE(game().heroActuelData->IsAsleep()) << "it would be lost at once, again and again";
}

TEST_F(AroundFight, WishesComeTrueOverTwoFights) {
  story(9);
  struct Try {
    int gems5;
    float seconds;
    int stars;
  };
  for (auto& [gems5, seconds, stars] : {Try{0, 100, 1}, {3, 100, 2}, {4, 30, 3}, {4, 30, 3}}) {
    ASSERT_TRUE(Fight::begin(17));
    QCombat_Manager::statsCombat->totalGem5 = gems5;
    QCombat_Manager::timeSession = seconds;
    end(true);
    auto window = open<UI_WinVictory>();
    ASSERT_TRUE(window);
    Fight::pass(4);
    EXPECT_EQ(game().etoiles, stars);
    auto& shown = window->vostraList;
    EXPECT_EQ(std::count_if(shown.begin(), shown.end(), [](auto& star) { return star->active(); }), stars);
    EXPECT_EQ(game().GameSavedEvo->gameEvo->etoiles, stars);
    Fight::leave();
  }
}

TEST_F(AroundFight, AStarOutlivesAKill) {
  story(9);
  ASSERT_TRUE(Fight::begin(17));
  QCombat_Manager::statsCombat->totalGem5 = 3;
  Fight::pass(0.5);
  ASSERT_EQ(game().etoiles, 1);
  Fight::startAgain();
  EXPECT_EQ(game().etoiles, 1);
}

TEST_F(AroundFight, BoltsWakeTheHeroUp) {
  device().platform = Platform::Android;  // Others show no messages.
  allowErrors("No Modal of type");
  story(5);
  GlyphBag::add(DiveZiz::GetGlyphe(bread, false).result());
  ASSERT_TRUE(Fight::begin(12));
  QItemCollection_SacCombat::ConsumeGlyphe(bread);
  EXPECT_EQ(QItemCollection_SacCombat::GetGlypheCount(bread), 0);
  game().data_Energie->vodavazNormaux = 3;
  game().heroActuelData->comboDispo = 1;
  game().heroActuelData->statsval[+QData_Enum::StatsValName::HP] = 0;
  end(false);
  auto window = open<QCombatSystem_Defaite_UIWin>();
  ASSERT_TRUE(window);
  Fight::pass(1);
  GlyphBag::remove(bread);  // He has looked at the next breakfast, and came back.
  EXPECT_EQ(Notifications::scheduled().size(), 1) << "the phone will tell when he is awake";
  tap(window->btnRePlay);
  EXPECT_TRUE(Notifications::scheduled().empty()) << "he is awake already";
  EXPECT_EQ(QItemCollection_SacCombat::GetGlypheCount(bread), 1) << "the window promised it";
  EXPECT_EQ(game().heroActuelData->comboDispo, 1) << "his drum is as full as before";
  EXPECT_EQ(bolts(), 1);
  EXPECT_FALSE(UI::UIOpenned() || QCombat_Manager::combatEnd || game().heroActuelData->mort);
  Fight::pass(1);
  end(false);
  window = open<QCombatSystem_Defaite_UIWin>();
  ASSERT_TRUE(window) << "he can fall asleep again";
  Fight::pass(1);
  tap(window->btnChangeHero);
  EXPECT_FALSE(game().heroActuelData->IsAsleep()) << "another hero is one who is awake";
  UI::NavigationBack();
  Fight::pass(1);
  tap(window->btnRePlay);
  EXPECT_EQ(bolts(), 1) << "two are needed";
  EXPECT_TRUE(open<QCombatSystem_Defaite_UIWin>());
  UI::CloseAll();
}

TEST_F(AroundFight, WhoIsLeftIsToldApartHoweverManyTheyAre) {
  story(5);
  auto stage = DiveZiz::GetScenarioCombat(12, 1, false).result();
  for (int i = 0; i < 9; ++i) {
    stage->ennemisData.add(stage->ennemisData[0]);
    stage->ennemisIA.add(stage->ennemisIA[0]);
    stage->indexVague.add(stage->ennemisData.size());
  }
  ASSERT_TRUE(Fight::begin(stage));
  end(false);
  auto window = open<QCombatSystem_Defaite_UIWin>();
  ASSERT_TRUE(window);
  Fight::pass(2);
  int told = 0;
  window->foes->eachInChildren<QCombatSystem_EnnemisItem>(
      [&](auto& one) { told += one.number->text.empty() ? 1 : std::stoi(one.number->text.substr(1)); });
  EXPECT_EQ(told, stage->ennemisData.size());
  EXPECT_GE(window->foes->scale().x, 0.7f) << "large enough to be told apart";
}

TEST_F(AroundFight, BreakfastIsPackedPaidAndEaten) {
  constexpr int porridge = 7, chili = 3;
  story(9);
  GameManager::EtoileUpdate(21);
  GameManager::ScoreUpdate(5000, true);
  openStage(17);
  auto window = open<StageWindow>();
  for (auto* layer : theWorld().findAll<SlidingLayer>(false)) {
    if (!layer->object().inParents<StageWindow>()) continue;
    EXPECT_LT(std::abs(layer->object().position().x), 12) << "the land has slid out of its frame";
  }
  Vec2 next = window->btnSuivant->object().worldBox().centre();
  tap(window->btnSuivant);
  theInput().press(next), Fight::pass(0.05), theInput().release();
  Fight::pass(1);
  EXPECT_FALSE(LoadingManager::LoadingScreenActive()) << "a double tap doesn't begin the fight";
  auto breakfast = QCombatSystem_ChooseGlyphe_UIWin::Instance();
  ASSERT_TRUE(breakfast && breakfast->object().activeInTree());
  // The back key closes breakfast and nothing else, also while a banner says that the bag is full.
  device().platform = Platform::Android;
  for (bool full : {false, true}) {
    if (full) UI::OpenModal<QNotification_ModalWin>({QData_Enum::TypeIconNotif::Infos, "Full", {}, {}, {}, {}, true});
    Fight::pass(0.5);
    theInput().press(Key::Back);
    Fight::pass(0.5);
    EXPECT_FALSE(breakfast->object().activeInTree()) << full;
    ASSERT_TRUE(open<StageWindow>());
    tap(window->btnSuivant);
    Fight::pass(1);
    ASSERT_TRUE(breakfast->object().activeInTree());
  }
  UI::OpenModal("QCurrencies_NoEnergy_ModalWin", {QData_Enum::ressourceFilter::AP, 9.f});
  Fight::pass(0.5);
  theInput().press(Key::Back);
  Fight::pass(0.5);
  EXPECT_FALSE(UI::IsModalOpened());
  EXPECT_TRUE(breakfast->object().activeInTree()) << "what lies over it closes alone";
  auto& price = breakfast->glyphePaiement->APToPay;
  auto& slots = breakfast->listglyphSlots->slotItems;
  tap(galette(bread));
  EXPECT_EQ(price, 300);
  tap(galette(porridge));
  EXPECT_EQ(price, 1000) << "in place of the bread: one of a kind";
  tap(slots[0]->btnSlot);
  EXPECT_EQ(price, 0);
  // A double tap packs. Who taps once more is shown how to take it out.
  Vec2 loaf = galette(bread)->object().worldBox().centre();
  for (int i = 0; i < 2; ++i) theInput().press(loaf), Fight::pass(0.05), theInput().release(), Fight::pass(0.05);
  Fight::pass(0.5);
  auto& card = QCombatSystem_GlypheInfos_UIWidget::Instance();
  EXPECT_EQ(price, 300);
  EXPECT_FALSE(card->object().activeInTree());
  tap(galette(bread));
  ASSERT_TRUE(card->object().activeInTree());
  Fight::pass(0.5);
  tap(card->btn_UnEquip);
  EXPECT_EQ(price, 0);
  tap(galette(bread));
  tap(galette(chili));
  EXPECT_EQ(price, 1100);
  EXPECT_FALSE(slots[3]->btnSlot->interactable) << "from 40 stars on";
  // Who has spent his AP meanwhile isn't kept from the fight by what he packed.
  GameManager::RetirerScore(4600);
  breakfast->OpenWindow({0, 17, 0, 1});
  Fight::pass(1);
  EXPECT_EQ(price, 300);
  GameManager::ScoreUpdate(4600, true);
  tap(galette(chili));
  EXPECT_EQ(price, 1100);
  tap(slots[0]->btnSlot);
  tap(galette(bread));  // Back in its place, also in the fight.

  int before = bolts();
  Vec2 play = breakfast->btnPlay->object().worldBox().centre();
  for (int i = 0; i < 4; ++i) {  // An impatient finger.
    theInput().press(play);
    Fight::pass(0.03);
    theInput().release();
    Fight::pass(0.03);
  }
  travel();
  ASSERT_EQ(GameManager::CurrentScene(), QData_Enum::SceneLoad::PuzzleCombat);
  EXPECT_EQ(GameManager::GetFullAp(), 3900);
  EXPECT_EQ(bolts(), before - 1);

  Fight::pass(3);
  auto& hero = *game().heroActuelData;
  hero.statsval[+QData_Enum::StatsValName::HP] = 20;
  EXPECT_EQ(QItemCollection_SacCombat::GetGlypheCount(bread), 1);
  tap(QItemCollection_SacCombat::GetSlotButton(0));
  EXPECT_EQ(QItemCollection_SacCombat::GetGlypheCount(bread), 0);
  EXPECT_GT(hero.statsval[+QData_Enum::StatsValName::HP], 200);
}

TEST_F(AroundFight, TwoFingersAtBreakfastPayOnceForWhatTheyTake) {
  constexpr int porridge = 7, jam = 9;
  struct Case {
    const char* title;
    std::function<std::array<Ref<Button>, 2>(QCombatSystem_ChooseGlyphe_UIWin&)> keys;
    int ap, bolts;
  };
  const Case cases[] = {
      {"Play, then one more treat",
       [&](auto& bag) {
         return std::array{bag.btnPlay, galette(jam)};
       },
       1000, 1},
      {"Play, then what was paid for goes out again",
       [](auto& bag) {
         return std::array{bag.btnPlay, bag.listglyphSlots->slotItems[0]->btnSlot};
       },
       1000, 1},
      {"a bolt makes it free, then Play",
       [](auto& bag) {
         return std::array{bag.glyphePaiement->btnBuyWithVodavaz, bag.btnPlay};
       },
       0, 2},
  };
  for (auto& one : cases) {
    SCOPED_TRACE(one.title);
    openBreakfast(17, porridge);
    auto keys = one.keys(*QCombatSystem_ChooseGlyphe_UIWin::Instance());
    int before = bolts();
    for (int finger : {0, 1}) theInput().press(keys[finger]->object().worldBox().centre(), finger);
    Fight::pass(0.05);
    for (int finger : {0, 1}) theInput().release(finger);
    travel();
    Fight::pass(1);
    EXPECT_EQ(GameManager::GetFullAp(), 5000 - one.ap);
    EXPECT_EQ(bolts(), before - one.bolts);
    EXPECT_TRUE(QItemCollection_SacCombat::GetGlypheData(porridge));
    EXPECT_FALSE(QItemCollection_SacCombat::GetGlypheData(jam));
  }
}

TEST_F(AroundFight, BreakfastIsPaidWhenTheStoryIsTold) {
  story(10);
  GameManager::EtoileUpdate(60);
  GameManager::ScoreUpdate(50000, true);
  GlyphBag::add(DiveZiz::GetGlyphe(15, false).result());
  ASSERT_TRUE(Fight::begin(19));
  end(true);
  Fight::pass(6);
  tap(open<UI_WinVictory>()->btn_nextCombat);
  Fight::pass(1.5);
  tap(open<StageWindow>()->btnSuivant);
  Fight::pass(2);
  int before = bolts(), purse = GameManager::GetFullAp();
  tap(QCombatSystem_ChooseGlyphe_UIWin::Instance()->btnPlay);
  Fight::pass(4);
  auto& slides = UI_WinDiapo::Instance();
  ASSERT_TRUE(slides && slides->btnNext->object().activeInTree());
  EXPECT_EQ(GameManager::GetFullAp(), purse) << "who is called away now finds them again";
  for (int i = 0; i < 40 && !LoadingManager::LoadingScreenActive(); ++i) {
    if (slides->btnNext->object().activeInTree()) slides->btnNext->click();
    Fight::pass(1);
  }
  travel();
  EXPECT_EQ(GameManager::CurrentScene(), QData_Enum::SceneLoad::PuzzleCombat);
  for (auto when : {"in the fight", "after a kill there", "on the map after it"}) {
    EXPECT_EQ(GameManager::GetFullAp(), purse - 12000) << when;
    EXPECT_EQ(bolts(), before - 1) << when;
    Fight::startAgain();
    theWorld().load("Scene_Continent");
    Fight::pass(0.5);
  }
}

TEST_F(AroundFight, TheWayToABossSoundsOtherwise) {
  story(9);
  GameManager::EtoileUpdate(21);
  for (auto [stage, sound] : {std::pair(19, "ui/tap-boss"), std::pair(17, "ui/tap")}) {
    openStage(stage);
    tap(open<StageWindow>()->btnSuivant);
    Fight::pass(0.3);
    auto* heard = QCombatSystem_ChooseGlyphe_UIWin::Instance()->btnPlay->object().get<QComp_PlaySFX>();
    ASSERT_TRUE(heard);
    EXPECT_EQ(DiveZiz::bdSFX[heard->soundTipe][heard->canIdChange ? heard->idSecondSFX : heard->idSFX].name(), sound);
    UI::CloseAll();
    Fight::pass(0.3);
  }
}

// Map, stage window, breakfast, fight, victory, map: again and again. The phone ends the game after each round, on the
// map or while the victory window still stands: what the windows showed is what the save holds.
TEST_F(AroundFight, EverythingAddsUp) {
  constexpr int rounds = 4, earned = 310;  // Too little for a lesson to come in between.
  story(9);
  GameManager::EtoileUpdate(21);
  int ap = 0, stars = game().etoiles;
  for (int round = 1; round <= rounds; ++round) {
    SCOPED_TRACE(round);
    game().data_Energie->vodavazNormaux = 5;
    game().heroActuelData->mort = false;
    int before = bolts();
    openStage(17);
    tap(open<StageWindow>()->btnSuivant);
    Fight::pass(1);
    auto breakfast = QCombatSystem_ChooseGlyphe_UIWin::Instance();
    ASSERT_TRUE(breakfast && breakfast->object().activeInTree());
    bool eats = round > 1, free = round == 3;
    int remembered = toInt(breakfast->glyphePaiement->APToPay);
    EXPECT_EQ(remembered, free ? 300 : 0) << "what was free isn't there again, to be paid for";
    if (eats && !remembered) tap(galette(bread));
    if (free) GlyphBag::makeFree(true), Fight::pass(0.1);
    int price = toInt(breakfast->glyphePaiement->APToPay);
    EXPECT_EQ(price, eats && !free ? 300 : 0);
    tap(breakfast->btnPlay);
    travel();
    ASSERT_EQ(GameManager::CurrentScene(), QData_Enum::SceneLoad::PuzzleCombat);
    EXPECT_EQ(GameManager::GetFullAp(), ap -= price);
    EXPECT_EQ(bolts(), before - 1);

    Fight::pass(1);
    QCombat_Manager::timeSession = 100;
    end(true, earned);
    auto window = open<UI_WinVictory>();
    ASSERT_TRUE(window);
    game().scoreCombat += 33;  // A gem that fell late.
    Fight::pass(5.5);
    int paid = GameManager::GetFullAp() - ap;  // With what the last gems still brought.
    EXPECT_EQ(paid, game().scoreCombat) << "once";
    EXPECT_NEAR(paid, earned, 250);
    EXPECT_EQ(window->textScore->text, GameManager::SpokenNumber(paid));
    ap += paid;
    EXPECT_EQ(game().etoiles, stars + 1) << "the first wish, once";
    if (round % 2) {
      tap(window->btnGoWorldMap);
      travel();
      ASSERT_EQ(GameManager::CurrentScene(), QData_Enum::SceneLoad::Continent);
      Fight::pass(1);
    }
    Fight::startAgain();
    DiveZiz::GodMode = false;
    EXPECT_EQ(GameManager::GetFullAp(), ap);
    EXPECT_EQ(game().etoiles, stars + 1);
    EXPECT_EQ(bolts(), before - 1);
    EXPECT_EQ(GameManager::listIdGlypheEquiper().items(), eats ? std::vector{bread} : std::vector<int>());
  }
}

// Who taps on a stage before the map has said its words leaves them behind.
TEST_F(AroundFight, HiddenWordsKeepNobodyFromTheFight) {
  openBreakfast(17);
  auto words = QStoryboarding_DialogMessage_Win::Show({.text = make<QData_TextGame>()}, {});
  Fight::pass(0.5);
  ASSERT_TRUE(UI::GetOpenedModalOfType<QStoryboarding_DialogMessage_Win>());
  tap(QCombatSystem_ChooseGlyphe_UIWin::Instance()->btnPlay);
  travel();
  EXPECT_EQ(GameManager::CurrentScene(), QData_Enum::SceneLoad::PuzzleCombat);
}

// Breakfast is paid before the boss's story, and some phones don't live to its end.
TEST_F(AroundFight, WhoNeverComesIntoTheFightHasPaidNothing) {
  constexpr int boss = 19;
  for (bool free : {false, true}) {
    SCOPED_TRACE(free);
    openBreakfast(boss);
    int before = bolts();
    if (free) GlyphBag::makeFree(true);
    Fight::pass(0.1);
    auto breakfast = QCombatSystem_ChooseGlyphe_UIWin::Instance();
    ASSERT_TRUE(breakfast && breakfast->object().activeInTree());
    EXPECT_EQ(breakfast->glyphePaiement->APToPay, free ? 0 : 300);
    tap(breakfast->btnPlay);
    travel();
    ASSERT_EQ(GameManager::CurrentScene(), QData_Enum::SceneLoad::Diapositive);
    EXPECT_EQ(GameManager::GetFullAp(), free ? 5000 : 4700);
    EXPECT_EQ(bolts(), before - 1);
    Fight::startAgain();
    DiveZiz::GodMode = false;
    for (int visit : {1, 2}) {
      SCOPED_TRACE(visit);
      theWorld().load("Scene_Continent");
      Fight::pass(0.5);
      EXPECT_EQ(GameManager::GetFullAp(), 5000);
      EXPECT_EQ(bolts(), before);
      GlyphBag::recallFree();
      EXPECT_EQ(QAdsSystem_Manager::glyphePriceAtZero_, free);
      EXPECT_EQ(GameManager::listIdGlypheEquiper().items(), std::vector{bread});
    }
  }
}

TEST_F(AroundFight, AFightThatCantBeSetUpCostsNothing) {
  expectError("this fight can't begin");
  for (bool broken : {true, false}) {
    SCOPED_TRACE(broken);
    openBreakfast(17);
    int before = bolts();
    tap(QCombatSystem_ChooseGlyphe_UIWin::Instance()->btnPlay);
    EXPECT_EQ(GameManager::GetFullAp(), 4700);
    EXPECT_EQ(bolts(), before - 1);
    if (broken) GameManager::scenCombatActuel->ennemisData = {};
    travel();
    if (!broken) {
      ASSERT_EQ(GameManager::CurrentScene(), QData_Enum::SceneLoad::PuzzleCombat);
      Fight::startAgain();
      theWorld().load("Scene_Continent");
    }
    Fight::pass(1);
    ASSERT_EQ(GameManager::CurrentScene(), QData_Enum::SceneLoad::Continent);
    EXPECT_EQ(GameManager::GetFullAp(), broken ? 5000 : 4700);
    EXPECT_EQ(bolts(), broken ? before : before - 1);
  }
}

TEST_F(AroundFight, ThreeWaysOutOfThePause) {
  story(5);
  ASSERT_TRUE(Fight::begin(12));
  auto* hud = theWorld().find<UI_hudHpScorePause>();
  auto pause = [&] {
    tap(hud->btnPause);
    Fight::pass(0.5);
    return open<UI_WinPause>();
  };
  auto window = pause();
  ASSERT_TRUE(window && GameManager::isGamePause && Puzzle_Manager::PuzzlePaused);
  tap(window->btn_Option);
  Fight::pass(0.5);
  auto options = open<UI_WinOption>();
  ASSERT_TRUE(options);
  UI::NavigationBack();
  Fight::pass(0.5);
  EXPECT_TRUE(window->object().active() && GameManager::isGamePause && Puzzle_Manager::PuzzlePaused);
  tap(window->btn_Continue);
  EXPECT_FALSE(UI::UIOpenned() || GameManager::isGamePause || Puzzle_Manager::PuzzlePaused);

  game().scoreCombat = 500;
  window = pause();
  tap(window->btn_Abandonner);
  travel();
  EXPECT_EQ(GameManager::CurrentScene(), QData_Enum::SceneLoad::Continent);
  EXPECT_FALSE(GameManager::isGamePause);
  EXPECT_EQ(game().score + game().scoreCombat, 0);

  // The first fights have only two, and the window doesn't speak of the third.
  story(1);
  ASSERT_TRUE(Fight::begin(11));
  hud = theWorld().find<UI_hudHpScorePause>();
  window = pause();
  ASSERT_TRUE(window);
  EXPECT_FALSE(window->btn_Abandonner->interactable);
  EXPECT_EQ(window->txt_note->text, vocab("UI_WinPause_stay"));
  tap(window->btn_Option);
  Fight::pass(0.5);
  QTrad_Manager::ChangeLanguage(1 - game().langue());  // French or English.
  UI::NavigationBack();
  Fight::pass(0.5);
  EXPECT_EQ(window->txt_note->text, vocab("UI_WinPause_stay")) << "in the language that was chosen meanwhile";
}

// The stage window's way back lies where "Play again" was.
TEST_F(AroundFight, SlowTapsOnPlayAgainDontLeadBack) {
  story(5);
  ASSERT_TRUE(Fight::begin(12));
  end(true);
  auto window = open<UI_WinVictory>();
  ASSERT_TRUE(window);
  Fight::pass(4);
  Vec2 again = window->btnReplay->object().worldBox().centre();
  for (int i = 0; i < 3; ++i) theInput().press(again), Fight::pass(0.05), theInput().release(), Fight::pass(0.35);
  EXPECT_TRUE(open<StageWindow>());
  UI::CloseAll();
}

// He went from fight to fight, so he hasn't seen the map, where gifts are shown.
TEST_F(AroundFight, GiftsOfBoltsComeBeforeAnAdvert) {
  using namespace QLootingSystem_RewardManager;
  story(5);
  ASSERT_TRUE(Fight::begin(12));
  AddReward(MakeCurrencyReward(RewardSource::SuccesInGame, QData_Enum::CurrencyTypes::Energie, 5));
  game().data_Energie->vodavazNormaux = 0;
  end(true);
  auto window = open<UI_WinVictory>();
  ASSERT_TRUE(window);
  Fight::pass(4);
  ASSERT_EQ(bolts(), 0);
  tap(window->btnReplay);
  Fight::pass(1);
  auto gifts = UI::GetOpenedWindowOfType<QLootingSystem_RewardCollect_Win>();
  ASSERT_TRUE(gifts);
  EXPECT_FALSE(UI::GetOpenedModalOfType("QCurrencies_NoEnergy_ModalWin"));
  tap(gifts->GetUIComponent<Button>(QLootingSystem_RewardCollect_Win::btn_Collect_ID)[0]);
  Fight::pass(3);
  EXPECT_TRUE(UI::GetOpenedWindowOfType<QCombatSystem_ChooseEtape_UiWin>()) << "then he goes where he wanted to";
  UI::CloseAll();
}
