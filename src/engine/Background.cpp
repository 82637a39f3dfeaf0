#include "engine/Background.h"

#include <condition_variable>
#include <mutex>
#include <set>
#include <thread>

#include "engine/Log.h"
#include "engine/web/WebRequest.h"

namespace {

std::mutex arrivalsLock;  // Guards the arrivals.
std::vector<std::function<void()>> arrivals;

Background::Ticket next = 0;
std::set<Background::Ticket> open;
std::map<Background::Ticket, Answer<bool>> answers;  // Of the worker's jobs. They stay on this thread.

// One thread, so that file work is done in the order in which it was asked for.
class WorkerThread {
 public:
  // Whatever was given is done before the program ends.
  ~WorkerThread() {
    {
      std::lock_guard lock(guard);
      closing = true;
    }
    changed.notify_one();
    thread.join();
  }

  void give(std::function<void()> job) {
    {
      std::lock_guard lock(guard);
      jobs.push_back(std::move(job));
    }
    changed.notify_one();
  }

 private:
  void work() {
    std::unique_lock lock(guard);
    while (true) {
      changed.wait(lock, [&] { return closing || !jobs.empty(); });
      if (jobs.empty()) return;
      std::vector<std::function<void()>> now;
      now.swap(jobs);
      lock.unlock();
      for (auto& job : now) job();
      lock.lock();
    }
  }

  std::mutex guard;
  std::condition_variable changed;
  std::vector<std::function<void()>> jobs;
  bool closing = false;
  std::thread thread{[this] { work(); }};
};

}  // namespace

Answer<bool> Background::give(std::function<void()> job, Worker worker) {
  static WorkerThread files, calculations;
  Ticket ticket = begin();
  Answer<bool> done;
  answers.emplace(ticket, done);
  (worker == Worker::Files ? files : calculations).give([ticket, job = std::move(job)] {
    job();
    post([ticket] {
      end(ticket);
      answers.extract(ticket).mapped().give(true);
    });
  });
  return done;
}

void Background::post(std::function<void()> action) {
  std::lock_guard lock(arrivalsLock);
  arrivals.push_back(std::move(action));
}

void Background::deliver() {
  WebRequest::poll();
  std::vector<std::function<void()>> now;
  {
    std::lock_guard lock(arrivalsLock);
    now.swap(arrivals);
  }
  for (auto& action : now) guarded("delivery", action);
}

bool Background::busy() {
  std::lock_guard lock(arrivalsLock);
  return !open.empty() || !arrivals.empty();
}

void Background::wait() {
  auto limit = next;
  deliver();
  while (!open.empty() && *open.begin() < limit) {
    std::this_thread::sleep_for(std::chrono::microseconds(50));
    deliver();
  }
}

Background::Ticket Background::begin() { return *open.insert(next++).first; }
void Background::end(Ticket ticket) { open.erase(ticket); }
