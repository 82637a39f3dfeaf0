#include "core/DiveZiz_Thread.h"

#include "core/Comp_ThreadCarrier.h"
#include "engine/anim/Animator.h"
#include "engine/object/World.h"

namespace DiveZiz {

namespace {

// Asks the slow tests in turn until one is true, or the wait is over.
Task<> askInTurn(Cancel source, std::vector<std::function<Task<bool>()>> tests) {
  try {
    for (std::size_t i = 0; !tests.empty() && !source.cancelled() && masterThreadCarrier; ++i) {
      if (co_await tests[i % tests.size()]())
        source.cancel();
      else
        co_await nextFrame();
    }
  } catch (...) {
    logCaught("a wait");
    source.cancel();
  }
}

}  // namespace

void InitMainThreadPool() {
  if (masterThreadCarrier) masterThreadCarrier->object().destroy();
  masterThreadCarrier = &theWorld().lasting().addChild("~MainThreadCarrier").add<Comp_ThreadCarrier>();
  Log("{0} created", masterThreadCarrier->title());
}

Task<> RunOnTheMainThreadAsync(Action _method, std::string_view) {
  if (!_method) {
    LogError("[Main Thread]- The method is null. aborting");
    co_return;
  }
  if (!masterThreadCarrier) {
    LogError("[Main Thread]- the masterThreadCarrier is null. aborting");
    co_return;
  }
  auto done = std::make_shared<bool>(false);
  masterThreadCarrier->masterActionPool.push_back([done, _method] {
    guarded("a queued action", _method);
    *done = true;
  });
  Task<> ran = WaitCondition([done] { return *done; });
  co_await ran;
}

Task<> WaitCondition(std::function<bool()> _predict) {
  if (!masterThreadCarrier) {
    LogError("[Main Thread]- The masterThreadCarrier is null. aborting wait");
    co_return;
  }
  Cancel source;
  masterThreadCarrier->AddPrediction(source, std::move(_predict));
  co_await until([&] { return source.cancelled() || !masterThreadCarrier; });
}

Task<> WaitConditionAsync(std::function<bool()> _predict, std::vector<std::function<Task<bool>()>> asyncpredict) {
  if (!masterThreadCarrier) {
    LogError("[Main Thread]- The masterThreadCarrier is null. aborting wait async");
    co_return;
  }
  Cancel source;
  masterThreadCarrier->AddPrediction(source, std::move(_predict));
  askInTurn(source, std::move(asyncpredict));
  co_await until([&] { return source.cancelled() || !masterThreadCarrier; });
}

Task<> WaitAnimEnd(Ref<Animator> animator, Ref<Component> caller) {
  if (!animator || !caller) co_return;
  co_await endOfFrame();
  if (!animator || !caller) co_return;
  float played = animator->progress(), left = std::trunc(played) - played + 1;
  double end = theClock().now() + animator->length() * left;
  co_await until([&] { return !animator || !caller || theClock().now() >= end; });
}

Task<> WaitAnimEndCoroutine(Ref<Animator> animator, Action onEnd) {
  if (!animator) co_return;
  Task<> ended = WaitAnimEnd(animator, Ref<Component>(animator.get()));
  co_await ended;
  if (onEnd) onEnd();
}

}  // namespace DiveZiz
