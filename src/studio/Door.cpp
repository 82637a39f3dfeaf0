#include "studio/Door.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <sstream>

#include "engine/type/Letters.h"

namespace {

constexpr std::size_t longestHead = 32 << 10, longestQuestion = 5 << 20, mostWeight = 512 << 20;
constexpr int longestSilence = 5000;  // milliseconds

}  // namespace

// Each version of the library asks some of its questions, and not all the same: so none says "override".
class Door::Line final : public httplib::Stream {
 public:
  Line(Door& door, socket_t line) : door(door), line(line) {}
  ~Line() { door.weight -= weight; }

  // All up to the empty line before the body.
  bool hearsHead() {
    while (heard.find("\n\r\n") == heard.npos) {
      char part[4096];
      ssize_t count = hear(part, sizeof part);
      if (count <= 0 || heard.size() > longestHead) return false;
      heard.append(part, count);
    }
    return true;
  }

  ssize_t read(char* to, std::size_t most) {
    if (told == heard.size()) return hear(to, most);
    std::size_t count = heard.copy(to, most, told);
    told += count;
    return static_cast<ssize_t>(count);
  }
  ssize_t write(const char* from, std::size_t count) {
    if (count > weight) weigh(count - weight);
    return waits(POLLOUT) ? send(line, from, count, MSG_DONTWAIT | MSG_NOSIGNAL) : -1;
  }
  void get_remote_ip_and_port(std::string& ip, int& port) const {
    sockaddr_in caller{};
    socklen_t size = sizeof caller;
    if (getpeername(line, reinterpret_cast<sockaddr*>(&caller), &size) != 0) return;
    char text[INET_ADDRSTRLEN];
    ip = inet_ntop(AF_INET, &caller.sin_addr, text, sizeof text);
    port = ntohs(caller.sin_port);
  }
  void get_local_ip_and_port(std::string&, int&) const {}  // Nobody wants to know.
  socket_t socket() const { return line; }
  bool is_readable() const { return told < heard.size(); }
  bool wait_readable() const { return waits(POLLIN); }
  bool is_writable() const { return waits(POLLOUT); }
  bool wait_writable() const { return waits(POLLOUT); }
  time_t duration() const { return 0; }

  // A proxy names its caller in the last header of this name. The library keeps them in no order.
  void keepLastForwarded(httplib::Headers& headers) const {
    const std::string name = "X-Forwarded-For";
    if (headers.count(name) < 2) return;
    headers.erase(name);
    std::string last;
    std::istringstream head(heard);
    for (std::string one; std::getline(head, one) && one != "\r";)
      if (strncasecmp(one.c_str(), (name + ":").c_str(), name.size() + 1) == 0) last = one.substr(name.size() + 1);
    headers.emplace(name, trimmed(last));
  }

 private:
  ssize_t hear(char* to, std::size_t most) {
    // Newer versions of the library would listen to much more of what they have refused already.
    if (weight > longestQuestion) return -1;
    ssize_t count = waits(POLLIN) ? recv(line, to, most, 0) : -1;
    if (count > 0) weigh(count);
    return count;
  }

  void weigh(std::size_t more) {
    weight += more;
    if ((door.weight += more) < mostWeight) return;
    std::lock_guard lock(door.guard);
    door.showOut();
  }

  // Who is ready at once isn't slow.
  bool waits(short what) const {
    auto ready = [&](int longest) {
      pollfd one{line, what, 0};
      int count;
      do count = poll(&one, 1, longest);
      while (count < 0 && errno == EINTR);
      return count > 0;
    };
    if (ready(0)) return true;
    std::unique_lock lock(door.guard);
    if (door.closing) return false;
    door.slow.emplace(since, line);
    if (door.slow.size() > mostSlow) door.showOut();
    lock.unlock();
    bool goesOn = ready(longestSilence);
    lock.lock();
    door.slow.erase({since, line});
    return goesOn;
  }

  Door& door;
  socket_t line;
  Clock::time_point since = Clock::now();
  std::string heard;
  std::size_t told = 0, weight = 0;
};

bool Door::process_and_close_socket(socket_t visitor) {
  Line line(*this, visitor);
  auto answered = [&](auto& line) {
    bool closed = false;
    auto tidy = [&](httplib::Request& request) { line.keepLastForwarded(request.headers); };
    if constexpr (requires { process_request(line, true, closed, tidy); }) {
      return process_request(line, true, closed, tidy);
    } else {  // Newer versions of the library don't ask the line who calls.
      std::string ip;
      int port = 0;
      line.get_remote_ip_and_port(ip, port);
      return process_request(line, ip, port, "", 0, true, closed, tidy);
    }
  };
  bool good = !closing && line.hearsHead() && answered(line);
  ::shutdown(visitor, SHUT_RDWR);
  ::close(visitor);
  return good;
}

void Door::stop() {
  closing = true;
  Server::stop();
  std::lock_guard lock(guard);
  while (!slow.empty()) showOut();
}

// His own thread hears of it, and closes the line.
void Door::showOut() {
  if (slow.empty()) return;
  ::shutdown(slow.begin()->second, SHUT_RDWR);
  slow.erase(slow.begin());
}
