// A family with two phones. Ada and Ben have accounts, and everybody plays as a guest, too. Who signs in where, what he
// answers, when the servers fail and when a phone dies is left to chance.
//
// Each play leaves a mark in its game, and so does each purchase. A mark stays where its player gets at it, until he
// sees both games and takes the other one. What he has bought stays always. tools/two-phones plays it for long.
#include <random>

#include "Testing.h"
#include "account/Phone.h"
#include "core/GameManager.h"
#include "core/QData_GameManager.h"
#include "core/QTrad_Manager.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/type/Json.h"
#include "save/OnlineSaveManager.h"
#include "save/SavePayloads.h"
#include "save/WaitingGame.h"
#include "shell/LoadingManager.h"
#include "shell/QCore_UIManager.h"
#include "shell/UI_WinMessageSystem.h"
#include "shop/Orders.h"
#include "studio/Database.h"
#include "studio/Studio.h"

namespace {

using Marks = std::set<std::string>;

struct Death {};  // of the phone in use

struct FamilyTest : testing::Test {
  // A game that stands somewhere, and whose it is: a guest's is nobody's.
  struct Game {
    std::string owner;
    Marks marks;
  };

  const std::vector<std::string> accounts{"ada", "ben"};
  std::string home = Folders::home();
  Studio studio{0, home + "-studio"};
  std::mt19937 chance;
  std::string now;                           // the phone in use
  std::map<std::string, Game> games;         // by the place where they stand, as they were seen last
  std::map<std::string, std::string> alive;  // the marks that nobody let go, and whose they are
  std::string story;
  int lastMark = 0;
  int life = 0;                    // frames that the phone still has; 0: as many as it likes
  bool outage = false;             // The servers fail.
  bool putOff = false;             // He has said "later" since the game was started.
  std::set<std::string> replaced;  // whose copy in the cloud may go for another game

  ~FamilyTest() override {
    phone::putAway();
    for (auto name : {"studio", "one", "two"}) Files::remove(home + "-" + name);
    Folders::home(home);
  }

  int below(int limit) { return static_cast<int>(chance() % limit); }
  void tell(const std::string& what) { story += "\n  " + what; }

  // --- What he sees ---

  static OnlineSaveManager& cloud() { return *OnlineSaveManager::Instance; }
  static bool isAsked() { return bool(QCore_UIManager::GetOpenedModalOfType("UI_OnlineSavesManager")); }
  static Ref<UI_WinMessageSystem> box() { return QCore_UIManager::GetOpenedModalOfType<UI_WinMessageSystem>(); }
  static bool isOffered() { return box() && box()->textMessage->text == vocab("save_Anothers"); }

  void settle() {
    auto settled = [] {
      return isAsked() || box() ||
             (cloud().myState == QWorld_Enum::CloudSaveSynchro_State::s0_desable &&
              phone::client().florPhase == QWorld_Enum::FlorPhase::f0_Disabled);
    };
    for (int most = 1200; most > 0 && !settled(); --most) {
      if (life > 0 && !--life) throw Death();
      phone::answerPopUp();
      frames(1);
    }
    EXPECT_TRUE(settled()) << story;
    frames(3);
  }

  // --- Whose game stands where ---

  std::string uuid(const std::string& account) {
    auto row = studio.data().row("select uuid from users where email = ?", {account + "@selvane.example"});
    return row.is_null() ? "" : row["uuid"].get<std::string>();
  }
  std::string accountOf(const std::string& id) {
    for (auto& account : accounts)
      if (!id.empty() && uuid(account) == id) return account;
    return "";
  }
  std::string player() {
    return phone::client().isIdentified() ? accountOf(phone::client().qwUserInfos->uuidQWUser) : "";
  }
  static Marks marksIn(const QData_SaveEvo& game) {
    Marks marks;
    for (int mark : game.gameEvo->eventIdList) marks.insert("play " + std::to_string(mark));
    for (auto& order : game.payments->payments_done)
      if (!order->PackTag.empty()) marks.insert(order->TransactionUID);
    return marks;
  }
  // Purchases come along, whichever game he takes.
  static Marks playsIn(Marks marks) {
    std::erase_if(marks, [](auto& mark) { return mark.starts_with("purchase"); });
    return marks;
  }
  Game& waiting(const std::string& account) { return games[account + "'s that waits on " + now]; }
  Game& copied(const std::string& account) { return games[account + "'s in the cloud"]; }

  void survey() {
    games[now] = {accountOf(cloud().gamesAccount()), marksIn(*GameManager::data->GameSavedEvo)};
    for (auto& account : accounts) {
      auto waits = uuid(account).empty() ? nullptr : WaitingGame::of(uuid(account));
      waiting(account) = {account, waits ? marksIn(*waits->game) : Marks()};
      auto read = [&](auto record, const char* key) {
        auto row = studio.data().row("select value from cloud_texts where user = ? and key = ?", {uuid(account), key});
        if (!row.is_null()) fromJson(record, row["value"].get<std::string>(), Form::General);
        return record;
      };
      auto copy = make<QData_SaveEvo>();
      read(make<CoreGameSavedata>(), "Selvane_Online_Progression_A")->ToSaveEvo(copy);
      read(make<MiscSavedata>(), "Selvane_Online_Progression_B")->ToSaveEvo(copy);
      copied(account) = {account, marksIn(*copy)};
    }
  }

  // --- What must hold ---

  void check(const std::map<std::string, Game>& before) {
    for (auto& [mark, owner] : alive) {
      std::set<std::string> holders;
      for (auto& [place, game] : games)
        if (game.marks.contains(mark) && (owner.empty() || game.owner.empty() || game.owner == owner))
          holders.insert(game.owner);
      ASSERT_FALSE(holders.empty()) << mark << " of " << (owner.empty() ? "a guest" : owner) << " is lost" << story;
      if (holders.size() == 1) owner = *holders.begin();  // A guest's game becomes an account's.
    }
    for (auto& account : accounts) {
      auto was = before.at(account + "'s in the cloud").marks, is = copied(account).marks;
      for (auto& mark : is) {
        if (was.contains(mark)) continue;
        std::set<std::string> owners;
        if (alive.contains(mark)) owners = {alive[mark]};  // Where it was, the game may have passed for a guest's.
        for (auto& [place, game] : before)
          if (!alive.contains(mark) && game.marks.contains(mark)) owners.insert(game.owner);
        EXPECT_TRUE(owners.empty() || owners.contains("") || owners.contains(account))
            << account << "'s copy takes " << mark << " of another one" << story;
      }
      for (auto& mark : was)
        EXPECT_TRUE(is.contains(mark) || replaced.contains(account) || !alive.contains(mark))
            << account << "'s copy goes unseen, with " << mark << story;
    }
  }
  // Whoever is online doesn't find an empty game where he has one of his own.
  void checkHisGameCame() {
    std::string who = player();
    auto& [owner, marks] = games[now];
    if (who.empty() || !marks.empty() || (!owner.empty() && owner != who)) return;
    EXPECT_TRUE(copied(who).marks.empty() && waiting(who).marks.empty()) << who << "'s game doesn't come" << story;
  }

  // --- What he does ---

  void use(const std::string& name) {
    now = name;
    putOff = false;
    phone::use(home + "-" + name);
    LoadingManager::Instance->object().destroy();  // Each scene would begin a story of its own.
  }
  void look(bool afterSignIn) {
    cloud().Initialize({}, afterSignIn);
    frames(2);
    settle();
  }
  void start() {
    cloud().cloudSaveSTartByLoading = true;
    look(false);
  }
  void startOn(const std::string& name) {
    tell("starts the game on phone " + name);
    use(name);
    start();
  }
  // Whoever's phone dies starts the game anew.
  bool diesDuring(const std::function<void()>& deeds) {
    try {
      deeds();
      return false;
    } catch (Death) {
      life = 0;
      startOn(now);
      return true;
    }
  }
  // After a log-out. The phone may die just then.
  void beginAnew() {
    if (!below(3)) return startOn(now);
    phone::start();
    phone::syncSession();
    start();
  }
  void rest() {
    tell("rests");
    phone::client().FLOR_Launch(true);
    settle();
  }
  void play() {
    std::string mark = "play " + std::to_string(++lastMark);
    tell(mark);
    auto& game = *GameManager::data;
    game.GameSavedEvo->gameEvo->eventIdList.add(lastMark);
    game.dureePartie += 60;
    game.etoiles++;
    player::save();
    alive[mark] = accountOf(cloud().gamesAccount());
  }
  void buy() {
    std::string mark = "purchase " + std::to_string(++lastMark);
    tell(mark);
    GameManager::data->etoiles++;
    Orders::give(mark, {}, "kdo_ap");
    frames(3);
    alive[mark] = accountOf(cloud().gamesAccount());
  }
  void endSession() {
    tell(player() + "'s session ends");
    studio.data().rows("delete from tokens where user = ?", {phone::client().qwUserInfos->uuidQWUser});
    phone::syncSession();
    QCore_UIManager::CloseAll();
  }
  void logOut() {
    tell(player() + " logs out");
    phone::client().ServerOp_UXDeconnexion();
    settle();
    if (!phone::client().isIdentified()) beginAnew();
    answer();
  }
  // For a new account. Where another one's game is, it offers a game of his own instead.
  void openForm() {
    QworldServer_Manager::OpenWinCreationCompte("");
    if (!isOffered()) QCore_UIManager::CloseAll();
  }
  void signIn(const std::string& account) {
    if (outage) return;
    tell(account + " signs in");
    std::string address = account + "@selvane.example";
    if (uuid(account).empty()) {
      openForm();
      if (isOffered()) return;
      if (!phone::client().VerifyFullSession()) phone::syncSession();  // The form waits for it.
      phone::signUp(address, account);
    } else {
      phone::signIn(address);
    }
    below(3) ? look(true) : startOn(now);
  }

  // Whatever he is asked, until nothing more comes.
  void answer(bool decides = false) {
    for (int times = 0; times < 6 && (isAsked() || box()); ++times) {
      if (isAsked()) {
        choose(below(decides ? 2 : 3));
      } else if (isOffered()) {
        bool yes = decides || below(2);
        tell(yes ? "begins a game of his own" : "begins no game of his own yet");
        (yes ? box()->btnOK : box()->btnCancel)->click();
        frames(3);
        yes ? beginAnew() : void(putOff = true);
      } else {
        QCore_UIManager::CloseAll();
        frames(3);
      }
    }
  }
  // 0: the other game, 1: the one here, 2: later.
  void choose(int which) {
    survey();
    std::string who = player();
    auto here = games[now].marks, waits = waiting(who).marks, other = waits.empty() ? copied(who).marks : waits;
    tell(std::array{"takes the other game", "keeps this game", "will choose later"}[which]);
    if (which == 0) cloud().KeepCloudGame();
    if (which == 1) cloud().KeepLocalGame(), replaced.insert(who);
    if (which == 2) cloud().KeepNone(), putOff = true;
    QCore_UIManager::CloseModal(
        dynamic_cast<ICoreBaseUIModal*>(QCore_UIManager::GetOpenedModalOfType("UI_OnlineSavesManager").get()), true);
    bool dies = diesDuring([&] { settle(); });
    survey();
    auto &taken = which == 0 ? other : here, &left = which == 0 ? here : other;
    auto& holds = which == 0 || !waits.empty() ? games[now].marks : copied(who).marks;
    bool done = which < 2 && playsIn(taken) == playsIn(holds) && (which == 0 || waiting(who).marks.empty());
    for (auto& mark : playsIn(left))
      if (done && !taken.contains(mark)) alive.erase(mark);
    EXPECT_TRUE(done || which == 2 || dies || outage || isAsked()) << "his choice comes to nothing" << story;
  }

  void deed(int which) {
    bool known = phone::client().isIdentified();
    if (which < 4) return play();
    if (which == 4) return buy();
    if (which < 7) return rest();
    if (which < 9) return startOn(which == 7 ? now : now == "one" ? "two" : "one");
    if (which == 9 && known) return logOut();
    if (which < 12 && known) return endSession();
    if (which < 16 || !known) {
      std::string account = accounts[below(2)];
      if (known && player() != account) below(3) ? endSession() : logOut();
      if (!phone::client().isIdentified()) return below(8) ? signIn(account) : openForm();
    }
    look(true);
  }

  void round(const std::function<void()>& deeds) {
    auto before = games;
    replaced.clear();
    bool dies = diesDuring(deeds);
    if (dies) answer();
    life = 0;
    survey();
    check(before);
    if (!outage && !dies) checkHisGameCame();
  }

  // With a network and some patience everybody gets his game on each phone.
  void evening(const std::string& account, const std::string& name) {
    tell("In the evening:");
    if (now != name || putOff) startOn(name);
    answer(true);
    auto hasHis = [&] { return player() == account && cloud().cloudHoldsThisGame; };
    for (int times = 0; times < 6 && !(times > 0 && hasHis()); ++times) {
      if (phone::client().isIdentified() && player() != account) logOut();
      if (!phone::client().isIdentified()) signIn(account);
      answer(true);
      rest();
      answer(true);
    }
    survey();
    EXPECT_TRUE(hasHis()) << account << " doesn't get his game" << story;
    EXPECT_EQ(games[name].marks, copied(account).marks) << story;
  }

  void family(int seed, int rounds) {
    story = "\nfamily " + std::to_string(seed) + ":";
    chance.seed(seed);
    phone::putAway();
    for (std::string table : {"cloud_texts", "cloud", "profiles", "tokens", "users"})
      studio.data().rows("delete from " + table, {});
    games.clear(), alive.clear();
    for (auto name : {"two", "one"}) {
      Files::remove(home + "-" + name);
      use(name);
      survey();
    }
    // Most have accounts and games already.
    if (below(3))
      for (int i : {0, 1}) round([&] { startOn(i ? "two" : "one"), signIn(accounts[i]), play(), rest(); });
    while (rounds-- > 0 && !HasFailure()) {
      if (!below(5)) life = 1 + below(40);
      std::optional<phone::Mischief> mischief;
      outage = !below(8);
      if (outage) {
        tell("The servers fail:");
        mischief.emplace(studio, std::array{Mood::Errors, Mood::Cut, Mood::Silence, Mood::HalfKeys}[below(4)],
                         std::array{"/cloud", "/cloud/write", "/"}[below(3)]);
      }
      round([&] { deed(below(20)), answer(); });
    }
    outage = false;
    for (auto name : {"one", "two"})
      for (auto& account : accounts)
        if (!HasFailure()) round([&] { evening(account, name); });
  }
};

}  // namespace

TEST_F(FamilyTest, EverybodyKeepsHisGame) {
  allowErrors("the studio's answer");
  auto wanted = [](const char* name, int usual) { return std::getenv(name) ? std::atoi(std::getenv(name)) : usual; };
  constexpr int each = 20;
  int seed = wanted("PHONE_SEED", 1);
  for (int left = wanted("PHONE_ROUNDS", each); left > 0 && !HasFailure(); left -= each) family(seed++, each);
  EXPECT_GT(lastMark, 0);
}
