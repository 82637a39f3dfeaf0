// The game's static data: how it is found and handed out, whether it goes together, and its texts.
#include "AssetFolder.h"
#include "core/Features.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DataCheck.h"
#include "core/data/DataFiles.h"
#include "core/data/DiveZiz_Assets.h"
#include "core/data/DiveZiz_Data.h"
#include "core/data/QAssets.h"
#include "core/records/Data_Glyphe.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_IA.h"
#include "core/records/Data_MaladieGem.h"
#include "core/records/Data_RegionCombat.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/Data_Skill.h"
#include "core/records/Data_Warrior.h"
#include "core/records/QData_Diapo.h"
#include "core/records/QData_SaveEvo.h"
#include "core/records/QNotificationPopUp_Data.h"
#include "core/records/QStoryboarding_RolePage.h"
#include "engine/file/Files.h"
#include "platform/Content.h"

TEST(Data, GoesTogether) {
  for (auto& complaint : checkData()) ADD_FAILURE() << complaint;
}

using DataMistakes = AssetFolder;

TEST_F(DataMistakes, AWishThatSaysNoNumberIsNoGift) {
  auto told = [&](const std::string& wish) {
    write("data/stages-9.json", R"({"0": {"stars": ["win", "hero 0", ")" + wish + R"("]}})");
    AssetCache::ReleaseAllAssetsBut({"another"});
    return complaintOf([] { EXPECT_EQ(DiveZiz::GetScenarioCombats(9, true).result().size(), 1); });
  };
  for (auto* right : {"gems 60", "gemsOfColor 60 Green", "gemsOfColorWithin 60 Green 30", "foes 2 25.5", "noSolo"})
    EXPECT_EQ(told(right), "");
  for (auto [wish, form] : {std::pair("gems six", "gems n"),
                            {"combo", "combo n"},
                            {"within 0", "within n"},
                            {"gemsOfColorWithin 60 Green", "gemsOfColorWithin n colour s"},
                            {"foes 2", "foes n s"},
                            {"gemsOfColor 5 Pink", "gemsOfColor n colour"},
                            {"noSolo 3", "noSolo"}})
    EXPECT_EQ(told(wish), "stages-9.json: 0.stars: expected \"" + std::string(form) + "\", not \"" + wish + "\"");
}

TEST_F(DataMistakes, AnEntryMaySetAnyFieldOfItsRecord) {
  auto stage = [&](const std::string& fields) {
    write("data/stages-9.json",
          R"({"0": {"stars": ["win", "noSolo", "noGlyph"], "level": 4, "fields": )" + fields + "}}");
    AssetCache::ReleaseAllAssetsBut({"another"});
    return DiveZiz::GetScenarioCombats(9, true).result()[0];
  };
  auto set = stage(R"({"toleranceStatHero": 2, "illustrationForcerPerso": ["map/feast"], "tipe": "Boss"})");
  EXPECT_EQ(set->toleranceStatHero, 2);
  EXPECT_EQ(set->illustrationForcerPerso[0].name(), "map/feast");
  EXPECT_EQ(set->tipe, QData_Enum::TipeCombat::Boss);
  EXPECT_EQ(set->lvHerosMin, 4);
  for (auto [fields, complaint] :
       {std::pair(R"({"tolerance": 2})", "tolerance: expected a field of Data_ScenarioCombat"),
        {R"({"toleranceStatHero": "two"})", "toleranceStatHero: expected a whole number"},
        {"2", "expected fields and their values"}})
    EXPECT_EQ(complaintOf([&] { stage(fields); }), std::string("stages-9.json: 0.fields: ") + complaint);
}

TEST_F(DataMistakes, WhatNoWordSaysIsSetByName) {
  write("data/enemies.json", R"({"enemies": {"7": {"skills": 900, "fields": {"ScaleVisuel": {"x": 2, "y": 2}}}}})");
  write("data/glyphs.json", R"({"1": {"fields": {"dataSystem": true, "pitch": 0.5, "visiblehudVostra": -1}}})");
  write("data/aptitudes.json", R"({"1": {"force": 30, "fields": {"noCumulable": false}}})");
  write("data/regions.json", R"({"1": {"fields": {"toleranceStatHero": 5}}})");
  write("data/dialogs.json",
        R"({"alert_internet_degre1": {"fields": {"avatar": "heroes/0-face", "masquerBoutonClose": true}}})");
  AssetCache::ReleaseAllAssetsBut({"another"});
  EXPECT_EQ(QAsset_ListWarriors::read("bd_warriors")->bdWarriors[0]->ScaleVisuel.y, 2);
  auto glyph = DiveZiz::GetGlyphe(1, true).result();
  EXPECT_TRUE(glyph->dataSystem && glyph->pitch == 0.5f && glyph->visiblehudVostra == -1);
  EXPECT_FALSE(DiveZiz::GetAptitude(1, true).result()->noCumulable);
  EXPECT_EQ(DiveZiz::GetRegionCombat(1, true).result()->toleranceStatHero, 5);
  auto dialog = QNotificationPopUp_Asset::read("bd_notifPopUp/notifsPopUp")->listNotif[0];
  EXPECT_TRUE(dialog->masquerBoutonClose && dialog->avatar);
}

TEST_F(DataMistakes, LessonsAskAnyQuestionAndOneGroupIsEnough) {
  using QData_Enum::TipeCondition;
  auto page = [&](const std::string& when) {
    write("data/lessons.json",
          R"([{"name": "a", "when": )" + when +
              R"(, "fields": {"_delaiReplay": 4}, "steps": [{"command": "AttendreXsecondes", "x": 1,
        "fields": {"_commandParameters": {"val": 7}}}]}])");
    Features::resetAll();
    AssetCache::ReleaseAllAssetsBut({"another"});
    return QStoryboarding_AssetDB::read("bd_QAsset_DynamicTutoDB_2")->ListePagesBD[0]->_rolePages[0];
  };
  auto read = page(R"(["neverPlayed", "NombreDeGlyphesEquipees x GreaterThan y 3", "or", "storyFrom 2"])");
  auto& groups = read->_condition->listeConditions;
  ASSERT_EQ(groups.size(), 2);
  ASSERT_EQ(groups[0]->listeVectN.size(), 2);
  auto save = GameManager::data->GameSavedEvo = make<QData_SaveEvo>();
  for (int packed : {3, 4}) {
    save->gameEvo->sacDeCombat = List<int>(packed);
    EXPECT_EQ(QCore_Condition::EvaluateCondition(groups[0]->listeVectN[1]).result(), packed == 4);
  }
  EXPECT_EQ(TipeCondition(groups[1]->listeVectN[0]->code), TipeCondition::ValeurScenarioPrincipal);
  EXPECT_EQ(read->_delaiReplay, 4);
  EXPECT_EQ(std::pair(read->_commands[0]->_commandParameters->x, read->_commands[0]->_commandParameters->val),
            std::pair(1.f, std::int64_t(7)));
  for (auto [when, complaint] :
       {std::pair(R"(["raining"])", "there is no \"raining\""),
        {R"(["EtatSkill x"])", "\"x\" has no value"},
        {R"(["EtatSkill x blue"])", "x: expected a number"},
        {R"(["EtatSkill q 3"])", "q: expected a field of QVectorN: Libelle, special, code, x, y, w, z, t, k, val"}})
    EXPECT_EQ(complaintOf([&] { page(when); }), std::string("lessons.json: a: when: ") + complaint);
}

TEST_F(DataMistakes, ATrickSetsFieldsOfItsSkillAndOfItsRule) {
  write("data/enemies.json", R"({"enemies": {"7": {"skills": 900, "tricks": [{"when": ["RemainingTime x 20 y LessThan"],
      "ailment": "Chaines", "fields": {"attakGridGem4": true}, "rule": {"OneOnly": true}}]}}})");
  AssetCache::ReleaseAllAssetsBut({"another"});
  EXPECT_TRUE(DiveZiz::GetAllSkills(true).result()[902]->attakGridGem4);
  auto rule = QAsset_ListIA::read("bd_dataIA")->bdIAs[0]->synapseList[0]->neuroneList[0];
  EXPECT_TRUE(rule->OneOnly);
  EXPECT_EQ(rule->conditions[0]->code, +QData_Enum::IACondition::RemainingTime);
}

TEST_F(DataMistakes, PatternsAreWordsFromWhichFieldsGoOn) {
  write("data/ailments.json", R"({
      "0": {"breaks": "slash", "fields": {"FreezeSelection": true, "destroyOnHeal": true, "ContagionID": 1,
            "EffectPattern": {"patternDestructionType": "sequential", "destructionDelay": 0.1}}},
      "1": {"fields": {"EffectPattern": {"affectedCases": [[1, 0], [2, -1]]}}}})");
  AssetCache::ReleaseAllAssetsBut({"another"});
  auto line = DiveZiz::GetMaladieGem(0, true).result(), own = DiveZiz::GetMaladieGem(1, true).result();
  EXPECT_TRUE(line->FreezeSelection && line->destroyOnHeal && line->ContagionID == 1);
  EXPECT_EQ(line->EffectPattern->affectedCases.items(), Data_PatternPuzzle::Slash()->affectedCases.items());
  EXPECT_EQ(line->EffectPattern->patternDestructionType, QData_Enum::PatternDestructionType::sequential);
  EXPECT_EQ(Data_PatternPuzzle::Slash()->patternDestructionType, QData_Enum::PatternDestructionType::parralel)
      << "others use it, too";
  EXPECT_EQ(own->EffectPattern->affectedCases.items(), (std::vector<Int2>{{1, 0}, {2, -1}}));
}

TEST_F(DataMistakes, WhoTakesTheNumberOfASkillHearsWhichIsFree) {
  int free = *DataFiles::heroSkills().rbegin() + 1;
  write("data/enemies.json", R"({"enemies": {"7": {"skills": 1}}})");
  EXPECT_EQ(complaintOf([] { DiveZiz::GetAllSkills(true).result(); }),
            "skills.json: skills.1 and enemies.json: enemies.7.skills: heroes and enemies share the numbers, and 1 "
            "isn't free; the next free one is " +
                std::to_string(free));
}

TEST(Data, IsSharedOrCopied) {
  auto shared = DiveZiz::GetGlyphe(3, true).result(), copy = DiveZiz::GetGlyphe(3, false).result();
  EXPECT_EQ(shared, DiveZiz::GetGlyphe(3, true).result());
  EXPECT_NE(shared, copy);
  EXPECT_EQ(*shared, *copy);
  shared->level = 7;
  EXPECT_EQ(copy->level, 0);
  EXPECT_EQ(DiveZiz::GetGlyphe(3, false).result()->level, 7);

  auto some = DiveZiz::GetGlyphes(List<int>{5, 2, 5}, false).result();
  ASSERT_EQ(some.size(), 2);
  EXPECT_EQ(some[0]->id, 2);
  EXPECT_TRUE(DiveZiz::GetGlyphes(List<int>(nullptr), false).result().empty());
}

TEST(Data, SaysWhatIsNotThere) {
  EXPECT_FALSE(DiveZiz::GetSkill(-1, false).result());
  EXPECT_FALSE(DiveZiz::GetSkill(9999, false).result());
  EXPECT_FALSE(DiveZiz::GetHeros(7, false).result());
  EXPECT_FALSE(DiveZiz::GetWarrior(99, false).result());
  EXPECT_FALSE(DiveZiz::GetScenarioCombat(0, 0, false).result());
  EXPECT_TRUE(DiveZiz::GetScenarioCombats(99, false).result() == nullptr);
  EXPECT_FALSE(DiveZiz::LoadAssetAsync<QAsset_ListHero>("bd_skills", true).result()) << "another kind of asset";
}

TEST(Data, ContentUpdatesBringWhatWasNotInstalled) {
  auto stage = [] { return DiveZiz::GetScenarioCombat(0, 99, true).result(); };
  EXPECT_FALSE(stage());
  Files::write(Content::folder() + "/bd_scenarioCombats_99.json", R"({"bdScenarioCombat": [{"id": 0}]})");
  auto brought = stage();
  ASSERT_TRUE(brought);
  Files::remove(Content::folder());
  EXPECT_EQ(stage(), brought) << "it was remembered";
  AssetCache::ReleaseAllAssetsBut({"bd_scenarioCombats_99"});
  EXPECT_EQ(stage(), brought);
  AssetCache::ReleaseAllAssetsBut({"another"});
  EXPECT_FALSE(stage());
}

TEST(Data, AnUpdateStaysSharedWhenItIsAskedForAsSomethingElse) {
  Files::write(Content::folder() + "/anything.json", "{}");
  auto stages = [] { return DiveZiz::LoadAssetAsync<QAsset_ListScenarioCombat>("anything", true).result(); };
  auto shared = stages();
  ASSERT_TRUE(shared);
  EXPECT_TRUE(DiveZiz::LoadAssetAsync<QAsset_ListRegionCombat>("anything", true).result());
  EXPECT_EQ(stages(), shared);
  Files::remove(Content::folder());
}

TEST(Language, FindsTextsByKey) {
  EXPECT_EQ(QTrad_Manager::GetTexte("Notif_btnyes", 0), "Notif_btnyes") << "no language yet";
  int told = -1;
  QTrad_Manager::OnLangageChanged.add([&](int language) { told = language; });
  QTrad_Manager::ChangeLanguage(0);
  EXPECT_EQ(Data_GameVocab::GetTexte("Notif_btnyes"), "Oui");
  EXPECT_EQ(QTrad_Manager::GetTexte("Skills1_nameTitle", 1), "Ra-ta-ta");
  EXPECT_EQ(QTrad_Manager::GetTexte("Skills1_nameTitle", 2), "");
  QTrad_Manager::ChangeLanguage(4);
  EXPECT_EQ(told, 4);
  EXPECT_EQ(GameManager::data->langue(), 4);
  EXPECT_EQ(Data_GameVocab::GetTexte("Notif_btnyes"), "Yes") << "all others read English";
  EXPECT_EQ(QTrad_Manager::GetTexte("nothing", 1), "");

  Data_GameVocab words;
  auto line = [](const char* key, const char* text) {
    auto line = make<QText_Lignetrad>();
    line->keyDicoTrad = key;
    line->valText = text;
    return line;
  };
  words.paramVocab = {line("a", "1"), line("a", "2")};
  words.CreateDico(false);
  EXPECT_EQ(words.dicoVocab["a"], "2");
  EXPECT_TRUE(words.paramVocab.empty());
}

TEST(Slideshow, TurnsItsSlides) {
  QData_Diapo show;
  show.diapo = List<Picture>(3);
  show.LireAvecDelaiUniforme = false;
  show.delaiDiapo = {2, 4};
  show.Initialiser(0);
  auto wait = [&](double seconds) {
    for (double i = 0; i < seconds * 4; ++i) {
      theWorld().frame(0.25);
      show.Update();
    }
    return show.index;
  };
  EXPECT_EQ(wait(1.75), 0);
  EXPECT_EQ(wait(0.25), 1);
  EXPECT_EQ(wait(3.75), 1);
  EXPECT_EQ(wait(0.25), 2);
  show.SwapIndex(2);
  EXPECT_EQ(show.index, 2);
  show.SwapIndex(1);
  EXPECT_TRUE(show.fini);
  show.LectureEnBoucle = true;
  show.SwapIndex(1);
  EXPECT_EQ(show.index, 0);
  show.SwapIndex(-1);
  EXPECT_EQ(show.index, 0);
}

TEST(Glyph, AppearsWhenItsConditionHolds) {
  Data_GlypheCond condition;
  condition.idCond = QData_Enum::GlypheCond::nbreEnnemieMort;
  condition.paramCond = {3};
  condition.ennemiDieActu = 5;
  EXPECT_TRUE(condition.UpdateCondition());
  EXPECT_EQ(condition.ennemiDieActu, 0) << "all of them are used up";
  EXPECT_FALSE(condition.UpdateCondition());

  auto hero = GameManager::data->heroActuelData = DiveZiz::GetHeros(0, false).result();
  hero->statsval[1] = 1000;
  condition.idCond = QData_Enum::GlypheCond::HPheros;
  condition.paramCond = {30};
  std::vector<bool> answers;
  for (int health : {301, 300, 200, 301, 300}) {
    hero->statsval[0] = health;
    answers.push_back(condition.UpdateCondition());
  }
  EXPECT_EQ(answers, (std::vector<bool>{false, true, false, false, true})) << "once each time it falls that low";

  condition.probability = 0;
  EXPECT_FALSE(condition.EvalProba());
  condition.probability = 100;
  EXPECT_TRUE(condition.EvalProba());
}
