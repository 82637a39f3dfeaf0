// The studio's support desk: keeps what players write, and the names of the files they send along. What would let
// others into an account is not kept. Anybody may write, also without an account: so the newest messages stay, and none
// is endless.
#include "studio/Answer.h"

using httplib::Request;
using httplib::Response;
using nlohmann::json;

namespace {

const std::string reportRoutes = "/api-gateway/public";

AT_START = Database::table("create table if not exists tickets (id integer primary key, content text)");

constexpr std::size_t longestTicket = 64 << 10;
constexpr int mostTickets = 10000;

void keep(Studio& studio, const Request& request, Response& reply) {
  studio.limit(request, "tickets", 200);
  json ticket = json::object();
  for (auto& [name, value] : request.params) ticket[name] = value;
  for (auto& [name, fileName, content] : formIn(request)) {
    if (fileName.empty())
      ticket[std::string(name)] = content;
    else
      ticket["files"].push_back(fileName);
  }
  ticket.erase("authTokenQW");
  std::string text = ticket.dump(-1, ' ', false, json::error_handler_t::replace);
  if (text.size() > longestTicket) throw Refused{413, {{"message", "too long"}}};
  studio.data().rows("insert into tickets (content) values (?)", {text});
  studio.data().rows("delete from tickets where id <= last_insert_rowid() - ?", {mostTickets});
  reply.status = 200;
}

AT_START = Studio::add([](Studio& studio) {
  for (auto path : {"(?:/api)?/ticket-ingame-with-save-joueur", "/api/v3/issues"})
    studio.on("POST", reportRoutes + path,
              [&](const Request& request, Response& reply) { keep(studio, request, reply); });
});

}  // namespace
