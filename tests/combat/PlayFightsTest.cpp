// Players who go through the first land, fight by fight, and spend what they win. `tools/play-fights` runs many of them side
// by side; ./check a few stages.
#include <iostream>

#include "Testing.h"
#include "combat/Fight.h"
#include "core/Data_EvoMission.h"
#include "core/Data_Glyphe.h"
#include "core/DiveZiz_Data.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Levels.h"
#include "core/GameManager_Score.h"
#include "core/QData_GameManager.h"
#include "heroes/Data_Heros.h"
#include "puzzle/Puzzle_Manager.h"
#include "shell/QCore_UIManager.h"

using GameManager::data;
using QCombat_Manager::Outcome;
using QData_Enum::StatsValName;

namespace {

int setting(const char* name, int usual) {
  const char* given = std::getenv(name);
  return given ? std::atoi(given) : usual;
}

// --- Spending ---

// Learns a skill, or makes it better; false when it is too dear.
bool learn(Data_Heros& hero, const Ptr<Data_Skill>& skill, int upTo) {
  if (!skill || !skill->isUnlock || skill->level >= upTo || !skill->UpgradePosible()) return false;
  GameManager::RetirerScore(skill->expNext[skill->level]);
  ++skill->level;
  hero.EquipSkill(skill, true);
  return true;
}

// First the four skills of the slots, then always the lowest of the three stats; a careful player saves for better skills.
void spend(Player player) {
  auto hero = data->heroActuelData;
  for (bool bought = true; bought;) {
    bought = false;
    for (int i = 0; i < 4; ++i) bought |= learn(*hero, hero->skillEvo[i], 1);
    auto stats = {StatsValName::Force, StatsValName::HPMax, StatsValName::Defense};
    auto lowest = std::min_element(stats.begin(), stats.end(), [&](auto a, auto b) { return hero->statsLevel[+a] < hero->statsLevel[+b]; });
    int level = hero->statsLevel[+*lowest];
    if (player.kind != Player::Careless && level >= 6)
      for (int i = 0; i < 4; ++i) bought |= learn(*hero, hero->skillEvo[i], level >= 14 ? 3 : 2);
    bought |= !GameManager::StatsLevelUpByCurrency(hero, *lowest);
  }
}

// Something that heals, if it costs little.
void pack(Player player) {
  GameManager::listGlypheEquiper = {};
  if (player.kind != Player::Careful) return;
  Ptr<Data_Glyphe> best;
  for (auto& glyph : DiveZiz::GetGlyphes(false).result())
    if (glyph->tipe == QData_Enum::GlypheType::HealthGlyphe && glyph->requiredStarNber <= data->etoiles &&
        glyph->equipeCost <= static_cast<float>(GameManager::GetFullAp()))
      best = glyph;
  if (!best) return;
  GameManager::RetirerScore(static_cast<int>(best->equipeCost));
  GameManager::listGlypheEquiper.add({best, best->quantiteEquipable});
}

// --- Through the land ---

// Fights until the stage is won, and tells how it went. False when the player is stuck.
bool conquer(int stage, Player player, bool tell) {
  for (int tries = 1; tries <= 12; ++tries) {
    pack(player);
    int hero = stage == 11 ? 1 : 0;
    if (!Fight::begin(stage, hero)) return ADD_FAILURE() << "stage " << stage << " doesn't begin", false;
    int stars = data->etoiles;
    Outcome outcome = Fight::play(player);
    EXPECT_NE(outcome, Outcome::Open) << "stage " << stage << " doesn't end";
    EXPECT_TRUE(QCore_UIManager::UIOpenned()) << "stage " << stage << " has no last window";
    auto& now = *data->heroActuelData;
    float health = static_cast<float>(now.statsval[0]) / static_cast<float>(now.statsval[1]);
    if (tell)
      std::cout << "FIGHT " << player.kind << ' ' << stage << ' ' << tries << ' ' << (outcome == Outcome::Won) << ' '
                << QCombat_Manager::timeSession << ' ' << data->scoreCombat << ' ' << data->etoiles - stars << ' '
                << data->etoiles << ' ' << now.level << ' ' << health << ' ' << QCombat_Manager::statsCombat->totalDegatRecu
                << std::endl;
    Fight::leave();
    for (auto& one : data->heroesData) one->SoigneTout(true);
    GameManager::SwapHeros(0);
    if (outcome == Outcome::Won) return spend(player), true;
  }
  return false;
}

struct PlayFights : testing::Test {
  PlayFights() {
    allowErrors("Auto country");
    allowErrors("No Window of type");
    Fight::newGame();
    theRandom().seed(static_cast<std::uint64_t>(setting("FIGHTS_SEED", 1)));
  }
};

}  // namespace

TEST_F(PlayFights, ThroughTheFirstLand) {
  Player player{static_cast<Player::Kind>(setting("FIGHTS_PLAYER", Player::Casual))};
  int last = setting("FIGHTS_LAST", 14);
  spend(player);
  for (int stage = 10; stage <= last; ++stage)
    if (!conquer(stage, player, std::getenv("FIGHTS_SEED"))) break;
  if (!std::getenv("FIGHTS_SEED")) EXPECT_GE(data->storyVar, 5);
}

// Any stage, any hero at any level, however badly played.
TEST_F(PlayFights, AlwaysEnd) {
  for (int i = 0; i < setting("FIGHTS_COUNT", 5); ++i) {
    int stage = theRandom().whole(1, 52), hero = theRandom().whole(0, 4);
    for (auto& one : data->heroesData) one->isUnlock = true;
    auto fighter = data->heroesData[hero];
    int level = theRandom().whole(1, 55);
    for (auto stat : {StatsValName::Force, StatsValName::HPMax, StatsValName::Defense})
      fighter->StatsLevelUpSetLevel(+stat, level, true);
    for (auto& skill : fighter->skillEvo) {
      skill->level = theRandom().whole(1, 6);
      fighter->EquipSkill(skill, true);
    }
    auto glyphs = DiveZiz::GetGlyphes(false).result();
    GameManager::listGlypheEquiper = {};
    for (int slot = 0; slot < 4; ++slot) {
      auto glyph = glyphs[theRandom().whole(0, glyphs.size())];
      GameManager::listGlypheEquiper.add({glyph, glyph->quantiteEquipable});
    }
    SCOPED_TRACE("stage " + std::to_string(stage) + ", hero " + std::to_string(hero) + ", level " + std::to_string(level));
    ASSERT_TRUE(Fight::begin(stage, hero));
    Player player{static_cast<Player::Kind>(theRandom().whole(0, 3))};
    EXPECT_NE(Fight::play(player, 900), Outcome::Open);
    EXPECT_TRUE(QCore_UIManager::UIOpenned());
    Fight::leave();
    for (auto& one : data->heroesData) one->SoigneTout(true);
  }
}
