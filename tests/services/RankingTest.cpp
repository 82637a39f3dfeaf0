// The rankings: what the studio makes of scores, and what the player sees of them.
#include <nlohmann/json.hpp>

#include "Testing.h"
#include "account/Phone.h"
#include "combat/Fight.h"
#include "combat_screens/QCombatSystem_Defaite_UIWin.h"
#include "combat_screens/UI_WinVictory.h"
#include "core/GameManager.h"
#include "core/GameManager_Spoken.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/data/DiveZiz_Data.h"
#include "core/records/Data_Heros.h"
#include "core/records/Data_ScenarioCombat.h"
#include "engine/Background.h"
#include "engine/file/Folders.h"
#include "engine/file/Preferences.h"
#include "engine/web/WebRequest.h"
#include "save/OnlineSaveManager.h"
#include "services/QUI_WinLeaderBoard.h"
#include "shell/QCore_UIManager.h"
#include "studio/Database.h"
#include "worldmap/Comp_Etape.h"

using nlohmann::json;
using UI = QCore_UIManager;

namespace {

struct RankingTest : testing::Test {
  Studio studio;
  int status = 0;

  json ask(std::string path, json question, const json& who = json::object()) {
    question.update(who);
    auto request = make<WebRequest>("POST", studio.address() + path);
    request->body = question.dump();
    request->send();
    Background::wait();
    status = request->status;
    return json::parse(request->reply, nullptr, false);
  }
  // Somebody with an account, under this name.
  json player(std::string name) {
    json user = ask("/api-zorarivoroz/public/v3/users", {{"countryCode", "CI"}});
    studio.data().rows("insert into profiles (uid, user, pseudo) values (?, ?, ?)", {name, user["uuidQWUser"], name});
    studio.data().rows("update users set email = ? where uuid = ?", {name, user["uuidQWUser"]});
    return {{"uuidQWUser", user["uuidQWUser"]}, {"authTokenQW", user["authTokenQW"]}};
  }
  void score(const json& who, int value) { ask("/cloud/score", {{"name", "Ratiate"}, {"value", value}}, who); }
  // "0 Awa 50, 1 Ben 40 self"
  std::string ranking(const json& who, int count) {
    std::string text;
    for (auto& one : ask("/cloud/ranking", {{"name", "Ratiate"}, {"count", count}}, who)) {
      EXPECT_EQ(one.size(), 4) << "nothing else of anybody goes out";
      text += (text.empty() ? "" : ", ") + one["position"].dump() + " " + one["displayName"].get<std::string>() + " " +
              one["value"].dump() + (one["self"] == true ? " self" : "");
    }
    return text;
  }
};

}  // namespace

TEST_F(RankingTest, KeepsTheHighestOfEachAndTheEarlierOfEquals) {
  json awa = player("Awa"), ben = player("Ben"), cle = player("Cle"), dia = player("Dia"), eva = player("Eva");
  EXPECT_EQ(ranking(awa, 20), "");
  score(awa, 120);
  score(ben, 900);
  score(cle, 120);
  score(dia, 130);
  EXPECT_EQ(ranking(eva, 2), "0 Ben 900, 1 Dia 130") << "the first ones for who has none";
  score(ben, 20);
  score(awa, 120);
  EXPECT_EQ(ranking(awa, 20), "0 Ben 900, 1 Dia 130, 2 Awa 120 self, 3 Cle 120");
  EXPECT_EQ(ranking(cle, 2), "2 Awa 120, 3 Cle 120 self");
  EXPECT_EQ(ranking(cle, 3), "1 Dia 130, 2 Awa 120, 3 Cle 120 self") << "as many as he asked for, also at the end";
  score(cle, 2000);
  EXPECT_EQ(ranking(dia, 3), "1 Ben 900, 2 Dia 130 self, 3 Awa 120") << "in the middle";

  const std::pair<json, int> refused[] = {{{{"name", "Nobody"}, {"value", 5}}, 404},
                                          {{{"name", "Ratiate"}, {"value", -1}}, 422},
                                          {{{"name", "Ratiate"}, {"value", 1e12}}, 422},
                                          {{{"name", "Ratiate"}}, 422}};
  for (auto& [question, code] : refused) {
    ask("/cloud/score", question, awa);
    EXPECT_EQ(status, code) << question;
  }
  studio.data().rows("update users set email = null where uuid = ?", {eva["uuidQWUser"]});
  score(eva, 5000);
  EXPECT_EQ(status, 403) << "a guest has no name there";
  awa["authTokenQW"] = "another";
  ask("/cloud/score", {{"name", "Ratiate"}, {"value", 9999}}, awa);
  EXPECT_EQ(status, 401);
}

// Ranks are counted by ranges of values: each must come out as if all had been counted one by one.
TEST_F(RankingTest, CountsAcrossRanges) {
  std::vector<std::pair<int, json>> all;
  for (int i = 0; i < 40; ++i) {
    json one = player("P" + std::to_string(i));
    int value = i * 37 % 23 * 20;
    score(one, value / 2);
    score(one, value);
    all.emplace_back(value, one);
  }
  std::stable_sort(all.begin(), all.end(), [](auto& a, auto& b) { return a.first > b.first; });
  for (int i = 0; i < 40; ++i) EXPECT_EQ(std::atoi(ranking(all[i].second, 1).c_str()), i);
}

TEST_F(RankingTest, IsOpenToWhoHasAnAccount) {
  phone::start();
  ASSERT_TRUE(phone::syncSession());
  auto boss = DiveZiz::GetScenarioCombat(19, 1, false).result();
  auto other = DiveZiz::GetScenarioCombat(18, 1, false).result();
  ASSERT_EQ(boss->leaderBoard_AssociatedID, "Ratiate");
  EXPECT_FALSE(QLeaderBoardManager::isOpenTo(*boss));
  EXPECT_EQ(phone::ended(QLeaderBoardManager::GetRank("Ratiate")), -1);

  ASSERT_TRUE(phone::syncSession());
  phone::signUp("awa@example.org", "Awa");
  ASSERT_TRUE(phone::syncSession());
  OnlineSaveManager::Instance->Initialize({}, false);
  ASSERT_TRUE(phone::until([&] { return QLeaderBoardManager::isOpenTo(*boss); }));
  EXPECT_FALSE(QLeaderBoardManager::isOpenTo(*other));

  QLeaderBoardManager::open(*boss);
  auto window = UI::GetOpenedWindowOfType<QUI_WinLeaderBoard>();
  ASSERT_TRUE(window);
  auto loaded = [&] { return !window->pan_loadingPanel->active(); };
  ASSERT_TRUE(phone::until(loaded));
  EXPECT_TRUE(window->pan_emptyPanel->active());

  {
    phone::Mischief tunnel(studio, Mood::Refusal, "/cloud/score");
    EXPECT_FALSE(phone::ended(QLeaderBoardManager::UpdateCombatLeaderBoard("Ratiate", 1, 850, 0, {})));
  }
  EXPECT_EQ(phone::ended(QLeaderBoardManager::GetRank("Ratiate")), 0) << "the studio hears of it before he looks";
  // Halves go to the even neighbour: 8.5 + 40.
  EXPECT_TRUE(phone::ended(QLeaderBoardManager::UpdateCombatLeaderBoard("Ratiate", 4, 850, 0, {})));
  json ben = player("علي<b>");
  score(ben, std::numeric_limits<int>::max());
  score(player("\u592a\u9f13"), 10);  // in letters that the game doesn't have
  EXPECT_EQ(phone::ended(QLeaderBoardManager::GetRank("Ratiate")), 1);
  QLeaderBoardManager::open(*boss);
  ASSERT_TRUE(phone::until(loaded));
  EXPECT_FALSE(window->pan_emptyPanel->active());
  EXPECT_EQ(window->drums[0]->txt_name->text, "علي<b>");
  EXPECT_EQ(window->drums[0]->txt_score->text, GameManager::SpokenNumber(std::numeric_limits<int>::max()));
  EXPECT_EQ(window->drums[1]->txt_name->text, "Awa");
  EXPECT_EQ(window->drums[1]->txt_score->text, "48");
  EXPECT_EQ(window->drums[2]->txt_name->text, vocab("Ranking_nameless"));
}

// Who starts in a tunnel leads the ranking all the same.
TEST_F(RankingTest, TheCrownComesOnceTheCloudAnswers) {
  phone::start();
  ASSERT_TRUE(phone::syncSession());
  phone::signUp("awa@example.org", "Awa");
  ASSERT_TRUE(phone::syncSession());
  auto sending = QLeaderBoardManager::UpdateCombatLeaderBoard("Ratiate", 1, 5000, 0, {});
  ASSERT_TRUE(phone::until([&] { return sending.over(); }));
  ASSERT_TRUE(sending.result());
  OnlineSaveManager::OnlineSaveSystemState = OnlineSaveSystemState::inactive;
  studio.data().rows("update rankings set name = 'Away'", {});
  auto& boss = *Template("map/stage").copy(theWorld().scene()).get<Comp_Etape>();
  boss.IdContinent = 1;
  boss.IdScenarioCombat = 19;
  boss.PreloadStageDatas();
  EXPECT_FALSE(phone::until([&] { return boss.obj_couronne->active(); }, 1));
  studio.data().rows("update rankings set name = 'Ratiate'", {});
  OnlineSaveManager::Instance->Initialize({}, false);
  EXPECT_TRUE(phone::until([&] { return boss.obj_couronne->active(); }));
}

// The phone is another player's before it has a network again.
TEST_F(RankingTest, ABossBeatenInATunnelCountsOnceForWhoBeatHim) {
  auto endSession = [&] {
    studio.data().rows("delete from tokens", {});
    phone::syncSession();
    ASSERT_FALSE(phone::client().isIdentified());
    ASSERT_TRUE(phone::syncSession());
  };
  auto reachMap = [] {
    auto saving = OnlineSaveManager::Instance->StartOnlineSave();
    ASSERT_TRUE(phone::until([&] { return saving.over(); }));
    Background::wait();
    frames(2);
  };
  auto held = [&] {
    return studio.data().rows("select pseudo, value from rankings join profiles using (user)", {}).dump();
  };
  phone::start();
  ASSERT_TRUE(phone::syncSession());
  phone::signUp("awa@example.org", "Awa");
  ASSERT_TRUE(phone::syncSession());
  const std::pair<Mood, float> fights[] = {{Mood::Refusal, 2000}, {Mood::Nonsense, 9000}, {Mood::Errors, 5000}};
  for (auto& [mood, score] : fights) {
    phone::Mischief tunnel(studio, mood, "/cloud/score");
    auto sending = QLeaderBoardManager::UpdateCombatLeaderBoard("Ratiate", 1, score, 0, {});
    ASSERT_TRUE(phone::until([&] { return sending.over(); }));
    EXPECT_FALSE(sending.result()) << nameOf(mood);
  }
  endSession();
  phone::signUp("ben@example.org", "Ben");
  ASSERT_TRUE(phone::syncSession());
  reachMap();
  EXPECT_EQ(held(), "[]");
  endSession();
  phone::signIn("awa@example.org");
  ASSERT_TRUE(phone::syncSession());
  reachMap();
  EXPECT_EQ(held(), R"([{"pseudo":"Awa","value":100}])");
  studio.data().rows("delete from rankings", {});
  reachMap();
  EXPECT_EQ(held(), "[]") << "what the studio has is owed no more";
}

// Rankings come and go with the studio's data. Whoever won there would send it at each arrival on the map.
TEST_F(RankingTest, NothingIsOwedToARankingThatIsGone) {
  phone::start();
  ASSERT_TRUE(phone::syncSession());
  phone::signUp("awa@example.org", "Awa");
  ASSERT_TRUE(phone::syncSession());
  for (auto mood : {Mood::Refusal, Mood::Errors, Mood::Nonsense, Mood::Unprocessable, Mood::Normal}) {
    SCOPED_TRACE(nameOf(mood));
    phone::Mischief outage(studio, mood, "/cloud/score");
    auto sending = QLeaderBoardManager::UpdateCombatLeaderBoard("Gone", 1, 5000, 0, {});
    ASSERT_TRUE(phone::until([&] { return sending.over(); }));
    EXPECT_FALSE(sending.result());
    EXPECT_EQ(Preferences::has("RankingsOwed"), mood != Mood::Normal);
  }
}

// Half an answer is none: the window says so, and never that nobody is there.
TEST_F(RankingTest, AnAnswerThatMakesNoSenseIsNone) {
  phone::start();
  ASSERT_TRUE(phone::syncSession());
  phone::signUp("awa@example.org", "Awa");
  ASSERT_TRUE(phone::syncSession());
  OnlineSaveManager::Instance->Initialize({}, false);
  auto boss = DiveZiz::GetScenarioCombat(19, 1, false).result();
  ASSERT_TRUE(phone::until([&] { return QLeaderBoardManager::isOpenTo(*boss); }));
  for (auto name : {"Ben", "Cle", "Dia", "Eva"}) score(player(name), 70);
  for (auto mood : {Mood::HalfKeys, Mood::WrongTypes, Mood::Nonsense, Mood::Cut, Mood::Errors}) {
    SCOPED_TRACE(nameOf(mood));
    phone::Mischief mischief(studio, mood, "/cloud/ranking");
    QLeaderBoardManager::open(*boss);
    auto window = UI::GetOpenedWindowOfType<QUI_WinLeaderBoard>();
    ASSERT_TRUE(phone::until([&] { return !window->pan_loadingPanel->active(); }));
    EXPECT_TRUE(window->pan_emptyPanel->active());
    EXPECT_EQ(window->txt_empty->text, vocab("Ranking_silent"));
  }
}

// An account has one place, on however many phones it plays.
TEST_F(RankingTest, TwoPhonesOfOneAccountShareAPlace) {
  auto send = [](float score) {
    return phone::ended(QLeaderBoardManager::UpdateCombatLeaderBoard("Ratiate", 1, score, 0, {}));
  };
  std::string home = Folders::home();
  phone::use(home + "/one");
  phone::signUp("awa@example.org", "Awa");
  ASSERT_TRUE(phone::syncSession());
  EXPECT_TRUE(send(5000));
  phone::use(home + "/two");
  phone::signIn("awa@example.org");
  ASSERT_TRUE(phone::syncSession());
  EXPECT_TRUE(send(9000));
  phone::use(home + "/one");
  EXPECT_TRUE(send(7000));
  json held = studio.data().rows("select value from rankings", {});
  ASSERT_EQ(held.size(), 1);
  EXPECT_EQ(held[0]["value"], 100);
}

// The first end clears much of what a fight holds, and the second one needs it.
TEST_F(RankingTest, CountsAFightWonAfterAllAsAnyOther) {
  for (auto part : {"Auto country", "No Modal of type"}) allowErrors(part);
  Fight::newGame();
  ASSERT_TRUE(phone::syncSession());
  phone::signUp("awa@example.org", "Awa");
  ASSERT_TRUE(phone::syncSession());
  auto until = [](auto holds) {
    for (int i = 0; i < 900 && !holds(); ++i) Fight::pass(0.03);
    return holds();
  };
  ASSERT_TRUE(Fight::begin(19));
  auto& hero = GameManager::data->heroActuelData;
  hero->mort = true;
  ASSERT_TRUE(until([] { return bool(UI::GetOpenedWindowOfType<QCombatSystem_Defaite_UIWin>()); }));
  Fight::pass(1);
  UI::GetOpenedWindowOfType<QCombatSystem_Defaite_UIWin>()->btnRePlay->click();
  ASSERT_TRUE(until([&] { return !hero->mort && !QCombat_Manager::combatEnd; }));
  GameManager::data->scoreCombat = 5000;
  QCombat_Manager::statsCombat->hitComboMax = 3;
  QCombat_Manager::statsCombat->totalEnnemiVaincus = QCombat_Manager::listeDataWarrior.size();
  ASSERT_TRUE(until([] { return bool(UI::GetOpenedWindowOfType<UI_WinVictory>()); }));
  Background::wait();
  json held = studio.data().row("select value from rankings where name = 'Ratiate'", {});
  ASSERT_FALSE(held.is_null());
  EXPECT_EQ(held["value"], 50 + 300 + 10 * hero->level);
}
