// A thread for each connection: who is silent, or waits for his answer, holds up nobody else.
#pragma once

#include <httplib.h>

#include <condition_variable>
#include <mutex>
#include <thread>

class Visitors final : public httplib::TaskQueue {
 public:
  void enqueue(std::function<void()> visit) override;
  // Waits for all who are still here.
  void shutdown() override;

 private:
  void serve();

  std::mutex guard;
  std::condition_variable comes;
  std::deque<std::function<void()>> waiting;
  std::vector<std::thread> threads;  // They stay for the next visitor: to start one takes longer than most answers.
  std::size_t idle = 0;
  bool closing = false;
};
