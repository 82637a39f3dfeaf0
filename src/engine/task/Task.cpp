#include "engine/task/Task.h"

#include "engine/Clock.h"

namespace tasks {

// Waits in the order in which they began. One that ends early leaves a hole, closed in the next step.
struct Queue {
  std::vector<Wait*> waits;

  void add(Wait& wait) {
    wait.queue = this;
    wait.place = waits.size();
    waits.push_back(&wait);
  }
  void remove(Wait& wait) {
    waits[wait.place] = nullptr;
    wait.queue = nullptr;
  }
  // What begins to wait during the step waits for the next one.
  void step() {
    for (std::size_t i = 0, size = waits.size(); i < size; ++i) {
      Wait* wait = waits[i];
      if (!wait || !wait->due()) continue;
      remove(*wait);
      wait->run->resume();
    }
    std::size_t kept = 0;
    for (Wait* wait : waits)
      if (wait) {
        wait->place = kept;
        waits[kept++] = wait;
      }
    waits.resize(kept);
  }
};

namespace {

Queue stepQueue, endQueue;
std::vector<Hold> doomed;  // Lost their owner while running; they end as soon as they wait.
Run* youngest = nullptr;

void endDoomed() {
  while (!doomed.empty()) {
    Hold run = std::move(doomed.back());
    doomed.pop_back();
    run->cancel();
  }
}

}  // namespace

Hold::Hold(Run* run) : run(run) {
  if (run) ++run->holders;
}

Hold::~Hold() {
  if (run && --run->holders == 0) delete run;
}

Run::~Run() {
  if (end == End::Failed && !observed) guarded("a task", [&] { std::rethrow_exception(error); });
}

void Run::throwIfFailed() {
  observed = true;
  if (end == End::Failed) std::rethrow_exception(error);
  if (end == End::Gone) throw ::Gone();
}

void Run::finish(End how) {
  if (over()) return;
  Hold keep(this);
  end = how;
  if (frame) {
    (younger ? younger->older : youngest) = older;
    if (older) older->younger = younger;
    frame = nullptr;
  }
  if (owner) std::erase_if(owner->running, [&](auto& one) { return one.get() == this; });
  owner = nullptr;
  // Inside the coroutine, those who wait go on once it has returned: see resume().
  if (!running) wakeWaiting();
}

void Run::fail(std::exception_ptr with) {
  error = std::move(with);
  finish(End::Failed);
}

void Run::wakeWaiting() {
  while (Wait* wait = waiting) {
    waiting = wait->next;
    // At once, so that a chain of tasks costs no frame. A loss is told in the next step, not in the middle of it.
    if (end == End::Gone)
      stepQueue.add(*wait);
    else
      wait->run->resume();
  }
}

void Run::cancel() {
  if (over()) return;
  if (running) {
    doomed = true;
    return;
  }
  Hold keep(this);
  auto ending = frame;
  finish(End::Gone);
  if (ending) ending.destroy();
}

void Run::resume() {
  Hold keep(this);
  running = true;
  frame.resume();
  running = false;
  if (over()) wakeWaiting();
  endDoomed();
}

PromiseBase::PromiseBase(Run* made, TaskOwner* owner) : run(made) {
  made->running = true;
  made->owner = owner;
  if (owner) owner->running.emplace_back(made);
}

void PromiseBase::begin(std::coroutine_handle<> frame) {
  run->frame = frame;
  run->older = youngest;
  if (youngest) youngest->younger = run.get();
  youngest = run.get();
}

void PromiseBase::unhandled_exception() {
  try {
    throw;
  } catch (const ::Gone&) {
    run->finish(Run::End::Gone);
  } catch (...) {
    run->fail(std::current_exception());
  }
}

void Wait::suspend(Run* who) {
  run = who;
  run->running = false;
  enter();
  if (run->doomed) doomed.emplace_back(run);
}

void Wait::enter() { stepQueue.add(*this); }

Wait::~Wait() {
  if (queue) queue->remove(*this);
}

void Awaiting::enter() {
  Wait** last = &on->waiting;
  while (*last) last = &(*last)->next;
  *last = this;
}

Awaiting::~Awaiting() {
  for (Wait** link = &on->waiting; *link; link = &(*link)->next)
    if (*link == this) {
      *link = next;
      break;
    }
}

void step() {
  endDoomed();
  stepQueue.step();
}

void endOfFrameStep() { endQueue.step(); }

void endAll() {
  while (youngest) youngest->cancel();
  stepQueue.step();
  endQueue.step();
}

int count() {
  int count = 0;
  for (Run* run = youngest; run; run = run->older) ++count;
  return count;
}

#ifdef __SANITIZE_ADDRESS__
void* takeMemory(std::size_t size) { return ::operator new(size); }
void giveMemory(void* memory, std::size_t) { ::operator delete(memory); }
#else
namespace {
constexpr std::size_t unit = 64, kinds = 64;
struct Free {
  Free* next;
};
Free* freeMemory[kinds];
}  // namespace

void* takeMemory(std::size_t size) {
  std::size_t kind = (size + unit - 1) / unit;
  if (kind >= kinds) return ::operator new(size);
  size = kind * unit;
  if (!freeMemory[kind]) return ::operator new(size);
  return std::exchange(freeMemory[kind], freeMemory[kind]->next);
}

void giveMemory(void* memory, std::size_t size) {
  std::size_t kind = (size + unit - 1) / unit;
  if (kind >= kinds) return ::operator delete(memory);
  freeMemory[kind] = new (memory) Free{freeMemory[kind]};
}
#endif

}  // namespace tasks

void TaskOwner::endTasks() {
  while (!running.empty()) {
    tasks::Hold run = std::move(running.back());
    running.pop_back();
    run->owner = nullptr;
    run->cancel();
  }
}

nextFrame::nextFrame() : from(theClock().frame()) {}
bool nextFrame::due() { return theClock().frame() > from; }

void endOfFrame::enter() { tasks::endQueue.add(*this); }

seconds::seconds(float length, std::optional<Cancel> cancel, bool real)
    : end((real ? theClock().realNow() : theClock().now()) + length), cancel(std::move(cancel)), real(real) {}

bool seconds::due() {
  return (cancel && cancel->cancelled()) || (real ? theClock().realNow() : theClock().now()) >= end;
}

bool until::due() {
  try {
    return test();
  } catch (...) {
    error = std::current_exception();
    return true;
  }
}
