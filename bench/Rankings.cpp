// What a phone waits for one ranking, with 800,000 players in it: it must stay under 10 ms.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <nlohmann/json.hpp>

#include "engine/Background.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/web/WebRequest.h"
#include "studio/Database.h"
#include "studio/Studio.h"

using nlohmann::json;

namespace {

json askStudio(const Studio& studio, const std::string& path, const json& question) {
  auto request = make<WebRequest>("POST", studio.address() + path);
  request->body = question.dump();
  request->send();
  Background::wait();
  return json::parse(request->reply, nullptr, false);
}

// Most of them far from the top, as players are; some values are shared by thousands.
void fillRanking(Database& data) {
  data.rows("begin");
  data.rows(
      "with recursive players(i) as (select 1 union all select i + 1 from players where i < 800000)"
      " insert into rankings select 'Ratiate', (abs(random()) % 120) * (abs(random()) % 120), -i, 'player ' || i"
      " from players");
  data.rows("insert into ranking_parts select name, value / 50, count(*) from rankings group by 1, 2");
  data.rows("commit");
}

}  // namespace

static void askForRanking(benchmark::State& state) {
  std::string home = "/tmp/selvane-bench-" + std::to_string(getpid());
  Folders::home(home);
  {
    Studio studio;
    json player = askStudio(studio, "/api-zorarivoroz/public/v3/users", {{"countryCode", "CI"}});
    json question = {{"uuidQWUser", player["uuidQWUser"]}, {"authTokenQW", player["authTokenQW"]}, {"name", "Ratiate"}};
    studio.data().rows("update users set email = 'ada'");
    fillRanking(studio.data());
    question["value"] = state.range(0);
    askStudio(studio, "/cloud/score", question);
    question["count"] = 20;
    for (auto _ : state)
      if (askStudio(studio, "/cloud/ranking", question).size() != 20) state.SkipWithError("no whole answer");
  }
  Files::remove(home);
}
BENCHMARK(askForRanking)->Arg(0)->Arg(1200)->Arg(14000)->Unit(benchmark::kMillisecond);
