// What a script may do to a fight that is under way.
#include "Testing.h"
#include "combat/Comp_Heros.h"
#include "combat/Fight.h"
#include "combat/QCombat_Manager_StaticEffects.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/QStoryboarding_RolePage.h"
#include "puzzle/Puzzle_Grid.h"
#include "shell/LoadingManager.h"
#include "storyboard/QStoryboarding_RoleRealisateur.h"

using GameManager::data;
using QCombat_Manager::Outcome;
using namespace QData_Enum;
using Director = QStoryboarding_RoleRealisateur;

namespace {

// Gives what the command gave; it must end within some seconds.
bool run(TipeCommande code, float x = 0, float y = 0, float z = 0) {
  auto command = make<QStoryboarding_RoleCommand>();
  command->_commandParameters = make<QVectorN>(+code, x, y);
  command->_commandParameters->z = z;
  auto page = make<QStoryboarding_RolePage>();
  Task<bool> task = QStoryboarding_RoleCommand::ExecuteCommand({command, page, {}, nullptr});
  for (int i = 0; i < 100 && !task.over(); ++i) Fight::pass(0.1);
  EXPECT_TRUE(task.over()) << nameOf(code);
  return task.over() && task.result();
}

int gemsThat(const std::function<bool(const Puzzle_Gem&)>& match) {
  auto& board = *Puzzle_Grid::Instance;
  int count = 0;
  for (int x = 0; x < board.columns(); ++x)
    for (int y = 0; y < board.rows(); ++y)
      if (auto* gem = board.gemAt({x, y})) count += match(*gem);
  return count;
}

struct ScriptedFight : testing::Test {
  ScriptedFight() {
    allowErrors("Auto country");
    allowErrors("No Modal of type");
    Fight::newGame();
  }
};

}  // namespace

TEST_F(ScriptedFight, AnotherHeroFightsOnAndTheFirstComesBack) {
  ASSERT_TRUE(Fight::begin(12, +HeroIndex::Enkwo));
  EXPECT_TRUE(run(TipeCommande::SwapVersHeroIdX, +HeroIndex::Ewineh));
  EXPECT_EQ(data->heroActuelData->id, +HeroIndex::Ewineh);
  EXPECT_TRUE(run(TipeCommande::SwapVersHeroTuto)) << "the lessons have a hero of their own";
  EXPECT_EQ(data->heroActuelData->id, +HeroIndex::Enkwo);
  EXPECT_TRUE(run(TipeCommande::SwapVersHeroIdX, +HeroIndex::Ewineh));
  EXPECT_FALSE(run(TipeCommande::SwapVersHeroIdX, 99) && data->heroActuelData->id == 99);
  EXPECT_EQ(Fight::play({Player::Careful}), Outcome::Won) << "the other one really fights";
  EXPECT_EQ(data->heroActuelData, data->heroesData[+HeroIndex::Enkwo]) << "the player's own hero is his again";

  ASSERT_TRUE(Fight::begin(12, +HeroIndex::Enkwo));
  EXPECT_TRUE(run(TipeCommande::SwapVersHeroIdX, +HeroIndex::Ewineh));
  LoadingManager::OnLoadingBegins(QData_Enum::SceneLoad::Continent);
  EXPECT_EQ(data->heroActuelData, data->heroesData[+HeroIndex::Enkwo]) << "also when he runs away";
}

TEST_F(ScriptedFight, EnemiesJoinOnlyAFightThatHasBegun) {
  constexpr int pincher = 1;
  EXPECT_FALSE(run(TipeCommande::SpawnEnemyXwithIaY, pincher, pincher));
  ASSERT_TRUE(Fight::begin(10));
  int before = QCombat_Manager::listeDataWarrior.size();
  EXPECT_TRUE(run(TipeCommande::SpawnEnemyXwithIaY, pincher, pincher));
  EXPECT_TRUE(run(TipeCommande::SpawnEnemyXwithIaY, pincher, pincher, 1));
  EXPECT_FALSE(run(TipeCommande::SpawnEnemyXwithIaY, 999, pincher));
  EXPECT_EQ(QCombat_Manager::listeDataWarrior.size(), before + 2);
  EXPECT_EQ(Fight::play({Player::Careful}), Outcome::Won) << "whoever came can be woken up";
  EXPECT_EQ(QCombat_Manager::statsCombat->totalEnnemiVaincus, before + 2);
}

TEST_F(ScriptedFight, SpecialGemsGoWhenTheyAreToldTo) {
  ASSERT_TRUE(Fight::begin(12));
  auto isBig = [](const Puzzle_Gem& gem) { return gem.Level >= 4; };
  auto wearsSkill = [](const Puzzle_Gem& gem) { return bool(gem.Currentblason); };
  auto& board = *Puzzle_Grid::Instance;
  board.gemAt({2, 2})->ChangeGemLevel(4, nullptr, true);
  board.gemAt({4, 3})->ChangeGemLevel(5, nullptr, true);
  board.gemAt({3, 5})->SetBlason(DiveZiz::GetSkill(4, false).result());
  ASSERT_EQ(gemsThat(isBig), 2);
  ASSERT_EQ(gemsThat(wearsSkill), 1);
  EXPECT_TRUE(run(TipeCommande::DetruireAllGemSpeciales));
  Fight::pass(1);
  EXPECT_EQ(gemsThat(isBig), 0);
  EXPECT_TRUE(run(TipeCommande::DetruireAllGemSkill));
  Fight::pass(1);
  EXPECT_EQ(gemsThat(wearsSkill), 0);
}

TEST_F(ScriptedFight, RulesStaySuspendedWhereAPageHandsThemOn) {
  using enum TypeEtatStaticCombat;
  using QCombat_Manager::CheckStatisEffect;
  ASSERT_TRUE(Fight::begin(12));
  auto play = [](List<TypeEtatStaticCombat> without, bool handsOn) {
    auto page = make<QStoryboarding_RolePage>();
    page->_combatPasiveEffects = without;
    page->_nePasSupprimerEffetsStatiques = handsOn;
    page->_commands.add(make<QStoryboarding_RoleCommand>());
    page->_commands[0]->_commandParameters = make<QVectorN>(+TipeCommande::InterrupteurLocalX, 1, 1);
    Task<bool> commands = QStoryboarding_RolePage::ExecuteCommands(page, {});
    Fight::pass(0.1);
    EXPECT_TRUE(commands.over() && commands.result());
  };
  play({Player_immortel}, true);
  play({NoBurstStart}, false);
  EXPECT_TRUE(CheckStatisEffect(Player_immortel) && CheckStatisEffect(NoBurstStart));
  play({}, false);
  EXPECT_FALSE(CheckStatisEffect(Player_immortel) || CheckStatisEffect(NoBurstStart));
}
