// The studio's servers on this machine: threads of the game's process that answer as the real ones would, from files
// of their own. They start and stop within milliseconds.
//
// Each theme of routes is one source file in this folder that adds itself:
//
//   static const bool added = Studio::add([](Studio& studio) {
//     studio.on("GET", "/v2/user/([0-9]+)", [](const httplib::Request& request, httplib::Response& reply) { ... });
//   });
#pragma once

#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/Standard.h"

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

// How the servers answer. Tests use the other ways to see what the game makes of them.
enum class Mood { Normal, Errors, Nonsense, Silence };

class Studio {
 public:
  using Handler = std::function<void(const httplib::Request&, httplib::Response&)>;

  // Serves until it is destroyed. From now on the setting "studio.address" leads here. When `port` is taken, or 0, any
  // free one will do.
  explicit Studio(int port = 0);
  ~Studio();

  const std::string& address() const { return home; }
  // For what the servers remember, a file for each theme.
  const std::string& folder() const { return place; }

  // For all routes whose path begins with `path`.
  void mood(Mood mood, const std::string& path = "/");

  // Answers what matches the path, a regular expression; its groups are request.matches[1] and on.
  // One request at a time is answered, so that stores need no locks.
  void on(const std::string& method, const std::string& path, Handler handler);

  static bool add(void (*theme)(Studio& studio));

 private:
  Mood moodFor(const std::string& path);

  std::string place, home;
  std::unique_ptr<httplib::Server> server;
  std::thread thread;
  std::mutex answering;

  std::mutex guard;  // of the moods
  std::condition_variable changed;
  std::map<std::string, Mood> moods;
  bool closing = false;
};
