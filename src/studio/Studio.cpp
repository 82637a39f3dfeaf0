#include "studio/Studio.h"

#include <arpa/inet.h>
#include <httplib.h>
#include <netinet/tcp.h>
#include <sys/resource.h>

#include <ctime>

#include "engine/Log.h"
#include "engine/file/Files.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"
#include "studio/Answer.h"
#include "studio/Door.h"
#include "studio/Visitors.h"

using httplib::Request;
using httplib::Response;
using nlohmann::json;
using Handled = httplib::Server::HandlerResponse;

namespace {

std::vector<void (*)(Studio&)>& themes() {
  static std::vector<void (*)(Studio&)> all;
  return all;
}

std::string databaseIn(const std::string& folder) { return folder + "/studio.db"; }

// Every second key gone, at all depths; or each value of another kind.
void halve(json& value) {
  if (!value.is_structured()) return;
  int place = 0;
  for (auto one = value.begin(); one != value.end();)
    if (value.is_object() && place++ % 2 == 0)
      one = value.erase(one);
    else
      halve(*one++);
}
void twist(json& value) {
  if (value.is_object())
    for (auto& one : value) twist(one);
  else if (value.is_array())
    value = json::object({{"0", "none"}});
  else if (value.is_string())
    value = json::array({7});
  else
    value = "none";
}

// None where that port is taken: the library's server stays closed then. 0 becomes any free one.
std::unique_ptr<Door> doorAt(int& port) {
  auto door = std::make_unique<Door>();
  // The library's own choice would let two runs of the game share one port, and answer each other's requests.
  int entry = -1;
  door->set_socket_options([&entry](int socket) {
    int yes = 1;
    setsockopt(entry = socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  });
  door->set_tcp_nodelay(true);
  if (port == 0)
    port = door->bind_to_any_port("127.0.0.1");
  else if (!door->bind_to_port("127.0.0.1", port))
    return nullptr;
  // The library lets five wait at the door: a phone that isn't among them tries again after a second, then after three.
  // Who says nothing doesn't even come in.
  int silence = 60;
  setsockopt(entry, IPPROTO_TCP, TCP_DEFER_ACCEPT, &silence, sizeof silence);
  ::listen(entry, 4096);
  return door;
}

// Each connection is an open file.
void allowManyFiles() {
  rlimit files;
  if (getrlimit(RLIMIT_NOFILE, &files) != 0) return;
  files.rlim_cur = files.rlim_max;
  setrlimit(RLIMIT_NOFILE, &files);
}

}  // namespace

bool Studio::add(void (*theme)(Studio&)) {
  themes().push_back(theme);
  return true;
}

Studio::Studio(int port, std::string folder)
    : place(folder.empty() ? Folders::home() + "/studio" : std::move(folder)),
      proxy(Settings::text("studio.proxy")),
      server(doorAt(port)) {
  if (!server) server = doorAt(port = 0);
  server->new_task_queue = [] { return new Visitors; };
  server->set_idle_interval(0, 10000);
  server->set_pre_routing_handler([this](const Request& request, Response& reply) {
    // The library's limit counts neither what comes in pieces or packed, nor what doesn't say how long it is.
    bool brings = request.method != "GET" && request.method != "HEAD";
    if (request.has_header("Transfer-Encoding") || request.has_header("Content-Encoding") ||
        (brings && !request.has_header("Content-Length"))) {
      reply.status = 411;
      return Handled::Handled;
    }
    // The support desk gets saves and pictures. The library would listen to the end of anything longer.
    if (std::strtoull(request.get_header_value("Content-Length").c_str(), nullptr, 10) > 4 << 20) {
      reply.status = 413;
      return Handled::Handled;
    }
    // No address here is as long. Some name files, and a name that no disk can hold would be logged as a whole.
    if (request.path.size() > 250) {
      reply.status = 414;
      return Handled::Handled;
    }
    // The library would hold the whole answer once for each part that is asked for.
    if (request.ranges.size() > 1) {
      reply.status = 416;
      return Handled::Handled;
    }
    std::unique_lock lock(guard);
    Mood mood = moodFor(request.path);
    if (mood == Mood::Normal || mood >= Mood::Cut) return Handled::Unhandled;
    if (mood == Mood::Silence) changed.wait(lock, [&] { return closing || moodFor(request.path) != Mood::Silence; });
    spoil(mood, reply);
    return Handled::Handled;
  });
  server->set_exception_handler([](const Request& request, Response& reply, std::exception_ptr error) {
    guarded(("the studio's answer to " + request.path).c_str(), [&] { std::rethrow_exception(error); });
    reply.status = 500;
  });
  server->Get("/studio", [this](const Request&, Response& reply) { reply.set_content(place, "text/plain"); });
  for (auto theme : themes()) theme(*this);

  allowManyFiles();
  home = "http://127.0.0.1:" + std::to_string(port);
  outside = proxy.empty() ? home : Settings::text("studio.address");
  Settings::change("studio.address", home);
  thread = std::thread([this] { server->listen_after_bind(); });
  while (!server->is_running()) std::this_thread::yield();  // Else a stop that comes at once would be lost.
}

Studio::~Studio() {
  {
    std::lock_guard lock(guard);
    closing = true;
  }
  changed.notify_all();
  server->stop();
  thread.join();
}

bool Studio::runsAt(int port, const std::string& folder) {
  httplib::Client other("127.0.0.1", port);
  other.set_connection_timeout(0, 300000);
  other.set_read_timeout(0, 300000);
  auto reply = other.Get("/studio");
  return reply && reply->body == folder;
}

void Studio::copy(const std::string& from, const std::string& to) {
  if (!Files::exists(databaseIn(from))) return;
  Files::makeFolder(to);
  Database(databaseIn(from)).rows("vacuum into ?", {databaseIn(to)});
}

Database& Studio::data() {
  if (!database) database = std::make_unique<Database>(databaseIn(place));
  return *database;
}

// A proxy adds the address that it sees behind those that its caller has written himself. Whoever has one of the newer,
// long addresses has all with the same first half.
std::string Studio::callerOf(const Request& request) const {
  // The library's own look-up would end at a zero that the caller has written as %00.
  auto header = request.headers.find("X-Forwarded-For");
  std::string named = header == request.headers.end() ? "" : header->second;
  // Who has hung up already has no address.
  if (proxy.empty() || request.remote_addr != proxy || named.empty()) return request.remote_addr;
  named = named.substr(named.find_last_of(", ") + 1);
  in6_addr whole;
  if (inet_pton(AF_INET6, named.c_str(), &whole) != 1 || IN6_IS_ADDR_V4MAPPED(&whole)) return named;
  std::fill(whole.s6_addr + 8, whole.s6_addr + 16, 0);
  char half[INET6_ADDRSTRLEN];
  return inet_ntop(AF_INET6, &whole, half, sizeof half);
}

void Studio::limit(const Request& request, const std::string& what, int most) {
  std::lock_guard lock(guard);
  if (std::int64_t now = std::time(nullptr) / 3600; now != hour) {
    hour = now;
    leftBy.clear();
  }
  if (++leftBy[{callerOf(request), what}] > most) throw Refused{429, {{"message", "too many " + what}}};
}

void Studio::inOneGo(const std::function<void()>& work, bool lasts) {
  std::lock_guard lock(answering);
  std::int64_t before = data().changes();
  data().rows("begin immediate");
  try {
    work();
    data().rows("commit");
    if (lasts && data().changes() != before) ++written;
  } catch (...) {
    try {
      data().rows("rollback");
    } catch (const std::exception&) {  // A full disk has ended it already, and is what has to be told.
    }
    throw;
  }
}

// Nobody hears of a payment or an account that a power cut could undo. Who waits here holds up nobody, and waits for
// all who have written until then.
void Studio::reachDisk() {
  std::int64_t heard = written;
  if (kept >= heard) return;
  std::lock_guard lock(reaching);
  if (kept >= heard) return;
  std::int64_t all = written;
  data().reachDisk();
  kept = all;
}

void Studio::on(const std::string& method, const std::string& path, Handler handler, bool lasts) {
  bool changes = method != "GET";
  onSlowly(method, path, [this, changes, lasts, handler = std::move(handler)](const Request& request, Response& reply) {
    if (changes) return inOneGo([&] { handler(request, reply); }, lasts);
    std::lock_guard lock(answering);
    handler(request, reply);
  });
}

void Studio::onSlowly(const std::string& method, const std::string& path, Handler handler) {
  auto one = [this, handler = std::move(handler)](const Request& request, Response& reply) {
    try {
      handler(request, reply);
    } catch (const Refused& refusal) {
      answer(reply, refusal.body, refusal.status);
    } catch (const json::type_error& error) {
      answer(reply, {{"message", error.what()}}, 422);  // Something stood where something else belongs.
    }
    reachDisk();
    std::unique_lock lock(guard);
    if (Mood mood = moodFor(request.path); mood >= Mood::Cut) {
      if (mood == Mood::Late) changed.wait_for(lock, std::chrono::seconds(2), [&] { return closing; });
      spoil(mood, reply);
    }
  };
  if (method == "GET")
    server->Get(path, one);
  else if (method == "POST")
    server->Post(path, one);
  else if (method == "PUT")
    server->Put(path, one);
  else if (method == "PATCH")
    server->Patch(path, one);
  else
    throw std::invalid_argument("the studio knows no method " + method);
}

void Studio::mood(Mood mood, const std::string& path) {
  {
    std::lock_guard lock(guard);
    if (mood == Mood::Normal)
      moods.erase(path);
    else
      moods[path] = mood;
  }
  changed.notify_all();
}

Mood Studio::moodFor(const std::string& path) {
  Mood mood = Mood::Normal;
  // Longer paths come later, and are closer.
  for (auto& [start, one] : moods)
    if (path.starts_with(start)) mood = one;
  return mood;
}

void Studio::spoil(Mood mood, Response& reply) {
  auto say = [&](int status, const char* text) {
    reply.status = status;
    reply.set_content(text, "text/html");
  };
  json body;
  switch (mood) {
    case Mood::Nonsense: return say(200, "<p>[{\"nonsense\": ");
    case Mood::Refusal: return say(401, "{}");
    case Mood::Conflict: return say(409, "{}");
    case Mood::Unprocessable: return say(422, "{}");
    case Mood::Endless:
      reply.status = 200;
      return reply.set_chunked_content_provider("application/json", [this](std::size_t, httplib::DataSink& sink) {
        std::unique_lock lock(guard);
        changed.wait_for(lock, std::chrono::milliseconds(5), [&] { return closing; });
        return !closing && sink.write(std::string(1000, '[').data(), 1000);
      });
    case Mood::Cut: {
      std::string text = reply.body.substr(0, reply.body.size() / 2);
      reply.body.clear();
      return reply.set_content_provider(text.size() + 100, "application/json",
                                        [text](std::size_t, std::size_t, httplib::DataSink& sink) {
                                          sink.write(text.data(), text.size());
                                          return false;
                                        });
    }
    case Mood::HalfKeys:
    case Mood::WrongTypes:
      body = json::parse(reply.body, nullptr, false);
      if (body.is_discarded()) return;
      mood == Mood::HalfKeys ? halve(body) : twist(body);
      reply.body.clear();
      return answer(reply, body, reply.status == -1 ? 200 : reply.status);
    case Mood::Normal:
    case Mood::Late: return;
    case Mood::Errors:
    case Mood::Silence: return say(500, "");
  }
}
