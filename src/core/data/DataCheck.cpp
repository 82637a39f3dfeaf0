#include "core/data/DataCheck.h"

#include <set>

#include "core/GameManager_Tuning.h"
#include "core/QTrad_Manager.h"
#include "core/data/DataFiles.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_MaladieGem.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Warrior.h"
#include "core/records/QData_Continent.h"
#include "core/records/QData_Diapo.h"
#include "core/records/QData_ExplorationEvo.h"
#include "core/records/QData_VoiceDiapo.h"
#include "core/records/QNotificationPopUp_Data.h"
#include "engine/Text.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"

using QData_Enum::StatsValName;
using QData_Enum::TypeQData;

namespace {

class Check {
 public:
  std::vector<std::string> complaints;

  void run() {
    checkTexts();
    checkSkills();
    checkHeroes();
    checkEnemies();
    checkGlyphs();
    checkAilments();
    checkRegions();
    checkContinents();
    checkSlideshows();
    checkDialogs();
    checkSounds();
  }

 private:
  // The record at hand, for the complaints.
  std::string file, record;

  void at(std::string inFile, int id) {
    file = std::move(inFile);
    record = std::to_string(id);
  }
  template <class... Values>
  void expect(bool holds, const char* field, std::string_view why, const Values&... values) {
    if (holds) return;
    std::string complaint = file + ": " + record + ": " + field + ": " + filled(why, values...);
    if (complaints.empty() || complaints.back() != complaint) complaints.push_back(complaint);
  }
  void placed(int id, int place) { expect(id == place, "id", "stands at place {0}", place); }

  void there(const Picture& picture, const char* field) {
    expect(Picture::exists(picture.name()), field, "there is no picture {0}", picture.name());
  }
  void there(const Template& made, const char* field) {
    expect(Files::exists(assetFile("templates/" + made.name + ".json")), field, "there is no template {0}", made.name);
  }
  void there(const Clip& clip, const char* field) {
    expect(Files::exists(assetFile("sounds/" + clip.name() + ".ogg")), field, "there is no sound {0}", clip.name());
  }

  // --- Texts ---

  std::set<std::string> keys;

  void checkTexts() {
    for (auto& [name, value] : valuesOf<TypeQData>()) {
      auto kind = static_cast<TypeQData>(value);
      std::map<std::string, std::string> english;
      for (auto& line : QTrad_Manager::LinesOf(kind, "en")) english.emplace(line->keyDicoTrad, line->valText);
      file = "bdtrad_" + name + "_fr.json";
      for (auto& line : QTrad_Manager::LinesOf(kind, "fr")) {
        record = line->keyDicoTrad;
        auto twin = english.find(record);
        expect(twin != english.end(), "valText", "has no English twin");
        if (twin == english.end()) continue;
        for (auto* place : {"#X", "#Y", "#Z"})
          expect((line->valText.find(place) == std::string::npos) == (twin->second.find(place) == std::string::npos),
                 "valText", "only one language has {0}", place);
        if (kind != TypeQData::gameVocab) expect(keys.insert(record).second, "keyDicoTrad", "is used by two texts");
        english.erase(twin);
      }
      file = "bdtrad_" + name + "_en.json";
      for (auto& [key, text] : english) {
        record = key;
        expect(false, "valText", "has no French twin");
      }
    }
  }

  void named(const QData_TextGame& texts, int lastOption = 0) {
    for (int option = 0; option <= lastOption; ++option)
      expect(keys.count(texts.KeyTradAttribut(option)), "name", "there is no text {0}", texts.KeyTradAttribut(option));
  }

  // --- Skills ---

  List<Ptr<Data_Skill>> skills = DiveZiz::GetAllSkills(true).result();

  const std::set<int> heroSkills = DataFiles::heroSkills();

  bool isSkill(int id) const { return id > 0 && skills.has(id) && skills[id]->id == id; }

  void checkSkills() {
    for (int place = 1; place < skills.size(); ++place) {
      auto& skill = *skills[place];
      if (!skill.id) continue;
      bool ofEnemy = !heroSkills.count(place);
      at(ofEnemy ? "enemies.json" : "skills.json", place);
      placed(skill.id, place);
      expect(skill.statsval.size() == 11 && skill.elemental.size() == 11, "statsval", "needs 11 values");
      int levels = GameManager::levelCapSkill + 1;
      expect(skill.statsEvo.size() == levels, "statsEvo", "needs a row for each level from 0 to 5");
      expect(skill.animationStateLv.size() == levels && skill.StaggerBarDamagePerLv.size() == levels, "plays",
             "needs an entry for each level from 0 to 5");
      expect(!skill.animationState.empty(), "plays", "is missing");
      if (ofEnemy) {
        expect(skill.toursSkill >= 1, "turns", "below 1 it never goes off");
        expect(!skill.attakGrid || DiveZiz::GetMaladieGem(skill.IdMaladieGemme, true).result(), "ailment",
               "does not exist");
        continue;
      }
      named(*skill.textData, 6);
      there(skill.iconFace, "icon");
      if (skill.ultraVfxAnimator) there(skill.ultraVfxAnimator, "scene");
      expect(!skill.skillHeal, "heal", "only breakfast heals heroes");
      expect(skill.chargedGemPallier[0] > 0, "gemsToCharge", "must be above 0");
      expect(skill.expNext.size() == GameManager::levelCapSkill, "prices", "needs a price for each level");
      rising(skill.expNext, 2, "prices");
      // What a level is worth. Where none brings more, players can't buy any.
      auto worth = [&](int level) {
        return std::pair(skill.statsEvo[level]->listeInt[+StatsValName::Force], skill.hitCancelPerLv[level]);
      };
      for (int level = 2; level < levels && worth(1) != worth(levels - 1); ++level)
        expect(worth(level) > worth(level - 1), "force, guard", "level {0} must bring more than the one before", level);
      for (int aptitude : skill.aptitudeGiven)
        expect(aptitude > 0 && DiveZiz::GetAptitude(aptitude, true).result(), "aptitude", "there is no {0}", aptitude);
    }
  }

  // Each entry at least `step` above the one before: a purchase adds the price and one point more.
  void rising(const List<int>& prices, int step, const char* field) {
    for (int i = 0; i < prices.size(); ++i)
      expect(prices[i] >= (i ? prices[i - 1] + step : 1), field, "level {0} must cost more than the one before", i + 1);
  }

  // --- Heroes ---

  void checkHeroes() {
    auto heroes = DiveZiz::GetAllHeroes(true).result();
    for (int place = 0; place < heroes.size(); ++place) {
      auto& hero = *heroes[place];
      at("heroes.json", hero.id);
      placed(hero.id, place);
      named(*hero.textData, 6);
      there(hero.iconFace, "body");
      there(hero.playerCombat, "body");
      if (hero.sonCombat) there(hero.sonCombat, "tune");
      expect(hero.statsval.size() == 11 && hero.statsval[+StatsValName::HPMax] > 0, "life", "must be above 0");
      expect(hero.superArmorMax > 0 && hero.superArmorHitRecoveryTime > 0, "armour", "must be above 0");
      for (auto stat : {StatsValName::HPMax, StatsValName::Force, StatsValName::Defense})
        rising(hero.statsExpNext[+stat]->listeInt, 2, "prices");
      rising(hero.comboExpNext, 12, "attackPrices");
      expect(hero.comboExpNext.size() == hero.comboLvMax, "attackPrices", "needs {0}", hero.comboLvMax);
      expect(hero.comboPallier.size() >= hero.comboLvMax && !hero.comboPallier.contains(0), "gaugePoints",
             "needs {0} above 0", hero.comboLvMax);
      expect(hero.comboLv >= 1 && hero.comboLv <= hero.comboLvMax, "attacks", "must lie between 1 and {0}",
             hero.comboLvMax);
      checkSkillsOf(hero);
    }
  }

  void checkSkillsOf(const Data_Heros& hero) {
    for (int id : {hero.skillAttakID, hero.SkillGem4ID, hero.SkillGem5ID}) {
      expect(heroSkills.count(id), "attack, gem4, gem5", "there is no skill {0}", id);
      expect(!hero.skillEvoParam.contains(id), "skills", "{0} is launched by gems and can't be in the list", id);
    }
    std::set<int> seen;
    std::map<int, int> ofColor;
    for (int i = 0; i < hero.skillEvoParam.size(); ++i) {
      int id = hero.skillEvoParam[i];
      expect(heroSkills.count(id), "skills", "there is no skill {0}", id);
      expect(seen.insert(id).second, "skills", "{0} stands there twice", id);
      if (!heroSkills.count(id)) continue;
      auto& skill = *skills[id];
      bool solo = skill.intensity == +QData_Enum::SkillIntensity::Technique_Ultra;
      expect(!solo || !skill.chargeGemColor, "skills", "the solo {0} can't have a colour", id);
      ++ofColor[skill.chargeGemColor];
      // The first four fill the slots of a new game.
      if (i < 3)
        expect(skill.chargeGemColor == hero.skillSlotColor[i], "skills", "{0} must be of the colour of slot {1}", id,
               i + 1);
      if (i == 3) expect(solo, "skills", "the fourth must be the solo");
      // A locked hero with something in the slots would be free after the next start.
      if (!hero.isUnlock && i < 4) expect(skill.level > 0, "skills", "a locked hero must have learnt {0}", id);
    }
    expect(hero.isUnlock || hero.level == 0, "level", "a locked hero starts at 0");
    for (int color : hero.skillSlotColor)
      expect(ofColor[color] == 1 || ofColor[color] == 2, "skills", "there is room for two skills of a colour, not {0}",
             ofColor[color]);
  }

  // --- Enemies ---

  bool isEnemy(int id) const { return static_cast<bool>(DiveZiz::GetWarrior(id, true).result()); }

  void checkEnemies() {
    for (auto& enemy : DiveZiz::GetAllWarriors(true).result()) {
      at("enemies.json", enemy->id);
      named(*enemy->textData, 1);
      there(enemy->image, "body");
      there(enemy->playerCombat, "body");
      expect(enemy->statsval[+StatsValName::HPMax] > 0, "life", "must be above 0");
      expect(enemy->superArmorMax > 0 && enemy->superArmorHitRecoveryTime > 0, "armour", "must be above 0");
      auto brain = DiveZiz::GetIA(enemy->id, true).result();
      expect(static_cast<bool>(brain), "tricks", "there is no brain");
      if (!brain) continue;
      for (auto& rules : brain->synapseList)
        for (auto& rule : rules->neuroneList) checkRule(*rule);
    }
  }

  void checkRule(const QIA_Neurone& rule) {
    expect(!rule.conditions.empty(), "tricks", "a rule without a condition never holds");
    auto& action = *rule.actionNeurone;
    bool calls = action.code == +QData_Enum::IAAction::InvokerEnnemi;
    if (calls) expect(isEnemy(static_cast<int>(action.x)), "call", "there is no enemy {0}", action.x);
    expect(isSkill(static_cast<int>(calls ? action.z : action.x)), "skills", "there is no skill {0}", action.x);
  }

  // --- Glyphs ---

  static float inAll(const Data_Glyphe& glyph) {
    return glyph.paramGlyphe * static_cast<float>(glyph.quantiteEquipable);
  }

  void checkGlyphs() {
    auto glyphs = DiveZiz::GetGlyphes(true).result();
    for (int place = 0; place < glyphs.size(); ++place) {
      auto& glyph = *glyphs[place];
      at("glyphs.json", place);
      placed(glyph.id, place);
      named(*glyph.textData, 1);
      there(glyph.icon, "icon");
      there(glyph.consumeSfx, "sound");
      expect(glyph.equipeCost > 0, "price", "must be above 0");
      expect(glyph.quantiteEquipable > 0, "uses", "must be above 0");
      expect(!glyph.idAptitude || DiveZiz::GetAptitude(glyph.idAptitude, true).result(), "aptitude", "does not exist");
      // The bag holds one of a kind.
      for (auto& other : glyphs)
        expect(other->tipe != glyph.tipe || other->equipeCost >= glyph.equipeCost || inAll(*other) <= inAll(glyph),
               "amount, uses", "gives less than {0}, which is cheaper", other->id);
    }
  }

  // --- Ailments ---

  void checkAilments() {
    for (auto& [name, id] : valuesOf<QData_Enum::MaladieGemmes>()) {
      if (id < 0) continue;
      at("ailments.json", static_cast<int>(id));
      auto ailment = DiveZiz::GetMaladieGem(static_cast<int>(id), true).result();
      expect(ailment && ailment->id == id, "id", "{0} is missing", name);
      if (!ailment) continue;
      named(*ailment->textData, 1);
      there(ailment->Visual, "id");
      for (auto& clip : {ailment->appearSfx, ailment->disappearSfx, ailment->tryDestroySfx}) there(clip, "sound");
      expect(ailment->ActionCountToHeal > 0, "times", "must be above 0");
    }
  }

  // --- The world ---

  void checkRegions() {
    for (int place = 1;; ++place) {
      auto region = DiveZiz::GetRegionCombat(place, true).result();
      if (!region) break;
      at("regions.json", place);
      placed(region->id, place);
      named(*region->textData, 1);
      expect(region->lvHerosMin <= region->lvHerosMax, "levels", "are the wrong way round");
      there(region->terrainsCombat[0], "id");
      there(region->image, "id");
      // Whatever colours the hero brings, a fourth must be there.
      auto& given = region->coleurRegion.items();
      std::set<int> colors(given.begin(), given.end());
      expect(colors.size() >= 4, "colors", "needs four different ones");
    }
  }

  void checkContinents() {
    auto continents = DiveZiz::GetAllContinent(true).result();
    auto table = DiveZiz::GetAPTimeExplorationsEvo(true).result()->evoExploratioon;
    for (int place = 1; place < continents.size(); ++place) {
      auto& continent = *continents[place];
      at("continents.json", place);
      placed(continent.id, place);
      expect(continent.coupVoyages.size() >= continents.size(), "fares", "needs one to each continent");
      expect(table.has(continent.id) && table[continent.id]->listeVectN.size() > GameManager::levelCapStats,
             "exploration", "needs an entry for each hero level");
      if (auto stages = DiveZiz::GetScenarioCombats(continent.id, true).result(); stages != nullptr)
        checkStages(continent.id, stages);
    }
  }

  void checkStages(int continent, const List<Ptr<Data_ScenarioCombat>>& stages) {
    std::string name = "stages-" + std::to_string(continent) + ".json";
    int stars = 0;
    for (int place = 0; place < stages.size(); ++place) {
      at(name, place);
      int next = place;
      while (next < stages.size() && !stages[next]->objectifs[0]) ++next;  // Not even wishes: it was left out.
      expect(next == place, "id", "{0} to {1} are missing: stages are counted from 0, without a gap", place, next - 1);
      place = next;  // The last one is never left out.
      auto& stage = *stages[place];
      at(name, place);
      placed(stage.id, place);
      expect(!stage.ennemisData.empty(), "waves", "a fight without enemies is won at once");
      for (int enemy : stage.ennemisData) expect(isEnemy(enemy), "waves", "there is no enemy {0}", enemy);
      int before = 0;
      for (int end : stage.indexVague) {
        expect(end > before && end - before <= 3, "waves", "a wave holds one to three enemies");
        before = end;
      }
      auto region = DiveZiz::GetRegionCombat(stage.regionId, true).result();
      expect(region && region->id && region->idContinent == continent, "region", "there is no {0} on this continent",
             stage.regionId);
      for (auto& wish : stage.objectifs) expect(static_cast<bool>(wish), "stars", "there must be three wishes");
      for (auto& shows : {stage.diapoDebut, stage.diapoFin})
        for (int show : shows)
          expect(show > 0 && DiveZiz::GetDiapositive(show, true).result(), "before, after", "there is no slideshow {0}",
                 show);
      for (int glyph : stage.glypheCombat)
        expect(static_cast<bool>(DiveZiz::GetGlyphe(glyph, true).result()), "bag", "there is no glyph {0}", glyph);
      expect(stage.persoDebloque < 0 || DiveZiz::GetHeros(stage.persoDebloque, true).result(), "opensHero",
             "does not exist");
      if (stage.textData->nameTitle.empty()) {  // for developers
        expect(!stage.numeroEtape && stage.storyVar < 0, "name", "without one there can be no number and no step");
        continue;
      }
      named(*stage.textData, 1);
      stars += stage.objectifs.size();
      expect(stage.numeroEtape > 0, "number", "must be above 0");
      if (stage.tipe == QData_Enum::TipeCombat::Hardcore) continue;
      expect(stage.numeroEtape == stage.storyVar + 1, "number", "must be one more than the step");
    }
    at(name, 0);
    expect(DiveZiz::GetContinent(continent, true).result()->nbVostra == stars, "stars",
           "there are {0}, and continents.json says otherwise", stars);
  }

  // --- Slideshows and dialogs ---

  void checkSlideshows() {
    for (auto& show : DiveZiz::GetDiapositives(true).result()) {
      if (!show->id) continue;
      at("slideshows.json", show->id);
      named(*show->textData);
      expect(!show->diapo.empty(), "slides", "must be above 0");
      for (int slide = 0; slide < show->diapo.size(); ++slide) {
        std::string key = show->textData->KeyTradAttribut(slide + 2);
        expect(keys.count(key), "slides", "there is no text {0}", key);
        there(show->diapo[slide], "slides");
      }
      for (int id : show->allid_Voice)
        for (auto& clip : DiveZiz::GetVoiceDiapositives(id, 0, true).result()->Voix_Audio)
          if (clip) there(clip, "voices");
    }
    at("slideshows.json", GameManager::DiapoIntroID);
    auto intro = DiveZiz::GetDiapositive(GameManager::DiapoIntroID, true).result();
    expect(intro && !intro->diapo.empty(), "slides", "the game begins with this one");
  }

  void checkDialogs() {
    for (auto& dialog : DiveZiz::GetAllNotif().result()) {
      at("dialogs.json", dialog->id);
      named(*dialog->title, 1);
      if (dialog->avatar) there(dialog->avatar, "avatar");
      for (auto& picture : dialog->illustrations) there(picture, "illustrations");
      expect(dialog->nextNotifId < 0 || DiveZiz::GetNotif(dialog->nextNotifId, 0, true).result(), "then",
             "does not exist");
    }
  }

  void checkSounds() {
    file = "sounds.json";
    for (auto& [kind, clips] : DataFiles::read<std::map<QData_Enum::SoundTipe, List<Clip>>>("sounds")) {
      record = nameOf(kind);
      for (auto& clip : clips) there(clip, "sound");
    }
  }
};

auto& checksOfFeatures() {
  static std::vector<std::vector<std::string> (*)()> all;
  return all;
}

}  // namespace

bool DataCheck::add(std::vector<std::string> (*check)()) { return checksOfFeatures().push_back(check), true; }

std::vector<std::string> checkData() {
  Check check;
  check.run();
  for (auto ofFeature : checksOfFeatures()) {
    try {
      for (auto& complaint : ofFeature()) check.complaints.push_back(complaint);
    } catch (const std::exception& error) {  // A file that can't be read says so, and the others are looked over too.
      check.complaints.push_back(error.what());
    }
  }
  return check.complaints;
}
