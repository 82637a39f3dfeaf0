#include "combat/QCombat_Manager.h"
#include "core/QStoryboarding_RoleTrigger.h"
#include "engine/input/Input.h"
#include "heroes/older/OlderHeroes.h"
#include "heroes/older/UI_WinMenuHeros.h"
#include "liveops/QComp_AnnonceButton.h"
#include "puzzle/Puzzle_Manager.h"
#include "save/Player.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinOption.h"
#include "shop_screens/QCurrencies_NoEnergy_ModalWin.h"
#include "storyboard/Lesson.h"
#include "storyboard/QStoryboarding_DialogMessage_Win.h"

using namespace QStoryboarding_RoleTrigger;
using enum QData_Enum::TipeCommande;
using Trigger = QData_Enum::TipePageDeclencheur;
using Window = QStoryboarding_DialogMessage_Win;

TEST(Triggers, EventsWaitUntilTheyAreTaken) {
  TriggerEvent(Trigger::automatique);
  TriggerEvent(Trigger::aucun);
  EXPECT_FALSE(GetEvent(Trigger::aucun));
  for (int i = 0; i < 3; ++i) TriggerEvent(Trigger::OnEndWave);
  EXPECT_EQ(ConsumeEvent(Trigger::OnGemDestroy, 1), 0);
  EXPECT_EQ(ConsumeEvent(Trigger::OnEndWave, 2), 3);
  EXPECT_TRUE(GetEvent(Trigger::OnEndWave));
  EXPECT_EQ(ConsumeEvent(Trigger::OnEndWave, 5), 1);
  EXPECT_FALSE(GetEvent(Trigger::OnEndWave));
  EXPECT_EQ(GetCount(Trigger::OnEndWave), 3) << "commands see all of them";

  TriggerEvent(Trigger::OnEndWave);
  Clear(false);
  EXPECT_TRUE(GetEvent(Trigger::OnEndWave)) << "it has only just come";
  Clear(true);
  EXPECT_FALSE(GetEvent(Trigger::OnEndWave));
  EXPECT_EQ(GetCount(Trigger::OnEndWave), 0);
}

TEST_F(Lesson, PagesPlayInTurnAndOnlyOnce) {
  auto first = page("first", {message(1)}), second = page("second", {message(1)}), third = page("third", {message(1)});
  auto each = page("each visit", {command(InterrupteurLocalX, 3, 1)}, {});
  each->_playOnlyOnceInScene = true;
  // It comes before the others, and its event never does.
  auto waiting = page("waiting", {message(1)});
  waiting->_declencheur = Trigger::OnSpecialGemFormation;
  third->_declencheur = Trigger::OnEndWave;
  arrive(Scene::PuzzleCombat, {each, first, second, third, waiting});
  EXPECT_FALSE(Director::IsAScenarioPlaying());
  pass(0.5);
  EXPECT_TRUE(Director::IsAScenarioPlaying());
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType<Window>());
  EXPECT_EQ(played("first") + played("second"), 0);
  pass(1.5);
  EXPECT_EQ(played("second"), 1) << "the last one first";
  TriggerEvent(Trigger::OnEndWave);
  pass(4);
  for (auto* name : {"first", "second", "third", "each visit"}) EXPECT_EQ(played(name), 1) << name;
  EXPECT_EQ(played("waiting"), 0);
  EXPECT_TRUE(Director::LireInterrupteurLocal(3));
  EXPECT_FALSE(Director::IsAScenarioPlaying());
  EXPECT_FALSE(QCore_UIManager::IsModalOpened());
  EXPECT_GT(Director::TimeSinceLastPlayed("third"), 0.5f);

  // The player comes back another day.
  player::save();
  player::restart();
  EXPECT_EQ(played("third"), 1);
  arrive(Scene::PuzzleCombat, {each, first, third});
  EXPECT_FALSE(Director::LireInterrupteurLocal(3));
  pass(3);
  EXPECT_EQ(played("third"), 1);
  EXPECT_EQ(played("each visit"), 2);
}

TEST_F(Lesson, WhatIsBrokenOffComesAgain) {
  auto long_ = page("long", {message(1), command(AttenteOnAttackUp, 1)});
  arrive(Scene::PuzzleCombat, {long_});
  pass(3);
  EXPECT_TRUE(Director::IsAScenarioPlaying());
  QCombat_Manager::combatEnd = true;
  pass(0.1);
  EXPECT_FALSE(Director::IsAScenarioPlaying()) << "the windows after a fight must not wait for it";
  pass(2);
  EXPECT_FALSE(Director::IsAScenarioPlaying());
  QCombat_Manager::combatEnd = false;

  // The next fight tells it again; a page of the stage breaks in.
  arrive(Scene::PuzzleCombat, {long_});
  pass(0.5);
  EXPECT_TRUE(Director::IsAScenarioPlaying());
  auto closing = page("closing", {message(1)});
  Task<> forced = Director::CheckAndForceRole(closing, 10);
  pass(0.5);
  EXPECT_FALSE(forced.over());
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType<Window>())
      << "the other one took its own window away, not this one";
  pass(1.5);
  EXPECT_TRUE(forced.over());
  EXPECT_EQ(played("closing"), 1);
  EXPECT_EQ(played("long"), 0);
  EXPECT_TRUE(Director::CheckAndForceRole(nullptr, 10).over());

  // On to another scene, in the middle of it.
  pass(2);
  EXPECT_TRUE(Director::IsAScenarioPlaying());
  arrive(Scene::Continent, {});
  pass(1);
  EXPECT_FALSE(Director::IsAScenarioPlaying());
  EXPECT_FALSE(QCore_UIManager::IsModalOpened());
  EXPECT_EQ(played("long"), 0);
}

// Each command that waits ends with what it waits for, and with its page.
TEST_F(Lesson, EveryCommandEnds) {
  struct Case {
    QData_Enum::TipeCommande code;
    float x;
    std::function<void()> ends;
  };
  auto event = [](Trigger trigger) { return [trigger] { TriggerEvent(trigger); }; };
  std::vector<Case> cases = {
      {AttendreXsecondes, 1, [] { pass(1); }},
      {AfficherMessage, 0, [] {}},
      {InterrupteurLocalX, 1, [] {}},
      {EffetStatiqueCombatX, 10, [] {}},
      {EffetStatiquePuzzleX, 1, [] {}},
      {AttenteFinVague, 0, event(Trigger::OnEndWave)},
      {WaitPlayerGetHitXTimes, 1, event(Trigger::OnPlayerGotHit)},
      {AttentePlayerLaunchXSkill, 1, event(Trigger::OnSkillMatchedLaunch)},
      {AttenteFormationGemSpeciale, 0, event(Trigger::OnSpecialGemFormation)},
      {AttenteDestructionXGemSpeciale, 1, event(Trigger::OnSpecialGemDestroy)},
      {AttenteFormationSkill, 1, event(Trigger::OnGridSkillAppear)},
      {AttenteOnAttackUp, 1, event(Trigger::OnGetNewAttack)},
  };
  for (auto& [code, x, ends] : cases) {
    SCOPED_TRACE(nameOf(code));
    for (bool brokenOff : {false, true}) {
      Cancel token;
      auto task = QStoryboarding_RoleCommand::ExecuteCommand({command(code, x), page("a", {}), token, nullptr});
      brokenOff ? token.cancel() : ends();
      pass(1);
      EXPECT_TRUE(task.over());
    }
  }
}

TEST_F(Lesson, MessagesAreReadAndAnswered) {
  auto tapped = message(0);
  tapped->_commandParameters->z = 1;
  tapped->_commandParameters->t = 2;
  auto asked = message(0);
  asked->_commandText->choices = {"Yes", "No"};
  asked->_commandesChoixDialogue->listeVectN = {make<QVectorN>(+InterrupteurLocalX, 1, 1),
                                                make<QVectorN>(+InterrupteurLocalX, 2, 1)};
  arrive(Scene::PuzzleCombat, {page("talk", {tapped, asked})});
  pass(2);
  using enum QData_Enum::TypeEtatStaticPuzzle;
  auto tap = [](Vec2 at) { theInput().press(at), theInput().release(), frames(2); };
  // A window covers it; nothing is held up, and it comes back.
  QCore_UIManager::OpenWindow<UI_WinOption>();
  frames(3);
  auto window = QCore_UIManager::GetOpenedModalOfType<Window>();
  EXPECT_FALSE(window->_mainMessageBody->activeInTree());
  EXPECT_FALSE(Director::IsAScenarioPlaying());
  QCore_UIManager::CloseWindow<UI_WinOption>();
  frames(3);
  EXPECT_TRUE(window->_mainMessageBody->activeInTree());
  tap({360, 1000});
  pass(1.2);
  window = QCore_UIManager::GetOpenedModalOfType<Window>();
  ASSERT_TRUE(window && window->_choices[1]->object().activeInTree());
  EXPECT_FALSE(window->_choices[2]->object().activeInTree());
  tap(window->_choices[1]->object().worldPosition());
  pass(1);
  EXPECT_EQ(played("talk"), 1);
  EXPECT_FALSE(Director::LireInterrupteurLocal(1));
  EXPECT_TRUE(Director::LireInterrupteurLocal(2));
}

// Who fights on has read the words after a while; who has looked at the pause instead still gets to read them.
TEST_F(Lesson, WordsInAFightStayUntilTheyAreRead) {
  auto shortly = message(30);
  shortly->_commandParameters->x = 1;
  theWorld().scene().name = GameManager::nameScenePuzzle;
  arrive(Scene::PuzzleCombat, {page("shortly", {shortly})});
  pass(1);
  auto window = QCore_UIManager::GetOpenedModalOfType<Window>();
  ASSERT_TRUE(window && window->shortBody->activeInTree());
  TriggerEvent(Trigger::OnGetNewAttack);
  QCore_UIManager::OpenWindow<UI_WinOption>();
  pass(10);
  EXPECT_FALSE(window->shortBody->activeInTree());
  QCore_UIManager::CloseWindow<UI_WinOption>();
  pass(1);
  EXPECT_TRUE(window->shortBody->activeInTree());
  pass(4);
  EXPECT_FALSE(window->shortBody->activeInTree());
}

// He has closed the window meanwhile, or a question lies over it: the words wait until it is there again.
TEST_F(Lesson, NobodyHearsOfWhatHeDoesNotSee) {
  auto pointing = message(0);
  pointing->_commandParameters->val = 1;
  pointing->_commandDialogueToPass = make<QVectorN>(+MenuHero_BtnTabSkills, 0, 1);
  auto tab = page("tab", {pointing});
  tab->_forcerExecutionToutesCommandes = true;
  arrive(Scene::Continent, {tab});
  pass(3);
  EXPECT_FALSE(QCore_UIManager::IsModalOpened());
  EXPECT_EQ(played("tab"), 0);
  QCore_UIManager::OpenWindow("QHeroesManagement_MenuHero_WIN", {GameManager::data->heroActuelID});
  QCore_UIManager::OpenModal("QCurrencies_NoEnergy_ModalWin", {QData_Enum::ressourceFilter::AP, 0.f});
  pass(3);
  EXPECT_FALSE(QCore_UIManager::GetOpenedModalOfType<Window>());
  QCore_UIManager::CloseModal(QCore_UIManager::GetOpenedModalOfType<QCurrencies_NoEnergy_ModalWin>());
  for (int i = 0; i < 60 && !QCore_UIManager::GetOpenedModalOfType<Window>(); ++i) frames(1);
  QCore_UIManager::NavigationBack();
  pass(3);
  EXPECT_FALSE(QCore_UIManager::GetOpenedModalOfType<Window>()) << "he left while they came in";
  QCore_UIManager::OpenWindow("QHeroesManagement_MenuHero_WIN", {GameManager::data->heroActuelID});
  pass(3);
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType<Window>());
}

// The back key leads out of a window whose lesson is being read: it would speak of what lies behind.
TEST_F(Lesson, WordsAboutAWindowGoWithIt) {
  auto open = [] { QCore_UIManager::OpenWindow("QHeroesManagement_MenuHero_WIN", {GameManager::data->heroActuelID}); };
  auto panel = message(0);
  panel->_commandParameters->val = panel->_commandParameters->z = 1;
  panel->_commandDialogueMasque = make<QVectorN>(+MenuHero_Scope_StatsPanel, 0, 0);
  auto stats = page("stats", {panel});
  stats->_forcerExecutionToutesCommandes = true;
  open();
  arrive(Scene::Continent, {stats});
  pass(5);
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType<Window>());
  QCore_UIManager::NavigationBack();
  pass(1);
  EXPECT_FALSE(QCore_UIManager::IsModalOpened());
  EXPECT_EQ(played("stats"), 0);
  open();
  pass(3);
  EXPECT_TRUE(QCore_UIManager::GetOpenedModalOfType<Window>()) << "he hears them when he comes back";
}

// Who is quicker than the words hears what the window that he has opened has to say, not that he should open it.
TEST_F(Lesson, WhoLeavesAsTheWordsComeInHoldsNothingUp) {
  auto& bar = theWorld().scene().addChild("bar").add<QComp_AnnonceButton>();
  bar.Trigger = bar.object().add<Button>();
  auto pointing = message(0);
  pointing->_commandDialogueToPass = make<QVectorN>(+Btn_HUD_Annonces, 2, 1);
  auto noWindow = make<QVectorN>(+QData_Enum::TipeCondition::AuncunMenuNestAffiche, 0, 0);
  auto there = page("there", {message(1)});
  there->_declencheur = Trigger::OnEndWave;
  arrive(Scene::Continent, {there, page("go there", {pointing}, {neverPlayed(), noWindow})});
  for (int i = 0; i < 600 && !QCore_UIManager::GetOpenedModalOfType<Window>(); ++i) frames(1);
  QCore_UIManager::OpenWindow<UI_WinOption>();
  pass(1);
  TriggerEvent(Trigger::OnEndWave);
  pass(4);
  EXPECT_EQ(played("there"), 1);
  EXPECT_EQ(played("go there"), 0);
  QCore_UIManager::CloseWindow<UI_WinOption>();
  pass(2);
  EXPECT_EQ(Director::WaitingThisButton, bar.Trigger);
}

TEST_F(Lesson, TheOlderHeroSheetHasKeysToPointAt) {
  ASSERT_TRUE(showOlderHeroes("sheet"));
  auto& sheet = *theWorld().find<UI_WinMenuHeros>();
  const std::pair<QData_Enum::TipeCommande, Ref<Button>> keys[] = {
      {Btn_Menu_Hero_stats_Force, sheet.btn_AddExpForce}, {Btn_Menu_Hero_stats_Defence, sheet.btn_AddExpDefense},
      {Btn_Menu_Hero_stats_Sante, sheet.btn_AddExpHp},    {Btn_Menu_Hero_stats_Attaques, sheet.btn_AddExpcombo},
      {Btn_Menu_Hero_skillGem4, sheet.btn_SkillG4AddExp}, {Btn_Menu_Hero_skillGem5, sheet.btn_SkillG5AddExp},
      {Btn_Menu_Hero_EquipSkill, sheet.btnChangerSkill}};
  for (auto& [code, key] : keys) EXPECT_TRUE(key && Director::GetButton(code, 0) == key) << nameOf(code);
}

// The gift and the page that brought it are saved together, so a phone that dies then brings it neither twice nor
// never.
TEST_F(Lesson, AGiftComesOnce) {
  auto gift = command(GiveReward, 2);
  gift->_commandParameters->w = 1;
  gift->_commandParameters->t = 5;
  auto waiting = [] { return GameManager::data->GameSavedEvo->payments->recompense_pending.size(); };
  arrive(Scene::Continent, {page("gift", {gift})});
  for (int i = 0; i < 600 && !waiting(); ++i) frames(1);
  frames(1);
  player::restart();
  arrive(Scene::Continent, {page("gift", {gift})});
  pass(2);
  EXPECT_EQ(waiting(), 1);
}
