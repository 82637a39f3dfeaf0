// Runs named pieces of work later: at a moment of the clock, or when the application goes to the background or comes
// back. A name can be pending only once, so nobody starts the same request twice. Outlives scenes.
#pragma once

#include "engine/object/World.h"
#include "engine/type/Value.h"

class GlobalExecutionManager final : public Component {
 public:
  DESCRIBED(GlobalExecutionManager, Component)

  // Work that takes its time. It goes on by itself once it has begun.
  using Coroutine = std::function<Task<>()>;

  static constexpr int LOOP_INFINITE = -1;
  static constexpr std::int64_t WHEN_APPLICATION_PAUSE = -2, WHEN_APPLICATION_RESUME = -3;

  inline static Ref<GlobalExecutionManager> Instance;

  // Due in `delay` whole seconds, or at the second `when` of Unix time. False when the name is pending already.
  bool ExecuteAction(const std::string& uniqname, Action action, int delay);
  bool ExecuteAction(const std::string& uniqname, Action action, std::int64_t when);
  bool ExecuteCoroutine(const std::string& uniqname, Coroutine coroutine, int delay);
  bool ExecuteCoroutine(const std::string& uniqname, Coroutine coroutine, std::int64_t when);

  // The next action that is registered runs so many times, once a frame from its moment on.
  GlobalExecutionManager& InLoopOf(int loop);

  bool UnregisterExecution(const std::string& uniqname);
  // Runs it now as well; it stays as pending as it was.
  void ExecuteImmediately(const std::string& uniqname);
  bool ExecutionExist(const std::string& uniqname) const;

  static std::int64_t CurrentTimestamp();

  void onCreated() override;
  void onFrame() override;
  void onPaused() override;
  void onResumed() override;

 private:
  struct Execution {
    std::string uniqname;
    std::int64_t when;
    int loop;  // Runs left; 0 or less for no end.
    Action action;
    Coroutine coroutine;
  };
  using Pending = std::shared_ptr<Execution>;

  bool RegisterExecution(Execution execution);
  Pending find(const std::string& uniqname) const;
  void run(Execution& execution);
  // Runs those that are due, oldest first, and counts the run.
  void runAll(const std::function<bool(const Execution&)>& due);

  std::vector<Pending> executions;  // Oldest first.
  int loop = 1;                     // For the next action that is registered.
};
