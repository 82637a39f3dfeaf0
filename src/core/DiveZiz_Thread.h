// Work that has to wait for its turn. All of it runs on the main thread, once a frame and in the order in which it
// was handed over, never inside the call that hands it over.
#pragma once

#include "core/DiveZiz_Log.h"
#include "engine/Clock.h"
#include "engine/task/Task.h"
#include "engine/type/Value.h"

class Animator;
class Comp_ThreadCarrier;

namespace DiveZiz {

// Runs what is handed over. Without it nobody waits, and nothing runs.
inline Ref<Comp_ThreadCarrier> masterThreadCarrier;

void InitMainThreadPool();

// Ends when the action has run, or failed. The name is for the reader.
Task<> RunOnTheMainThreadAsync(Action _method, std::string_view _methodName = "");

// Ends when the test holds. It is asked once a frame, after the actions of that frame.
Task<> WaitCondition(std::function<bool()> _predict);

// The same, with tests that take their time: they are tried in turn, and the first true one ends the wait too.
Task<> WaitConditionAsync(std::function<bool()> _predict, std::vector<std::function<Task<bool>()>> asyncpredict);

// Ends when the animator's present state has played to the end of its round, or when either of them is gone.
Task<> WaitAnimEnd(Ref<Animator> animator, Ref<Component> caller);
// The same, with something to do then. Without an animator nothing is done.
Task<> WaitAnimEndCoroutine(Ref<Animator> animator, Action onEnd);

// The result of the task, received in the carrier's turn; an empty one without a carrier. An error of the task reaches
// who waits.
template <class T>
Task<T> RunOnTheMainThreadAsync(Task<T> _method, std::string_view = "") {
  if (!masterThreadCarrier) {
    LogError("[Main Thread]- The masterThreadCarrier is null. return default {0}", typeName(typeid(T)));
    co_return T();
  }
  Task<> ended = WaitCondition([_method] { return _method.over(); });
  co_await ended;
  co_return _method.over() ? _method.result() : T();
}

// The task's result, or an empty one when it takes longer than `delay` milliseconds; it then goes on alone.
template <class T>
Task<T> TimedOperation(Task<T> task, int delay) {
  double end = theClock().realNow() + delay / 1000.0;
  co_await until([&] { return task.over() || theClock().realNow() >= end; });
  co_return task.over() ? task.result() : T();
}

}  // namespace DiveZiz
