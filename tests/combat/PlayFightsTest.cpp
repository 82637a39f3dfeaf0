// Players who go through a land, fight by fight, and spend what they win. `tools/play-fights` runs many of them side
// by side; ./check a few stages.
#include <iostream>
#include <nlohmann/json.hpp>

#include "Testing.h"
#include "combat/Fight.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Levels.h"
#include "core/GameManager_Score.h"
#include "core/GameManager_Unlock.h"
#include "core/QData_GameManager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/QData_Continent.h"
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

// The best that heals, if he can pay for it.
Ptr<Data_Glyphe> breakfast() {
  Ptr<Data_Glyphe> best;
  for (auto& glyph : DiveZiz::GetGlyphes(false).result())
    if (glyph->tipe == QData_Enum::GlypheType::HealthGlyphe && glyph->requiredStarNber <= data->etoiles &&
        glyph->equipeCost <= static_cast<float>(GameManager::GetFullAp()))
      best = glyph;
  return best;
}

// First the four skills of the slots, then always the lowest of the three stats; a careful player saves for better
// skills, and keeps what his next breakfast costs.
void spend(Player player) {
  auto hero = data->heroActuelData;
  auto next = player.kind == Player::Careful ? breakfast() : nullptr;
  int kept = next ? static_cast<int>(next->equipeCost) : 0;
  GameManager::RetirerScore(kept);
  for (bool bought = true; bought;) {
    bought = false;
    for (int i = 0; i < 4; ++i) bought |= learn(*hero, hero->skillEvo[i], 1);
    auto stats = {StatsValName::Force, StatsValName::HPMax, StatsValName::Defense};
    auto lowest = std::min_element(stats.begin(), stats.end(),
                                   [&](auto a, auto b) { return hero->statsLevel[+a] < hero->statsLevel[+b]; });
    int level = hero->statsLevel[+*lowest];
    int upTo = level >= 38 ? 5 : level >= 28 ? 4 : level >= 14 ? 3 : 2;
    if (player.kind == Player::Careless) upTo = level >= 20 ? upTo - 1 : 1;
    if (level >= 6)
      for (int i = 0; i < 4; ++i) bought |= learn(*hero, hero->skillEvo[i], upTo);
    bought |= !GameManager::StatsLevelUpByCurrency(hero, *lowest);
  }
  data->score += kept;
}

// The bread that lies in the bag by itself. Who thinks, or has just lost here, takes something better.
void pack(Player player, bool lost) {
  GameManager::listGlypheEquiper = {};
  if (data->storyVar < 2) return;
  auto taken = player.kind == Player::Careful || (lost && player.kind == Player::Casual)
                   ? breakfast()
                   : DiveZiz::GetGlyphe(0, false).result();
  if (!taken || taken->equipeCost > static_cast<float>(GameManager::GetFullAp())) return;
  GameManager::RetirerScore(static_cast<int>(taken->equipeCost));
  GameManager::listGlypheEquiper.add({taken, taken->quantiteEquipable});
}

// --- Through the land ---

// Whether something came that was never there before: a place, a foe, a piece of the story, a hero, or stars enough for
// a skill, a breakfast or a stage off the road.
bool somethingNew(const Data_ScenarioCombat& played) {
  static std::set<std::pair<std::string, int>> known;
  std::size_t before = known.size();
  known.insert({"place", played.regionId});
  for (int foe : played.ennemisData) known.insert({"foe", foe});
  for (auto* story : {&played.diapoDebut, &played.diapoFin})
    for (int slideshow : *story) known.insert({"story", slideshow});
  for (auto& hero : data->heroesData) {
    if (!hero->isUnlock) continue;
    known.insert({"hero", hero->id});
    for (auto& skill : hero->skillEvo)
      if (skill && skill->isUnlock) known.insert({"skill", skill->id});
  }
  for (auto& glyph : DiveZiz::GetGlyphes(false).result())
    if (glyph->requiredStarNber <= data->etoiles) known.insert({"breakfast", glyph->id});
  for (auto& stage : DiveZiz::GetScenarioCombats(data->continentActu, true).result())
    if (stage->tipe == QData_Enum::TipeCombat::Hardcore && stage->vostraUnlock <= data->etoiles &&
        stage->storyVar <= data->storyVar)
      known.insert({"stage", 1000 * data->continentActu + stage->id});
  return known.size() > before;
}

// The stars of all stages, as their windows show them.
int starsShown() {
  int all = 0;
  for (auto& land : data->evoMission)
    for (auto& stage : land->listeDataEvoMission) all += stage ? stage->GetEtoiles() : 0;
  return all;
}

// One fight; tells how it went, for tools/play-fights. `tries` is 0 when the stage was won before.
bool fight(int stage, int tries, Player player, bool tell) {
  pack(player, tries > 1);
  if (!Fight::begin(stage, data->storyVar == 1 ? 1 : 0))
    return ADD_FAILURE() << "stage " << stage << " doesn't begin", false;
  int stars = data->etoiles, broughtAlong = stars - starsShown();
  double start = theClock().now();
  Outcome outcome = Fight::play(player, 900);
  EXPECT_NE(static_cast<int>(outcome), 0) << "stage " << stage << " doesn't end";
  EXPECT_TRUE(QCore_UIManager::UIOpenned()) << "stage " << stage << " has no last window";
  EXPECT_EQ(data->etoiles, starsShown() + broughtAlong) << "a star of stage " << stage << " is shown, but not given";
  if (tell) {
    auto played = DiveZiz::GetScenarioCombat(stage, data->continentActu, true).result();
    nlohmann::json told = {
        {"land", data->continentActu},
        {"stage", stage},
        {"tries", tries},
        {"won", outcome == Outcome::Won},
        {"seconds", theClock().now() - start},
        {"ap", data->scoreCombat},
        {"stars", data->etoiles - stars},
        {"all", data->etoiles},
        {"level", data->heroActuelData->level},
        {"tricks", Fight::tricks},
        {"lowest", Fight::lowest},
        {"new", somethingNew(*played)},
    };
    std::cout << "FIGHT " << told << std::endl;
  }
  Fight::leave();
  for (auto& one : data->heroesData) one->SoigneTout(true);
  GameManager::SwapHeros(0);
  if (outcome != Outcome::Won) return false;
  // Later there are other heroes to train, too.
  if (data->continentActu > 1) GameManager::RetirerScore(data->scoreCombat * (100 - setting("FIGHTS_SHARE", 70)) / 100);
  spend(player);
  return true;
}

// The story of the land where the player is, in its order.
std::vector<int> story() {
  std::map<int, int> ids;
  for (auto& stage : DiveZiz::GetScenarioCombats(data->continentActu, true).result())
    if (stage->numeroEtape > 0 && stage->tipe != QData_Enum::TipeCombat::Hardcore) ids[stage->storyVar] = stage->id;
  std::vector<int> inOrder;
  for (auto& [step, id] : ids) inOrder.push_back(id);
  return inOrder;
}

// Over the sea into the next land, at the ferry's price.
void sail() {
  int to = data->continentActu + 1;
  GameManager::RetirerScore(DiveZiz::GetContinent(data->continentActu, true).result()->coupVoyages[to]);
  GameManager::UnlockContinent(to);
  data->continentActu = to;
}

// Begins there, with a first hero who has done most of what there was to do in the land before.
void arriveIn(int land) {
  if (land < 2) return;
  for (int earlier = 1; earlier < land; ++earlier)
    for (auto& stage : DiveZiz::GetScenarioCombats(earlier, true).result()) {
      somethingNew(*stage);
      if (stage->persoDebloque >= 0) GameManager::UnlockPerso(stage->persoDebloque);
    }
  GameManager::UnlockContinent(land);
  data->continentActu = land;
  auto first = DiveZiz::GetScenarioCombat(story()[0], land, true).result();
  data->storyVar = first->storyVar;
  GameManager::EtoileUpdate(setting("FIGHTS_STARS", 80));
  GameManager::CheckHeroUnlock();
  GameManager::CheckUnLockSkills();
  auto hero = data->heroesData[0];
  auto region = DiveZiz::GetRegionCombat(first->regionId, true).result();
  for (auto stat : {StatsValName::Force, StatsValName::HPMax, StatsValName::Defense})
    hero->StatsLevelUpSetLevel(+stat, setting("FIGHTS_LEVEL", region->lvHerosMin), true);
  for (int i = 0; i < 4; ++i) {
    hero->skillEvo[i]->level = std::max(hero->skillEvo[i]->level, 2);
    hero->EquipSkill(hero->skillEvo[i], true);
  }
}

// The level below which the game warns.
int levelFor(int stage) {
  auto record = DiveZiz::GetScenarioCombat(stage, data->continentActu, true).result();
  return record->GetMinLvRequired(DiveZiz::GetRegionCombat(record->regionId, true).result());
}

// Until the stage is won. Who is warned, or loses twice, goes back for applause. False when that doesn't help.
bool conquer(int stage, int before, Player player, bool tell) {
  for (int i = 0; i < 20 && player.kind != Player::Careless && data->heroActuelData->level < levelFor(stage); ++i)
    fight(before, 0, player, tell);
  for (int tries = 1; tries <= 20; ++tries) {
    if (fight(stage, tries, player, tell)) return true;
    if (tries > 1) fight(before, 0, player, tell);
  }
  return false;
}

struct PlayFights : testing::Test {
  PlayFights() {
    allowErrors("Auto country");
    Fight::newGame();
    theRandom().seed(static_cast<std::uint64_t>(setting("FIGHTS_SEED", 1)));
  }
};

}  // namespace

TEST_F(PlayFights, ThroughALand) {
  Player player{static_cast<Player::Kind>(setting("FIGHTS_PLAYER", Player::Casual))};
  int last = setting("FIGHTS_LAST", 14), land = setting("FIGHTS_LAND", 1), lastLand = setting("FIGHTS_LAST_LAND", land);
  bool tell = std::getenv("FIGHTS_SEED");
  arriveIn(land);
  spend(player);
  for (bool goesOn = true; goesOn; ++land) {
    int before = 0;
    for (int stage : story()) {
      goesOn = stage <= last && conquer(stage, before ? before : stage, player, tell);
      if (!goesOn) break;
      before = stage;
    }
    goesOn &= land < lastLand;
    if (goesOn) sail();
  }
  if (!tell) {
    EXPECT_GE(data->storyVar, 5);
  }
}

// How hard is one stage for a first hero of one level, without breakfast?
TEST_F(PlayFights, OneStage) {
  int stage = setting("FIGHTS_STAGE", 29), level = setting("FIGHTS_LEVEL", 14), count = setting("FIGHTS_COUNT", 1),
      won = 0;
  Player player{static_cast<Player::Kind>(setting("FIGHTS_PLAYER", Player::Casual))};
  arriveIn(setting("FIGHTS_LAND", 1));
  auto hero = data->heroesData[0];
  for (auto stat : {StatsValName::Force, StatsValName::HPMax, StatsValName::Defense})
    hero->StatsLevelUpSetLevel(+stat, level, true);
  for (int i = 0; i < 4; ++i) {
    hero->skillEvo[i]->level = level < 14 ? 1 : level < 20 ? 2 : level < 28 ? 3 : level < 38 ? 4 : 5;
    hero->EquipSkill(hero->skillEvo[i], true);
  }
  for (int i = 0; i < count; ++i) {
    ASSERT_TRUE(Fight::begin(stage, 0));
    won += Fight::play(player, 900) == Outcome::Won;
    Fight::leave();
    hero->SoigneTout(true);
  }
  if (count > 1) std::cout << "WON " << won << std::endl;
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
    SCOPED_TRACE("stage " + std::to_string(stage) + ", hero " + std::to_string(hero) + ", level " +
                 std::to_string(level));
    ASSERT_TRUE(Fight::begin(stage, hero));
    Player player{static_cast<Player::Kind>(theRandom().whole(0, 3))};
    EXPECT_NE(static_cast<int>(Fight::play(player, 900)), 0) << "no end";
    EXPECT_TRUE(QCore_UIManager::UIOpenned());
    Fight::leave();
    for (auto& one : data->heroesData) one->SoigneTout(true);
  }
}
