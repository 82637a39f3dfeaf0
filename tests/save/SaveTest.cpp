// The player's progress: nothing that can happen to the program, the disk or a file may lose it.
#include <filesystem>
#include <nlohmann/json.hpp>
#include <thread>

#include "Testing.h"
#include "account/QworldServer_Manager.h"
#include "core/DiveZiz.h"
#include "core/DiveZiz_Cipher.h"
#include "core/DiveZiz_Json.h"
#include "core/GameManager.h"
#include "core/GameManager_Combat.h"
#include "core/GameManager_Cost.h"
#include "core/GameManager_Save.h"
#include "core/GameManager_Score.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Assets.h"
#include "core/records/Data_Heros.h"
#include "engine/Background.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "engine/object/World.h"
#include "save/GameManager_Load.h"
#include "save/GameManager_Patch.h"
#include "save/OnlineSaveConfig.h"
#include "save/Player.h"
#include "save/PlayerRun_Manager.h"
#include "save/QData_SaveInfos.h"
#include "save/QMgr_SaveManager.h"
#include "save/SavePayloads.h"
#include "save/UI_comp_OnlineSaveSlot.h"
#include "shell/UI_WinMessageSystem.h"
#include "start/DiveZiz_Start.h"

using GameManager::data;
using nlohmann::json;
using QData_Enum::StatsValName;

namespace {

const std::string saves = "DataSelvaneZVXSaves_", profiles = "selvaneZVXPlayerRunSave_",
                  metas = "MetaDataSelvaneZVXSaves_";

std::string pathOf(const std::string& file) { return QMgr_SaveManager::DataSaveDirectory() + "/" + file; }

void damageAll(const std::string& prefix) {
  for (auto& file : player::files(prefix)) Files::write(pathOf(file), "damaged");
}

// Where two saves differ, but for tags, times and the stats of skills, which come from the game's data at each load.
std::vector<std::string> differences(const std::string& one, const std::string& other) {
  std::vector<std::string> places;
  for (auto& change : json::diff(json::parse(one), json::parse(other))) {
    std::string place = change["path"];
    bool expected = place.starts_with("/saveFile") || place == "/gameEvo/lastSave" ||
                    place.starts_with("/zorariVoroz/analyticData/") || place == "/gameEvo/dureePartie" ||
                    place.ends_with("/ElapsedTime") || place.starts_with("/gameEvo/sessionDate") ||
                    place == "/system/patchMissionHardCoreVersion" ||
                    (place.starts_with("/StatsEvoSkills/") && place.find("/statsval/") != place.npos);
    if (!expected) places.push_back(change.dump());
  }
  return places;
}

}  // namespace

TEST(Save, APlayedGameComesBackAsItWas) {
  ASSERT_FALSE(player::start());
  for (int stage = 10; stage < 25; ++stage) player::winStage(stage);
  data->apCompte = 500000;
  auto hero = data->heroesData[0];
  for (auto stat : {StatsValName::HPMax, StatsValName::Force, StatsValName::Force, StatsValName::Defense})
    ASSERT_EQ(GameManager::StatsLevelUpByCurrency(hero, stat), 0);
  hero->Soigne(100, +StatsValName::HP, false);
  hero->skillEvo[0]->AddExp(hero->skillEvo[0]->expNext[1], 1);
  hero->skillEvoAlreadySee.add(hero->skillEvo[1]);
  hero->AddExpCombo(hero->comboExpNext[3], 1);
  hero->UnEquipedSlot(1);
  GameManager::SwapHeros(1);
  data->glyphesDecouvert.add(1);
  data->GameSavedEvo->gameEvo->sacDeCombat.add(1);
  data->diaposVues.add(12);
  data->langue(0);
  PlayerRun_Manager::instance->dataPlayerRun->avatar_id_List.add(7);
  float armour = hero->baseStatSuperArmor * static_cast<float>(hero->level);
  player::save();
  std::string before = player::textIn(player::files(saves).back());

  ASSERT_TRUE(player::restart());
  player::save();
  auto changed = differences(before, player::textIn(player::files(saves).back()));
  std::erase_if(changed, [](auto& one) { return one.find("/analyticData/") != one.npos; });  // It counts sessions.
  EXPECT_EQ(changed, std::vector<std::string>());
  EXPECT_EQ(data->storyVar, 15);
  EXPECT_EQ(data->etoiles, 45);
  EXPECT_EQ(data->heroActuelData, data->heroesData[1]);
  EXPECT_EQ(data->heroesData[0]->superArmorMax, armour);
  EXPECT_EQ(GameManager::listGlypheEquiper.size(), 1);
  EXPECT_TRUE(PlayerRun_Manager::instance->dataPlayerRun->avatar_id_List.contains(7));
  // What is live and what is saved are one: a slideshow seen now is known at once.
  data->diaposVues.add(13);
  EXPECT_TRUE(data->GameSavedEvo->gameEvo->diaposVues.contains(13));
}

TEST(Save, LockedHeroesStayLocked) {
  player::start();
  for (int run = 0; run < 3; ++run) {
    EXPECT_TRUE(data->heroesData[0]->isUnlock);
    EXPECT_FALSE(data->heroesData[2]->isUnlock) << "in run " << run;
    EXPECT_FALSE(data->heroesData[3]->isUnlock);
    player::save();
    player::restart();
  }
  data->heroesData[2]->statsLevel[+StatsValName::Force] = 2;
  player::save();
  player::restart();
  EXPECT_TRUE(data->heroesData[2]->isUnlock) << "a hero with levels was played";
}

TEST(Save, AHeroWhoIsNewInTheGameJoinsWithSkills) {
  player::start();
  const int all = data->heroesData.size();
  data->heroesData.removeAt(3);
  player::save();
  player::restart();
  ASSERT_EQ(data->heroesData.size(), all);
  EXPECT_EQ(data->heroesData[3]->skillEvo.size(), data->heroesData[3]->skillEvoParam.size());
  EXPECT_FALSE(data->heroesData[3]->isUnlock);
  // Saved before there were any heroes: a new game cut short.
  data->heroesData = {};
  player::save();
  player::restart();
  EXPECT_EQ(data->heroesData.size(), all);
  EXPECT_TRUE(data->heroActuelData);
}

TEST(Save, OldHeroesTakeNewNumbersOnce) {
  auto original = make<Data_Heros>(), hero = make<Data_Heros>();
  original->id = 0, original->prixVostra = 30, original->lastPatchVersion = 2;
  original->skillEvoParam = {5, -1, 6};
  auto& skills = GameManager::skillCache;
  for (int id : {5, 6}) {
    auto skill = make<Data_Skill>();
    skill->id = id, skill->chargeGemColor = id, skill->lastPatchVersion = 2;
    skills.add(skill);
  }
  GameManager::heroesCache = {original};
  auto saved = make<Data_Skill>();
  saved->id = 5, saved->level = 3;
  hero->id = 0, hero->statsval = List<int>(11, 100);
  hero->skillEvo = {saved};
  hero->skillEquipe[0] = DiveZiz::Clone(saved);
  data->heroesData.add(hero);

  GameManager::PatchGameResource();
  EXPECT_EQ(hero->prixVostra, 30);
  EXPECT_EQ(hero->skillEvo.size(), 3);
  EXPECT_TRUE(hero->skillEvo[0] == saved && saved->chargeGemColor == 5 && saved->level == 3);
  EXPECT_TRUE(!hero->skillEvo[1] && hero->skillEvo[2] == skills[1]);
  EXPECT_EQ(hero->skillEquipe[0], saved) << "a slot holds the hero's own skill";

  hero->prixVostra = saved->chargeGemColor = 9;
  GameManager::PatchGameResource();
  EXPECT_EQ(hero->prixVostra + saved->chargeGemColor, 18) << "the same version again changes nothing";
}

TEST(Save, NeitherNewStatsNorBrokenTextsCostTheProgress) {
  player::start();
  auto hero = data->heroesData[0];
  hero->statsLevel[+StatsValName::Force] = 7;
  hero->statsval.resize(hero->statsval.size() - 1);  // as a game without the last stat saved it
  hero->statsLevel.resize(hero->statsLevel.size() - 1);
  data->GameSavedEvo->zorariVoroz->accountNumber = "12\xC3\xC0\xA2\xED\xA0\x80é";
  player::save();
  ASSERT_TRUE(player::restart());
  EXPECT_EQ(data->heroesData[0]->statsLevel[+StatsValName::Force], 7);
  EXPECT_TRUE(data->heroesData[0]->statsval.has(+StatsValName::Vitesse));
  EXPECT_EQ(data->GameSavedEvo->zorariVoroz->accountNumber, "12??????é");
}

// His other phone has a newer version: what that one wrote goes through this one, on the disk and in the cloud's texts.
TEST(Save, WhatOnlyALaterVersionKnowsIsKept) {
  player::start();
  player::save();
  std::string file = player::files(saves).back();
  json save = json::parse(player::textIn(file));
  json pets = {{"names", {"Zo", "é \"x\""}}, {"fed", 1.5}}, hero = save["StatsEvoHeros"][1];
  save["ofLaterVersions"] = "}";  // A text there is no part of the file.
  save["pets"] = save["gameEvo"]["pets"] = save["payments"]["pets"] = save["system"]["pets"] = pets;
  hero["id"] = 70;
  auto stage = "/gameEvo/evoMission/1/data_EvoMissions/10/pets"_json_pointer;
  save[stage] = save["StatsEvoHeros"][1]["pets"] = pets;
  save["StatsEvoHeros"].push_back(hero);
  save["StatsEvoSkills"].push_back({{"id", 700}, {"parentID", 70}, {"level", 4}});
  Files::write(pathOf(file), save.dump());
  for (int run = 0; run < 2; ++run) {
    ASSERT_TRUE(player::restart());
    player::save();
    json again = json::parse(player::textIn(player::files(saves).back()));
    for (auto& part : {again, again["gameEvo"], again["payments"], again["system"], again["StatsEvoHeros"][1]})
      EXPECT_EQ(part["pets"], pets);
    EXPECT_EQ(again.value(stage, json()), pets);
    EXPECT_EQ(again["StatsEvoHeros"].back()["id"], 70);
    EXPECT_EQ(again["StatsEvoSkills"].back()["level"], 4);
    EXPECT_EQ(again["StatsEvoSkills"].size(), save["StatsEvoSkills"].size());
  }
  // Of two values with one name this version's own one counts.
  data->GameSavedEvo->ofLaterVersions += R"(,"PromoDemo_Version":7)";
  data->GameSavedEvo->PromoDemo_Version = 9;
  Ptr<MiscSavedata> travelled;
  fromJson(travelled, toJson(*MiscSavedata::FromSaveEvo(data->GameSavedEvo), Form::General), Form::General);
  auto other = make<QData_SaveEvo>();
  travelled->ToSaveEvo(other);
  EXPECT_EQ(json::parse(toJson(*other, Form::Local))["pets"], pets);
  EXPECT_EQ(other->PromoDemo_Version, 9);
}

TEST(Save, NothingIsWrittenBeforeTheSavesWereRead) {
  player::start();
  player::winStage(10);
  player::save();
  auto before = player::files("");
  theWorld().clear();
  allowErrors("masterThreadCarrier is null");
  GameManager::Reset();
  QMgr_SaveManager::savesWereRead = false;
  QMgr_SaveManager::Initialisation();
  PlayerRun_Manager::Initialisation();
  player::save();
  PlayerRun_Manager::SauvegardeLocaleTambour();
  frames(1);
  EXPECT_EQ(player::files(""), before);
  EXPECT_TRUE(player::restart());
  EXPECT_EQ(data->storyVar, 1);
  // Starting again in the same run: whoever saves before the load is over saves nothing.
  data->GameSavedEvo->zorariVoroz->emailFacture = "player@selvane.example";
  player::save();
  data = make<QData_GameManager>();
  GameManager::SavePartie();
  inBackground([] { std::this_thread::sleep_for(std::chrono::milliseconds(100)); });  // The disk is slow.
  Task<> loading = DiveZiz::LoadLocalSave();
  theWorld().frame(1 / 60.0);
  while (!loading.over()) frames(1);
  EXPECT_EQ(data->storyVar, 1);
  EXPECT_EQ(data->GameSavedEvo->zorariVoroz->emailFacture, "player@selvane.example");
  frames(1);
  for (auto& file : player::files(saves))
    EXPECT_EQ(json::parse(player::textIn(file))["gameEvo"]["storyVar"], 1) << file;
}

// --- Damage ---

TEST(Save, WithoutItsProfileASaveIsAsGood) {
  player::start();
  player::winStage(10);
  player::save();
  damageAll(profiles);
  damageAll(metas);
  allowErrors("sont corrompus");
  EXPECT_TRUE(player::restart());
  EXPECT_EQ(data->storyVar, 1);
  for (auto& file : player::files(profiles)) Files::remove(pathOf(file));
  EXPECT_TRUE(player::restart());
}

TEST(Save, UnreadableSavesAreSetAsideAndANewGameBegins) {
  player::start();
  player::winStage(10);
  player::save();
  player::save();
  damageAll(saves);
  EXPECT_FALSE(player::restart());
  EXPECT_EQ(data->storyVar, 0);
  EXPECT_EQ(Files::list(pathOf("damaged")).size(), 2u);
  player::save();
  EXPECT_TRUE(player::restart()) << "the new game is saved as usual";
}

TEST(Save, WhatWasCountedIsntForgottenAtARestart) {
  player::start();
  data->consecutiveGiftDays() = 5;
  data->paymentsDone["pack_once"] = 1;
  data->data_Energie->pubDateLastReboot = theClock().unixSeconds();
  data->data_Energie->vodavazBonusKdo = -2;  // as earlier versions did
  data->heroesData[1]->pubResurrectJour = 1;
  data->heroesData[1]->pubExploAccelJour = 2;
  data->GameSavedEvo->system->dataAds_->energieEventCount = 3;
  player::save();
  ASSERT_TRUE(player::restart());
  EXPECT_EQ(data->consecutiveGiftDays(), 5);
  EXPECT_EQ(data->paymentsDone["pack_once"], 1);
  EXPECT_EQ(data->data_Energie->vodavazBonusKdo, 0);
  EXPECT_EQ(data->data_Energie->vodavazTotale(), 3);
  EXPECT_EQ(data->heroesData[1]->pubResurrectJour, 1);
  EXPECT_EQ(data->heroesData[1]->pubExploAccelJour, 2);
  EXPECT_EQ(data->GameSavedEvo->system->dataAds_->energieEventCount, 3);
}

TEST(Save, WhatCantBeReadJustNowIsLeftAlone) {
  player::start();
  player::winStage(10);
  player::save();
  std::string folder = QMgr_SaveManager::DataSaveDirectory(), away = Folders::home() + "/away";
  std::filesystem::rename(folder, away);
  Files::write(folder, "no folder at all");
  expectError("can't list");
  EXPECT_ANY_THROW(player::restart());
  Files::remove(folder);
  std::filesystem::rename(away, folder);
  EXPECT_TRUE(player::restart());
  EXPECT_EQ(data->storyVar, 1);
}

TEST(Save, ThePhoneMayNeverBringTheGameBack) {
  player::start();
  player::winStage(10);
  theWorld().pause();
  Background::wait();
  theWorld().resume();
  EXPECT_TRUE(player::restart());
  EXPECT_EQ(data->storyVar, 1);
}

TEST(Save, TheOnlyFileMayBeDamaged) {
  player::start();
  player::winStage(10);
  player::save();
  player::restart();
  frames(2);
  ASSERT_EQ(player::files(saves).size(), 1u);
  damageAll(saves);
  EXPECT_TRUE(player::restart());
  EXPECT_EQ(data->storyVar, 1);
}

TEST(Save, WithoutTheGamesDataTheSavesWait) {
  player::start();
  player::winStage(10);
  player::save();
  auto before = player::files(saves);
  theWorld().clear();
  allowErrors("masterThreadCarrier is null");
  QMgr_SaveManager::savesWereRead = false;
  DiveZiz::_assetCache->AddScriptable("bd_heros", Value());
  auto loading = GameManager::ChargerPartie();
  frames(5);
  ASSERT_TRUE(loading.over());
  EXPECT_ANY_THROW(loading.result());
  player::save();
  EXPECT_EQ(player::files(saves), before);
  EXPECT_TRUE(player::restart());
}

TEST(Save, AFullDiskCostsOnlyWhatItCantHold) {
  player::start();
  player::winStage(10);
  player::save();
  std::string last = player::files(saves).back();
  int tag = data->GameSavedEvo->saveFileTag;
  allowErrors("Error saving object");
  // A folder of that name lets a write fail as a full disk does.
  for (int i = 1; i <= 12; ++i) {
    char name[10];
    std::snprintf(name, sizeof name, "%06d", tag + i);
    Files::makeFolder(pathOf(saves + name + "/full"));
    expectError("can't write");
    const char* scenes[] = {GameManager::nameSceneLogo, GameManager::nameScenePuzzle, GameManager::nameSceneContinent};
    theWorld().scene().name = scenes[std::min(i, 3) - 1];
    player::save();
    EXPECT_EQ(theWorld().findAll<UI_WinMessageSystem>().size(), i > 2 ? 1u : 0u) << "told once, on the map";
  }
  EXPECT_EQ(player::files(saves).back(), last);
  player::winStage(11);
  pass(11);  // There is room again, and he rests.
  EXPECT_TRUE(player::restart());
  EXPECT_EQ(data->storyVar, 2);
}

// --- Piles ---

TEST(Pile, KeepsTheNewestFiles) {
  QMgr_SaveManager::savesWereRead = true;
  PlayerRunSave_Data profile;
  QData_SaveEvo save;
  std::map<int, std::size_t> expected = {{9, 9}, {10, 5}, {14, 9}, {15, 5}};
  for (int i = 1; i <= 15; ++i) {
    save.SauvegardeLocaleTambour();
    frames(1);
    if (expected.count(i)) {
      EXPECT_EQ(player::files(saves).size(), expected[i]) << "after write " << i;
    }
  }
  EXPECT_EQ(player::files(saves).back(), saves + "000015");
  for (int i = 0; i < 6; ++i) profile.SauvegardeLocaleTambour();
  frames(1);
  EXPECT_EQ(player::files(profiles), (std::vector{profiles + "000004", profiles + "000005", profiles + "000006"}));

  // Other names are none of the pile's.
  Files::write(pathOf(saves + "12a"), "");
  Files::write(pathOf("Meta" + saves + "000003"), "");
  EXPECT_EQ(save.GetLastSaveFile(), saves + "000015");
  save.saveFileTag = 999999;
  save.SauvegardeLocaleTambour();
  frames(1);
  EXPECT_EQ(save.GetAllNamesFichiersSaves(), std::vector{saves + "000000"});

  QData_SaveEvo another;
  another.SauvegardeLocaleTambour();
  frames(1);
  EXPECT_EQ(another.saveFileFullName, saves + "000001") << "a new record goes on where the pile is";
  save.saveFileTag = 1;
  save.saveFilePrefix = "../../escaped_";
  save.SauvegardeLocaleTambour();
  frames(1);
  EXPECT_EQ(save.saveFileFullName, saves + "000002");
  another = {};
  another.saveFileTag = 1;
  another.SauvegardeLocaleTambour();
  frames(1);
  EXPECT_EQ(another.saveFileFullName, saves + "000003") << "a record from elsewhere is the newest all the same";
  save.EraseAllSaveFilesTambour();
  frames(1);
  EXPECT_TRUE(save.GetAllNamesFichiersSaves().empty());
}

TEST(Pile, ReadsWhateverTheCipherIsSetTo) {
  auto client = &theWorld().lasting().addChild("client").add<QworldServer_Manager>();
  client->config->saveFilesCrypted = false;
  player::start();
  player::winStage(10);
  player::save();
  EXPECT_EQ(json::parse(*Files::read(pathOf(player::files(saves).back())))["gameEvo"]["storyVar"], 1);
  EXPECT_TRUE(player::restart()) << "now enciphered files are expected";
  EXPECT_EQ(data->storyVar, 1);
}

// --- Older formats, account ---

TEST(Save, AnOlderSaveGoesOnlyWhenTheNewOneIsWritten) {
  auto formats = QMgr_SaveManager::olderFormats;
  QMgr_SaveManager::olderFormats = {[]() -> Task<QMgr_SaveManager::Found> {
    auto game = make<QData_GameManager>();
    game->storyVar = 5;
    game->GameSavedEvo->gameEvo->lastSave = 77;
    co_return std::pair(game, false);
  }};
  std::string old = pathOf("SelvaneZVXSaves_A_0");
  Files::write(old, "an old save");
  expectError("can't write");
  expectError("Error saving object");
  Files::makeFolder(pathOf(saves + "000001/full"));
  EXPECT_TRUE(player::start());
  EXPECT_EQ(data->storyVar, 5);
  EXPECT_EQ(data->GameSavedEvo->gameEvo->lastSave, 77) << "the time away counts from there";
  EXPECT_TRUE(Files::exists(old));
  Files::remove(pathOf(saves + "000001"));
  player::restart();
  EXPECT_FALSE(Files::exists(old)) << "the second time there is room";
  QMgr_SaveManager::olderFormats = formats;
  EXPECT_TRUE(player::restart());
  EXPECT_EQ(data->storyVar, 5);
}

TEST(Save, TheAccountHasAFileOfItsOwn) {
  std::string cache = Folders::data() + "/save_zorarivoroz";
  auto account = [] { return data->GameSavedEvo->zorariVoroz; };
  QData_SaveZorariVoroz::SaveInCache();
  frames(1);
  EXPECT_FALSE(Files::exists(cache)) << "not before it was read";
  player::start();
  account()->emailFacture = "player@selvane.example";
  account()->notificationData->nbreCombatJoue = 4;
  player::save();
  account()->emailFacture = "newer@selvane.example";
  QData_SaveZorariVoroz::SaveInCache();
  player::restart();
  EXPECT_EQ(account()->emailFacture, "newer@selvane.example");
  EXPECT_EQ(account()->notificationData->nbreCombatJoue, 4);

  Files::write(cache, DiveZiz::Encrypt("{}", "another pass phrase"));
  player::restart();
  EXPECT_EQ(account()->emailFacture, "player@selvane.example") << "the copy in the save";
  EXPECT_EQ(Files::list(Folders::data() + "/damaged").size(), 1u);
}

// --- The cipher, by another hand ---

TEST(Save, TheSystemsOwnToolReadsAndWritesSaves) {
  auto run = [](const std::string& command) {
    std::string output;
    FILE* pipe = popen(command.c_str(), "r");
    for (int c; (c = std::fgetc(pipe)) != EOF;) output += static_cast<char>(c);
    pclose(pipe);
    return output;
  };
  auto hex = [](const std::string& bytes) {
    std::string digits;
    char two[3];
    for (unsigned char c : bytes) std::snprintf(two, 3, "%02x", c), digits += two;
    return digits;
  };
  std::string key =
      run("openssl kdf -keylen 16 -binary -kdfopt digest:SHA1 -kdfopt pass:'" + Settings::text("cipher.passPhrase") +
          "' -kdfopt 'salt:" + Settings::text("cipher.salt") + "' -kdfopt iter:1000 PBKDF2");
  std::string cipher = " -a -A -aes-128-cbc -nopad -K " + hex(key) + " -iv " + hex(Settings::text("cipher.vector"));
  player::start();
  player::winStage(10);
  player::save();
  std::string file = pathOf(player::files(saves).back()), plain = Folders::home() + "/plain";
  json game = json::parse(run("openssl enc -d -in " + file + cipher + " | tr -d '\\0'"));
  EXPECT_EQ(game["gameEvo"]["storyVar"], 1);

  game["gameEvo"]["argent"] = 77;
  std::string text = game.dump();
  text.resize((text.size() + 15) / 16 * 16);
  Files::write(plain, text);
  run("openssl enc -in " + plain + " -out " + file + cipher);
  EXPECT_TRUE(player::restart());
  EXPECT_EQ(data->argent, 77);
}

// --- What describes a save ---

TEST(SaveInfos, TellsHowFarASaveIs) {
  QTrad_Manager::ChangeLanguage(1);
  player::start();
  player::winStage(10);
  player::save();
  auto session = make<QWorldDeviceSession_Data>();
  session->uuidDeviceSession = "this device";
  auto simple = QData_SaveInfos::GetSaveInfosSimple(data->GameSavedEvo, session);
  EXPECT_EQ(simple->_NumEtape, 2);
  EXPECT_TRUE(simple->_Stage.ends_with(" : " + QTrad_Manager::GetTexte("RegionCombat1_nameTitle", 1)))
      << simple->_Stage;
  EXPECT_EQ(simple->Date, DateTime::ofPacked(data->GameSavedEvo->gameEvo->lastSave));

  auto read = QData_SaveInfos::FromJson(simple->AsJson());
  EXPECT_TRUE(QData_SaveInfos::Equals(simple, read));
  EXPECT_TRUE(simple->CompareDeviceSessionInfosTo(read));
  EXPECT_EQ(read->_Date, simple->_Date);
  for (auto none : {"not JSON", "null"}) EXPECT_FALSE(QData_SaveInfos::FromJson(none));
  EXPECT_EQ(QData_SaveInfos::FromJson("{}")->_Vostras, 0);

  int step = std::exchange(data->storyVar, 9999);
  EXPECT_EQ(QData_SaveInfos::GetSaveInfos(data, session).result()->_Stage, simple->_Stage) << "the story's end";
  data->storyVar = step;

  read->_StoryVar++;
  EXPECT_EQ(read->CompareTo(simple), 1);
  EXPECT_EQ(simple->CompareTo(read), -1);
  EXPECT_EQ(simple->CompareTo(nullptr), -1);
  for (auto& [seconds, text] :
       std::map<float, std::string>{{3725, "01:02:05."}, {3725.5f, "01:02:05.5000000."}, {90000, "1.01:00:00."}}) {
    simple->_PlayTime = seconds;
    EXPECT_TRUE(simple->ToString().starts_with("played " + text + " Now at ")) << simple->ToString();
  }

  // Of a land that only a newer version knows.
  simple->_RegionKeyTrad = "RegionCombat99_nameTitle";
  simple->SetStageString();
  EXPECT_EQ(simple->_Stage, "Stage 2");
  Object& card = Template("ui/save-slot").copy(theWorld().scene());
  card.get<UI_comp_OnlineSaveSlot>()->Display("", simple, nullptr, {}, false, false);
  card.eachInChildren<Image>([](Image& one) { EXPECT_TRUE(Picture::exists(one.picture.name())); });
}

TEST(OnlineSaveConfig, KeepsOnlyAddresses) {
  DiveZiz::OnlineSaveSystemEnabled = true;
  DiveZiz::UpdateOnlineSaveConfigFile("no address", data);
  EXPECT_FALSE(DiveZiz::IsOnlineSaveConfigFilePresent());
  data->storyVar = 3;
  DiveZiz::UpdateOnlineSaveConfigFile("player@selvane.example", data);
  auto config = DiveZiz::LoadOnlineSaveConfigFile();
  EXPECT_EQ(config->Email, "player@selvane.example");
  EXPECT_EQ(config->storyVar, 3);
}
