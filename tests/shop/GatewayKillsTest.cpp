// Pays at the older gateway again and again while the game is killed, at whatever step it stands. In the end the player
// has what he paid for, each time once, and nothing else.
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <set>

#include "engine/Text.h"
#include "engine/file/Files.h"
#include "engine/file/JsonFile.h"
#include "save/DiveZiz_SavePatches.h"
#include "shell/QCore_UIManager.h"
#include "shop/Gateway.h"
#include "worldmap/UI_WinContinent.h"

using namespace Zorarivoroz_PaiementManager;

namespace {

std::string toldToPayer(const char* name) {
  const char* text = std::getenv(name);
  return text ? text : "";
}

void beginToPay(int life) {
  Folders::home(toldToPayer("PAYER_HOME"));
  Settings::change("studio.address", toldToPayer("PAYER_STUDIO"));
  for (auto* server : {"servers.olderShop", "servers.olderPayments"})
    Settings::change(server, toldToPayer("PAYER_STUDIO") + "/alive");
  theClock().set(DateTime::ofUnix(1782900000 + life * 600));
  phone::start();
  phone::syncSession();
  if (Gateway::save().packs.empty()) Gateway::settleIn();
  UI_WinContinent::CheckPendingpayments();
}

// Says to `steps` how far he is, so that a slow machine kills him at the same moments as a quick one.
[[noreturn]] void payOn(int life, int steps) {
  auto step = [steps] { std::ignore = write(steps, ".", 1); };
  beginToPay(life);
  while (true) {
    auto payment = Gateway::newPayment();
    step();
    phone::ended(InitPaymentV2(payment));
    step();
    phone::ended(RequestPaymentV2(payment));
    step();
    for (int i = 0; i < 3 && !HasEnded(*payment); ++i) phone::ended(HandlePendingPayment(payment, false));
    step();
    HandleNotPendingPayment(payment);
    step();
    frames(20);
    QCore_UIManager::CloseAll();
  }
}

[[noreturn]] void countWhatCame(int life) {
  beginToPay(life);
  for (int i = 0; i < 100 && !Gateway::save().ongoingPayments.empty(); ++i) {
    pass(30);
    QCore_UIManager::CloseAll();
    for (auto& payment : Gateway::save().ongoingPayments.copy())
      if (HasEnded(*payment)) GiveUpPayment(payment);  // He reads that it wasn't paid, and goes on.
    UI_WinContinent::CheckPendingpayments();
  }
  nlohmann::json has = {{"times", Gateway::timesGiven()},
                        {"ongoing", Gateway::save().ongoingPayments.size() + Orders::open().size()},
                        {"done", nlohmann::json::array()}};
  for (auto& order : GameManager::data->GameSavedEvo->payments->payments_done)
    has["done"].push_back(order->TransactionUID);
  writeJsonFile(toldToPayer("PAYER_HOME") + "/has.json", has);
  _exit(0);
}

}  // namespace

// Started by the test below, since a process can only be copied while it has no other threads.
TEST(OlderPayments, DISABLED_OfAPlayerWhoIsKilled) {
  DiveZiz::ApplySavePatches(false, false);  // Reads the game's data once, for all lives.
  std::mt19937 chance(5);
  int lives = toldToPayer("PAYER_LIVES").empty() ? 12 : std::stoi(toldToPayer("PAYER_LIVES"));
  for (int life = 1; life <= lives + 1; ++life) {
    int steps[2];
    ASSERT_EQ(pipe(steps), 0);
    pid_t player = fork();
    if (player == 0) life <= lives ? payOn(life, steps[1]) : countWhatCame(life);
    close(steps[1]);
    if (life <= lives) {
      char said;
      for (int left = 1 + chance() % 15; left > 0 && read(steps[0], &said, 1) == 1;) --left;
      usleep(chance() % 20000);
      kill(player, SIGKILL);
    }
    close(steps[0]);
    int status = 0;
    waitpid(player, &status, 0);
    ASSERT_EQ(WIFSIGNALED(status), life <= lives) << "in life " << life;
  }
}

TEST_F(Gateway, GivesWhatIsPaidOnceWhateverKillsTheGame) {
  char self[4096] = {};
  ASSERT_GT(readlink("/proc/self/exe", self, sizeof self - 1), 0);
  std::string home = Folders::home() + "/player";
  Files::makeFolder(home);
  int numbers = 0;
  std::map<std::string, int> looks;  // at each payment that the player was asked for; he pays three of four
  auto answer = [&](const char* method, const char* path, std::function<std::string(const httplib::Request&)> words) {
    studio.on(method, std::string("/alive") + path,
              [words](auto& request, auto& reply) { reply.set_content(words(request), "application/json"); });
  };
  answer("POST", "/markets/country/.*", [&](auto&) { return replies["country"].body; });
  answer("POST", "/markets/packs", [&](auto&) { return replies["packs"].body; });
  answer("POST", "/init-payment", [&](auto&) { return filled(R"({"transaction_id": {0}})", ++numbers); });
  answer("GET", "/request-payment", [&](auto& request) {
    looks[request.get_param_value("transaction_id")];
    return std::string();
  });
  answer("GET", "/check-payment/([0-9]+)", [&](auto& request) {
    std::string number = request.matches[1];
    if (!looks.contains(number)) return std::string(R"({"status": "failed"})");
    return std::string(++looks[number] == 1         ? R"({"status": "pending"})"
                       : std::stoi(number) % 4 == 0 ? R"({"status": "refused"})"
                                                    : R"({"status": "paid"})");
  });
  std::string command = "env -u GTEST_TOTAL_SHARDS -u GTEST_SHARD_INDEX PAYER_STUDIO='" + studio.address() +
                        "' PAYER_HOME='" + home + "' '" + self +
                        "' --gtest_brief=1 --gtest_also_run_disabled_tests --gtest_filter='OlderPayments.*'";
  ASSERT_EQ(std::system(command.c_str()), 0);

  std::set<std::string> paid;
  for (auto& [number, times] : looks)
    if (std::stoi(number) % 4) paid.insert("gateway " + number);
  auto has = readJsonFile(home + "/has.json");
  std::printf("%d payments begun, %zu asked for, %zu paid\n", numbers, looks.size(), paid.size());
  EXPECT_GT(paid.size(), 5u);
  EXPECT_EQ(has["done"].get<std::set<std::string>>(), paid);
  EXPECT_EQ(has["times"], paid.size());
  EXPECT_EQ(has["ongoing"], 0);
}
