// What a text promises is what a fight does: the numbers in the texts of all skills and glyphs, in both languages.
#include <regex>

#include "Testing.h"
#include "combat/Comp_Heros.h"
#include "combat/Fight.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_Warrior.h"
#include "heroes/StatNames.h"
#include "puzzle/Puzzle_Manager.h"

using GameManager::data;
using QData_Enum::GlypheType;
using QData_Enum::StatsValName;

namespace {

// The text in both languages, whose numbers must be the same ones.
struct Text {
  std::string french;
  std::vector<double> numbers;

  static Text of(const QData_TextGame& record, int option) {
    Text text;
    std::string key = record.KeyTradAttribut(option);
    QTrad_Manager::Init(+QData_Enum::Langue::Anglais);
    auto english = numbersIn(QTrad_Manager::GetTexte(key, 1));
    QTrad_Manager::Init(+QData_Enum::Langue::Francais);
    text.french = QTrad_Manager::GetTexte(key, 1);
    text.numbers = numbersIn(text.french);
    EXPECT_EQ(text.numbers, english) << key;
    EXPECT_FALSE(text.french.empty()) << key;
    text.numbers.resize(std::max<std::size_t>(text.numbers.size(), 4));  // What isn't said is 0, and fails as such.
    return text;
  }
  bool says(const char* words) const { return french.find(words) != french.npos; }

 private:
  static std::vector<double> numbersIn(std::string text) {
    std::vector<double> numbers;
    static const std::regex thousands("([0-9])(,|\u00A0)([0-9]{3})(?![0-9])");
    text = std::regex_replace(text, thousands, "$1$3");
    std::replace(text.begin(), text.end(), ',', '.');
    for (const char* at = text.c_str(); *at;) {
      if (!std::isdigit(static_cast<unsigned char>(*at)) && ++at) continue;
      char* end;
      numbers.push_back(std::strtod(at, &end));
      at = end;
    }
    return numbers;
  }
};

// A fight against three foes who can't fall asleep.
struct Promise : testing::Test {
  Promise() {
    allowErrors("Auto country");
    Fight::newGame();
    armour(1000000);
  }
  ~Promise() override { armour(10); }
  // Broken armour would let more through.
  static void armour(float most) {
    for (int id : {1, 2, 3}) DiveZiz::GetWarrior(id, true).result()->superArmorMax = most;
  }
  void begin(int id) {
    hero = data->heroesData[id];
    hero->isUnlock = true;
    ASSERT_TRUE(Fight::begin(9, id));
    ASSERT_EQ(data->heroActuelID, id);
    for (auto& foe : QCombat_Manager::currentWarriors) foe->statsval[health] = foe->statsval[most] = 1000000000;
  }
  // What each foe loses.
  std::vector<int> strike(const Ptr<Data_Skill>& skill) {
    hero->SoigneTout(true);
    hero->hitCancel_skill = hero->hitCancel_bouffe = 0;
    hero->aptitudes.clear();
    std::vector<int> lost;
    for (auto& foe : QCombat_Manager::currentWarriors) {
      foe->hitCancel_skill = 0;
      lost.push_back(foe->statsval[health]);
    }
    QCombat_Manager::hitComboNumber = 0;
    QCombat_Manager::compHero->LaunchSkill(skill);
    Fight::pass(0.2);
    for (int i = 0; i < 30 && QCombat_Manager::compHero->IsSkill; ++i) Fight::pass(0.2);
    Fight::pass(1);
    for (std::size_t i = 0; i < lost.size(); ++i)
      lost[i] -= QCombat_Manager::currentWarriors[static_cast<int>(i)]->statsval[health];
    return lost;
  }
  Ptr<Data_Heros> hero;
};

}  // namespace

TEST_F(Promise, SkillsDoWhatTheySay) {
  for (int id = 0; id < 4; ++id) {
    begin(id);
    auto skills = hero->skillEvo.copy();
    skills.add(hero->SkillGem4);
    skills.add(hero->SkillGem5);
    for (auto& skill : skills)
      for (int level : {1, 3, 5}) {
        skill->isUnlock = true;
        skill->level = level;
        auto text = Text::of(*skill->textData, 1 + level);
        SCOPED_TRACE(std::to_string(skill->id) + ": " + text.french);
        auto& said = text.numbers;
        auto lost = strike(skill);
        if (text.says("Amortit")) {
          EXPECT_EQ(skill->hitCancelPerLv[level], said[0]);
          EXPECT_GT(hero->hitCancel_skill, 0);
          EXPECT_LE(hero->hitCancel_skill, said[0]);
        } else if (text.says("pendant")) {
          int stat = text.says("Force") ? force : defense;
          EXPECT_NEAR(hero->StatsValTotal(stat), hero->statsval[stat] * (1 + said[0] / 100), 1);
          ASSERT_EQ(hero->aptitudes.size(), 1);
          EXPECT_EQ(hero->aptitudes[0]->duree, said[1]);
          EXPECT_EQ(QCombat_Manager::compHero->object().child("stronger")->active(), stat == force);
        } else {
          bool several = text.says("coups de");
          double hits = several ? said[0] : 1, percent = said[several];
          // Foes suffer five times the blow, less a part of their Defense.
          double whole = hits * hero->statsval[force] * percent / 100 * 5;
          int struck = 0;
          for (int one : lost) {
            if (!one) continue;
            ++struck;
            // A foe that strikes just now holds half of a blow back.
            EXPECT_GT(one, whole * (several ? 0.5 : 0.8) - 25 * hits);
            EXPECT_LT(one, whole * 1.12 + 5);
          }
          EXPECT_EQ(struck, text.says("tous") ? 3 : 1);
          EXPECT_EQ(QCombat_Manager::hitComboNumber, static_cast<int>(hits) * struck);
          std::size_t more = several ? 2 : 1;
          if (text.says("arrêter")) {
            EXPECT_EQ(skill->atbCiblePauseProba, said[more]);
            EXPECT_EQ(skill->atbCiblePauseDuree, said[more + 1]);
          }
          if (text.says("relancer")) {
            EXPECT_EQ(skill->atbCibleResetProba, said[more]);
          }
        }
      }
    Fight::leave();
  }
}

TEST_F(Promise, GlyphsDoWhatTheySay) {
  begin(0);
  hero->statsval[most] = 5000;
  for (auto& glyph : DiveZiz::GetGlyphes(false).result()) {
    auto text = Text::of(*glyph->textData, 1);
    SCOPED_TRACE(text.french);
    hero->hitCancel_bouffe = 0;
    hero->aptitudes.clear();
    hero->statsval[health] = 100;
    Puzzle_Manager::ApplyGlypheEffect(glyph);
    auto& said = text.numbers;
    switch (glyph->tipe) {
      case GlypheType::HealthGlyphe: EXPECT_EQ(hero->statsval[health], 100 + said[0]); break;
      case GlypheType::DefenseGlyphe: EXPECT_EQ(hero->hitCancel_bouffe, said[0]); break;
      case GlypheType::PowerGlyphe:
      case GlypheType::PointGlyphe: {
        ASSERT_EQ(hero->aptitudes.size(), 1);
        EXPECT_EQ(hero->aptitudes[0]->duree, said[1]);
        EXPECT_EQ(glyph->glypheUsageCooldownTime, said[1]) << "its key counts down while it works";
        if (glyph->tipe == GlypheType::PowerGlyphe)
          EXPECT_NEAR(hero->StatsValTotal(force), hero->statsval[force] * (1 + said[0] / 100), 1);
        else
          EXPECT_NEAR(hero->ScoreMultiplierTotal(), said[0], 0.001);
        break;
      }
      case GlypheType::FocusGlyphe:
      case GlypheType::ATBGlyphe: EXPECT_EQ(glyph->glypheUsageCooldownTime, said[0]); [[fallthrough]];
      case GlypheType::LiberationGlyphe: EXPECT_EQ(glyph->paramGlyphe, said[0]); break;
      default: break;
    }
  }
}
