// Buys at random through the shop's own windows, by both ways to pay, while the game is killed, the phone's store and the
// studio are in bad moods, and the player moves from country to country. At the end the books of store and operators hold
// what the save has got, each purchase once. tools/purchases buys 2,000 times.
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <nlohmann/json.hpp>
#include <random>
#include <thread>

#include "Testing.h"
#include "account/Phone.h"
#include "core/GameManager.h"
#include "core/GameManager_Score.h"
#include "core/QTrad_Manager.h"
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
int purchasesWanted() {
  std::string wanted = told("PURCHASES");
  return wanted.empty() ? 40 : std::stoi(wanted);
}

std::mt19937 chance(11);
int below(int limit) { return static_cast<int>(chance() % static_cast<unsigned>(limit)); }

void step() {
  Background::wait();
  theWorld().frame(1 / 20.0);
}

enum Paid : char { no, store, mobile };

bool saysOneOf(const Button& button, std::initializer_list<const char*> keys) {
  auto* label = button.object().inChildren<Label>(false);
  return label && std::any_of(keys.begin(), keys.end(), [&](auto* key) { return label->text.starts_with(vocab(key)); });
}

// The player fills what is empty, and taps on something that he can reach: mostly on what leads to the goods. Gives
// whether he paid for something: at the store, to an operator.
Paid tapSomething() {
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
  if (buttons.empty()) return no;
  if (!ways.empty() && below(4)) buttons = ways;
  auto [button, place] = buttons[below(static_cast<int>(buttons.size()))];
  Paid pays = !QCore_UIManager::GetOpenedModalOfType<PhoneSheetModal>() ? no
              : saysOneOf(*button, {"PhoneSheet_buy"})                    ? store
              : saysOneOf(*button, {"PhoneSheet_confirm"})                ? mobile
                                                                          : no;
  theInput().press(place);
  step();
  theInput().release();
  step();
  return pays;
}

void begin(int life) {
  setLinkOpener([](const std::string&) { return true; });
  Settings::change("studio.address", told("PURCHASES_STUDIO"));
  Folders::home(told("PURCHASES_HOME"));
  WebRequest::patience = 0.1f;
  theClock().set(DateTime::ofUnix(1782900000 + life * 600));
  phone::start();
  RemoteConfigSystem_Manager::Init();
  phone::syncSession();
}

// One life of the game. Each payment is told; somebody kills it.
[[noreturn]] void shopOn(int life, int report) {
  chance.seed(static_cast<unsigned>(life));
  Billing::mood = below(2) ? StoreMood::Works : static_cast<StoreMood>(below(+StoreMood::AfterFailed + 1));
  begin(life);
  while (true) {
    if (!QCore_UIManager::UIOpenned()) QWPay_Manager::instance->OpenBoutique();
    for (int frames = below(8); frames > 0; --frames) step();
    Paid paid = tapSomething();
    if (paid != no && ::write(report, &paid, 1) != 1) _exit(1);
  }
}

// The last life: nothing is bought, everything comes in, and he tells what he has.
[[noreturn]] void countUp(int life) {
  begin(life);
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
  json has = {{"open", Orders::open().size()}, {"AP", GameManager::GetFullAp()}, {"done", json::array()}};
  int bolts = data->data_Energie->vodavazTotale();
  for (auto& reward : data->GameSavedEvo->payments->recompense_pending) {
    if (toInt(reward->x) == +QData_Enum::CurrencyTypes::Energie) bolts += toInt(reward->t);
    if (toInt(reward->x) == +QData_Enum::CurrencyTypes::AP) has["AP"] = has["AP"].get<int>() + toInt(reward->t);
  }
  has["bolts"] = bolts;
  for (auto& order : data->GameSavedEvo->payments->payments_done) has["done"].push_back(order->TransactionUID);
  writeJsonFile(told("PURCHASES_HOME") + "/has.json", has);
  _exit(0);
}

template <class Life>
int live(Life life, int patience) {
  pid_t player = fork();
  if (player == 0) life();
  int status = 0;
  if (patience > 0) usleep(static_cast<useconds_t>(patience)), kill(player, SIGKILL);
  waitpid(player, &status, 0);
  return status;
}

}  // namespace

// Started by the test below, since a process can only be copied while it has no other threads.
TEST(Purchases, DISABLED_OfPlayersWhoAreKilled) {
  DiveZiz::ApplySavePatches(false, false);  // Reads the game's data once, for all players.
  int report[2], life = 0, paid[] = {0, 0, 0};
  ASSERT_EQ(pipe(report), 0);
  std::string location = told("PURCHASES_FOLDER") + "/location.json";
  while (paid[store] + paid[mobile] < purchasesWanted() || !paid[store] || !paid[mobile]) {
    ++life;
    writeJsonFile(location, {{"country_code", std::array{"FR", "CI", "CM"}[life % 3]}});
    int status = live([&] { shopOn(life, report[1]); }, 1000000 + below(5000000));
    ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) << "it ended by itself in life " << life;
    ASSERT_LT(life, 20 + purchasesWanted() * 5) << "the players can't buy";
    ASSERT_EQ(write(report[1], "!", 1), 1);
    for (char one = 0; read(report[0], &one, 1) == 1 && one != '!';) ++paid[static_cast<int>(one)];
  }
  Files::write(told("PURCHASES_HOME") + "/calm", "");
  usleep(1000000);
  EXPECT_EQ(live([&] { countUp(life + 1); }, 0), 0);
}

TEST(Purchases, AreGivenOnce) {
  char self[4096] = {};
  ASSERT_GT(readlink("/proc/self/exe", self, sizeof self - 1), 0);
  Studio studio;
  std::string home = Folders::home() + "/player";
  Files::makeFolder(home);
  std::atomic<bool> over = false;
  // The studio's moods, until the last life begins: then what nobody has answered runs out.
  std::thread moods([&] {
    constexpr Mood all[] = {Mood::Errors, Mood::Nonsense, Mood::Silence, Mood::Unprocessable, Mood::Cut, Mood::Late, Mood::HalfKeys};
    std::mt19937 dice(3);
    while (!over && !Files::exists(home + "/calm")) {
      std::string path = std::array{"/payment-gateway", "/operator", "/api-zorarivoroz/public/v3/syncshop", "/"}[dice() % 4];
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
  Folders::home(home);
  for (auto& one : Billing::book()) sold[one.order] = one.product;
  int byStore = static_cast<int>(sold.size());
  for (auto& one : studio.data().rows("select code, pack from operator_book join invoices on invoice = code"))
    sold[one["code"]] = one["pack"];
  std::printf("%d purchases at the phone's store, %d by mobile money\n", byStore, static_cast<int>(sold.size()) - byStore);

  json has = readJsonFile(home + "/has.json"), packs = json::parse(readAsset("studio/published/packs.json"));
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
  EXPECT_EQ(has["bolts"], owed[+QData_Enum::CurrencyTypes::Energie] + 5);
}
