// The library's server, but for how it speaks with its visitors: it would listen to each for as long as he goes on, and
// remember all that he says. Here those who are slow have to make room for others.
#pragma once

#include <httplib.h>

#include <chrono>
#include <mutex>
#include <set>

class Door final : public httplib::Server {
 public:
  // So many may speak or listen slowly at a time; for one more, the one who came first has to leave.
  inline static std::size_t mostSlow = 1000;

  // Nobody slow holds up the end.
  void stop();

 private:
  class Line;
  using Clock = std::chrono::steady_clock;
  bool process_and_close_socket(socket_t visitor) override;
  void showOut();  // with the guard

  std::atomic<bool> closing = false;
  std::mutex guard;
  std::set<std::pair<Clock::time_point, socket_t>> slow;  // since when they are here
  std::atomic<std::size_t> weight = 0;                    // what all visitors bring and take away
};
