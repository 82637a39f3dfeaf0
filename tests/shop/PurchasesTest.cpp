// Buys at random through the shop's own windows, by both ways to pay, while the game is killed, the phone's store and
// the studio are in bad moods, and the player moves from country to country, has two phones, logs out and signs in
// again. At the end the books of store and operators hold what the account's game has got, each purchase once.
// tools/purchases buys 2,000 times.
#include <signal.h>
#include <sys/time.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <nlohmann/json.hpp>
#include <random>
#include <thread>

#include "Testing.h"
#include "account/Phone.h"
#include "core/GameManager.h"
#include "core/QTrad_Manager.h"
#include "core/records/QData_Energie.h"
#include "engine/Background.h"
#include "engine/Numbers.h"
#include "engine/file/Assets.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/JsonFile.h"
#include "engine/file/Settings.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"
#include "engine/web/WebRequest.h"
#include "platform/Billing.h"
#include "platform/Links.h"
#include "save/DiveZiz_SavePatches.h"
#include "save/OnlineSaveManager.h"
#include "services/RemoteConfigSystem_Manager.h"
#include "shell/QCore_UIManager.h"
#include "shop/Orders.h"
#include "shop/QWPay_Manager.h"
#include "shop_screens/PhoneSheetModal.h"
#include "studio/Database.h"

using GameManager::data;
using nlohmann::json;

namespace {

std::string told(const char* name) {
  const char* text = std::getenv(name);
  return text ? text : "";
}
int numberTold(const char* name, int otherwise) {
  std::string text = told(name);
  return text.empty() ? otherwise : std::stoi(text);
}
int purchasesWanted() { return numberTold("PURCHASES", 40); }
int seed() { return numberTold("PURCHASES_SEED", 11); }

std::mt19937 chance;
int below(int limit) { return static_cast<int>(chance() % static_cast<unsigned>(limit)); }

void step() {
  Background::wait();
  theWorld().frame(1 / 20.0);
}

// What a life tells of itself, as it happens.
enum News : char { nothing, store, mobile, loggedOut, twoGames, kinds };
int newsRoom = -1;
void tell(News news) {
  if (news != nothing && ::write(newsRoom, &news, 1) != 1) _exit(1);
}

bool saysOneOf(const Button& button, std::initializer_list<const char*> keys) {
  auto* label = button.object().inChildren<Label>(false);
  return label && std::any_of(keys.begin(), keys.end(), [&](auto* key) { return label->text.starts_with(vocab(key)); });
}

// The player fills what is empty, and taps on something that he can reach: mostly on what leads to the goods. Tells
// when he pays for something: at the store, to an operator.
void tapSomething() {
  std::vector<std::pair<Button*, Vec2>> buttons, ways;
  for (auto* part : theWorld().findAll<Touchable>(false)) {
    Vec2 place = part->object().worldBox().centre();
    if (Touchable::at(place) != part) continue;
    if (auto* field = dynamic_cast<TextField*>(part); field && field->text().empty())
      field->text(field->keyboard == KeyboardKind::Phone ? "01 02 03 04 05" : "ada@selvane.example");
    auto* button = dynamic_cast<Button*>(part);
    if (!button || !button->interactable) continue;
    buttons.emplace_back(button, place);
    if (saysOneOf(*button, {"UI_WinPaySystem_16", "Pay_Confirm", "wPaiementEnCours_Comp2_Btn", "PhoneSheet_buy"}))
      ways.emplace_back(button, place);
  }
  if (buttons.empty()) return;
  if (!ways.empty() && below(4)) buttons = ways;
  auto [button, place] = buttons[below(static_cast<int>(buttons.size()))];
  News pays = !QCore_UIManager::GetOpenedModalOfType<PhoneSheetModal>() ? nothing
              : saysOneOf(*button, {"PhoneSheet_buy"})                  ? store
              : saysOneOf(*button, {"PhoneSheet_confirm"})              ? mobile
                                                                        : nothing;
  tell(pays);
  theInput().press(place);
  step();
  theInput().release();
  step();
}

// --- Two phones, one account ---

std::string phoneHome(const std::string& home, int phone) { return home + "-" + std::to_string(phone); }

bool waitFor(const std::function<bool()>& test, int frames = 400) {
  for (; frames > 0 && !test(); --frames) step();
  return test();
}

void begin(int life, int phone) {
  setLinkOpener([](const std::string&) { return true; });
  Settings::change("studio.address", told("PURCHASES_STUDIO"));
  Folders::home(phoneHome(told("PURCHASES_HOME"), phone));
  theClock().set(DateTime::ofUnix(1782900000 + life * 600));
  phone::start();
  RemoteConfigSystem_Manager::Init();
  phone::syncSession();
}

// The game begins anew on the same phone, as after a log-out.
void beginAgain() {
  phone::use(Folders::home());
  RemoteConfigSystem_Manager::Init();
}

bool cloudAsks() { return bool(QCore_UIManager::GetOpenedModalOfType("UI_OnlineSavesManager")); }

// Looks at the copy in the cloud. Where the player has two games he keeps one; the other one's purchases come along.
void lookAtCloud(bool afterSignIn, bool takesCloud) {
  auto& cloud = *OnlineSaveManager::Instance;
  using State = OnlineSaveManager::State;
  auto before = GameManager::data;
  cloud.Initialize({}, afterSignIn);
  step(), step();
  waitFor([&] { return phone::answerPopUp(), cloud.myState == State::s0_desable || cloudAsks(); });
  // Where nothing has begun yet the cloud's game comes by itself.
  if (!cloudAsks() && GameManager::data == before) return;
  tell(twoGames);
  if (cloudAsks()) {
    Task<bool> keeping = takesCloud ? cloud.KeepCloudGame() : cloud.KeepLocalGame();
    waitFor([&] { return keeping.over(); });
  }
  beginAgain();
}

// Ada has one account. Who plays without it on one of her phones is a guest.
void signIn(bool takesCloud, bool isNew = false) {
  auto form = make<QworldRequest_UXCompteUserCreationConnexion>();
  form->email = "ada@selvane.example";
  form->pseudo = "Ada";
  form->password = form->password_confirmation = "secret1";
  using Client = QworldServer_Manager;
  auto mode = QWorld_Enum::modeRequeteCreaUX::email;
  auto& status = isNew ? Client::statut_UXCompteCrea : Client::statut_UXCompteConnexion;
  if (isNew)
    phone::client().ServerOp_UXCompteUser_Creation(form, mode);
  else
    phone::client().ServerOp_UXCompteUser_Connexion(form, mode);
  waitFor([&] { return phone::answerPopUp(), status != QWorld_Enum::statutUxCreaCompte::s2_WaitingRequestResult; });
  status = {};
  if (phone::client().isIdentified()) lookAtCloud(true, takesCloud);
}

void logOut() {
  QCore_UIManager::CloseAll();
  phone::client().ServerOp_UXDeconnexion();
  waitFor([] { return phone::answerPopUp(), +phone::client().florPhase == 0 || cloudAsks(); });
  if (phone::client().isIdentified()) return;
  tell(loggedOut);
  beginAgain();
}

// --- Lives ---

// The first one makes the account.
[[noreturn]] void settleDown() {
  begin(0, 0);
  signIn(false, true);
  _exit(phone::client().isIdentified() ? 0 : 1);
}

// The phone ends the game at once, in the midst of whatever it does; after so much work, since machines differ.
void dieIn(int milliseconds) {
  signal(SIGPROF, SIG_DFL);
  itimerval when{{}, {milliseconds / 1000, milliseconds % 1000 * 1000 + 1}};
  setitimer(ITIMER_PROF, &when, nullptr);
}

// One life of the game. Each payment is told; some lives are over before the game stands.
[[noreturn]] void shopOn(int life, int phone) {
  chance.seed(static_cast<unsigned>(life * 1000 + seed()));
  Billing::mood = below(3) ? StoreMood::Works : static_cast<StoreMood>(below(+StoreMood::AfterFailed + 1));
  bool early = !below(6);
  if (early) dieIn(below(300));
  std::clock_t start = std::clock();
  WebRequest::patience = 0.1f;  // A studio that keeps silent is given up soon.
  begin(life, phone);
  int toStart = static_cast<int>((std::clock() - start) * 1000 / CLOCKS_PER_SEC);
  if (!early) dieIn(below(10 * toStart + 1));
  if (phone::client().isIdentified())
    lookAtCloud(false, below(2));
  else if (below(3))
    signIn(below(2));
  while (true) {
    if (phone::client().isIdentified() && !below(100)) logOut();
    if (!QCore_UIManager::UIOpenned()) QWPay_Manager::instance->OpenBoutique();
    for (int frames = below(8); frames > 0; --frames) step();
    tapSomething();
  }
}

// The last life of a phone: nothing is bought, everything comes in, and the account's game goes to the cloud.
[[noreturn]] void countUp(int life, int phone) {
  begin(life, phone);
  if (phone::client().isIdentified())
    lookAtCloud(false, true);
  else
    signIn(true);
  QWPay_Manager::LaunchSyncMagasin(false);
  auto allIsConfirmed = [] {
    for (auto& one : Billing::book())
      if (!one.confirmed) return false;
    return Orders::open().empty();
  };
  for (int i = 0; i < 4000 && !allIsConfirmed(); ++i) {
    if (i % 100 == 0) QWPay_Manager::instance->askAboutOpenOrders();
    step();
  }
  QCore_UIManager::CloseAll();
  auto copying = OnlineSaveManager::Instance->StartOnlineSave();
  waitFor([&] { return copying.over(); });
  if (!OnlineSaveManager::Instance->cloudHoldsThisGame) {
    std::fprintf(stderr, "no copy: identified %d, cloud %d, asks %d\n", phone::client().isIdentified(),
                 +OnlineSaveManager::Instance->myState, cloudAsks());
    _exit(1);
  }

  // In the purses, or still on the way there.
  std::map<int, std::int64_t> goods{{+QData_Enum::CurrencyTypes::AP, data->apCompte},
                                    {+QData_Enum::CurrencyTypes::Energie, data->data_Energie->vodavazBonusKdo}};
  auto& save = *data->GameSavedEvo->payments;
  if (save.recompense_pending != nullptr)
    for (auto& reward : save.recompense_pending)
      if (toInt(reward->k) == +QData_Enum::RewardSource::AchatBoutique) goods[toInt(reward->x)] += toInt(reward->t);
  json has = {{"open", Orders::open().size()},
              {"AP", goods[+QData_Enum::CurrencyTypes::AP]},
              {"bolts", goods[+QData_Enum::CurrencyTypes::Energie]},
              {"done", json::array()}};
  for (auto& order : save.payments_done) has["done"].push_back(order->TransactionUID);
  writeJsonFile(told("PURCHASES_HOME") + "-has.json", has);
  _exit(0);
}

template <class Life>
int live(Life life) {
  pid_t player = fork();
  if (player == 0) life();
  int status = 0;
  waitpid(player, &status, 0);
  return status;
}

}  // namespace

// Started by the test below, since a process can only be copied while it has no other threads.
TEST(Purchases, DISABLED_OfPlayersWhoAreKilled) {
  DiveZiz::ApplySavePatches(false, false);  // Reads the game's data once, for all players.
  int report[2], life = 0, heard[kinds] = {};
  ASSERT_EQ(pipe(report), 0);
  newsRoom = report[1];
  chance.seed(static_cast<unsigned>(seed()));
  std::string location = told("PURCHASES_FOLDER") + "/location.json";
  ASSERT_EQ(live(settleDown), 0);
  Files::write(told("PURCHASES_HOME") + "-begun", "");
  while (heard[store] + heard[mobile] < purchasesWanted() || !heard[store] || !heard[mobile]) {
    ++life;
    writeJsonFile(location, {{"country_code", std::array{"FR", "CI", "CM"}[life % 3]}});
    int phone = below(2), status = live([&] { shopOn(life, phone); });
    ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGPROF) << "it ended by itself in life " << life;
    ASSERT_LT(life, 20 + purchasesWanted() * 5) << "the players can't buy";
    ASSERT_EQ(write(report[1], "!", 1), 1);
    for (char one = 0; read(report[0], &one, 1) == 1 && one != '!';) ++heard[static_cast<int>(one)];
  }
  std::printf("%d lives, %d log-outs, %d times two games of one player\n", life, heard[loggedOut], heard[twoGames]);
  std::fflush(stdout);
  Files::write(told("PURCHASES_HOME") + "-calm", "");
  usleep(1000000);
  // What the second phone brings to the account is on the first one then.
  for (int phone : {1, 0}) EXPECT_EQ(live([&] { countUp(++life, phone); }), 0) << "phone " << phone;
}

TEST(Purchases, AreGivenOnce) {
  char self[4096] = {};
  ASSERT_GT(readlink("/proc/self/exe", self, sizeof self - 1), 0);
  Studio studio;
  std::string home = Folders::home() + "/player";
  std::atomic<bool> over = false;
  // The studio's moods, until the last life begins: then what nobody has answered runs out.
  std::thread moods([&] {
    constexpr Mood all[] = {Mood::Errors, Mood::Nonsense, Mood::Silence, Mood::Unprocessable,
                            Mood::Cut,    Mood::Late,     Mood::HalfKeys};
    std::mt19937 dice(static_cast<unsigned>(seed()));
    while (!over && !Files::exists(home + "-begun")) usleep(10000);
    while (!over && !Files::exists(home + "-calm")) {
      std::string path =
          std::array{"/payment-gateway", "/operator", "/api-zorarivoroz/public/v3/syncshop", "/"}[dice() % 4];
      studio.mood(all[dice() % std::size(all)], path);
      usleep(300000);
      studio.mood(Mood::Normal, path);
      usleep(700000);
    }
    studio.inOneGo([&] { studio.data().rows("update invoices set asked = 0 where state = 'asked'"); });
  });
  std::string command = "env -u GTEST_TOTAL_SHARDS -u GTEST_SHARD_INDEX PURCHASES_STUDIO='" + studio.address() +
                        "' PURCHASES_FOLDER='" + studio.folder() + "' PURCHASES_HOME='" + home + "' '" + self +
                        "' --gtest_brief=1 --gtest_also_run_disabled_tests --gtest_filter='Purchases.DISABLED_*'";
  int ended = std::system(command.c_str());
  over = true;
  moods.join();
  ASSERT_EQ(ended, 0);

  std::map<std::string, std::string> sold;  // pack by number
  for (int phone : {0, 1}) {
    Folders::home(phoneHome(home, phone));
    for (auto& one : Billing::book()) sold[one.order] = one.product;
  }
  int byStore = static_cast<int>(sold.size());
  for (auto& one : studio.data().rows("select code, pack from operator_book join invoices on invoice = code"))
    sold[one["code"]] = one["pack"];
  std::printf("%d purchases at the phone's store, %d by mobile money\n", byStore,
              static_cast<int>(sold.size()) - byStore);

  json has = readJsonFile(home + "-has.json"), packs = json::parse(readAsset("studio/published/packs.json"));
  std::map<int, std::int64_t> owed;
  std::vector<std::string> numbers;
  for (auto& [number, tag] : sold) {
    numbers.push_back(number);
    for (auto& pack : packs["listMetaDataPack"])
      if (pack["tagPack"] == tag)
        for (auto& reward : pack["rewards"]) owed[reward["code"]] += reward["x"].get<std::int64_t>();
  }
  std::vector<std::string> given = has["done"];
  std::sort(given.begin(), given.end());
  EXPECT_EQ(given, numbers);
  EXPECT_EQ(has["open"], 0);
  EXPECT_EQ(has["AP"], owed[+QData_Enum::CurrencyTypes::AP]);
  EXPECT_EQ(has["bolts"], owed[+QData_Enum::CurrencyTypes::Energie]);
}
