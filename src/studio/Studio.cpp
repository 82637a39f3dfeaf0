#include "studio/Studio.h"

#include <httplib.h>

#include "engine/Log.h"
#include "engine/file/Folders.h"
#include "engine/file/Settings.h"

using httplib::Request;
using httplib::Response;
using Handled = httplib::Server::HandlerResponse;

namespace {

std::vector<void (*)(Studio&)>& themes() {
  static std::vector<void (*)(Studio&)> all;
  return all;
}

}  // namespace

bool Studio::add(void (*theme)(Studio&)) {
  themes().push_back(theme);
  return true;
}

Studio::Studio(int port) : place(Folders::home() + "/studio"), server(std::make_unique<httplib::Server>()) {
  // The library's own choice would let two runs of the game share one port, and answer each other's requests.
  server->set_socket_options([](int socket) {
    int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  });
  server->set_tcp_nodelay(true);
  server->set_keep_alive_max_count(1);  // An idle connection would hold up the end.
  server->new_task_queue = [] { return new httplib::ThreadPool(16); };
  server->set_pre_routing_handler([this](const Request& request, Response& reply) {
    std::unique_lock lock(guard);
    Mood mood = moodFor(request.path);
    if (mood == Mood::Normal) return Handled::Unhandled;
    if (mood == Mood::Silence) changed.wait(lock, [&] { return closing || moodFor(request.path) != Mood::Silence; });
    reply.status = mood == Mood::Nonsense ? 200 : 500;
    reply.set_content(mood == Mood::Nonsense ? "<p>[{\"nonsense\": " : "", "text/html");
    return Handled::Handled;
  });
  server->set_exception_handler([](const Request& request, Response& reply, std::exception_ptr error) {
    guarded(("the studio's answer to " + request.path).c_str(), [&] { std::rethrow_exception(error); });
    reply.status = 500;
  });
  for (auto theme : themes()) theme(*this);

  if (port == 0 || !server->bind_to_port("127.0.0.1", port)) port = server->bind_to_any_port("127.0.0.1");
  home = "http://127.0.0.1:" + std::to_string(port);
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

void Studio::on(const std::string& method, const std::string& path, Handler handler) {
  auto one = [this, handler = std::move(handler)](const Request& request, Response& reply) {
    std::lock_guard lock(answering);
    handler(request, reply);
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
