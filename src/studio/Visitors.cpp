#include "studio/Visitors.h"

namespace {

constexpr int mostVisitors = 5000;  // Further ones stand in the queue of the port.

}  // namespace

void Visitors::enqueue(std::function<void()> visit) {
  std::unique_lock lock(guard);
  left.wait(lock, [&] { return here < mostVisitors; });
  ++here;
  lock.unlock();
  auto serve = [this, visit = std::move(visit)] {
    visit();
    std::unique_lock lock(guard);
    --here;
    std::notify_all_at_thread_exit(left, std::move(lock));
  };
  for (;;) try {
      return std::thread(serve).detach();
    } catch (const std::system_error&) {  // No more threads now: some will end.
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
}

void Visitors::shutdown() {
  std::unique_lock lock(guard);
  left.wait(lock, [&] { return here == 0; });
}
