// Who visits the studio's servers. Some threads serve them in turn; when one of these is held up, by a visitor who
// speaks slowly or a guess that has to wait, another takes its place. So nobody holds up anybody else.
#pragma once

#include <httplib.h>

#include <condition_variable>
#include <mutex>
#include <set>
#include <thread>

class Visitors final : public httplib::TaskQueue {
 public:
  // Everybody may come in. Older versions of the library don't ask.
  using Welcome = decltype(std::declval<httplib::TaskQueue&>().enqueue(nullptr));
  Welcome enqueue(std::function<void()> visit) override;
  // Waits for all who are still here.
  void shutdown() override;
  // The server calls it every few milliseconds while nobody comes.
  void on_idle() override;

 private:
  using Clock = std::chrono::steady_clock;
  void serve();
  void replaceHeldUp();

  std::mutex guard;
  std::condition_variable comes;
  std::deque<std::function<void()>> waiting;
  std::vector<std::thread> threads;        // They stay: to start one takes longer than most answers.
  std::multiset<Clock::time_point> begun;  // The visits under way.
  Clock::time_point lastLook;
  bool closing = false;
};
