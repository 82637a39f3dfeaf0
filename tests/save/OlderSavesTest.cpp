// Saves of earlier versions: each format gives back what it holds.
#include <cstring>
#include <nlohmann/json.hpp>

#include "Testing.h"
#include "core/DiveZiz_Cipher.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Cost.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_EvoMission.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "core/records/PackPaiement.h"
#include "engine/Background.h"
#include "engine/Text.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/object/World.h"
#include "save/IOnlineSaveProvider.h"
#include "save/ObjectStream.h"
#include "save/Player.h"
#include "save/QData_SaveInfos.h"
#include "save/QMgr_SaveManager.h"
#include "save/SaveDatas.h"
#include "save/SavePayloads.h"
#include "save/older/SaveInfos.h"

using GameManager::data;
using nlohmann::json;
using QData_Enum::StatsValName;

namespace {

// Writes records as the oldest versions streamed them: enough of that format for what a save holds.
class Streamer {
 public:
  std::string bytes = std::string("\0\1\0\0\0\xff\xff\xff\xff\1\0\0\0\0\0\0\0", 17);

  std::string of(const json& object) {
    bytes += std::string("\x0c\2\0\0\0\4Game", 10);
    value(object);
    return bytes += '\x0b';
  }

 private:
  void number(std::int32_t value) { bytes.append(reinterpret_cast<char*>(&value), 4); }
  void text(const std::string& text) {
    for (std::size_t left = text.size();; left >>= 7) {
      bytes += static_cast<char>(left > 127 ? (left & 127) | 128 : left);
      if (left <= 127) break;
    }
    bytes += text;
  }
  void value(const json& value) {
    if (value.is_null()) {
      bytes += '\x0a';
    } else if (value.is_string()) {
      bytes += '\x06';
      number(++last);
      text(value);
    } else if (value.is_array()) {
      bytes += '\x10';
      number(++last);
      number(static_cast<int>(value.size()));
      for (auto& one : value) this->value(one);
    } else if (value.is_object()) {
      bytes += '\x05';
      number(++last);
      text("Record");
      number(static_cast<int>(value.size()));
      for (auto& [name, one] : value.items()) text("<" + name + ">k__BackingField");
      bytes.append(value.size(), '\2');
      number(2);
      for (auto& one : value) this->value(one);
    } else {
      bytes += '\x08';
      char kind = value.is_boolean() ? 1 : value.is_number_integer() ? 9 : 6;
      bytes += kind;
      std::int64_t whole = kind == 9 ? value.get<std::int64_t>() : 0;
      double real = kind == 6 ? value.get<double>() : 0;
      if (kind == 1) bytes += static_cast<char>(value.get<bool>());
      if (kind == 9) bytes.append(reinterpret_cast<char*>(&whole), 8);
      if (kind == 6) bytes.append(reinterpret_cast<char*>(&real), 8);
    }
  }
  int last = 0;
};

std::string secret(const std::string& text) { return DiveZiz::Encrypt(text, DiveZiz::SavePassPhrase()); }

template <class Record>
std::string text(const Ptr<Record>& record) {
  return toJson(*record, Form::General);
}
std::string streamed(const std::string& text) { return Streamer().of(json::parse(text)); }

// What a player would miss.
json belongings() {
  auto& game = *data;
  json all = {{"story", game.storyVar},
              {"stars", game.etoiles},
              {"points", game.score},
              {"bought", game.apCompte},
              {"slides", game.diaposVues.items()},
              {"glyphs", game.glyphesDecouvert.items()},
              {"language", game.langue()},
              {"volume", game.MusicVolume},
              {"hero", game.heroActuelID},
              {"payment", game.lastPaiementId},
              {"days", game.nbJoursJouer},
              {"stages", 0}};
  for (auto& continent : game.evoMission)
    for (auto& stage : continent->listeDataEvoMission)
      all["stages"] = all["stages"].get<int>() + (stage && stage->isLevelPass);
  for (auto& hero : game.heroesData) {
    json one = {{"unlocked", hero->isUnlock},
                {"levels", hero->statsLevel.items()},
                {"force", hero->statsval[+StatsValName::Force]}};
    for (auto& skill : hero->skillEquipe) one["worn"].push_back(skill ? skill->id : -1);
    for (auto& skill : hero->skillEvo) one["skills"].push_back(skill ? skill->level : -1);
    all["heroes"].push_back(one);
  }
  return all;
}

void playForAWhile() {
  for (int stage = 10; stage < 18; ++stage) player::winStage(stage);
  data->apCompte = 500000;
  auto hero = data->heroesData[0];
  for (auto stat : {StatsValName::HPMax, StatsValName::Force, StatsValName::Force, StatsValName::Defense})
    ASSERT_EQ(GameManager::StatsLevelUpByCurrency(hero, stat), 0);
  hero->skillEvo[0]->AddExp(hero->skillEvo[0]->expNext[1], 1);
  hero->UnEquipedSlot(1);
  data->glyphesDecouvert.add(1);
  data->diaposVues.add(12);
  data->langue(0);
  data->MusicVolume = -7;
  data->dureePartie = 3600;
  data->lastPaiementId = 5;
  data->nbJoursJouer = 9;
}

}  // namespace

TEST(OlderSaves, EachFormatGivesBackWhatItHolds) {
  auto file = [](std::string name) { return Folders::data() + "/SelvaneZVXSaves_" + name; };
  auto slot = [](std::string name) { return QMgr_SaveManager::DataSaveDirectory() + "/SelvaneZVXSaves_" + name; };
  auto writeSlot = [&](auto form) {
    auto& root = data->GameSavedEvo;
    root->FillFields(*data);
    Files::write(slot("Meta_2"), form(QData_SaveInfos::GetSaveInfosSimple(root, nullptr)->AsJson()));
    Files::write(slot("A_2"),
                 DiveZiz::EncryptBytes(form(text(CoreGameSavedata::FromSaveEvo(root))), DiveZiz::SavePassPhrase()));
    Files::write(slot("B_2"), form(text(MiscSavedata::FromSaveEvo(root))));
  };
  const std::vector<std::pair<const char*, std::function<void()>>> formats = {
      {"slots", [&] { writeSlot([](const std::string& text) { return text; }); }},
      {"streamed slots", [&] { writeSlot(streamed); }},
      {"a whole root",
       [&] {
         data->GameSavedEvo->FillFields(*data);
         Files::write(file("LigthweightSave_v3_0_7"), secret(text(data->GameSavedEvo)));
       }},
      {"a split save", [&] { Files::write(file("LigthweightSave"), secret(SaveDatas::ExtractAll(data))); }},
      {"a copy of a split save",
       [&] { Files::write(file("LigthweightSave_0_3"), secret(SaveDatas::ExtractAll(data))); }},
      {"a live state",
       [&] {
         json state = json::parse(text(data));
         for (auto key : {"GameSavedEvo", "heroActuelData"}) state.erase(key);
         state["langue"] = data->langue();
         Files::write(file("0_12"), secret(state.dump()));
       }},
      {"compact heroes", [&] { Files::write(file("LigthweightSave"), secret(SaveDatas::ExtractAll(data, true))); }}};
  for (auto& [name, write] : formats) {
    SCOPED_TRACE(name);
    Background::wait();
    Files::remove(Folders::data());
    ASSERT_FALSE(player::restart());
    playForAWhile();
    json before = belongings();
    Background::wait();
    Files::remove(QMgr_SaveManager::DataSaveDirectory());
    write();
    Files::write(file("LigthweightSave_0_9"), "damaged");
    ASSERT_TRUE(player::restart());
    for (auto& change : json::diff(before, belongings())) ADD_FAILURE() << change;
    frames(3);
    for (auto& left : Files::list(Folders::data())) EXPECT_FALSE(left.starts_with("SelvaneZVX")) << left;
    EXPECT_TRUE(Files::exists(Folders::data() + "/damaged/SelvaneZVXSaves_LigthweightSave_0_9"));
    player::restart();
    EXPECT_EQ(data->storyVar, before["story"]) << "saved anew";
  }
}

// Written by hand, as those versions named things: what the game's own writer gets wrong, its reader would forgive.
TEST(OlderSaves, AFileOfTheirOwnWordsIsRead) {
  const std::string file = R"({
    "saveVersion": 1.0,
    "gameplaySave": {"dejaplay": true, "nbTimeWorldMap": 7, "nbJoursJouer": 4, "continentActu": 1, "unlocksContinents": [1],
                     "dureePartie": 5400.5, "creationDate": 1600000000,
                     "energie": {"vodavazNormaux": 2, "vodavazBonusKdo": 3}},
    "heroesSave": {
      "Heroes": {"0": {"level": 5, "exp": 0, "comboLv": 1, "force": {"x": 3, "y": 0, "z": 0}, "defense": {"x": 2, "y": 0, "z": 0},
                       "hpMax": {"x": 2, "y": 0, "z": 50}, "defaultAttack": {"level": 1, "exp": 0, "id": 1, "isUnlock": true},
                       "skill4": {"level": 1, "exp": 0, "id": 2, "isUnlock": true},
                       "skill5": {"level": 1, "exp": 0, "id": 3, "isUnlock": true},
                       "skill_slot_1": 4, "skill_slot_2": -1, "skill_slot_3": -1, "skill_slot_4": -1, "isUnlock": true}},
      "SkillEvo": {"0": [{"level": 2, "exp": 0, "id": 4, "isUnlock": true}]},
      "heroActuelID": 0, "heroActuelIndex": 0, "unlocksNewHeros": [], "HeroesStats": [], "SkillStats": []},
    "glypheSave": {"glyphesUnlock": [1], "glyphesDecouvert": [1], "glyphesUnlockNew": []},
    "shopSave": {"lastPaiementId": 8, "paymentsDone": {"pack": 2}},
    "systemDataSave": {"langue": 0, "sFXVolume": -3, "musicVolume": -9},
    "storySave": {"storyVar": 6, "etoiles": 11, "diaposVues": [11, 12], "enemisRencontres": [1],
                  "evoMission_listeDataEvoMission": [[], [{"id": 10, "objectifsOK": [true, true, false], "isLevelPass": true}]]},
    "userSave": {"score": 1200, "apCompte": 300, "emailFacture": "ada@selvane.example"}
  })";
  Files::write(Folders::data() + "/SelvaneZVXSaves_LigthweightSave", secret(file));
  ASSERT_TRUE(player::start());
  auto& hero = *data->heroesData[0];
  EXPECT_EQ(data->storyVar, 6);
  EXPECT_EQ(data->score + data->apCompte, 1500);
  EXPECT_EQ(data->MusicVolume, -9);
  EXPECT_EQ(data->lastPaiementId, 8);
  EXPECT_EQ(data->data_Energie->vodavazBonusKdo, 3);
  EXPECT_TRUE(data->diaposVues.contains(12) && data->glyphesDecouvert.contains(1));
  EXPECT_TRUE(GameManager::GetEvoMission(1, 10)->isLevelPass);
  EXPECT_EQ(hero.statsLevel[+StatsValName::Force], 3);
  EXPECT_EQ(hero.statsLevel[+StatsValName::Defense], 2);
  ASSERT_TRUE(hero.skillEquipe[0]);
  EXPECT_EQ(hero.skillEquipe[0]->id, 4);
  EXPECT_EQ(hero.skillEquipe[0]->level, 2);
}

// An update of the game meets whatever its earlier versions have left, whole or not.
TEST(OlderSaves, OneThatIsNoGameCostsNoOther) {
  auto file = [](const std::string& name) { return Folders::data() + "/SelvaneZVXSaves_" + name; };
  player::start();
  playForAWhile();
  data->GameSavedEvo->zorariVoroz->emailFacture = data->emailFacture = "ada@selvane.example";
  int story = data->storyVar;
  const std::string split = SaveDatas::ExtractAll(data), root = text(data->GameSavedEvo);
  json compact = json::parse(SaveDatas::ExtractAll(data, true)), live = json::parse(text(data));
  for (auto& [id, hero] : compact["heroesSave"]["Heroes"].items()) hero.erase("force");
  live.erase("GameSavedEvo");

  const std::vector<std::pair<std::string, std::string>> sound = {{"LigthweightSave_v3_0_", root},
                                                                  {"LigthweightSave_0_", split},
                                                                  {"LigthweightSave_0_", compact.dump()},
                                                                  {"0_", live.dump()}};
  for (auto& [name, content] : sound) {
    SCOPED_TRACE(name);
    Background::wait();
    Files::remove(Folders::data());
    Files::write(file(name + "1"), secret(content));
    Files::write(file(name + "2"), secret(R"({"storySave": 5, "gameEvo": 5, "heroesData": 5})"));
    ASSERT_TRUE(player::restart());
    EXPECT_EQ(data->storyVar, story);
    EXPECT_EQ(data->GameSavedEvo->zorariVoroz->emailFacture, "ada@selvane.example");
    frames(3);
    EXPECT_EQ(Files::list(Folders::data() + "/damaged").size(), 1u);
  }
}

TEST(OlderSaves, TheFurthestOfAllWins) {
  player::start();
  playForAWhile();
  int story = data->storyVar;
  Files::write(Folders::data() + "/SelvaneZVXSaves_LigthweightSave", secret(SaveDatas::ExtractAll(data)));
  auto& game = *data->GameSavedEvo->gameEvo;
  game.storyVar = --data->storyVar;
  std::string slots = QMgr_SaveManager::DataSaveDirectory() + "/SelvaneZVXSaves_";
  Background::wait();
  Files::remove(QMgr_SaveManager::DataSaveDirectory());
  // The game died while it wrote: what describes the slot is missing.
  Files::write(slots + "A_0", DiveZiz::EncryptBytes(text(CoreGameSavedata::FromSaveEvo(data->GameSavedEvo)),
                                                    DiveZiz::SavePassPhrase()));
  auto slot = *Files::read(slots + "A_0");
  ASSERT_TRUE(player::restart());
  EXPECT_EQ(data->storyVar, story);
  frames(3);
  EXPECT_FALSE(Files::exists(slots + "A_0"));

  Background::wait();
  Files::remove(Folders::data());
  Files::write(slots + "A_0", slot);
  Files::makeFolder(slots + "B_0");  // can't be read just now
  EXPECT_ANY_THROW(player::restart());
  EXPECT_TRUE(Files::exists(slots + "A_0"));
  Files::remove(slots + "B_0");
  ASSERT_TRUE(player::restart());
  EXPECT_EQ(data->storyVar, story - 1);
}

TEST(OlderSaves, WhatStandsBesideASplitSave) {
  auto pack = make<PackPaiementV2>();
  pack->tag = "gold";
  data->packsBoutique = {pack};
  data->sessionDateLastStart = "Monday";
  data->sessionDateLastEnd = 1767225600;
  SaveDatas::SaveLocalCache(data);
  auto read = [](const char* text) {
    if (text) Files::write(Folders::data() + "/SaveCache", text);
    auto game = make<QData_GameManager>();
    SaveDatas::LoadLocalCache(game);
    return game;
  };
  auto whole = read(nullptr);
  ASSERT_EQ(whole->packsBoutique.size(), 1);
  EXPECT_EQ(whole->packsBoutique[0]->tag, "gold");
  EXPECT_EQ(whole->sessionDateLastStart, "Monday");
  EXPECT_EQ(whole->sessionDateLastEnd, 1767225600);

  const char *start = "sessionDateLastStart", *none = "";
  for (auto [text, found] :
       {std::pair(R"({"namesBank": ["N", "N"], "jsonBank": ["\"first\"", "\"second\""]})", "first"),
        {R"({"namesBank": ["other", "N"], "jsonBank": ["\"cut short\""]})", none},
        {"", none}})
    EXPECT_EQ(read(replaced(text, "N", start).c_str())->sessionDateLastStart, found) << text;
}

// What its reader doesn't ask for, other readers of these files do.
TEST(OlderSaves, TheSplitSaveHasAllItsMembers) {
  player::start();
  playForAWhile();
  data->GameSavedEvo->zorariVoroz->confirmedAccount = true;
  json old = json::parse(SaveDatas::ExtractAll(data)), compact = json::parse(SaveDatas::ExtractAll(data, true));
  EXPECT_EQ(old["userSave"]["confirmedAccount"], false);
  EXPECT_EQ(old["heroesSave"]["Heroes"], json::object());
  EXPECT_EQ(compact["heroesSave"]["HeroesStats"], json::array());
  json& hero = compact["heroesSave"]["Heroes"]["0"];
  EXPECT_EQ(hero["enRegen"], false);
  EXPECT_EQ(hero["regenTime"], 0);
  EXPECT_GT(hero["defaultAttack"]["force"], 0);
}

TEST(OlderSaves, TheOlderSummaryTellsTwoGamesApart) {
  player::start();
  auto of = [](const Ptr<QData_GameManager>& game, bool forced) {
    auto describing = SaveInfos::GetSaveInfos(game, forced);
    for (int i = 0; i < 60 && !describing.over(); ++i) frames(1);
    return describing.result();
  };
  data->firstTimeInSceneContinent = true;
  EXPECT_FALSE(of(data, false)) << "a game that hasn't begun";
  EXPECT_TRUE(of(data, true) && of(nullptr, true));
  EXPECT_GT(data->creationDate, 0);

  auto stage = DiveZiz::GetScenarioCombat(12, 1, true).result();
  data->continentActu = 1;
  data->storyVar = stage->numeroEtape;
  data->apCompte = 40, data->score = 2, data->etoiles = 7, data->dureePartie = 3600;
  data->diaposVues = {11, 12, 3};  // The last one is a lesson.
  auto infos = of(data, false);
  ASSERT_TRUE(infos);
  EXPECT_EQ(infos->ThumbID, 12);
  EXPECT_EQ(infos->ToString(), "played 3600. Now at " + std::to_string(stage->numeroEtape) + ": " +
                                   stage->textData->nameTitle + "., with 7 stars and 42 Aps");
  auto other = SaveInfos::FromJson(infos->AsJson());
  ASSERT_TRUE(other);
  other->Vostras = 1;
  EXPECT_TRUE(SaveInfos::Equals(infos, other));
  EXPECT_LT(other->ToNewSaveInfos()->CompareTo(infos->ToNewSaveInfos()), 0);
  other->PlayTime = 1;
  EXPECT_FALSE(SaveInfos::Equals(infos, other) || SaveInfos::Equals(infos, nullptr));
  EXPECT_TRUE(SaveInfos::Equals(infos, infos->ToNewSaveInfos()->ToOldSaveInfos()));
  EXPECT_FALSE(SaveInfos::FromJson("no summary"));
}

namespace {

// A service of earlier versions, which may hold a game.
class OldCloud final : public Component, public IOnlineSaveProvider {
 public:
  DESCRIBED(OldCloud, Component)
  int storyVar = -1;  // Below 0: it fails.

  std::string ServiceName() const override { return "OldCloud"; }
  bool ServiceReady() const override { return true; }
  bool IsObsolete() const override { return true; }
  Platform ServicePlatform() const override { return device().platform; }
  Task<CloudCopy> OnlineLoadGame() override {
    if (storyVar < 0) throw std::runtime_error("nobody at home");
    CloudCopy copy{.answered = true, .id = "old", .save = make<QData_SaveEvo>()};
    copy.save->gameEvo->storyVar = storyVar;
    copy.save->ConfigSaveTambour();
    co_return copy;
  }
  Task<CloudWrite> OnlineSaveGame(CloudTexts) override { co_return CloudWrite::Failed; }
  CloudTexts TextsOf(const Ptr<QData_SaveInfos>&, const Ptr<QData_SaveEvo>&, const Ptr<PlayerRunSave_Data>&) override {
    return {};
  }
  Task<bool> Initialization(bool, bool) override { co_return true; }
  Task<bool> Authentication(bool, bool) override { co_return true; }
  void Destroy() override { object().destroy(); }
};
FIELDS(OldCloud)

}  // namespace

TEST(OlderSaves, AServiceThatFailsHidesNoOther) {
  player::start();
  std::vector<OldCloud*> clouds;
  for (int story : {4, -1, 9, 6}) {
    clouds.push_back(&theWorld().lasting().addChild("cloud").add<OldCloud>());
    clouds.back()->storyVar = story;
  }
  allowErrors("nobody at home");
  auto loading = QMgr_SaveManager::LoadGame();
  for (int i = 0; i < 200 && !loading.over(); ++i) frames(1);
  ASSERT_TRUE(loading.result().first);
  EXPECT_EQ(loading.result().first->storyVar, 9);
  for (auto* cloud : clouds) cloud->Destroy();
  frames(1);
}

TEST(OlderSaves, ABrokenStreamIsNoSave) {
  std::string good = streamed(R"({"a": [1, null, "x"], "b": {"c": true}})");
  EXPECT_EQ(ObjectStream::read(good), json::parse(R"({"a": [1, null, "x"], "b": {"c": true}})"));
  for (std::size_t length = 0; length + 1 < good.size(); ++length)
    EXPECT_ANY_THROW(ObjectStream::read(good.substr(0, length))) << length;

  // An object whose class is described anew, with more members, by what it holds.
  std::string changing = Streamer().bytes + std::string("\5\1\0\0\0\1c\1\0\0\0\1a\2\2\0\0\0", 18) +
                         std::string("\1\2\0\0\0\1\0\0\0", 9) +
                         std::string("\5\1\0\0\0\1c\3\0\0\0\1a\1b\1c\2\2\2\2\0\0\0\n\n\n\v", 28);
  EXPECT_ANY_THROW(ObjectStream::read(changing));
}

TEST(OlderSaves, ADeeplyNestedSaveEndsNoGame) {
  std::string deep = std::string(200000, '[') + std::string(200000, ']');
  auto restoring = SaveDatas::RestoreAll(R"({"gameplaySave": {"energie": )" + deep + "}}");
  EXPECT_ANY_THROW(restoring.result());
}
