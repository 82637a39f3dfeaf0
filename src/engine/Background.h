// Work that goes on beside the frames: file work on a thread of its own, what only takes long on another, and web
// requests. Other threads never touch the game: what they bring is queued, and the engine's frame delivers it.
#pragma once

#include <future>

#include "engine/task/Task.h"

namespace Background {

// Queues an action for the main thread. For any thread.
void post(std::function<void()> action);

// Runs what has arrived, in order. The engine's frame calls it once; what these actions post waits for the next call.
void deliver();

// Waits for all that is under way now, and delivers it. A frame under a test clock does this, or game time would run
// ahead of the disk and the servers. Work that is only started meanwhile is left to the next frame.
void wait();

// Whether file work or a web request is under way, or something waits to be delivered.
bool busy();

// For those who bring results in their own way, as web requests do: from `begin` to `end` they count as under way.
using Ticket = std::int64_t;
Ticket begin();
void end(Ticket ticket);

// One thread for files, and one for what only takes long: no save waits for a photo.
enum class Worker { Files, Calculations };

// Hands one job to a worker thread. See `inBackground`.
Answer<bool> give(std::function<void()> job, Worker worker);

}  // namespace Background

// Does slow work, such as writing files, on a worker thread, one piece after the other, and gives its result or its
// error to whoever awaits it. The work holds values only, nothing of the scene.
//
//   auto saving = inBackground([path, text] { return Files::write(path, text); });
//   bool saved = co_await saving;
//
// In two steps: g++ 12 destroys twice what a lambda inside a co_await expression has captured.
template <class Work>
Task<std::invoke_result_t<Work>> inBackground(Work work, Background::Worker worker = Background::Worker::Files) {
  auto job = std::make_shared<std::packaged_task<std::invoke_result_t<Work>()>>(std::move(work));
  auto done = Background::give([job] { (*job)(); }, worker);
  co_await done;
  co_return job->get_future().get();
}
