#include "studio/Visitors.h"

namespace {

constexpr std::size_t mostVisitors = 5000;

}  // namespace

void Visitors::enqueue(std::function<void()> visit) {
  std::lock_guard lock(guard);
  waiting.push_back(std::move(visit));
  if (waiting.size() <= idle || threads.size() == mostVisitors) return comes.notify_one();
  try {
    threads.emplace_back([this] { serve(); });
  } catch (const std::system_error&) {  // No more threads on this machine: one of those here will find the time.
    if (threads.empty()) throw;
  }
}

void Visitors::serve() {
  std::unique_lock lock(guard);
  for (;;) {
    ++idle;
    comes.wait(lock, [&] { return closing || !waiting.empty(); });
    --idle;
    if (waiting.empty()) return;
    auto visit = std::move(waiting.front());
    waiting.pop_front();
    lock.unlock();
    visit();
    lock.lock();
  }
}

void Visitors::shutdown() {
  {
    std::lock_guard lock(guard);
    closing = true;
  }
  comes.notify_all();
  for (auto& thread : threads) thread.join();
}
