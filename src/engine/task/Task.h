// Work that takes more than one moment: waits for frames, seconds, answers, other tasks. Written as a coroutine:
//
//   Task<int> Door::open() {              // runs at once, up to its first wait
//     co_await seconds(0.5f);
//     bool yes = co_await ask("Really?");
//     co_return yes ? 1 : 0;
//   }
//
// Everything runs on the main thread. A coroutine of a component ends with the component; others outlive scenes.
// Nobody has to keep or await a task. An error in one that nobody awaits is logged.
// Arguments go by value; no capturing lambda may be a coroutine; no braced list inside a co_await expression, and no
// lambda there that captures texts, records or references by value: g++ 12 destroys them twice. Capture by reference,
// or give the lambda a name first. Many name the task itself, and wait in the next line: that is always safe, and else
// the same.
#pragma once

#include <coroutine>
#include <exception>

#include "engine/Log.h"
#include "engine/Standard.h"

namespace tasks {

class Run;
class Wait;
struct PromiseBase;

// Memory of ended tasks, kept for the next ones.
void* takeMemory(std::size_t size);
void giveMemory(void* memory, std::size_t size);

// Counts the holders of a run: the coroutine itself, its Task handles, those who wait for it.
class Hold {
 public:
  Hold(Run* run = nullptr);
  Hold(const Hold& other) : Hold(other.run) {}
  Hold(Hold&& other) noexcept : run(std::exchange(other.run, nullptr)) {}
  ~Hold();
  Hold& operator=(Hold other) { return std::swap(run, other.run), *this; }
  Run* operator->() const { return run; }
  Run* get() const { return run; }

 private:
  Run* run;
};

}  // namespace tasks

// What ends its tasks when it goes. Components are.
class TaskOwner {
 public:
  TaskOwner() = default;
  TaskOwner(const TaskOwner&) = delete;
  TaskOwner& operator=(const TaskOwner&) = delete;
  ~TaskOwner() { endTasks(); }
  void endTasks();

 private:
  friend class tasks::Run;
  friend struct tasks::PromiseBase;
  std::vector<tasks::Hold> running;
};

namespace tasks {

// One task under way, apart from its coroutine frame: it stays readable after the frame is gone.
class Run {
 public:
  enum class End { Open, Done, Failed, Gone };

  Run() = default;
  Run(const Run&) = delete;
  virtual ~Run();
  static void* operator new(std::size_t size) { return takeMemory(size); }
  static void operator delete(void* run, std::size_t size) { giveMemory(run, size); }
  bool over() const { return end != End::Open; }
  void throwIfFailed();
  void finish(End how);
  void fail(std::exception_ptr with);
  // Ends it where it waits; a running one ends at its next wait.
  void cancel();

 private:
  friend class Hold;
  friend class Wait;
  friend class Awaiting;
  friend class ::TaskOwner;
  friend struct PromiseBase;
  friend struct Queue;
  friend void endAll();
  friend int count();
  void resume();
  void belongTo(TaskOwner* to);
  void wakeWaiting();

  int holders = 0;
  End end = End::Open;
  bool running = false, doomed = false, observed = false;
  std::coroutine_handle<> frame;
  std::exception_ptr error;
  TaskOwner* owner = nullptr;
  Wait* waiting = nullptr;                   // the first of those who wait for this
  Run *older = nullptr, *younger = nullptr;  // all coroutines under way
};

template <class T>
struct RunOf : Run {
  std::optional<T> result;
};
template <>
struct RunOf<void> : Run {};

struct PromiseBase {
  Hold run;

  PromiseBase(Run* made, TaskOwner* owner);
  std::suspend_never initial_suspend() noexcept { return {}; }
  std::suspend_never final_suspend() noexcept { return {}; }
  void unhandled_exception();
  static void* operator new(std::size_t size) { return takeMemory(size); }
  static void operator delete(void* frame, std::size_t size) { giveMemory(frame, size); }

 protected:
  void begin(std::coroutine_handle<> frame);
  static TaskOwner* ownerOf() { return nullptr; }
  template <class First, class... Rest>
  static TaskOwner* ownerOf(First& first, Rest&...) {
    if constexpr (std::is_base_of_v<TaskOwner, First>)
      return const_cast<std::remove_const_t<First>*>(&first);
    else
      return nullptr;
  }
};

// A place where a coroutine waits. Lives in the coroutine's frame.
class Wait {
 public:
  Wait() = default;
  Wait(const Wait&) = delete;
  virtual ~Wait();
  bool await_ready() const { return false; }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> frame) {
    suspend(frame.promise().run.get());
  }
  void await_resume() const {}

 protected:
  // Asked in every task step; true lets the coroutine go on.
  virtual bool due() = 0;
  virtual void enter();

 private:
  friend class Run;
  friend class Awaiting;
  friend struct Queue;
  void suspend(Run* who);

  Run* run = nullptr;
  struct Queue* queue = nullptr;
  std::size_t place = 0;
  Wait* next = nullptr;
};

class Awaiting : public Wait {
 public:
  explicit Awaiting(Hold on) : on(std::move(on)) { this->on->observed = true; }
  ~Awaiting() override;
  bool await_ready() const { return on->over(); }

 protected:
  bool due() override { return true; }
  void enter() override;
  Hold on;
};

template <class T>
class AwaitingResult final : public Awaiting {
 public:
  using Awaiting::Awaiting;
  // Several may wait for one result: each gets a copy, where it can be copied.
  T await_resume() {
    on->throwIfFailed();
    if constexpr (!std::is_void_v<T>) {
      auto& result = *static_cast<RunOf<T>*>(on.get())->result;
      if constexpr (std::is_copy_constructible_v<T>)
        return result;
      else
        return std::move(result);
    }
  }
};

// For the engine's loop: the tasks that are due; those that wait for the end of the frame.
void step();
void endOfFrameStep();
// Ends every task, without a word. Between tests.
void endAll();
// How many are under way.
int count();

}  // namespace tasks

template <class T = void>
class Task {
 public:
  struct promise_type;

  explicit Task(tasks::Hold run) : run(std::move(run)) {}

  bool over() const { return run->over(); }
  void cancel() { run->cancel(); }

  tasks::AwaitingResult<T> operator co_await() const { return tasks::AwaitingResult<T>(run); }
  // The result of a task that is over.
  T result() const {
    if (!over()) throw std::logic_error("this task is still under way");
    return tasks::AwaitingResult<T>(run).await_resume();
  }

 private:
  tasks::Hold run;
};

template <class T>
struct Task<T>::promise_type : tasks::PromiseBase {
  template <class... Args>
  promise_type(Args&... args) : PromiseBase(new tasks::RunOf<T>, ownerOf(args...)) {}
  Task get_return_object() {
    begin(std::coroutine_handle<promise_type>::from_promise(*this));
    return Task(run);
  }
  template <class U>
  void return_value(U&& value) {
    static_cast<tasks::RunOf<T>*>(run.get())->result.emplace(std::forward<U>(value));
    run->finish(tasks::Run::End::Done);
  }
};

template <>
struct Task<void>::promise_type : tasks::PromiseBase {
  template <class... Args>
  promise_type(Args&... args) : PromiseBase(new tasks::RunOf<void>, ownerOf(args...)) {}
  Task get_return_object() {
    begin(std::coroutine_handle<promise_type>::from_promise(*this));
    return Task(run);
  }
  void return_void() { run->finish(tasks::Run::End::Done); }
};

// --- What a task can wait for ---

// The next frame's task step.
struct nextFrame final : tasks::Wait {
  nextFrame();
  bool due() override;
  int from;
};

// After this frame has been drawn.
struct endOfFrame final : tasks::Wait {
  bool due() override { return true; }

 protected:
  void enter() override;
};

// Tells waiting tasks to stop waiting. Copies share it.
class Cancel {
 public:
  void cancel() const { *flag = true; }
  bool cancelled() const { return *flag; }
  bool operator==(const Cancel&) const = default;  // the same one, not one in the same state

 private:
  std::shared_ptr<bool> flag = std::make_shared<bool>(false);
};

// Seconds of the game, which stand still while it is paused. With a Cancel it ends early; gives true when time ran out.
struct seconds : tasks::Wait {
  explicit seconds(float length) : seconds(length, {}, false) {}
  seconds(float length, Cancel cancel) : seconds(length, std::move(cancel), false) {}
  bool await_resume() const { return !cancel || !cancel->cancelled(); }
  bool due() override;

 protected:
  seconds(float length, std::optional<Cancel> cancel, bool real);
  double end;
  std::optional<Cancel> cancel;
  bool real;
};

// Seconds on the player's watch.
struct realSeconds final : seconds {
  explicit realSeconds(float length) : seconds(length, {}, true) {}
  realSeconds(float length, Cancel cancel) : seconds(length, std::move(cancel), true) {}
};

// Until the test holds; asked once a frame. An error in the test reaches the task.
struct until final : tasks::Wait {
  explicit until(std::function<bool()> test) : test(std::move(test)) {}
  bool due() override;
  void await_resume() const {
    if (error) std::rethrow_exception(error);
  }
  std::function<bool()> test;
  std::exception_ptr error;
};

// An answer that comes from elsewhere: a web request, a file, a button. Whoever has it gives it once, in the main
// thread.
template <class T>
class Answer {
 public:
  Answer() : run(new tasks::RunOf<T>) {}
  void give(T value) const {
    if (run->over()) return;
    static_cast<tasks::RunOf<T>*>(run.get())->result.emplace(std::move(value));
    run->finish(tasks::Run::End::Done);
  }
  bool given() const { return run->over(); }
  tasks::AwaitingResult<T> operator co_await() const { return tasks::AwaitingResult<T>(run); }

 private:
  tasks::Hold run;
};

// Takes its first step in the next task step, never inside this call.
template <class Action>
auto later(Action action) -> Task<std::invoke_result_t<Action>>
requires(!requires { std::declval<std::invoke_result_t<Action>>().over(); }) {
  co_await until([] { return true; });
  co_return action();
}
template <class Action>
auto later(Action action) -> std::invoke_result_t<Action>
requires requires { std::declval<std::invoke_result_t<Action>>().over(); }
{
  co_await until([] { return true; });
  co_return co_await action();
}
