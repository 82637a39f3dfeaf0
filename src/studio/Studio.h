// The studio's servers on this machine: one program on one port, with a path prefix for each server. By default it runs
// on threads of the game's process; `build/studio` is the same, alone. It starts and stops within milliseconds.
//
// Each theme of routes is one source file in this folder that adds itself:
//
//   AT_START = Studio::add([](Studio& studio) {
//     studio.on("GET", "/v2/user/([0-9]+)", [](const httplib::Request& request, httplib::Response& reply) { ... });
//   });
#pragma once

#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/AtStart.h"
#include "engine/type/Enum.h"

namespace httplib {
struct Request;
struct Response;
}  // namespace httplib
class Database;
class Door;

// How the servers answer. Tests use the other ways to see what the game makes of them. In those from Cut on the request
// has been carried out all the same, and only the answer is spoilt. Late: after two seconds.
ENUM(Mood, Normal, Errors, Nonsense, Silence, Refusal, Conflict, Unprocessable, Endless, Cut, Late, HalfKeys,
     WrongTypes)

class Studio {
 public:
  using Handler = std::function<void(const httplib::Request&, httplib::Response&)>;

  // Serves until it is destroyed. From now on the setting "studio.address" leads here. When `port` is taken, or 0, any
  // free one will do. What it remembers stands in `folder`, or in one of the run's home folder.
  explicit Studio(int port = 0, std::string folder = "");
  ~Studio();

  // Whether a studio with this folder serves on that port already: the game then uses it.
  static bool runsAt(int port, const std::string& folder);
  // What one studio remembers, for another: whole, also while that one is at work.
  static void copy(const std::string& from, const std::string& to);

  const std::string& address() const { return home; }
  // The one that players are told: behind a proxy, what the settings said.
  const std::string& publicAddress() const { return outside; }
  const std::string& folder() const { return place; }
  // For handlers; tests look here too, between two requests.
  Database& data();

  // The address from which somebody asks. Only the proxy of the settings is believed when it names another one.
  std::string callerOf(const httplib::Request& request) const;
  // Refuses who leaves more than `most` of something here within an hour: he would fill the disk. It is wide, since the
  // phones of a whole school or operator may share one address.
  void limit(const httplib::Request& request, const std::string& what, int most = 10000);

  // For all routes whose path begins with `path`.
  void mood(Mood mood, const std::string& path = "/");

  // Answers what matches the path, a regular expression; its groups are request.matches[1] and on.
  // One request at a time is answered, in one transaction, so that nobody sees half a change. What `lasts` is on the
  // disk before anybody hears of it; what a phone makes anew by itself needn't have him wait.
  void on(const std::string& method, const std::string& path, Handler handler, bool lasts = true);
  // For what takes time, such as hashing a password. Others are answered meanwhile, but for what it does inOneGo.
  void onSlowly(const std::string& method, const std::string& path, Handler handler);
  void inOneGo(const std::function<void()>& work, bool lasts = true);

  static bool add(void (*theme)(Studio& studio));

 private:
  Mood moodFor(const std::string& path);
  void spoil(Mood mood, httplib::Response& reply);
  void reachDisk();

  std::string place, home, outside, proxy;
  std::unique_ptr<Door> server;
  std::thread thread;
  std::mutex answering;
  std::unique_ptr<Database> database;
  std::mutex reaching;
  std::atomic<std::int64_t> written = 0, kept = 0;  // Of all changes that last, so many are on the disk.

  std::mutex guard;  // of what follows
  std::condition_variable changed;
  std::map<std::string, Mood> moods;
  std::map<std::pair<std::string, std::string>, int> leftBy;  // callers and what they left, in this hour
  std::int64_t hour = 0;
  bool closing = false;
};
