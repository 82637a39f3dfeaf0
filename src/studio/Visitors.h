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
  std::mutex guard;
  std::condition_variable left;
  int here = 0;
};
