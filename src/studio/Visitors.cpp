#include "studio/Visitors.h"

namespace {

constexpr std::size_t mostThreads = 5000, inTurn = 24;
constexpr auto heldUp = std::chrono::milliseconds(50), betweenLooks = std::chrono::milliseconds(5);

}  // namespace

Visitors::Welcome Visitors::enqueue(std::function<void()> visit) {
  std::lock_guard lock(guard);
  waiting.push_back(std::move(visit));
  comes.notify_one();
  replaceHeldUp();
  return Welcome(true);
}

void Visitors::on_idle() {
  std::lock_guard lock(guard);
  replaceHeldUp();
}

// Keeps so many threads at hand that aren't held up, as long as somebody waits. Who is held up for long rarely comes
// alone: thousands may, at once. So there is another thread for each of them.
void Visitors::replaceHeldUp() {
  auto now = Clock::now();
  if (threads.size() >= inTurn && now - lastLook < betweenLooks) return;
  lastLook = now;
  auto late = [&](auto time) { return std::distance(begun.begin(), begun.upper_bound(now - time)); };
  std::size_t wanted = std::min({mostThreads, inTurn + late(heldUp) + late(4 * heldUp), begun.size() + waiting.size()});
  try {
    while (threads.size() < wanted) threads.emplace_back([this] { serve(); });
  } catch (const std::system_error&) {  // No more threads on this machine: one of those here will find the time.
    if (threads.empty()) throw;
  }
}

void Visitors::serve() {
  std::unique_lock lock(guard);
  for (;;) {
    comes.wait(lock, [&] { return closing || !waiting.empty(); });
    if (waiting.empty()) return;
    auto visit = std::move(waiting.front());
    waiting.pop_front();
    auto start = begun.insert(Clock::now());
    lock.unlock();
    visit();
    lock.lock();
    begun.erase(start);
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
